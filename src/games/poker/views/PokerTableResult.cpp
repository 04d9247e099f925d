/*
 * Pays out the pots of a finished hand one after another. A timer calls the same method again for
 * the next pot, and the count of pots already paid, which the table keeps, says which one that is.
 * A round picks this pot's awards from the current state, sends chips to the winners, and then
 * turns to the verdict with its lit cards and to the player's congratulation.
 */
#include <algorithm>

#include "display/text_rendering/Label.h"
#include "gamekit/Captions.h"
#include "gamekit/effects/Celebration.h"
#include "games/poker/views/PokerTable.h"

namespace poker {
namespace pokerTableResult_cpp {

// All pots are paid out within `kDtickAllPots`. A win is a big one from `kBlindsBigWin` big blinds on.
constexpr int32_t kDtickAllPots = 3000, kDtickPot = 1500, kBlindsBigWin = 50;
constexpr Point kCelebration{1440, 420}, kCelebrationBig{1440, 620};

}  // namespace pokerTableResult_cpp

void PokerTable::awardNextPot() {
  using namespace pokerTableResult_cpp;
  int32_t ipot = m_cpotAwarded, cpot = int32_t(m_rgpot.size());
  if (ipot >= cpot) return;
  std::vector<TableState::Award> awards = state().results;
  std::erase_if(awards, [&](const TableState::Award& award) { return award.ipot != ipot; });
  // The emptied entry stays in `m_rgpot`, so the size still counts all pots and the check above
  // ends the chain after the last one.
  Ref<ChipStack> pot = std::exchange(m_rgpot[ipot], nullptr);
  for (const TableState::Award& award : awards) {
    slide(addChips(award.amount, {pot->x(), pot->y()}), seatOf(award.iseat).place.plate);
  }
  m_assets->returnChipStack(pot);
  m_assets->sounds->play(m_assets->sounds->collect);
  m_cpotAwarded = ipot + 1;
  showSeats();
  // A winner who has left has no name any more.
  if (!awards.empty() && state().seats[awards[0].iseat].userid) announce(ipot, awards);
  celebrate(awards);
  // One or two pots wait 1500 each, four pots 3000 / 4 = 750. `cpot` can't be 0 here, as the
  // method would have returned.
  m_timerAward.start(std::min(kDtickPot, kDtickAllPots / cpot), {this, &PokerTable::awardNextPot});
}

void PokerTable::announce(int32_t ipot, const std::vector<TableState::Award>& awards) {
  std::string stName = state().seats[awards[0].iseat].name, stAmount = gamekit::stAmount(double(state().pots[ipot]));
  FString st = awards.size() > 1 ? LS("qy.poker_gpu.result.split", awards.size(), stAmount)
               : ipot > 0        ? LS("qy.poker_gpu.result.side", stName, stAmount)
                                 : LS("qy.poker_gpu.result.wins", stName, stAmount);
  Cards best;
  for (const TableState::Award& award : awards) {
    Cards cards = state().cardsOf(award.iseat);
    if (cards.size() < 7) return m_labelVerdict->setSt(st);  // all others have folded
    // Winners who share a pot may add the same board card twice. That does no harm, as
    // `lightIfAmong` just asks whether a card occurs.
    for (Card card : gamekit::bestFiveOf(cards)) best.push_back(card);
  }
  m_labelVerdict->setSt(LS("qy.poker_gpu.result.with", st, LS(stkeyHandOf(state().cardsOf(awards[0].iseat)))));
  for (SpriteSeat* seat : m_rgseat) seat->light(best);
  for (PokerCard* card : m_rgcardBoard) lightIfAmong(*card, best);
}

// Congratulates the player with the first pot that he gets, unless it is shared: that often brings less than he has
// paid.
void PokerTable::celebrate(const std::vector<TableState::Award>& awards) {
  using namespace pokerTableResult_cpp;
  using gamekit::Celebration;
  int64_t won = 0;
  int32_t ipotFirst = kNobody;
  for (const TableState::Award& award : state().results) {
    if (award.iseat != m_gameModel->seatMine()) continue;
    // Later pots still add to `won`: with a big blind of 10, 300 from pot 0 and 250 from pot 1
    // make 550, so pot 0 already brings the big celebration.
    if (won == 0) ipotFirst = award.ipot;
    won += award.amount;
  }
  // A sole award in `ipotFirst` is the player's own, so the seat needs no check. Without any award
  // it stays `kNobody`, which matches no pot.
  bool fWins = awards.size() == 1 && awards[0].ipot == ipotFirst;
  gesture(fWins ? "clap" : "talk");
  if (!fWins) return;
  bool fBig = won >= kBlindsBigWin * state().bigBlind;
  m_assets->sounds->play(fBig ? m_assets->sounds->winBig : m_assets->sounds->win);
  Celebration::show(this, fBig ? kCelebrationBig : kCelebration,
                    fBig ? Celebration::Size::Big : Celebration::Size::Small,
                    fBig ? LS("qy.poker_gpu.result.big") : LS("qy.poker_gpu.result.mine"), double(won));
}

}  // namespace poker
