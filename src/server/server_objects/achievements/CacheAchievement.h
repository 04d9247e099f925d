#pragma once

#include "core/helpers/Delayer.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/achievements/Achievement.h"

namespace server {

struct SretvalGetAchievements;

// An achievement was completed, and its reward was booked.
struct ServerpushQuestEvent : Serverpush<MsgTag::kTagMessageQuestEvent> {
  explicit ServerpushQuestEvent(const IServerpush& serverpush);
  FString name;
  int32_t achievementid, gameid;
  FString stAchievementTitle;  // an empty FString if it gives no title
  double coinReward = 0;
};

class CacheAchievement : public Cache<CacheAchievement> {
 public:
  using Achievements = std::vector<Ref<Achievement>>;

  CacheAchievement();

  // Calls back with the achievements, sorted by game and then by id. The list is empty if they could not be loaded.
  Ref<Cancellable> getAchievements(Autocleaner* autocleaner,
                                   const Callback<void(const Achievements& rgachievement)>& functionComplete,
                                   bool fForceLatestFromServer = false);

  bool fLoaded() const { return m_fLoaded; }

  // Credits rewards from the start-up on, until a screen that shows them takes over.
  void startDefaultAchievementHandler();
  void stopDefaultAchievementHandler();
  bool fDefaultAchievementHandlerActive() const { return m_fDefaultAchievementHandlerActive; }

 private:
  using Reply = CancellableCallback<const Achievements&>;

  void onAchievements(Reply* reply, const SretvalGetAchievements& sretval);
  void onQuestEvent(const ServerpushQuestEvent& serverpush);

  Achievements m_rgachievement;
  bool m_fLoaded = false, m_fDefaultAchievementHandlerActive = false;
};

}  // namespace server
