#pragma once

#include "games/bet_zone/mavs/MavBetList.h"
#include "games/bet_zone/mavs/MavTickets.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace app {
class Round;
}

namespace bet_zone {

// The model of the room. On entry it fetches the questions and claims what the player has won. It also books the bets,
// which go on when the bet list is closed.
class MavRoomZurozur : public MavRoomSocial {
 public:
  MavRoomZurozur(Autocleaner* owner, Room* room);
  ~MavRoomZurozur() override;

  // True once both requests have ended. After a failure the room has nothing to offer.
  PROPERTY(bool, fInitialized)
  bool fFailed() const { return m_fFailed; }

  const QuestionGroups& rgQuestionGroups() const { return m_rgQuestionGroups; }
  void setQuestionGroups(const QuestionGroups& rgQuestionGroups) { m_rgQuestionGroups = rgQuestionGroups; }
  // The categories on offer, in the order in which they first occur.
  std::vector<KquestionCategory> rgcategory() const;

  // Questions that the claim has settled and the tickets haven't shown yet.
  Questions rgQuestionResults;
  double totalWinnings() const { return m_totalWinnings; }

  PROPERTY(Ref<MavBetList>, mavBetList)
  void openBetList(KquestionCategory category);
  COMMAND(command_betListClose)

  PROPERTY(Ref<MavTickets>, mavTickets)
  COMMAND(command_tickets)
  COMMAND(command_ticketsClose)

  void placeBet(const Bet& bet);

 private:
  void onQuestions(const SretvalBetQuestions& sretval);
  void onPayouts(const SretvalMyBetQuestions& sretval);
  void onFailed();
  void onBetAnswered(const Bet& bet, const SretvalPlaceBetOnQuestion& sretval);
  void endBet(const Bet& bet, Kserror kserror);

  const Ref<Round> m_round;
  QuestionGroups m_rgQuestionGroups;
  double m_totalWinnings = 0;
  bool m_fFailed = false;
};

}  // namespace bet_zone
