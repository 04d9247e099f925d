#pragma once

#include <optional>

#include "services/login/AnalyticsTracker.h"

namespace slotmachine::hidden {

// Reports a visit to the analytics service, under the game's own property. The first hit is a page view.
class AnalyticsManager {
 public:
  static constexpr std::string_view CATEGORY_SCENE_COMPLETED = "Scene Complete",
                                    CATEGORY_COINS_AFTER_SCENE = "Coins Spend After Scene Completed",
                                    CATEGORY_TIME_TO_COMPLETE_SCENE = "Minutes To Complete Scene",
                                    CATEGORY_SESSIONS_TO_COMPLETE_SCENE = "Sessions To Complete Scene";

  void trackScreenView(std::string_view stScreen) { tracker().screenView(stScreen); }
  void trackSceneComplete(int sceneId, int bookId);
  void trackCoinsSpendAfterSceneCompleted(int64_t coins, int sceneId, int bookId);
  // These two report nothing if the time is 0.
  void trackTimeToCompleteScene(int seconds, int sceneId, int bookId);
  void trackSessionsToCompleteScene(int sessions, int sceneId, int bookId);

 private:
  const services::AnalyticsTracker& tracker();
  void track(std::string_view stCategory, int sceneId, int bookId, std::string_view stValue = {});

  std::optional<services::AnalyticsTracker> m_tracker;
};

}  // namespace slotmachine::hidden
