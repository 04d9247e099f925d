/*
 * Checks the 64-bit integer and the fixed-point number at their edges: signs, the border between
 * the two halves, numbers out of range, rounding and wrapping. Most expectations are written as
 * upper and lower half, so a mistake in carrying or sign extension shows directly.
 */
#include <gtest/gtest.h>

#include <unordered_set>

#include "base/Error.h"
#include "core/data_structures/Fixp.h"
#include "core/data_structures/Long.h"
#include "platform/formats/ByteReader.h"

namespace core {

TEST(Long, convertsBetweenNumbersHalvesAndBytes) {
  // The length is given because the text contains zero bytes, at which a plain literal would end.
  platform::ByteReader bytes(std::string_view("\0\0\0\1\0\0\0\2", 8));
  // The fraction of 1700000000123.9 is cut off, and the rest is 395 * 2^32 + 0xCFE5687B. 1e300
  // doesn't fit and gives 0. The addInt rows carry into the upper half and borrow from it.
  struct {
    Long value;
    int32_t upper;
    uint32_t lower;
    double number;
    const char* st;
  } cases[] = {
      {Long::fromInt(-1), -1, 0xFFFFFFFF, -1, "[Long Upper: -1 Lower: ffffffff]"},
      {Long::fromUint(0xFFFFFFFF), 0, 0xFFFFFFFF, 4294967295.0, "[Long Upper: 0 Lower: ffffffff]"},
      {Long::fromNumber(1700000000123.9), 395, 0xCFE5687B, 1700000000123.0, "[Long Upper: 18b Lower: cfe5687b]"},
      {Long::fromNumber(1e300), 0, 0, 0, "[Long Upper: 0 Lower: 0]"},
      {Long::readFromBytes(bytes), 1, 2, 4294967298.0, "[Long Upper: 1 Lower: 2]"},
      {Long::addInt(Long(0, 4294967295), 1), 1, 0, 4294967296.0, "[Long Upper: 1 Lower: 0]"},
      {Long::addInt(Long(1, 0), -1), 0, 4294967295, 4294967295.0, "[Long Upper: 0 Lower: ffffffff]"},
  };
  for (auto& expected : cases) {
    EXPECT_EQ(expected.value.getUpper(), expected.upper);
    EXPECT_EQ(expected.value.getLower(), expected.lower);
    EXPECT_EQ(expected.value.toNumber(), expected.number);
    EXPECT_EQ(expected.value.toString(), expected.st);
    // The two halves alone must rebuild the value.
    EXPECT_EQ(Long(expected.upper, expected.lower), expected.value);
  }

  // Zero means no date unless the caller turns that off; then it is the start of 1970. A missing
  // number never gives a date.
  EXPECT_FALSE(Long::toDate(Long()));
  EXPECT_FALSE(Long::toDate(std::nullopt, false));
  EXPECT_EQ(Long::toDate(Long(), false), Date{0});
  EXPECT_EQ(Long::toDate(Long::fromInt(5)), Date{5});
}

TEST(Long, changesAndReadsBitsWithinOneHalf) {
  Long value(7, 0xFFFFFFFF);
  EXPECT_EQ(Long::setBit(value, 0, false), Long(7, 0xFFFFFFFE));
  // Bit 63 is the sign, so setting it makes the value negative.
  EXPECT_LT(Long::setBit(value, 63, true), Long());
  // Shift 32 addresses the lowest bits of the upper half: 7 becomes 5 and the lower half stays.
  EXPECT_EQ(Long::setBits(value, 32, 4, 5), Long(5, 0xFFFFFFFF));
  EXPECT_EQ(Long::setBits(value, 4, 8, 0x12), Long(7, 0xFFFFF12F));
  EXPECT_EQ(Long::setBits(value, 0, 32, 9), Long(7, 9));
  EXPECT_EQ(Long(-1, 0).extractBits(60, 4), 15u);
  EXPECT_EQ(Long(0, 0x12345678).extractBits(0, 32), 0x12345678u);
  // Bits 28 to 35 would lie in both halves.
  EXPECT_THROW(Long::setBits(value, 28, 8, 1), Error);
  EXPECT_THROW(value.extractBits(0, 33), Error);
  EXPECT_EQ(Long(6, 5) & Long(3, 4), Long(2, 4));
  EXPECT_EQ(Long(6, 5) | Long(1, 2), Long(7, 7));
}

TEST(Long, isOrderedBySignAndFoundByValue) {
  EXPECT_EQ(Long::sortCompare(Long::fromInt(-1), Long()), -1);
  // The lower half counts as unsigned. Taken as signed, 0x80000000 would sort before 0x7FFFFFFF.
  EXPECT_EQ(Long::sortCompare(Long(0, 0x80000000), Long(0, 0x7FFFFFFF)), 1);
  EXPECT_EQ(Long::sortCompare(Long(3, 4), Long(3, 4)), 0);
  EXPECT_EQ(Long::indexOf({Long(), Long(3, 4)}, Long(3, 4)), 1);
  EXPECT_EQ(Long::indexOf({Long(), Long(3, 4)}, Long(4, 3)), -1);
  EXPECT_TRUE(std::unordered_set<Long>{Long(3, 4)}.contains(Long(3, 4)));
}

TEST(Fixp, calculatesInItsScale) {
  EXPECT_EQ(Fixp::fromNumber(1.2345).fixed(), 1235);
  // -0.0005 * 1000 is -0.5, which rounds up to 0, not away from zero to -1.
  EXPECT_EQ(Fixp::fromNumber(-0.0005).fixed(), 0);
  EXPECT_EQ(Fixp::fromInt(-3, 100), Fixp::fromFixed(-300, 100));
  // 2.998 is cut to 2, but 2.9999 in the next line is near enough to 3 to count as a whole number.
  EXPECT_EQ(Fixp::fromFixed(2998, 1000).integer(), 2);
  EXPECT_EQ(Fixp::fromFixed(29999, 10000).integer(), 3);
  EXPECT_EQ(Fixp::fromNumber(2.5).multiply(Fixp::fromNumber(0.3)).fixed(), 750);
  EXPECT_EQ(Fixp::fromNumber(-2.5).divide(Fixp::fromInt(2)).fixed(), -1250);
  // Dividing by zero gives infinity in double, and 0 / 0 gives NaN; both must end as 0.
  EXPECT_EQ(Fixp::fromNumber(2.5).divide(Fixp()).fixed(), 0);
  EXPECT_EQ(Fixp().divide(Fixp()).fixed(), 0);
  // 250 at scale 100 is 2.5; adding 1 gives 3.5, stored at the default scale as 3500.
  EXPECT_EQ(Fixp::fromFixed(250, 100).addNumber(1), Fixp::fromFixed(3500, 1000));
  EXPECT_EQ(Fixp::fromFixed(INT32_MAX, 1000).add(Fixp::fromFixed(1, 1000)).fixed(), INT32_MIN);
  // Only the numerators are compared, so 5/10 and 5/100 count as equal and the second is returned,
  // as its scale shows.
  EXPECT_EQ(Fixp::min(Fixp::fromFixed(5, 10), Fixp::fromFixed(5, 100)).scaleFactor(), 100);
  EXPECT_EQ(Fixp::max(Fixp::fromFixed(5, 10), Fixp::fromFixed(5, 100)).scaleFactor(), 100);
  EXPECT_TRUE(Fixp::fromFixed(5, 10).equals(Fixp::fromFixed(5, 100)));
}

}  // namespace core
