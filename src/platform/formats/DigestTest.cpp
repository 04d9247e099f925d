/*
 * Compares both hashes with known digests, for lengths that are padded differently: nothing, 3
 * bytes, 56 bytes, which need a second block for the length, and a million bytes, which fill
 * 15,625 blocks exactly.
 */
#include "platform/formats/Digest.h"

#include <gtest/gtest.h>

TEST(Digest, isThatOfTheStandards) {
  struct Case {
    std::string text, stSha1, stMd5;
  };
  const Case cases[] = {
      {"", "da39a3ee5e6b4b0d3255bfef95601890afd80709", "d41d8cd98f00b204e9800998ecf8427e"},
      {"abc", "a9993e364706816aba3e25717850c26c9cd0d89d", "900150983cd24fb0d6963f7d28e17f72"},
      {"abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq", "84983e441c3bd26ebaae4aa1f95129e5e54670f1",
       "8215ef0796a20bcaaae116d3876c664a"},
      {std::string(1'000'000, 'a'), "34aa973cd4c4daa4f61eeb2bdbad27316534016f", "7707d6ae4e027c70eea2a935c2296f21"},
  };
  for (const Case& each : cases) {
    EXPECT_EQ(platform::sha1(each.text), each.stSha1);
    EXPECT_EQ(platform::md5(each.text), each.stMd5);
  }
}
