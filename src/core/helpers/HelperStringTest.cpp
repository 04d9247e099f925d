/*
 * Runs the text helpers on fixed inputs and compares the results with literal expectations, so the
 * tables double as a record of the edge cases. Where a group of cases shares one call, an array of
 * anonymous structs holds input and result, and a loop checks it, printing the input on failure in
 * the longer tables. The helpers are static and keep no state between calls, so cases can be added
 * or reordered freely. The sorting key, a free function with its own header, is checked here too.
 */
#include "core/helpers/HelperString.h"

#include <gtest/gtest.h>

#include "core/helpers/sortingKey.h"

namespace core {

using S = HelperString;

TEST(HelperString, trimsAndRemovesCharacters) {
  EXPECT_EQ(S::trim(" \t a b\r\n\v"), "a b");
  EXPECT_EQ(S::trim("   "), "");
  // The one-sided trims also remove a form feed, which `isWhitespaceChar` doesn't accept.
  EXPECT_EQ(S::trimLeft("\f a "), "a ");
  EXPECT_EQ(S::trimRight(" a\f "), " a");
  // The ö is two bytes in UTF-8, neither of them an ASCII letter or digit, so both go. Spaces
  // stay.
  EXPECT_EQ(S::makeAlphanumeric("J\xC3\xB6rg_7 of-9"), "Jrg7 of9");
  EXPECT_EQ(S::removeCharacters("a\nb\nc", "\n", 1, " "), "a\nb c");
  // The limit of 1 applies to each kind, so one carriage return and one line feed survive, which
  // is the whole first pair. The second pair is replaced by the default, an empty text.
  EXPECT_EQ(S::removeLinefeeds("a\r\nb\r\nc", 1), "a\r\nbc");
  EXPECT_TRUE(S::isDigits("007"));
  EXPECT_FALSE(S::isDigits(""));
  EXPECT_FALSE(S::isDigits("-7"));
}

TEST(HelperString, findsTheNthOccurrence) {
  EXPECT_EQ(S::nIndexOf("a.b.c", ".", 0, 2, true), 3);
  EXPECT_EQ(S::nIndexOf("a.b.c", ".", 0, 3, true), -1);
  // Going back from 5, the end of the text, the first dot met is at 3 and the second at 1.
  EXPECT_EQ(S::nIndexOf("a.b.c", ".", 5, 2, false), 1);
  EXPECT_EQ(S::nIndexOf("..", ".", 1, 3, false), -1);
}

TEST(HelperString, shapesTextsForDisplay) {
  EXPECT_EQ(S::addEllipses("abc", 3), "abc");
  // These are three letters in six bytes. The limit counts UTF-16 units, so two letters stay, and
  // the dots come on top of the limit.
  EXPECT_EQ(S::addEllipses("\xC3\xA4\xC3\xB6\xC3\xBC", 2), "\xC3\xA4\xC3\xB6...");
  EXPECT_EQ(S::padLeft(7, 3), "007");
  // The pad is added whole until the length is reached: three characters are lacking, "ab" goes in
  // twice, and the result is 5 long instead of 4.
  EXPECT_EQ(S::padLeft("x", 4, "ab"), "ababx");
  // The last two digits decide before the last one does: 111 ends in 11 and gets "th", while 101
  // gets "st".
  struct {
    int32_t rank;
    const char* st;
  } ranks[] = {{0, "0th"},   {1, "1st"},   {2, "2nd"},   {3, "3rd"},     {4, "4th"},     {11, "11th"}, {12, "12th"},
               {13, "13th"}, {21, "21st"}, {22, "22nd"}, {101, "101st"}, {111, "111th"}, {-1, "-1th"}};
  for (auto& expected : ranks) EXPECT_EQ(S::getRankString(expected.rank), expected.st);
  EXPECT_EQ(S::AddCommasToNumber("1234567"), "1,234,567");
  EXPECT_EQ(S::AddCommasToNumber("123"), "123");
}

TEST(HelperString, removesDotSegments) {
  // A ".." with no named part before it stays, both at the start and after a leading slash.
  struct {
    const char *path, *result;
  } cases[] = {{"a/b/../c", "a/c"}, {"a/./b", "a/b"}, {"a/b/../..", ""}, {"/../a", "/../a"}, {"../../a", "../../a"}};
  for (auto& expected : cases) EXPECT_EQ(S::removeDotsFromPath(expected.path), expected.result);
}

TEST(HelperString, tellsTimeRemaining) {
  // A unit is kept up to and including its limit: 60 seconds are still seconds, and 61 become 1
  // minute. Fractions are cut off, so 1.9 reads as 1 and takes the singular; negative times become
  // 0.
  struct {
    double seconds, dDuration;
    const char* stDurationUnits;
  } cases[] = {
      {-5, 0, "time_remaining.seconds"},
      {1.9, 1, "time_remaining.second"},
      {60, 60, "time_remaining.seconds"},
      {61, 1, "time_remaining.minute"},
      {3600, 60, "time_remaining.minutes"},
      {3660, 1, "time_remaining.hour"},
      {90000, 1, "time_remaining.time.day"},
      {2678400, 1, "time_remaining.time.month"},
      {86400 * 90, 3, "time_remaining.time.months"},
  };
  for (auto& expected : cases) {
    S::TimeRemaining remaining = S::convertMillisecondsToTimeRemaining(expected.seconds * 1000);
    EXPECT_EQ(remaining.dDuration, expected.dDuration) << expected.seconds;
    EXPECT_EQ(remaining.stDurationUnits, expected.stDurationUnits) << expected.seconds;
  }
}

TEST(HelperString, checksWhatPlayersType) {
  // The longest accepted name here has 16 characters. Two inner spaces pass, three don't.
  for (const char* st : {"ab", "a b c", "Player 16 chars1"}) EXPECT_TRUE(S::isValidUserName(st)) << st;
  for (const char* st : {"", "a", "a b c d", "a_b", "Player 17 chars 1"}) EXPECT_FALSE(S::isValidUserName(st)) << st;
  for (const char* st : {"a.b+c@d-e.f.museum", "_@x.io"}) EXPECT_TRUE(S::isEmailValid(st)) << st;
  // The last part of the domain is tested at both ends: one letter is too short and eight are too
  // long, while the six of "museum" pass above.
  for (const char* st : {"", "a", "@b.com", "a@com", "a@b..com", "a@b.c", "a@b.abcdefgh", "a b@c.com", "a@b@c.com"}) {
    EXPECT_FALSE(S::isEmailValid(st)) << st;
  }
  // Spaces around the comma are ignored, but a comma at the end leaves an empty address, which
  // fails the list.
  EXPECT_TRUE(S::isEmailListValid("a@b.com , c@d.com", true));
  EXPECT_FALSE(S::isEmailListValid("a@b.com,", true));
  EXPECT_FALSE(S::isEmailListValid("a@b.com,c@d.com", false));
}

TEST(HelperString, linksTheFirstWebAddress) {
  struct {
    const char* st;
    int32_t position;
  } cases[] = {{"go to HTTPS://a.b-c.d/e", 6},
               {"x http://a.b", -1},
               {"www.a.b http://c.d.e", 8},
               {"see www.a.b", 4},
               {"a.b.c.Com/x", 2},
               {"shop.name.com2", -1},
               {"name.com", -1},
               {"", -1},
               {"my shop.name.net now", 3},
               {"ftp://one.two.three", 0}};
  for (auto& expected : cases) EXPECT_EQ(S::findURL(expected.st), expected.position) << expected.st;

  EXPECT_EQ(
      S::makeURLLink("see WWW.a.b/\"x now"),
      "see <font color=\"#ff\"><a href=\"http://WWW.a.b/&quot;x\" target=\"_blank\"><u>WWW.a.b/\"x</u></a></font> now");
  EXPECT_EQ(S::makeURLLink("no address"), "no address");
  EXPECT_EQ(S::chatFormatToHtml("Sans,12,ff00aa,bold"), "<font face=\"Sans\" size=\"12\" color=\"#ff00aa\"></i><b>");
  EXPECT_EQ(S::chatFormatToHtml(""), "");
}

TEST(SortingKey, hasNeitherCaseNorAccents) {
  // Ț lies outside the main table of accented letters and takes the separate Romanian branch; ß
  // and œ each give a single letter.
  EXPECT_EQ(sortingKey("Élodie ÀÿßŌœŽŁğ Țăran 7"), "elodie aysoozlg taran 7");
}

TEST(HelperString, readsServerAddresses) {
  // A colon in the path or inside the brackets of an IPv6 host doesn't start a port. A port that
  // is absent or isn't a number reads as 0, but spaces around it are accepted.
  struct {
    const char *url, *host;
    int32_t port;
  } cases[] = {{"https://a.b.com:8443/path:1", "a.b.com", 8443},
               {"http://[::1]:80/", "[::1]", 80},
               {"http://a.b", "a.b", 0},
               {"http://[::1]", "[::1]", 0},
               {"http://a: 81 /", "a", 81},
               {"http://a:8x", "a", 0},
               {"no address", "", 0}};
  for (auto& expected : cases) {
    EXPECT_EQ(S::getURLServerName(expected.url), expected.host) << expected.url;
    EXPECT_EQ(S::getURLPort(expected.url), expected.port) << expected.url;
  }
}

}  // namespace core
