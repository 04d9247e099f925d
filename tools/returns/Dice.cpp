#include "games/dodadu/model/Roll.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace dice_cpp {

using namespace dodadu;
using Action = KwatusiGameAction;

// Whether the player keeps the points of this roll, and ends his turn. Five times 800 points return the stake.
bool fBanks(Way way, const DataMove& game, const Roll& roll) {
  int cdieLeft = int(game.dice.size()) - roll.cdieSelected();
  int32_t points = game.scoreUnbanked + roll.points();
  if (way == Way::Simple || cdieLeft == 0) return false;
  if (way == Way::Offered) return points >= 800;
  // In the last round, points are only worth keeping if they reach a higher payout.
  if (game.round == TOTAL_NUM_ROUNDS)
    return getPayoutForScore(game.scoreBanked + points, 100) > getPayoutForScore(game.scoreBanked, 100);
  return points >= 800 && cdieLeft <= 3;
}

DataMove act(Guest& guest, Way way, Action action, const Roll& roll = {}) {
  SreqDodaduGameAction sreq(action);
  for (const Roll::Score& score : roll.scores()) {
    MessageBody body = sreq.msg.createChild(TagDodadu::Score);
    body.addInteger(Tag::kTagScore, score.points);
    writeDice(body, roll.facesOf(score));
  }
  DataMove after = guest.ask(sreq);
  if (way != Way::Cheating) return after;
  guest.ask(sreq);
  return guest.ask(SreqDodaduGameState());
}

void play(Guest& guest, Way way, int64_t bet) {
  if (way == Way::Foreseeing) return;
  guest.goTo(app::KgameCorvella::Dodadu);
  DataMove game{.round = 1, .dice = guest.ask(SreqDodaduStartNewGame(int32_t(bet))).dice};
  while (true) {
    Roll roll(game.dice);
    roll.selectAll();
    bool fBank = roll.points() && fBanks(way, game, roll);
    if (roll.points()) game = act(guest, way, fBank ? Action::BankAndEndRound : Action::BankAndRoll, roll);
    if (roll.points() && !fBank) continue;
    if (game.round == TOTAL_NUM_ROUNDS) return;
    if (way == Way::Leaving && game.round == 3 && game.scoreBanked < 2000) return guest.loseLine();
    game = act(guest, way, Action::StartRound);
  }
}

const standin::Feature feature{Returns{"Dice", "", &play, 1000}};

}  // namespace dice_cpp
}  // namespace returns
