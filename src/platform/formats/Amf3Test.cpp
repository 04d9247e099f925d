#include "platform/formats/Amf3.h"

#include <gtest/gtest.h>
#include <utility>

#include "base/Error.h"

using namespace std::literals;
using platform::Json;
using platform::readAmf3;
using platform::writeAmf3;

TEST(Amf3, readsEveryKind) {
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"\x00"sv, "null"},
      {"\x01"sv, "null"},
      {"\x02"sv, "false"},
      {"\x03"sv, "true"},
      {"\x04\x7F"sv, "127"},
      {"\x04\x81\x00"sv, "128"},
      {"\x04\xFF\xFF\x7F"sv, "2097151"},
      {"\x04\x80\xC0\x80\x00"sv, "2097152"},
      {"\x04\xFF\xFF\xFF\xFF"sv, "-1"},
      {"\x05\x3F\xE0\0\0\0\0\0\0"sv, "0.5"},
      {"\x06\x05hi"sv, "\"hi\""},
      {"\x0B\x09<a/>"sv, "\"<a/>\""},
      {"\x08\x01\x42\x78\xBC\xFE\x56\x80\0\0"sv, "1700000000000"},
      // A list: "ab", the same text by reference, and an empty text, which never counts as referable.
      {"\x09\x09\x01\x06\x05"
       "ab\x06\x00\x06\x01\x06\x00"sv,
       R"(["ab","ab","","ab"])"},
      {"\x09\x03\x03k\x03\x01\x04\x07"sv, R"({"k":true,"0":7})"},
      // Two objects of a class with one fixed member and dynamic ones, then a reference to the first of them.
      {"\x09\x07\x01\x0A\x1B\x05Pt\x03x\x04\x01\x03y\x04\x02\x01\x0A\x01\x04\x03\x01\x0A\x02"sv,
       R"([{"x":1,"y":2},{"x":3},{"x":1,"y":2}])"},
      {"\x0C\x07\x01\x02\x03"sv, R"("\u0001\u0002\u0003")"},
      {"\x0D\x03\x00\xFF\xFF\xFF\xFE"sv, "[-2]"},
      {"\x0E\x03\x00\xFF\xFF\xFF\xFE"sv, "[4294967294]"},
      {"\x0F\x03\x01\x3F\xE0\0\0\0\0\0\0"sv, "[0.5]"},
      {"\x10\x05\x00\x01\x04\x01\x06\x03z"sv, R"([1,"z"])"},
      {"\x11\x05\x00\x06\x03k\x04\x01\x04\x02\x03"sv, R"({"k":1,"2":true})"},
  };
  for (auto [bytes, stExpected] : cases) {
    EXPECT_EQ(readAmf3(std::string(bytes) + "behind").write(), stExpected);
    for (std::size_t cbyte = 0; cbyte < bytes.size(); ++cbyte) {
      EXPECT_THROW(readAmf3(bytes.substr(0, cbyte)), base::Error) << stExpected << " cut at " << cbyte;
    }
  }
}

TEST(Amf3, refusesWhatNoWalkerCouldStand) {
  auto refused = [](std::string_view bytes) {
    try {
      return "accepted " + readAmf3(bytes).write().substr(0, 100);
    } catch (const base::Error& error) {
      return std::string(error.what());
    }
  };
  EXPECT_EQ(refused("\x12"sv), "unknown kind 18 at 0");
  EXPECT_EQ(refused("\x06\x00"sv), "refers to a text that isn't there");
  EXPECT_EQ(refused("\x0A\x02"sv), "refers to an object that isn't there");
  EXPECT_EQ(refused("\x0A\x01"sv), "refers to a class that isn't there");
  EXPECT_EQ(refused("\x09\x03\x01\x09\x00"sv), "an object holds itself");
  EXPECT_EQ(refused("\x0A\x07\x03q\x01"sv), "an object of the class \"q\", which has a form of its own");
  EXPECT_EQ(refused("\x09\xFF\xFF\xFF\xFF\x01"sv), "cut off");

  std::string nested;
  for (int i = 0; i < 100'000; ++i) nested += "\x09\x03\x01";
  EXPECT_EQ(refused(nested), "nested deeper than 500 levels");

  // Small inputs that references make large: a list of 300 levels at the end of another, and lists that each contain
  // the previous one twice.
  nested.clear();
  for (int i = 0; i < 300; ++i) nested += "\x09\x03\x01";
  EXPECT_EQ(refused("\x09\x05\x01" + nested + "\x01" + nested + "\x09\x02"), "nested deeper than 500 levels");
  std::string doubling = "\x09\x7F\x01\x09\x01\x01";
  for (char i = 1; i < 63; ++i) doubling += {'\x09', '\x05', '\x01', '\x09', char(i << 1), '\x09', char(i << 1)};
  EXPECT_EQ(refused(doubling), "too large");
}

TEST(Amf3, writesWhatReadsBackTheSame) {
  Json json =
      Json::parse(R"({"name": "wheel", "armature": [{"name": "wheel", "bone": [], "x": -0.25, "wide": 268435456},
    {"name": "", "x": -268435456, "y": 268435455, "f": true, "none": null, "z": [128, 16384, 2097152, -1]}]})");
  EXPECT_EQ(readAmf3(writeAmf3(json)).write(), json.write());
  EXPECT_EQ(writeAmf3(Json::parse(R"([{"a": "a"}, {"b": 1}])")),
            "\x09\x05\x01\x0A\x0B\x01\x03"
            "a\x06\x00\x01\x0A\x01\x03"
            "b\x04\x01\x01"sv);
  EXPECT_THROW(writeAmf3(Json::object({{"", 1}})), base::Error);
}
