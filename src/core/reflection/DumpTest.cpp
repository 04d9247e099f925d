/*
 * Checks the text written for JSON and for an observable object, with and without stripping, and
 * then the assignment of JSON values to properties.
 */
#include "core/reflection/Dump.h"

#include <gtest/gtest.h>

#include "core/broadcasting/Broadcast.h"
#include "platform/formats/Json.h"

namespace core {

struct Seat : BroadcastBase {
  PROPERTY(int, row, 3)
  PROPERTY(std::string, stName, "n")
  PROPERTY_RW(Ref<Seat>, neighbour)
};

TEST(Dump, writesAnyValueOnOneLine) {
  struct {
    const char *json, *plain, *stripped;
  } cases[] = {
      {R"({"a": 1})", "{ a:1 }", "{ a:1 }"},
      {R"({"a": {"b": 2.5}, "c": []})", "{ a:{ b:2.5 }, c:[  ] }", "{ a:{ b:2.5 } }"},
      {R"([1, "x", true])", "[ 1, \"x\", true ]", "[ 1, \"x\", true ]"},
      {R"({"a": 0, "b": "", "c": false, "d": null})", "{ a:null, b:null, c:null, d:null }", "{  }"},
      {"0", "null", "null"},
      {R"("0")", "\"0\"", "\"0\""},
  };
  for (auto& expected : cases) {
    platform::Json json = platform::Json::parse(expected.json);
    EXPECT_EQ(Dump().toString(json), expected.plain);
    EXPECT_EQ(Dump{.stripEmptyValues = true}.toString(json), expected.stripped);
  }

  Ref<Seat> seat = make<Seat>();
  EXPECT_EQ(Dump().toString(Value(seat)), "[object Seat] { row:3, stName:\"n\", neighbour:null }");
  // A seat that is its own neighbour forms the shortest cycle. The inner mention must stop at the
  // class name.
  seat->neighbour(seat);
  EXPECT_EQ((Dump{.stripEmptyValues = true, .delimiter = "; "}.toString(Value(seat))),
            "[object Seat] { row:3; stName:\"n\"; neighbour:[object Seat] }");
  // The seat holds a counted reference to itself, which has to be cleared for it to be released.
  seat->neighbour(nullptr);

  // One entry fits, one is a list and one has no matching property, so row alone may change.
  Dump::applyObjectValues(*seat, platform::Json::parse(R"({"row": 7, "stName": [], "colour": 1})"));
  EXPECT_EQ(seat->row(), 7);
  EXPECT_EQ(seat->stName(), "n");
}

}  // namespace core
