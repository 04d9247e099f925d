/*
 * Fetches the player's bets without claiming anything and splits them into open and paid ones. A
 * paid bet that matches a result of the room's claim is marked as new and that result is removed
 * from the room, so it isn't new when the tickets are opened again.
 */
#include "games/bet_zone/mavs/MavTickets.h"

#include "games/bet_zone/mavs/MavRoomZurozur.h"

namespace bet_zone {

MavTickets::MavTickets(MavRoomZurozur* room) : Mav(room), m_room(room) {
  SreqMyBetQuestions(false).send(this, {this, &MavTickets::onMyBets},
                                 {this, [](MavTickets* self) { self->fInitialized_(true); }});
}

void MavTickets::onMyBets(const SretvalMyBetQuestions& sretval) {
  Questions& results = m_room->rgQuestionResults;
  for (const Ref<DataBetQuestion>& question : sretval.rgQuestions) {
    (question->bet->paidOut ? m_rgQuestionHistory : m_rgQuestionOpen).push_back(question);
    // This answer has question objects of its own, so they are matched by content. Each result
    // marks one ticket at most: two identical bets need two results.
    auto result = std::ranges::find_if(results, [&](DataBetQuestion* each) { return each->isMatchingBet(*question); });
    if (!question->bet->paidOut || result == results.end()) continue;
    results.erase(result);
    m_rgQuestionNew.push_back(question);
  }
  std::ranges::stable_sort(m_rgQuestionOpen, {}, [](DataBetQuestion* question) { return question->dateStart; });
  std::ranges::reverse(m_rgQuestionHistory);
  m_winPct = sretval.winPct();
  m_fFailed = !sretval.fSuccess;
  fInitialized_(true);
}

bool MavTickets::fNew(const DataBetQuestion* question) const {
  return std::ranges::any_of(m_rgQuestionNew, [&](DataBetQuestion* each) { return each == question; });
}

double MavTickets::totalWinnings() const {
  return m_room->totalWinnings();
}

void MavTickets::command_close() {
  m_room->command_ticketsClose();
}

}  // namespace bet_zone
