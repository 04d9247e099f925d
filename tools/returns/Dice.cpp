#include <algorithm>

#include "games/dodadu/model/Roll.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "standin/dodadu/DiceGame.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace dice_cpp {

using namespace dodadu;
using Action = KwatusiGameAction;

// Whether the player keeps the points of this roll, and ends his turn. Five times 800 points return the stake. A
// thoughtful player wants that in equal steps, and then twice the stake.
bool fBanks(Way way, const DataMove& game, const Roll& roll) {
  int cdieLeft = int(game.dice.size()) - roll.cdieSelected();
  int32_t points = game.scoreUnbanked + roll.points();
  if (way == Way::Simple || cdieLeft == 0) return false;
  if (way == Way::Offered) return points >= 800;
  if (cdieLeft > 3) return false;
  // In the last round, points are only worth keeping if they reach a higher payout.
  if (game.round == TOTAL_NUM_ROUNDS)
    return getPayoutForScore(game.scoreBanked + points, 100) > getPayoutForScore(game.scoreBanked, 100);
  int32_t goal = game.scoreBanked + points < 4000 ? 4000 : 6000;
  return points * (TOTAL_NUM_ROUNDS + 1 - game.round) >= 0.9 * (goal - game.scoreBanked);
}

// Deselects single fives, if something else scores. Their dice are worth more in the next roll.
void rollFivesAgain(Roll& roll) {
  for (int slot = 0; slot < std::ssize(roll.faces()); ++slot) {
    auto fOnlyFive = [&](const Roll::Score& score) { return score.slots == std::vector{slot} && score.points == 50; };
    if (roll.scores().size() > 1 && std::ranges::any_of(roll.scores(), fOnlyFive)) roll.deselect(slot);
  }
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

void playRounds(Guest& guest, Way way, DataMove game) {
  while (true) {
    Roll roll(game.dice);
    roll.selectAll();
    bool fBank = roll.points() && fBanks(way, game, roll);
    bool fClear = roll.cdieSelected() == std::ssize(game.dice);
    if (way != Way::Offered && way != Way::Simple && !fBank && !fClear) rollFivesAgain(roll);
    if (roll.points()) game = act(guest, way, fBank ? Action::BankAndEndRound : Action::BankAndRoll, roll);
    if (roll.points() && !fBank) continue;
    if (game.round == TOTAL_NUM_ROUNDS) return;
    if (way == Way::Leaving && game.round == 3 && game.scoreBanked < 2000) return guest.loseLine();
    game = act(guest, way, Action::StartRound);
  }
}

// Plays a game, and books its mega bonus at the average, won or not. Otherwise, a few of these would hide all else.
void play(Guest& guest, Way way, int64_t bet) {
  if (way == Way::Foreseeing) return;
  guest.goTo(app::KgameCorvella::Dodadu);
  double worthBefore = worthOf(guest.player);
  auto begun = guest.ask(SreqDodaduStartNewGame(int32_t(bet)));
  playRounds(guest, way, {.round = 1, .dice = begun.dice});
  double coinsMega = begun.jackpotCurrent->mega.multiple * double(bet);
  bool fMegaWon = worthOf(guest.player) - worthBefore >= coinsMega - double(bet);
  book(guest, 0, coinsMega / standin::DiceGame::gamesPerMega(*begun.jackpotCurrent) - (fMegaWon ? coinsMega : 0));
}

const standin::Feature feature{Returns{"Dice", "", &play, 1000}};

}  // namespace dice_cpp
}  // namespace returns
