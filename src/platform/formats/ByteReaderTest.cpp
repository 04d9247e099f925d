#include "platform/formats/ByteReader.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/ByteWriter.h"

using namespace std::literals;
using platform::ByteReader;
using platform::ByteWriter;

TEST(ByteReader, readsWhatTheWriterWrote) {
  ByteWriter writer;
  writer.int32(0);
  writer.int8(-2);
  writer.int16(0xFFFE);
  writer.int32(-3);
  writer.int64(-4'000'000'000'000);
  writer.real(-0.1);
  writer.text("Zoë");
  writer.setInt32(0, int32_t(writer.size()) - 4);
  EXPECT_EQ(
      writer.result(),
      "\0\0\0\x1D\xFE\xFF\xFE\xFF\xFF\xFF\xFD\xFF\xFF\xFC\x5C\xAD\x6B\xC0\0\xBF\xB9\x99\x99\x99\x99\x99\x9A\0\4Zo\xC3\xAB"sv);

  ByteReader reader(writer.result());
  EXPECT_EQ(reader.int32(), 29);
  EXPECT_EQ(reader.uint8(), 0xFE);
  EXPECT_EQ(reader.int16(), -2);
  EXPECT_EQ(reader.int32(), -3);
  EXPECT_EQ(reader.int64(), -4'000'000'000'000);
  EXPECT_EQ(reader.real(), -0.1);
  EXPECT_EQ(reader.text(), "Zoë");
  EXPECT_TRUE(reader.fEnd());
  EXPECT_FALSE(reader.fFailed());

  ByteReader little("\x50\x4B\x03\x04"sv, std::endian::little);
  EXPECT_EQ(little.uint32(), 0x04034B50u);
}

TEST(ByteReader, staysFailedOnceSomethingIsMissing) {
  ByteReader reader("\0\1\2"sv);
  EXPECT_EQ(reader.int32(), 0);
  EXPECT_TRUE(reader.fFailed());
  EXPECT_EQ(reader.uint8(), 0);  // one byte is left, but the reader has failed already
  reader.setPosition(0);
  EXPECT_EQ(reader.text(), "");
  EXPECT_TRUE(reader.fEnd());

  ByteReader cutText("\0\5abc"sv);
  EXPECT_EQ(cutText.text(), "");
  EXPECT_TRUE(cutText.fFailed());
}

TEST(ByteReader, refusesCountsThatCannotBeTrue) {
  EXPECT_EQ(ByteReader("\0\0\0\2aabb"sv).count(2), 2u);
  EXPECT_EQ(ByteReader("\xFF\xFF\xFF\xFE"sv).count(2), 0u);
  ByteReader forged(
      "\x7F\xFF\xFF\xFF"
      "aabb"sv);
  EXPECT_EQ(forged.count(2), 0u);
  EXPECT_TRUE(forged.fFailed());
}

TEST(ByteWriter, refusesATextThatItsLengthCannotTell) {
  ByteWriter writer;
  EXPECT_THROW(writer.text(std::string(65536, 'a')), base::Error);
  EXPECT_EQ(writer.size(), 0u);
  writer.text(std::string(65535, 'a'));
  EXPECT_EQ(ByteReader(writer.result()).text().size(), 65535u);
}
