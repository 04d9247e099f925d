#pragma once

#include <cmath>
#include <set>

#include "app/model_view/Mav.h"
#include "games/bet_zone/server/SreqBetZone.h"
#include "server/gameserver/messages/Kserror.h"

namespace bet_zone {

class MavRoomZurozur;

struct Bet {
  const DataBetAnswer& answer() const { return question->answers[ianswer]; }
  bool operator==(const Bet&) const = default;

  Ref<DataBetQuestion> question;
  int32_t ianswer = 0;
  double coins = 0;
};

// The model of the bet list: it leads from a category's events to their questions, and on to a bet.
class MavBetList : public Mav {
 public:
  static constexpr double kCoinsLeast = 100;

  enum class Pane { Groups, Questions, PlaceBet };

  MavBetList(MavRoomZurozur* room, KquestionCategory category);

  // True once the player's own bets have arrived, or can't be had.
  PROPERTY(bool, fInitialized)
  double winPct() const { return m_winPct; }
  bool fBacked(const DataBetQuestion& question, const DataBetAnswer& answer) const;

  PROPERTY(Pane, pane, Pane::Groups)
  COMMAND(command_back)
  COMMAND(command_close)

  // The question types that any category offers.
  std::vector<KquestionType> rgkquestionTypeOptions() const;
  // The questions of one type, by event. `Unknown` stands for all open events of the category.
  QuestionGroups groupsOfType(KquestionType type) const;
  void selectGroup(DataQuestionGroup* group);
  const DataQuestionGroup& betGroupSelected() const { return *m_betGroupSelected; }
  Questions questionsOffered() const;

  void selectAnswer(DataBetQuestion* question, int32_t ianswer);
  const DataBetQuestion& betQuestionSelected() const { return *m_bet.question; }
  const DataBetAnswer& betAnswerSelected() const { return m_bet.answer(); }
  // The highest stake that the balance and the question's limit allow. An amount is only compared with it when the bet
  // is placed.
  double coinsMost() const;
  PROPERTY_RW(double, betAmount)

  bool fCanPlaceBet() const { return !fWaiting() && betAmount() >= kCoinsLeast; }
  COMMAND(command_placeBet)
  PROPERTY(bool, fWaiting)
  void onBetEnded(const Bet& bet, Kserror kserror);
  const Trig trig_successfulBet = trigNext();

  // What to tell the player instead of a list; `Success` while there is nothing to tell.
  PROPERTY(Kserror, kserror, Kserror::Success)
  COMMAND(command_closeErrorPopup)

 private:
  void onMyBets(const SretvalMyBetQuestions& sretval);

  MavRoomZurozur* const m_room;  // the owner
  const KquestionCategory m_category;
  std::set<std::pair<Long, Long>> m_backed;  // questions and answers
  double m_winPct = NAN;
  Ref<DataQuestionGroup> m_betGroupSelected;
  Bet m_bet;
};

}  // namespace bet_zone
