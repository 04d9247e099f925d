#pragma once

#include "app/model_view/Mav.h"
#include "games/fivecarddraft/model/GameSync.h"
#include "games/fivecarddraft/model/MatchColors.h"

namespace app {
class Round;
}

namespace fivecarddraft {

class TableShow;
class VisitDraft;
struct SretvalAwardJackpot;
struct SretvalSimple;

// One table as the client knows it. The server decides everything: this class follows its pushes, has the table show
// them, and sends each of the player's choices at once.
class GameLogic : public Mav {
 public:
  static constexpr int32_t tickDelayBetweenCardReveal = 1500;

  explicit GameLogic(Autocleaner* owner);
  ~GameLogic() override;

  // Shows the game; none before the table is ready and after its end. Pushes and choices need it.
  TableShow* table = nullptr;
  MatchColors matchColors;

  const GameSync& sync() const { return m_sync; }
  Kstate iState() const { return m_sync.iState; }
  bool fTutorialGame() const { return m_sync.fTutorialGame; }
  bool fPendingNewGame() const { return m_sync.fPendingNewGame; }
  // True while a stake of the player's is at risk.
  bool fPlayingForCoins() const;
  const ModelHand& modelhand() const { return m_modelhand; }
  const ModelHand& modelhandTrade() const { return m_modelhandTrade; }
  double pctMVPBonusForPosition(KPosition kposition) const { return m_sync.rgpctMVPBonus[int(kposition)]; }
  int32_t cExtraTrades() const { return m_cExtraTrades; }

  // The results of the last game that has ended.
  const std::vector<ResultInfo>& rgFinalResult() const { return m_rgFinalResult; }
  double coinCurrentJackpot() const { return m_coinCurrentJackpot; }
  double pctJackpotWinChance() const { return m_pctJackpotWinChance; }
  double coinJackpotSpinningForAmount() const;
  std::vector<LeaderboardData> getLeaderboardDataForPendingPlayers() const;
  std::string stClientName() const;

  // The turn's clock, in server time. A tutorial has no time limit, and the MVP round none until its grace period is
  // over.
  static double tickCurrentTime();
  double tickTurnTimeLeft() const;
  double secondsTurnTimeLeft() const;
  // The share of the turn that is left. In the draft it is counted from the moment when all cards were face up.
  double pctTurnTimeLeft() const;
  void cardFlipFinished() { m_tickTimeCardFlipFinished = tickCurrentTime(); }
  bool fMVPGracePeriodOver() const { return m_fMVPGracePeriodOver; }

  // These functions handle the server's pushes.
  void syncGameState(const MessageBody& msgbody);
  void syncPlayerJoined(const MessageBody& msgbody);
  void processDroppedPlayer(const MessageBody& msgbody);
  void showGameAboutToStart(const MessageBody& msgbody);
  void receivedMVPGracePeriodEnded(const MessageBody& msgbody);
  void receivedNewJackpotWinner(const MessageBody& msgbody);
  void roundRecapStarted(const MessageBody& msgbody);
  void receivedShowReadyMessage(const MessageBody& msgbody);
  void setPlayerReady(const MessageBody& msgbody);
  void handleOutOfCoins(const MessageBody& msgbody);
  void kickPlayer(const MessageBody& msgbody);

  // These functions handle the player's choices. Cards are named by their slots.
  void selectedCardForTrading(int32_t icard);
  void selectedMVPCard(int32_t icard);
  void setPowerupUsed(KPowerup kpowerup);

  // These functions credit winnings that the player has just been shown.
  void creditPrize();
  void awardJackpot(double coinJackpot, bool fSpinnerIsClient);
  void updateCharms();

  // These functions tell the server how far the client has come.
  void sendClientInitializedMessage();
  void sendMVPInitCompleteMessage();
  void sendPostGameReadyMessage();
  void sendJackpotReadyMessage();
  void sendActivatedRoundRecapWidgetMessage();
  void sendRoundRecapReadyMessage();
  void sendAdvanceTutorialMessage();
  void resetTutorial();

 private:
  void takeSync(GameSync sync);
  void toggleTrade(int32_t icard);
  void pickMVP(int32_t icard, bool fPlaySound);
  void onTradeAnswered(int32_t icard, bool fTaken, const SretvalSimple& sretval);
  void onMVPAnswered(int32_t icard, const SretvalSimple& sretval);
  void onPowerupAnswered(const SretvalSimple& sretval);
  void onJackpotAwarded(const SretvalAwardJackpot& sretval);
  void creditJackpot();
  void updateCoins(Round* round, double coins);
  template <MsgTag msgtag>
  void send(std::string_view stTrace, void (GameLogic::*sendAgain)() = nullptr);
  void onAnswered(bool fAwaited, const SretvalSimple& sretval);
  void onUnanswered(void (GameLogic::*sendAgain)(), int32_t cheardThen);

  const Ref<VisitDraft> m_visit;
  GameSync m_sync;
  ModelHand m_modelhand, m_modelhandTrade{true};
  std::vector<ResultInfo> m_rgFinalResult;
  double m_coinCurrentJackpot = 0, m_pctJackpotWinChance = 0, m_tickTimeCardFlipFinished = 0;
  int32_t m_cExtraTrades = 0, m_icardMVPConfirmed = -1;
  int32_t m_cheard = 0;  // how many pushes have described the whole table
  bool m_fMVPGracePeriodOver = false, m_fHasInitializedPending = false;
};

}  // namespace fivecarddraft
