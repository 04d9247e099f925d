#include "shell/level_up/mavs/MavLevelUp.h"

#include "app/place_navigation/model/DefGame.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

struct SretvalLevelUp : Sretval {
  double coinEarned = msgbody.getLong(Tag::kDBLongCoins, {}).toNumber();
  // Only a refusal has a result code.
  bool fRefused = msgbody.fHasField(Tag::kTagStatus) && !server::fSuccess(msgbody.getKserror());
  Outcome outcome() const { return fRefused ? Outcome::refused() : Outcome::won({coinEarned}); }
};

struct SreqLevelUp : SreqInfo<MsgTag::kTagMessageLevelUp, SretvalLevelUp> {
  explicit SreqLevelUp(int32_t level) { msg.addInteger(Tag::kTagLevel, level); }
};

MavLevelUp::MavLevelUp(Autocleaner* owner) : Mav(owner) {
  levelReached_(Pcache::playerMe()->level() + 1);
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_level, {this, &MavLevelUp::onLevel});
}

void MavLevelUp::onLevel() {
  if (kclaim() == Kclaim::Awarded) levelReached_(Pcache::playerMe()->level());
}

void MavLevelUp::command_LevelUp() {
  if (kclaim() != Kclaim::None) return;
  kclaim_(Kclaim::Asked);
  m_round->bet({}, SreqLevelUp(levelReached()), {this, &MavLevelUp::onAnswer},
               {this, &MavLevelUp::kclaim_, Kclaim::Failed});
  Pcache::playerMe()->notifyLevelUp();
}

void MavLevelUp::onAnswer(const SretvalLevelUp& sretval) {
  if (sretval.fRefused) return kclaim_(Kclaim::Failed);
  coinAward_(sretval.coinEarned);
  m_round->settle();
  // Games that aren't in the catalogue are skipped: the server also names those of the older client.
  for (const MessageBody& game : sretval.msgbody.getChildren(Tag::kDBGames)) {
    if (const DefGame* defGame = DefGame::fromGameid(game.getInteger(Tag::kDBGameID)))
      m_rgdefGameUnlocked.push_back(defGame);
  }
  if (Pcache::playerMe()->level() > levelReached()) levelReached_(Pcache::playerMe()->level());
  kclaim_(Kclaim::Awarded);
}

}  // namespace shell
