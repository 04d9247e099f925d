/*
 * Checks how documents build on each other in the shared table, so the order of the steps matters:
 * each one relies on the expressions left by those before it.
 */
#include "services/loading/PathAnnotation.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/network/HttpClient.h"
#include "testing/Calls.h"

namespace services {

TEST(PathAnnotation, findsExpressionsAnywhereInAPath) {
  PathAnnotation::parseAnnotationJSON("{}");
  EXPECT_TRUE(PathAnnotation::fInitialized());
  EXPECT_THROW(PathAnnotation::fPathHasAttribute(PathAnnotation::Cached, "/a"), Error);

  PathAnnotation::parseAnnotationJSON(R"({"preload": "/sounds/", "cached": "^/i/\\w+$"})");
  EXPECT_TRUE(PathAnnotation::fPathHasAttribute(PathAnnotation::Preloaded, "/qy/sounds/a.mp3"));
  // `\w+` doesn't match the slash in "a/b", and the expression is anchored at both ends.
  EXPECT_FALSE(PathAnnotation::fPathHasAttribute(PathAnnotation::Cached, "/i/a/b"));

  // A later document adds to the first one or, if it is invalid, changes nothing.
  EXPECT_ANY_THROW(PathAnnotation::parseAnnotationJSON(R"({"cached": "b", "unversioned": "("})"));
  platform::ScriptedHttp http;
  int cdone = 0;
  testing::Calls done([&] { ++cdone; });
  PathAnnotation::loadJSON("http://a/b", done);
  http.answer(0, {.status = 500});
  // Still false, though the rejected document had "b" for this annotation, which would match.
  EXPECT_FALSE(PathAnnotation::fPathHasAttribute(PathAnnotation::Cached, "/i/a/b"));
  PathAnnotation::loadJSON("http://a/b", done);
  http.answer(1, R"({"cached": "a/b"})");
  EXPECT_TRUE(PathAnnotation::fPathHasAttribute(PathAnnotation::Cached, "/i/a/b"));
  EXPECT_TRUE(PathAnnotation::fPathHasAttribute(PathAnnotation::Preloaded, "/sounds/"));
  // The load that was answered with status 500 has called back as well.
  EXPECT_EQ(cdone, 2);
}

}  // namespace services
