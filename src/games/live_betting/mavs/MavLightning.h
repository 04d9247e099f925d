#pragma once

#include <deque>

#include "app/model_view/Mav.h"
#include "core/helpers/Delayer.h"
#include "games/live_betting/server/SreqLiveBetting.h"

namespace live_betting {

class MavRoomLiveBetting;

// Lightning bets: yes-or-no questions for players with an entry on the current period. Also the celebration of correct
// answers. Both come one at a time, and wait while a dialog is open.
class MavLightning : public Mav {
 public:
  explicit MavLightning(MavRoomLiveBetting* room);

  void update();

  const std::optional<Outcome>& outcome() const { return m_outcome; }
  const Trig trig_outcome = trigNext();
  // Called when a tutorial opens: the question stays even if the server closes it meanwhile.
  void suppressAutoRemoving() { m_fSuppressAutoRemovingOutcome = true; }
  void answer(KAnswer kanswer);
  COMMAND(command_dismiss)

  void onResolved(const ServerpushResolvedLightningBets& push);
  // The correct answer that is being celebrated.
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
  Timer m_timerNext{this};  // shows the next question after an answer, unless something else does so first
};

}  // namespace live_betting
