/*
 * Starts the room with two requests in a row and carries the bets afterwards. The answer with the
 * questions triggers the claim, and the claim's answer adds up the winnings and opens the tickets
 * if there are any; a failure of either request ends the start. Bets use the same Round as the
 * claim, and a bet's answer and its failure both end in endBet.
 */
#include "games/bet_zone/mavs/MavRoomZurozur.h"

#include "app/room_interface/Round.h"
#include "server/chat/Chatman.h"

namespace bet_zone {

MavRoomZurozur::MavRoomZurozur(Autocleaner* owner, Room* room)
    : MavRoomSocial(owner, room), m_round(make<Round>(this, "ZurOzur")) {
  SreqBetQuestions().send(this, {this, &MavRoomZurozur::onQuestions}, {this, &MavRoomZurozur::onFailed});
}

MavRoomZurozur::~MavRoomZurozur() = default;

void MavRoomZurozur::onQuestions(const SretvalBetQuestions& sretval) {
  if (!sretval.fSuccess) return onFailed();
  m_rgQuestionGroups = sretval.rgQuestionGroups;
  m_round->bet({}, SreqMyBetQuestions(true), {this, &MavRoomZurozur::onPayouts}, {this, &MavRoomZurozur::onFailed});
}

void MavRoomZurozur::onPayouts(const SretvalMyBetQuestions& sretval) {
  if (!sretval.fSuccess) return onFailed();
  m_round->settle();
  rgQuestionResults = sretval.rgQuestionResults();
  // A refund is among the results but adds nothing here unless its answer counts as won: a win of
  // 250 and a refund of 100 make 250.
  for (DataBetQuestion* question : rgQuestionResults) m_totalWinnings += question->fWon() ? question->bet->payout : 0;
  if (m_totalWinnings > 0) command_tickets();
  fInitialized_(true);
}

void MavRoomZurozur::onFailed() {
  m_fFailed = true;
  fInitialized_(true);
}

std::vector<KquestionCategory> MavRoomZurozur::rgcategory() const {
  std::vector<KquestionCategory> categories;
  for (DataQuestionGroup* group : m_rgQuestionGroups) {
    if (!std::ranges::count(categories, group->first().category)) categories.push_back(group->first().category);
  }
  return categories;
}

void MavRoomZurozur::openBetList(KquestionCategory category) {
  if (!mavBetList()) mavBetList_(make<MavBetList>(this, category));
}

void MavRoomZurozur::command_betListClose() {
  replaceMav(prop_mavBetList, m_mavBetList, nullptr);
}

void MavRoomZurozur::command_tickets() {
  if (!mavTickets()) mavTickets_(make<MavTickets>(this));
}

void MavRoomZurozur::command_ticketsClose() {
  replaceMav(prop_mavTickets, m_mavTickets, nullptr);
}

void MavRoomZurozur::placeBet(const Bet& bet) {
  m_round->bet({bet.coins}, SreqPlaceBetOnQuestion(*bet.question, bet.answer(), bet.coins),
               {this, &MavRoomZurozur::onBetAnswered, bet},
               {this, &MavRoomZurozur::endBet, bet, Kserror::UnexpectedError});
}

void MavRoomZurozur::onBetAnswered(const Bet& bet, const SretvalPlaceBetOnQuestion& sretval) {
  if (sretval.kserror == Kserror::Success) {
    // The bet refers to the question itself, not to a copy, so the raised sum lowers what
    // maxBetAmount still allows. It is raised before endBet, so that the list finds the new sum
    // when it hears of the bet.
    bet.question->coinsBetSoFar += bet.coins;
    Chatman::instance()->sendGameChat(
        LS("qy.zurozur.chat", bet.question->questionLong, bet.answer().answerShort).toString());
  }
  endBet(bet, sretval.kserror);
}

void MavRoomZurozur::endBet(const Bet& bet, Kserror kserror) {
  m_round->settle();
  // The list may have been closed while the bet was under way; the round is settled either way.
  if (mavBetList()) mavBetList()->onBetEnded(bet, kserror);
}

}  // namespace bet_zone
