#include "games/dodadu/model/Roll.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace dice_cpp {

using namespace dodadu;
using Action = KwatusiGameAction;

// The points from which on a round is ended.
int32_t pointsToBank(Way way) {
  return way == Way::Simple ? INT32_MAX : way == Way::Thoughtful ? 450 : 350;
}

SretvalDodaduGameAction act(Guest& guest, Action action, const Roll& roll = {}) {
  SreqDodaduGameAction sreq(action);
  for (const Roll::Score& score : roll.scores()) {
    MessageBody body = sreq.msg.createChild(TagDodadu::Score);
    body.addInteger(Tag::kTagScore, score.points);
    writeDice(body, roll.facesOf(score));
  }
  return guest.ask(sreq);
}

void playRound(Guest& guest, Way way, Faces dice, int32_t points) {
  while (true) {
    Roll roll(dice);
    roll.selectAll();
    if (!roll.points()) return;
    bool fClear = roll.cdieSelected() == int(dice.size());
    bool fBank = !fClear && points + roll.points() >= pointsToBank(way);
    auto after = act(guest, fBank ? Action::BankAndEndRound : Action::BankAndRoll, roll);
    if (way == Way::Cheating) act(guest, fBank ? Action::BankAndEndRound : Action::BankAndRoll, roll);
    if (fBank) return;
    dice = after.dice;
    points = after.scoreUnbanked;
  }
}

void play(Guest& guest, Way way, int64_t bet) {
  if (way == Way::Foreseeing) return;
  if (guest.player.room()->place != "dodadu") guest.enter(app::KgameCorvella::Dodadu);
  auto started = guest.ask(SreqDodaduStartNewGame(int32_t(bet)));
  Faces dice = started.dice;
  for (int round = 1;; ++round) {
    playRound(guest, way, dice, 0);
    if (round == TOTAL_NUM_ROUNDS) return;
    if (way == Way::Leaving && round == 3) return guest.loseLine();
    dice = act(guest, Action::StartRound).dice;
  }
}

const standin::Feature feature{Returns{"Dice", "1,000", &play, 1000}};

}  // namespace dice_cpp
}  // namespace returns
