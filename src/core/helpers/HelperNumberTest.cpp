#include "core/helpers/HelperNumber.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/Error.h"

namespace core {

TEST(HelperNumber, turnsNumbersIntoIntegers) {
  struct {
    double number;
    int32_t wrapped, integer;
  } cases[] = {
      {2.9995, 2, 3}, {2.998, 2, 2}, {2.999, 2, 3}, {-2.9995, -2, -2}, {std::nan(""), 0, 0}, {-4294967297.0, -1, -1},
  };
  for (auto& expected : cases) {
    EXPECT_EQ(HelperNumber::wrapToInt(expected.number), expected.wrapped) << expected.number;
    EXPECT_EQ(HelperNumber::toInteger(expected.number), expected.integer) << expected.number;
  }
}

TEST(HelperNumber, readsWhatATextBeginsWith) {
  EXPECT_EQ(HelperNumber::parse("12.5px"), 12.5);
  EXPECT_EQ(HelperNumber::parse(" \n-2"), -2);
  EXPECT_EQ(HelperNumber::parse("+3"), 3);
  for (const char* st : {"", "  ", "px12", "+-1"}) EXPECT_TRUE(std::isnan(HelperNumber::parse(st))) << st;
  EXPECT_EQ(HelperNumber::parseWhole("-12"), -12);
  for (const char* st : {"", " 1", "12px", "1.5", "3000000000"}) EXPECT_FALSE(HelperNumber::parseWhole(st)) << st;
}

TEST(HelperNumber, writesAmounts) {
  struct {
    double value;
    int32_t decimalPlaces;
    const char* st;
  } formats[] = {{-1234.56, 1, "-1,234.5"}, {1.5, 2, "1.5"},    {2, 2, "2"},
                 {4.35, 2, "4.35"},         {-1.5e-7, 2, "0"},  {-0.4, 0, "0"},
                 {999, 0, "999"},           {1000, 0, "1,000"}, {1e12, 0, "1,000,000,000,000"},
                 {std::nan(""), 0, "NaN"}};
  for (auto& expected : formats) {
    EXPECT_EQ(HelperNumber::format(expected.value, expected.decimalPlaces), expected.st);
  }
  EXPECT_EQ(HelperNumber::format(1234567, 0, "."), "1.234.567");
  EXPECT_EQ(HelperInt::format(-12345, ""), "-12,345");

  struct {
    double value;
    int32_t decimalPlaces;
    bool fDontAbbrieviateThousands;
    const char* st;
  } abbreviations[] = {
      {1234567, 1, false, "1.2M"}, {999999, 1, false, "999.9K"}, {1999, 1, false, "1.9K"},
      {2000, 1, false, "2K"},      {950, 1, false, "950"},       {-2500000, 1, false, "-2.5M"},
      {1e9, 0, false, "1B"},       {1500, 1, true, "1,500"},     {9999, 1, true, "9,999"},
      {15000, 1, true, "15K"},     {1140000, 2, false, "1.14M"},
  };
  for (auto& expected : abbreviations) {
    EXPECT_EQ(HelperNumber::abbreviate(expected.value, expected.decimalPlaces, expected.fDontAbbrieviateThousands),
              expected.st);
  }
}

TEST(HelperNumber, keepsNumbersWithinBounds) {
  EXPECT_EQ(HelperNumber::minmax(5, 10, 1), 10);
  EXPECT_EQ(HelperInt::minmax(5, 10, 1), 10);
  EXPECT_EQ(HelperInt::minmax(5, 1, 3), 3);
  EXPECT_THROW(HelperNumber::minmax(5, std::nan(""), 1), Error);
  EXPECT_EQ(HelperNumber::interpolate(10, 20, 1.5), 20);
  EXPECT_EQ(HelperNumber::interpolate(10, 20, 0.25), 12.5);
  EXPECT_EQ(HelperNumber::toDecimalPrecision(-1.25, 1), -1.2);
  EXPECT_EQ(HelperNumber::toDecimalPrecision(-1.25, 1, true), -1.3);
  EXPECT_EQ(HelperInt::expandArray({7, 8, 9}, {2, 0, 1}), (std::vector<int32_t>{7, 7, 9}));
}

}  // namespace core
