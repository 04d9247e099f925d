/*
 * Checks that deflated data inflates to the same bytes in both forms, and that damaged, truncated
 * or oversized data throws. Inputs are generated, so each run sees the same bytes.
 */
#include "platform/formats/Zlib.h"

#include <gtest/gtest.h>

#include "base/Error.h"

using namespace std::literals;
using platform::Deflated;

TEST(Zlib, goesBothWays) {
  std::string noise;
  // Bytes from a simple generator hardly compress, unlike the repeated letter below.
  for (uint32_t i = 0, seed = 1; i < 100'000; ++i) noise += char((seed = seed * 1664525 + 1013904223) >> 24);
  for (const std::string& bytes : {""s, "a"s, noise, std::string(3'000'000, 'x')}) {
    for (Deflated form : {Deflated::Zlib, Deflated::Raw}) {
      // The limit equals the exact size and must still pass, and the bytes "behind" the end must
      // be ignored.
      EXPECT_EQ(platform::inflate(platform::deflate(bytes, form) + "behind", form, bytes.size()), bytes);
    }
  }
  EXPECT_EQ(platform::inflate("\x78\x9C\x4B\x04\x00\x00\x62\x00\x62"sv), "a");  // data from another program
  EXPECT_EQ(platform::crc32("123456789"), 0xCBF43926u);
}

TEST(Zlib, refusesBadInput) {
  std::string deflated = platform::deflate(std::string(10'000'000, 'x'));
  EXPECT_LT(deflated.size(), 20'000u);
  EXPECT_THROW(platform::inflate(deflated, Deflated::Zlib, 9'999'999), base::Error);
  EXPECT_THROW(platform::inflate(deflated, Deflated::Raw), base::Error);
  EXPECT_THROW(platform::inflate(""), base::Error);
  // Cuts inside the header, right after it, in the middle and before the last checksum byte.
  for (std::size_t cbyte : {std::size_t(1), std::size_t(2), deflated.size() / 2, deflated.size() - 1}) {
    EXPECT_THROW(platform::inflate(std::string_view(deflated).substr(0, cbyte)), base::Error) << cbyte;
  }
  deflated.back() ^= 1;  // damages the checksum
  EXPECT_THROW(platform::inflate(deflated), base::Error);
}
