#pragma once

#include <cmath>

#include "app/model_view/Mav.h"
#include "games/bet_zone/server/SreqBetZone.h"

namespace bet_zone {

class MavRoomZurozur;

// The player's own bets. Nothing is booked here: the room has done so with its claim.
class MavTickets : public Mav {
 public:
  explicit MavTickets(MavRoomZurozur* room);

  // True once the request has ended, perhaps in failure.
  PROPERTY(bool, fInitialized)
  bool fFailed() const { return m_fFailed; }

  // Open bets are sorted by their start, the earliest first; results by their bet, the latest first.
  const Questions& rgQuestionOpen() const { return m_rgQuestionOpen; }
  const Questions& rgQuestionHistory() const { return m_rgQuestionHistory; }
  // Tells whether a question was settled on entry and is shown for the first time.
  bool fNew(const DataBetQuestion* question) const;
  bool fAnyNew() const { return !m_rgQuestionNew.empty(); }

  double winPct() const { return m_winPct; }
  double totalWinnings() const;

  COMMAND(command_close)

 private:
  void onMyBets(const SretvalMyBetQuestions& sretval);

  MavRoomZurozur* const m_room;  // the owner
  Questions m_rgQuestionOpen, m_rgQuestionHistory, m_rgQuestionNew;
  double m_winPct = NAN;
  bool m_fFailed = true;
};

}  // namespace bet_zone
