#include "games/bet_zone/mavs/MavBetList.h"

#include "app/shell_communication/Linkshell.h"
#include "games/bet_zone/mavs/MavRoomZurozur.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace bet_zone {

MavBetList::MavBetList(MavRoomZurozur* room, KquestionCategory category)
    : Mav(room), m_room(room), m_category(category) {
  // During a long visit questions close and odds change, so the questions are requested again. This answer arrives
  // before that of the next request.
  auto onQuestions = [](MavBetList* self, const SretvalBetQuestions& sretval) {
    if (sretval.fSuccess) self->m_room->setQuestionGroups(sretval.rgQuestionGroups);
  };
  SreqBetQuestions().send(this, {this, onQuestions}, Sreq::kIgnoreNoAnswer);
  SreqMyBetQuestions(false).send(this, {this, &MavBetList::onMyBets},
                                 {this, [](MavBetList* self) { self->fInitialized_(true); }});
}

void MavBetList::onMyBets(const SretvalMyBetQuestions& sretval) {
  for (DataBetQuestion* question : sretval.rgQuestions) {
    if (!question->bet->paidOut) m_backed.emplace(question->id, question->answers[0].id);
  }
  m_winPct = sretval.winPct();
  fInitialized_(true);
}

bool MavBetList::fBacked(const DataBetQuestion& question, const DataBetAnswer& answer) const {
  return m_backed.contains({question.id, answer.id});
}

void MavBetList::command_back() {
  if (!fWaiting()) pane_(pane() == Pane::PlaceBet ? Pane::Questions : Pane::Groups);
}

void MavBetList::command_close() {
  m_room->command_betListClose();
}

std::vector<KquestionType> MavBetList::rgkquestionTypeOptions() const {
  std::vector<KquestionType> types;
  for (DataQuestionGroup* group : m_room->rgQuestionGroups()) {
    KquestionType type = group->first().questionType;
    if (type != KquestionType::Unknown && !std::ranges::count(types, type)) types.push_back(type);
  }
  return types;
}

QuestionGroups MavBetList::groupsOfType(KquestionType type) const {
  QuestionGroups groups = m_room->rgQuestionGroups();
  std::erase_if(groups, [&](DataQuestionGroup* group) {
    bool fOfCategory = type == KquestionType::Unknown && group->first().category == m_category && group->hasOpenBets();
    return group->first().questionType != type && !fOfCategory;
  });
  return groups;
}

void MavBetList::selectGroup(DataQuestionGroup* group) {
  m_betGroupSelected = group;
  pane_(Pane::Questions);
}

Questions MavBetList::questionsOffered() const {
  Questions questions = m_betGroupSelected->questions;
  std::erase_if(questions, [](DataBetQuestion* question) {
    return question->status != KquestionStatus::OpenForBets || question->maxBetRatio <= 0;
  });
  return questions;
}

void MavBetList::selectAnswer(DataBetQuestion* question, int32_t ianswer) {
  m_bet = {question, ianswer};
  betAmount(coinsMost() < kCoinsLeast ? 0 : std::max(kCoinsLeast, std::floor(coinsMost() / 1000) * 100));
  pane_(Pane::PlaceBet);
}

double MavBetList::coinsMost() const {
  double coinBalance = Pcache::playerMe()->coinBalance();
  return std::min(coinBalance, m_bet.question->maxBetAmount(coinBalance));
}

void MavBetList::command_placeBet() {
  if (pane() != Pane::PlaceBet || !fCanPlaceBet()) return;
  if (betAmount() > Pcache::playerMe()->coinBalance()) return Linkshell::instance().showNoticeCoins();
  if (betAmount() > coinsMost()) return kserror_(Kserror::BetTooLarge);
  m_bet.coins = betAmount();
  fWaiting_(true);
  m_room->placeBet(m_bet);
}

void MavBetList::onBetEnded(const Bet& bet, Kserror kserror) {
  if (kserror == Kserror::Success) m_backed.emplace(bet.question->id, bet.answer().id);
  if (!fWaiting() || bet != m_bet) return;  // the bet was placed from a list that has been closed since
  fWaiting_(false);
  if (kserror == Kserror::InsufficientMoney) return Linkshell::instance().showNoticeCoins();
  if (kserror != Kserror::Success) return kserror_(kserror);
  pane_(Pane::Groups);
  fire(trig_successfulBet);
}

void MavBetList::command_closeErrorPopup() {
  kserror_(Kserror::Success);
}

}  // namespace bet_zone
