/*
 * Credits the coins of finished quests that the server reports and, from level 4 on, puts up a
 * notice for each. The constructor first stops the cache's default handler, so that a reward isn't
 * handled twice. A notice leaves through the callback it was given, whether it is closed early or
 * by its timer.
 */
#include "shell/ground/MavQuestsFinished.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/achievements/CacheAchievement.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

void MavQuest::command_close() {
  m_functionClose(this);
}

MavQuestsFinished::MavQuestsFinished(Autocleaner* owner) : Mav(owner) {
  m_rgmavQuestFinished->autocleaner(this);
  // Removing a notice from the list also disposes it.
  m_rgmavQuestFinished->fDisposeElementsOnRemoval = true;
  CacheAchievement* cache = CacheAchievement::instance();
  if (cache->fDefaultAchievementHandlerActive()) cache->stopDefaultAchievementHandler();
  subscribeServerpush<ServerpushQuestEvent>({this, &MavQuestsFinished::onQuestEvent});
}

void MavQuestsFinished::onQuestEvent(const ServerpushQuestEvent& serverpush) {
  constexpr int32_t kLevelShown = 4;
  Assert::check(!CacheAchievement::instance()->fDefaultAchievementHandlerActive(), "Why do we have two handlers?");
  PlayerMe* playerMe = Pcache::playerMe();
  // Below level 4 the coins are still credited, but no notice is made.
  if (playerMe->level() < kLevelShown)
    return playerMe->adjustCoinBalance("Achievement reward hidden UI", serverpush.coinReward);
  // The reward is credited at once, however long its notice stays: the server has already booked it.
  playerMe->adjustCoinBalance("Achievement reward", serverpush.coinReward, 1000);
  add({serverpush.name, serverpush.achievementid, serverpush.stAchievementTitle, serverpush.gameid,
       serverpush.coinReward});
}

void MavQuestsFinished::command_addTestQuest() {
  // Goes straight to add, so the notice appears without any change to the coin balance.
  add({FS("Future Millionaire"), 8501, LS("Player.title.8501"), 440, 2000000});
}

// A notice closes by itself, since it would lie over the next game, too.
void MavQuestsFinished::add(const Quest& quest) {
  constexpr int32_t kDtickShown = 12000;
  auto mavQuest = make<MavQuest>(this, quest, Callback<void(MavQuest*)>{this, &MavQuestsFinished::remove});
  // The newest notice comes first in the list.
  m_rgmavQuestFinished->unshift(mavQuest.get());
  after(mavQuest, kDtickShown, {mavQuest.get(), &MavQuest::command_close});
}

}  // namespace shell
