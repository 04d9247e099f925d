#include "platform/formats/Base64.h"

#include <gtest/gtest.h>
#include <utility>

#include "base/Error.h"

using namespace std::literals;
using platform::decodeBase64;
using platform::encodeBase64;

TEST(Base64, goesBothWays) {
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"", ""},
      {"f", "Zg=="},
      {"fo", "Zm8="},
      {"foo", "Zm9v"},
      {"foob", "Zm9vYg=="},
      {"fooba", "Zm9vYmE="},
      {"foobar", "Zm9vYmFy"},
      {"\0\xFF\xFE\xFB\xF0"sv, "AP/++/A="},
  };
  for (auto [bytes, text] : cases) {
    EXPECT_EQ(encodeBase64(bytes), text);
    EXPECT_EQ(decodeBase64(text), bytes);
  }
  std::string all;
  for (int i = 0; i < 1000; ++i) all += char(i * i >> 3);
  EXPECT_EQ(decodeBase64(encodeBase64(all)), all);
}

TEST(Base64, refusesEverythingElse) {
  for (std::string_view text : {"Z", "Zg", "Zg=", "Zm9vYg", "Zg==Zm9v", "Z===", "====", "=Zg=", "Zm=v", "Zm 9", "Zm9\n",
                                "Zm-_", "Zm9vZ\xC3\xA9v"}) {
    EXPECT_THROW(decodeBase64(text), base::Error) << text;
  }
  EXPECT_THROW(decodeBase64("Zm9v\0\0\0\0"sv), base::Error);
}
