#include <algorithm>

#include "games/dodadu/model/Roll.h"
#include "games/dodadu/server/SreqDodadu.h"
#include "standin/dodadu/DiceGame.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace dice_cpp {

using namespace dodadu;
using Action = KwatusiGameAction;

// When a thoughtful player keeps the points of a round, and ends his turn. Five times 800 points return the stake. He
// wants that in equal steps, and then twice the stake.
struct Dice {
  double goal = 4000, goalBeyond = 6000, step = 0.9;
  int32_t cdieMost = 3;

  static std::vector<Knob<Dice>> knobs() {
    return {{"wants points", &Dice::goal, 3000, 10'000},
            {"and then", &Dice::goalBeyond, 4000, 10'000},
            {"in steps of", &Dice::step, 0.3, 2, true},
            {"never ends a round with more dice left than", &Dice::cdieMost, 1, 5}};
  }

  bool fBanks(const DataMove& game, int32_t points, int cdieLeft) const {
    if (cdieLeft > cdieMost) return false;
    // In the last round, points are only worth keeping if they reach a higher payout.
    if (game.round == TOTAL_NUM_ROUNDS)
      return getPayoutForScore(game.scoreBanked + points, 100) > getPayoutForScore(game.scoreBanked, 100);
    double wanted = (game.scoreBanked + points < goal ? goal : goalBeyond) - game.scoreBanked;
    return points * (TOTAL_NUM_ROUNDS + 1 - game.round) >= step * wanted;
  }

  void play(Guest& guest, Total& total) const;
};

bool fBanks(Way way, const Dice& thoughts, const DataMove& game, const Roll& roll) {
  int cdieLeft = int(game.dice.size()) - roll.cdieSelected();
  int32_t points = game.scoreUnbanked + roll.points();
  if (way == Way::Simple || cdieLeft == 0) return false;
  return way == Way::Offered ? points >= 800 : thoughts.fBanks(game, points, cdieLeft);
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

void playRounds(Guest& guest, Way way, const Dice& thoughts, DataMove game) {
  while (true) {
    Roll roll(game.dice);
    roll.selectAll();
    bool fBank = roll.points() && fBanks(way, thoughts, game, roll);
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
void playGame(Guest& guest, Way way, const Dice& thoughts, int64_t bet) {
  guest.goTo(app::KgameCorvella::Dodadu);
  double worthBefore = worthOf(guest.player);
  auto begun = guest.ask(SreqDodaduStartNewGame(int32_t(bet)));
  playRounds(guest, way, thoughts, {.round = 1, .dice = begun.dice});
  double coinsMega = begun.jackpotCurrent->mega.multiple * double(bet);
  bool fMegaWon = worthOf(guest.player) - worthBefore >= coinsMega - double(bet);
  book(guest, 0, coinsMega / standin::DiceGame::gamesPerMega(*begun.jackpotCurrent) - (fMegaWon ? coinsMega : 0));
}

void play(Guest& guest, Way way, int64_t bet) {
  if (way != Way::Foreseeing) playGame(guest, way, {}, bet);
}

void Dice::play(Guest& guest, Total& total) const {
  measure(guest.casino, total, [&] { playGame(guest, Way::Thoughtful, *this, 1000); });
}

const standin::Feature feature{Returns{"Dice", "", &play, 1000}, Learner<Dice>{"dice"}};

}  // namespace dice_cpp
}  // namespace returns
