/*
 * Tests JSON values from parsing to writing: lookups that miss, invalid input and the limits, the
 * round trip through text, copies that share content, and objects large enough for the hash table.
 * Many expectations go through write(), which shows the order of members as well as the values.
 */
#include "platform/formats/Json.h"

#include <gtest/gtest.h>
#include <utility>

#include "base/Error.h"

using namespace std::literals;
using platform::Json;

TEST(Json, readsWhatIsThereAndFallsBackElsewhere) {
  // "landing" comes twice: below it has the later value, 104, but is listed once and in its first
  // place.
  Json json =
      Json::parse(R"({"textures": [{"zv": [{"name": "shared/tür\u00e9 \ud83d\ude00", "width": 64, "scale": 0.5}]}],
    "landing": 103, "future": true, "image": null, "id": 10154321987654321, "big": 3e300, "two": 2.0, "landing": 104})");
  Json texture = json["textures"][0]["zv"][0];
  EXPECT_EQ(texture["name"].text(), "shared/türé 😀");
  EXPECT_EQ(texture["width"].whole(), 64);
  EXPECT_EQ(texture["scale"].number(), 0.5);
  EXPECT_EQ(texture["scale"].whole(7), 7);
  EXPECT_EQ(json["landing"].whole(), 104);
  EXPECT_EQ(json["two"].whole(), 2);
  // This number needs more than 32 bits, so whole64() reads it but fWhole() is false.
  EXPECT_EQ(json["id"].whole64(), 10154321987654321);
  EXPECT_FALSE(json["id"].fWhole());
  EXPECT_EQ(json["big"].number(), 3e300);
  EXPECT_TRUE(json["future"].flag());

  EXPECT_TRUE(json["image"].fNone() && json.has("image"));
  EXPECT_TRUE(json["nothing"][3]["at"]["all"].fNone());
  // An index past the end, a name in a list and an index in an object all give null.
  EXPECT_TRUE(json["textures"][1].fNone() && json["textures"]["zv"].fNone() && json[0].fNone());
  EXPECT_EQ(json["landing"].text(), "");
  EXPECT_EQ(json["landing"].text("none"), "none");
  EXPECT_EQ(json["future"].number(1.5), 1.5);
  EXPECT_EQ(json["landing"].elements().size() + json["textures"].entries().size(), 0u);

  std::string stKeys;
  for (const auto& [stKey, value] : json.entries()) stKeys += stKey + " ";
  EXPECT_EQ(stKeys, "textures landing future image id big two ");
  // The parsed value is a temporary. The loop works because the range holds a copy of it.
  for (const Json& product : Json::parse("[[1], [1]]").elements()) EXPECT_EQ(product[0].whole(), 1);
}

TEST(Json, refusesBadInputAndTellsWhere) {
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"", "line 1, column 1"},      {"{\"a\":\n  1,}", "line 2, column 5"}, {"{\"a\": [1, 2", "line 1, column 12"},
      {"{} {}", "line 1, column 4"}, {"\"\xC3\"", "invalid string"},         {"\"\xED\xA0\x80\"", "invalid string"},
      {"[1e999]", "1e999"},          {"{a: 1}", "line 1, column 2"},
  };
  for (auto [text, stExpected] : cases) {
    try {
      Json::parse(text);
      ADD_FAILURE() << "accepted " << text;
    } catch (const base::Error& error) {
      EXPECT_NE(std::string_view(error.what()).find(stExpected), std::string_view::npos) << error.what();
    }
  }
  // Reading stops at the 501st bracket, long before the end of the text.
  EXPECT_THROW(Json::parse(std::string(2'000'000, '[')), base::Error);
  EXPECT_THROW(Json::parse("\"" + std::string(100'000, 'x')), base::Error);
  // Exactly as many levels as allowed must still pass.
  std::string deepest = std::string(Json::kDepthMost, '[') + std::string(Json::kDepthMost, ']');
  EXPECT_EQ(Json::parse(deepest).write(), deepest);
  std::string many = "[0";
  // With the first 0 these are 1,000,001 numbers, one more than the default limit.
  for (int i = 0; i < 1'000'000; ++i) many += ",0";
  EXPECT_THROW(Json::parse(many + "]"), base::Error);
}

TEST(Json, writesWhatReadsBackTheSame) {
  Json json = Json::object({{"pixels", Json::list({Json::object({{"id", 5}, {"state", 1}}), Json::list()})},
                            {"st", "a\"\\/\n\x01é\xFF"},
                            {"none", {}},
                            {"half", -0.5},
                            {"huge", 1e21},
                            {"long", INT64_MIN},
                            {"f", false}});
  EXPECT_EQ(json.write(),
            R"({"pixels":[{"id":5,"state":1},[]],"st":"a\"\\/\n\u0001é�","none":null,"half":-0.5,"huge":1e+21,)"
            R"("long":-9223372036854775808,"f":false})");
  // Compares the texts and not the values, because the byte FF in `json` was replaced on writing
  // and doesn't come back.
  EXPECT_EQ(Json::parse(json.write()).write(), json.write());
  EXPECT_EQ(Json::parse(R"({"a":{"b":[1,{}]},"c":""})").write(4),
            "{\n    \"a\": {\n        \"b\": [\n            1,\n            {}\n        ]\n    },\n    \"c\": \"\"\n}");
}

TEST(Json, changingOneCopyChangesNoOther) {
  Json first = Json::parse(R"({"list": [1, 2, 3], "a": 1})");
  Json second = first;
  Json list = second["list"];
  // The range shares the old content, so the first add() gives `list` a node of its own, and the
  // loop ends after the three old elements.
  for (const Json& element : list.elements()) list.add(element.whole() * 10);
  second.set("list", list);
  second.remove("a");
  // The argument is copied before the change, so "b" holds the object as it was without "b".
  second.set("b", second);
  EXPECT_EQ(second.write(), R"({"list":[1,2,3,10,20,30],"b":{"list":[1,2,3,10,20,30]}})");
  EXPECT_EQ(first.write(), R"({"list":[1,2,3],"a":1})");
  // Equal although the order differs and 1 is written as 1.0.
  EXPECT_EQ(first, Json::parse(R"({"a": 1.0, "list": [1, 2, 3]})"));
  EXPECT_NE(first, second);
}

// Objects with many members use a hash table.
TEST(Json, findsTheMembersOfLargeObjects) {
  Json json;
  for (int i = 0; i < 1000; ++i) json.set("key" + std::to_string(i), i);
  // Replaces the values of the even keys in place; then every fifth key goes, which leaves 800 of
  // 1000.
  for (int i = 0; i < 1000; i += 2) json.set("key" + std::to_string(i), -i);
  for (int i = 0; i < 1000; i += 5) json.remove("key" + std::to_string(i));
  EXPECT_EQ(json.count(), 800u);
  for (int i = 0; i < 1000; ++i) {
    std::string stKey = "key" + std::to_string(i);
    // 7777 shows a missing member: key5 is gone, key3 has 3 and key2 has -2.
    EXPECT_EQ(json[stKey].whole(7777), i % 5 == 0 ? 7777 : i % 2 ? i : -i) << i;
  }
  EXPECT_EQ(Json::parse(json.write()), json);
}
