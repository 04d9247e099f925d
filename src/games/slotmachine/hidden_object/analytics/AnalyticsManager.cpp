#include "games/slotmachine/hidden_object/analytics/AnalyticsManager.h"

#include <algorithm>

#include "base/Text.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/HelperString.h"

namespace slotmachine::hidden {

using namespace services;

namespace analyticsManager_cpp {

// Who has an analytics service puts its properties and sites here.
constexpr struct {
  std::string_view stId, stSite;
} kTest{"hidden-object-test", "test.corvella.example"}, kLive{"hidden-object", "www.corvella.example"};

}  // namespace analyticsManager_cpp

const AnalyticsTracker& AnalyticsManager::tracker() {
  if (m_tracker) return *m_tracker;
  const auto& property = Future::fEnabled() ? analyticsManager_cpp::kTest : analyticsManager_cpp::kLive;
  m_tracker.emplace(property.stId).pageView(property.stSite, "/qy/");
  return *m_tracker;
}

void AnalyticsManager::track(std::string_view stCategory, int sceneId, int bookId, std::string_view stValue) {
  tracker().event(stCategory, text("Book", bookId), "Scene" + HelperString::padLeft(sceneId, 2), stValue);
}

void AnalyticsManager::trackSceneComplete(int sceneId, int bookId) {
  track(CATEGORY_SCENE_COMPLETED, sceneId, bookId);
}

void AnalyticsManager::trackCoinsSpendAfterSceneCompleted(int64_t coins, int sceneId, int bookId) {
  track(CATEGORY_COINS_AFTER_SCENE, sceneId, bookId, text(coins));
}

void AnalyticsManager::trackTimeToCompleteScene(int seconds, int sceneId, int bookId) {
  if (!seconds) return;
  track(CATEGORY_TIME_TO_COMPLETE_SCENE, sceneId, bookId, text(std::max<int64_t>((seconds + int64_t(30)) / 60, 1)));
}

void AnalyticsManager::trackSessionsToCompleteScene(int sessions, int sceneId, int bookId) {
  if (sessions) track(CATEGORY_SESSIONS_TO_COMPLETE_SCENE, sceneId, bookId, text(sessions));
}

}  // namespace slotmachine::hidden
