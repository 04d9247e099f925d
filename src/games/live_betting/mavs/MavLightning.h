#pragma once

#include <deque>

#include "app/model_view/Mav.h"
#include "core/helpers/Delayer.h"
#include "games/live_betting/server/SreqLiveBetting.h"

namespace live_betting {

class MavRoomLiveBetting;

// Yes-or-no questions for who has an entry on the current period, and the celebration of correct calls. Both come one
// at a time, and wait while a dialog is open.
class MavLightning : public Mav {
 public:
  explicit MavLightning(MavRoomLiveBetting* room);

  void update();

  const std::optional<Outcome>& outcome() const { return m_outcome; }
  const Trig trig_outcome = trigNext();
  // A tutorial is being read: this bet stays although the server has closed it.
  void suppressAutoRemoving() { m_fSuppressAutoRemovingOutcome = true; }
  void answer(KAnswer kanswer);
  COMMAND(command_dismiss)

  void onResolved(const ServerpushResolvedLightningBets& push);
  // What was called correctly, while that is celebrated.
  const FString& stCalled() const { return m_stCalled; }
  const Trig trig_called = trigNext();
  COMMAND(command_callShown)

 private:
  void updateOffer();
  void offer(const std::optional<Outcome>& outcome);
  void celebrateNext();
  void onReceivedBetLightningBet(const SretvalLiveBetting& sretval);
  void tell(const FString& stMessage, const FString& stHeader = {});

  MavRoomLiveBetting* const m_room;  // the owner
  std::optional<Outcome> m_outcome;
  bool m_fSuppressAutoRemovingOutcome = false;
  std::set<Long> m_rgIgnoredLightningBetId;
  std::deque<CorrectLightningBet> m_rgCorrectLightningBet;
  FString m_stCalled;
  Timer m_timerNext{this};  // after an answer, unless news come before
};

}  // namespace live_betting
