/*
 * Checks the requests that AnalyticsManager sends, in their order, against a scripted HTTP client.
 */
#include "games/slotmachine/hidden_object/analytics/AnalyticsManager.h"

#include <gtest/gtest.h>

#include "platform/network/HttpClient.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"

namespace slotmachine::hidden {

TEST(HiddenAnalytics, aPageViewLeadsAndScenesAreNamedAndTimed) {
  testing::GameContext context;
  testing::Frames frames;
  platform::ScriptedHttp http;
  AnalyticsManager analytics;
  analytics.trackScreenView("menu");
  analytics.trackSceneComplete(9, 2);
  // The 0 sends nothing; the others show the least value of 1 and the rounding on both sides of a
  // minute and a half.
  for (int seconds : {0, 29, 89, 90}) analytics.trackTimeToCompleteScene(seconds, 10, 2);
  for (int sessions : {0, 3}) analytics.trackSessionsToCompleteScene(sessions, 1, 1);
  frames.next();

  // Each entry is only a part of the address. In the third, "&ds" directly after the label proves
  // that no value is sent with a completed scene.
  const char* wanted[] = {"tid=hidden-object-test&t=pageview",
                          "cd=menu",
                          "ec=Scene%20Complete&ea=Book2&el=Scene09&ds",
                          "el=Scene10&ev=1&",
                          "el=Scene10&ev=1&",
                          "el=Scene10&ev=2&",
                          "ec=Sessions%20To%20Complete%20Scene&ea=Book1&el=Scene01&ev=3&"};
  // A wrong count must stop the test here, since the loop indexes the requests by the wanted
  // entries.
  ASSERT_EQ(http.crequest(), std::ssize(wanted));
  for (int i = 0; i < std::ssize(wanted); ++i) {
    EXPECT_NE(http.request(i).url.find(wanted[i]), std::string::npos) << http.request(i).url;
  }
}

}  // namespace slotmachine::hidden
