/*
 * Turns the game's milestones into analytics events that share one form: category, book, scene and
 * an optional value. Every report goes through tracker(), which creates the tracker on first use
 * and sends the page view before handing it out, so no event can come ahead of it.
 */
#include "games/slotmachine/hidden_object/analytics/AnalyticsManager.h"

#include <algorithm>

#include "app/startup/PackagedSettings.h"
#include "base/Text.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/HelperString.h"

namespace slotmachine::hidden {

using namespace services;

const AnalyticsTracker& AnalyticsManager::tracker() {
  if (m_tracker) return *m_tracker;
  auto setting = [](std::string_view stName) {
    // The suffix picks the setting, for example "hiddenObjectSiteTest" or "hiddenObjectSiteLive".
    return app::PackagedSettings::value(text(stName, Future::fEnabled() ? "Test" : "Live"));
  };
  m_tracker.emplace(setting("hiddenObjectPropertyId")).pageView(setting("hiddenObjectSite"), "/qy/");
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
  // Rounds to the nearest minute, but at least 1: 29 seconds give 1, 89 give 1 and 90 give 2. The
  // 64-bit sum can't overflow for large values.
  track(CATEGORY_TIME_TO_COMPLETE_SCENE, sceneId, bookId, text(std::max<int64_t>((seconds + int64_t(30)) / 60, 1)));
}

void AnalyticsManager::trackSessionsToCompleteScene(int sessions, int sceneId, int bookId) {
  if (sessions) track(CATEGORY_SESSIONS_TO_COMPLETE_SCENE, sceneId, bookId, text(sessions));
}

}  // namespace slotmachine::hidden
