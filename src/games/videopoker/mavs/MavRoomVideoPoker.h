#pragma once

#include "app/room_interface/Round.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "core/helpers/Delayer.h"
#include "games/videopoker/model/VideoPokerHand.h"
#include "games/videopoker/model/VideoPokerWinningHand.h"

namespace videopoker {

struct SretvalExchangeCards;
struct SretvalFinishBonusGame;
struct SretvalStartBonusGame;
struct SretvalStartGame;

// The steps of a visit. The views show each step as it begins. Whatever fails leads back to the welcome:
//
//   Loading → Welcome → Ready → Dealing → Revealing → Holding → Drawing → Replacing → Result ┬ Ready
//                                                                 Welcome ← Finishing ← Bonus ┘
enum class Kstep { Loading, Welcome, Ready, Dealing, Revealing, Holding, Drawing, Replacing, Result, Bonus, Finishing };

// The room's model, which leads through a game. A command that doesn't suit the current step does nothing.
class MavRoomVideoPoker : public MavRoom {
 public:
  MavRoomVideoPoker(Autocleaner* owner, Room* room);

  const VideoPokerGame game;
  // The lowest bet. All others are multiples of it.
  const int32_t coinBase;

  PROPERTY(Kstep, kstep, Kstep::Loading)
  // The bet, as a multiple of `coinBase`.
  PROPERTY(int32_t, ccoinBet, 1)
  // The bonus meter as the player has been shown it. It is full at 1.
  PROPERTY(double, pctBonusGame)
  // The first is fired by each press of Deal, even if the player can't pay for it.
  const Trig trig_dealPressed = trigNext(), trig_holdsChanged = trigNext();

  int32_t coinsBet() const { return ccoinBet() * coinBase; }
  const VideoPokerHand& currentHand() const { return m_hand; }
  const VideoPokerWinningHand& winningHand() const;
  // The payout factor of the winning hand, at the bet that was made on it.
  int32_t payoutFactor() const { return winningHand().getPayoutFactor(*game.gameType, m_ccoinPlayed); }
  const std::vector<int32_t>& rgcoinTreat() const { return m_rgcoinTreat; }
  bool fBetEnabled() const { return kstep() == Kstep::Welcome || kstep() == Kstep::Ready || kstep() == Kstep::Result; }
  bool fHoldEnabled() const { return kstep() == Kstep::Revealing || kstep() == Kstep::Holding; }

  // Commands of the player.
  void changeBet(int32_t dcoin);
  void toggleHold(int32_t icard);
  COMMAND(command_deal)
  COMMAND(command_draw)
  COMMAND(command_back)

  // Called by the views: the table has faded in; the new cards have been shown; the last treat has been eaten.
  void firstGame();
  void showResult();
  void bonusGameEnd();

 private:
  FString stAtStake();
  void welcome();
  void offerDeal() { kstep_(Kstep::Ready); }
  void startHand();
  void onStartedHand(const SretvalStartGame& sretval);
  void offerDraw() { kstep_(Kstep::Holding); }
  void onExchangedCards(const SretvalExchangeCards& sretval);
  void showMeter();
  void startBonusGame();
  void onStartedBonusGame(const SretvalStartBonusGame& sretval);
  void finishBonusGame();
  void onFinishedBonusGame(const SretvalFinishBonusGame& sretval);
  void onRefused(std::string_view stWhat, Kserror status);
  void onNoAnswer();

  const Ref<Round> m_round = make<Round>(this, "VideoPoker bet");
  Timer m_timerStep{this};
  VideoPokerHand m_hand;
  int32_t m_ccoinPlayed = 1;
  double m_pctBonusGameServer = 0;
  std::vector<int32_t> m_rgcoinTreat;
};

}  // namespace videopoker
