#include "shell/level_up/mavs/MavLevelUp.h"

#include "app/place_navigation/model/DefGame.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

struct SretvalLevelUp : Sretval {
  double coinEarned = msgbody.fHasField(Tag::kDBLongCoins) ? msgbody.getLong(Tag::kDBLongCoins).toNumber() : 0;
};

struct SreqLevelUp : SreqInfo<MsgTag::kTagMessageLevelUp, SretvalLevelUp> {
  explicit SreqLevelUp(int32_t level) { msg.addInteger(Tag::kTagLevel, level); }
};

MavLevelUp::MavLevelUp(Autocleaner* owner) : Mav(owner), levelReached(Pcache::playerMe()->level() + 1) {}

void MavLevelUp::command_LevelUp() {
  if (kclaim() != Kclaim::None) return;
  kclaim_(Kclaim::Asked);
  SreqLevelUp(levelReached).send(nullptr, {this, &MavLevelUp::onAnswer}, {this, &MavLevelUp::kclaim_, Kclaim::Failed});
  Pcache::playerMe()->notifyLevelUp();
}

void MavLevelUp::onAnswer(const SretvalLevelUp& sretval) {
  coinAward_(sretval.coinEarned);
  Pcache::playerMe()->adjustCoinBalance("Level Up", coinAward());
  // The server also names games of the older client, which the catalogue doesn't have.
  for (const MessageBody& game : sretval.msgbody.getChildren(Tag::kDBGames)) {
    if (const DefGame* defGame = DefGame::fromGameid(game.getInteger(Tag::kDBGameID)))
      m_rgdefGameUnlocked.push_back(defGame);
  }
  kclaim_(Kclaim::Awarded);
}

}  // namespace shell
