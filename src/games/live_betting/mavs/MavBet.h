#pragma once

#include "app/model_view/Mav.h"
#include "games/live_betting/server/SreqLiveBetting.h"

namespace app {
class Round;
}

namespace live_betting {

class MavRoomLiveBetting;

// A bet on the selected game: its questions one by one, then the stake, then the server's answer.
class MavBet : public Mav {
 public:
  // What is shown in place of the room's dialog, which is hidden meanwhile.
  enum class Overlay { None, Quit, TooMuch };

  explicit MavBet(MavRoomLiveBetting* room);
  ~MavBet() override;

  // Whether the player has an entry, or may make one, on the selected game's betting period.
  bool fHasCurrentBet() const;
  bool fCanBetOnGame() const;

  COMMAND(command_bet)

  const LiveGame& livegame() const { return *m_livegame; }
  int32_t iOutcome() const { return int32_t(m_rganswer.size()); }
  int32_t cOutcome() const { return int32_t(m_rgoutcome.size()); }
  const Outcome& outcome() const { return m_rgoutcome.at(iOutcome()); }
  void chooseAnswer(int32_t ianswer);
  // Called when a tutorial opens: the question stays even if the server closes it meanwhile.
  void suppressAutoRemoving() { m_fSuppressAutoRemovingOutcome = true; }
  // Ends a bet if its game is over, or its question has been closed.
  void checkStillOpen();

  // The room's stakes, with the maximum lowered to what the cap and the balance allow.
  Terms termsOffered() const;
  double coinProposed() const;
  void submit(double coinBet);

  PROPERTY(Overlay, overlay, Overlay::None)
  FString stMaxBetExceeded() const;
  COMMAND(command_askToQuit)
  COMMAND(command_abandon)
  COMMAND(command_resume)

 private:
  double coinsLeft(const LiveGame& game) const;
  bool checkCanPay();
  void showNextStep();
  void showInvalidOutcomeDialog();
  void resetBetState();
  void onReceivedSubmitEntryResponse(const std::string& stPeriod, const SretvalSubmitEntry& sretval);
  void onNoAnswer();

  MavRoomLiveBetting* const m_room;  // the owner
  const Ref<Round> m_round;
  Ref<LiveGame> m_livegame;  // the game of the last bet that was begun
  std::vector<Outcome> m_rgoutcome;
  std::vector<Answer> m_rganswer;
  double m_coinLastBetAmount = 0;
  bool m_fSuppressAutoRemovingOutcome = false;
};

}  // namespace live_betting
