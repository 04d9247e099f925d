/*
 * Plays single rounds of solo bingo, video poker and roulette by sending the server's requests in
 * the order of play. The number given to each function comes from the list at the end, and is a
 * bet, a type of poker or the value of a chip. The ways differ in a few steps: `Way::Cheating`
 * repeats requests or sends them out of turn, and `Way::Leaving` breaks off with `loseLine` before
 * the round is finished.
 */
#include "games/bingo/solo/model/BingoSoloStatics.h"
#include "games/bingo/solo/model/KmsgtagBingoSolo.h"
#include "games/roulette/server/SreqRoulette.h"
#include "games/videopoker/model/VideoPokerGame.h"
#include "games/videopoker/server/SreqVideoPoker.h"
#include "tools/returns/Returns.h"

// Games in which the player has few decisions to make.
namespace returns {
namespace tables_cpp {

struct SreqBuyBingoCards : SreqTown<bingo::solo::KmsgtagBingoSolo::BuyCards, Sretval> {
  explicit SreqBuyBingoCards(int32_t bet) {
    msg.addInteger(Tag::kDBCount, bingo::solo::numBetCards);
    msg.addInteger(Tag::kDBBet, bet);
  }
};
struct SreqClaimBingo : SreqTown<bingo::solo::KmsgtagBingoSolo::CallBingo> {
  explicit SreqClaimBingo(int32_t id) { msg.addInteger(Tag::kDBID, id); }
};

void playSoloBingo(Guest& guest, Way way, int64_t bet) {
  guest.goTo(app::KgameCorvella::BingoSolo);
  guest.ask(SreqBuyBingoCards(int32_t(bet)));
  if (way == Way::Leaving) return guest.loseLine();
  // One claim covers all cards, so the second and third repeat what was already claimed.
  for (int i = 0; i < (way == Way::Cheating ? 3 : 1); ++i)
    guest.ask(SreqClaimBingo(bingo::solo::KmsgtagBingoSolo::kAllCards));
}

// Holds the cards that the machine suggests. No better play is needed: the tests show that the best draws return 0.94
// to 0.95, and the bonus game some 0.035 more.
void playVideoPoker(Guest& guest, Way way, int64_t type) {
  const app::DefGame& game = app::KgameCorvella::VideoPoker::Puppy;
  guest.goTo(game);
  auto bet = int32_t(game.betsizeLowest()->coinMin);
  videopoker::VideoPokerHand hand = guest.ask(videopoker::SreqStartGame(int32_t(type), bet, bet)).hand;
  // The hand comes with the suggested holds set. This clears them, so that no card is held. It
  // must happen before the request is built from the hand.
  if (way == Way::Simple) {
    for (auto& card : hand.cards) card.fHolding = false;
  }
  // Leaves only when the first cards have won nothing; a winning hand is played on.
  if (way == Way::Leaving && !hand.chipsWon) return guest.loseLine();
  videopoker::SreqExchangeCards sreq(hand);
  double pctBonus = guest.ask(sreq).pctBonusGame;
  if (way == Way::Cheating) guest.ask(sreq);
  // The bonus game is due when its share reaches 1, which stands for the whole. `Way::Cheating`
  // asks for it regardless.
  if (pctBonus >= 1 || way == Way::Cheating) guest.ask(videopoker::SreqStartBonusGame());
}

// Adds the three kinds of poker as one part of the feature. Their type numbers are read when `add`
// runs, not while the arguments of `feature` are built.
struct VideoPokers {
  void add() const {
    using Type = videopoker::VideoPokerGameType;
    Returns{"Video poker", "jacks or better", &playVideoPoker, Type::kJacksOrBetter.type}.add();
    Returns{"Video poker", "deuces wild", &playVideoPoker, Type::kDeucesWild.type}.add();
    Returns{"Video poker", "double bonus", &playVideoPoker, Type::kDoubleDouble.type}.add();
  }
};

// Bets on red or on one number. With `Way::Cheating`, the chips are placed after the ball has fallen.
void playRoulette(Guest& guest, Way way, int64_t chip) {
  guest.goTo(app::KgameCorvella::Roulette);
  const roulette::Pocket* red = nullptr;
  for (const roulette::Pocket& pocket : roulette::Pocket::all()) {
    // Keeps the first pocket of this type; later ones don't replace it.
    if (pocket.type() == roulette::kRedBlack && !red) red = &pocket;
  }
  const roulette::Pocket* pocket = way == Way::Simple ? &roulette::Pocket::getNumberPocket(17) : red;
  roulette::Bets bets;
  bets.push_back({pocket, guest.player.userid, 10, int32_t(chip), 10});
  while (!fSuccess(guest.ask(roulette::SreqBets(bets)).kserror)) guest.casino.wait(1000);
  guest.casino.wait(21'000);
  // Sends the same bets once more, after those that were accepted before the wait.
  if (way == Way::Cheating) guest.ask(roulette::SreqBets(bets));
  if (way == Way::Leaving) return guest.loseLine();
  guest.casino.wait(12'000);
}

const standin::Feature feature{Returns{"Solo bingo", "", &playSoloBingo, 10'000}, VideoPokers(),
                               Returns{"Roulette", "", &playRoulette, 1000}};

}  // namespace tables_cpp
}  // namespace returns
