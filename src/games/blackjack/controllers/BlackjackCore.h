#pragma once

#include <deque>
#include <map>
#include <set>

#include "base/Event.h"
#include "core/broadcasting/SubscriberBase.h"
#include "games/blackjack/SoundBlackjack.h"
#include "games/blackjack/controllers/BlackjackTimeout.h"
#include "games/blackjack/model/BlackjackMessaging.h"
#include "games/blackjack/model/BlackjackState.h"

namespace rooms {
class ViewAvatar;
}

namespace blackjack::classic {

// The seat that is shown at each of the six places. The first is the player's own.
using SeatOrder = std::vector<int32_t>;

// The hub of a visit to the classic table. Each batch from the server changes the live game at once and becomes one
// state in a queue, which the screen plays back at its own pace. The core finds the player a seat, sends his decisions
// and acts for him when his time runs out. It draws nothing and books no coins; the table's parts talk through its
// events.
class BlackjackCore : public SubscriberBase {
 public:
  static constexpr int32_t kDtickAutoBoot = 120'000;

  BlackjackCore(Autocleaner* owner, SoundBlackjack* sounds);

  // Events for the gateway, which passes them on to the server and the shell.
  Event<const std::string&> sendmessage;
  Event<> leftTable, notEnoughCash;

  // Events for the screen, to which something new is to be shown.
  Event<> newState, gotTable, toggledHelp;
  // Fired when the game is over for good, and nothing more is shown.
  Event<> stoppedAllTimers;
  // Fired when the player's time has run out. With the second event, the core has acted for him: he stands, or declines
  // insurance.
  Event<> timeoutClientExpired, timeoutClientExpiredStand;
  // Fired with the share of a seat's time that has passed, which may exceed 1, and with the seat.
  Event<double, int32_t> timerupdate;
  // Fired when an avatar is to be shown at a position.
  Event<rooms::ViewAvatar*, int32_t> placed;
  // Fired with the id of the user on whom the spotlight falls.
  Event<int32_t> spotlightActivated;
  // Fired when insurance is offered, with its amount; when the offer ends; and when the player has answered it.
  Event<int32_t> insuranceShown;
  Event<> insuranceHidden;
  Event<bool> insuranceAnswered;

  const Ref<SoundBlackjack> sounds;
  BlackjackGameCore blackjackGame;
  int32_t minBuyIn = 0;
  bool currentlyShowingOutOfCoinsUI = false;
  // While true, the player is neither asked whether he is still there nor sent away.
  bool debugMode = false;

  int32_t currentPlayerID() const { return blackjackGame.yourPlayerID; }
  int32_t playerSeat() const { return blackjackGame.playerSeat(); }
  bool currentlyShowingTimeoutUI() const { return m_currentlyShowingTimeoutUI; }

  // Called when the screen is up: asks the server for the table, and then for a seat.
  void onGameReady();
  void onMessageReceived(const std::string& stBatch);

  // The state that is being shown; none before the first.
  BlackjackState* currentState() const { return m_currentState; }
  // Makes the next state of the queue the current one. Returns false when the queue is empty.
  bool takeNextState();

  // Decisions of the player.
  void blackjackBet(int32_t betAmount) { decide({.bet = betAmount}, SoundBlackjack::ksoundBet); }
  void blackjackStand() { decide({.stand = 1}, SoundBlackjack::ksoundStay); }
  void blackjackHit() { decide({.hit = 1}, SoundBlackjack::ksoundHit); }
  void blackjackDouble(int32_t amount) { decide({.bet = amount}, SoundBlackjack::ksoundDoubleDown); }
  void buyInsurance(int32_t amount) { decide({.insurance = amount}); }
  void declineInsurance() { decide({.insurance = -1}); }
  void splitHand() { decide({.split = 1}); }
  // Returns a player to the game who has coins again.
  void checkBackIn();
  void leaveTable();

  void beginTimeout(int32_t seconds) { m_timeout.beginTimeout(seconds); }
  void resetTimeout() { m_timeout.resetTimeout(); }
  // Tells the server that the player isn't going to bet.
  void forceTimeout();
  // Tells that the player is still there, after he was asked.
  void clearTimeout();
  void stopAllTimers();

  // Places an avatar at its seat. If either isn't known yet, that happens later; once placed, an avatar stays there.
  void addAvatar(int32_t userID, rooms::ViewAvatar* avatar);
  void updateAvatarLocations(const SeatOrder& seatOrder);
  void removePlayer(int32_t userID);
  void playAnimation(const std::string& animation, int32_t userID);

 private:
  void onDispose() override;

  void parseBlackjackMessage(const Xml& message, BatchNotes& notes);
  void sessionReceived(int32_t userID, const std::string& userName);
  void tableDataReceived(const Xml& message);
  void seatsAvailableReceived(std::vector<int32_t> seats);
  void playerBJActionReceived(const BlackjackStatus& status, BatchNotes& notes);
  void serverError(const std::string& stError);
  void doBuyIn();

  void decide(const Decision& decision, SoundBlackjack::File sound = nullptr);
  void askForTable();

  bool fMyTurnShown() const;
  void timeoutUpdateFunction(int32_t tics, int32_t total);
  void playerTimedOut();
  void askWhetherStillPlaying();
  void onAutoBoot();

  std::deque<Ref<BlackjackState>> m_blackjackStateQueue;
  Ref<BlackjackState> m_currentState;

  BlackjackTimeout m_timeout;
  Timer m_autoBootTimer{this}, m_patienceTimer{this};
  bool m_gameRevealed = false, m_seatsReceived = false, m_buyInAttempted = false;
  bool m_currentlyShowingTimeoutUI = false;

  std::map<int32_t, Ref<rooms::ViewAvatar>> m_dictPersons;
  std::set<int32_t> m_playersSet;  // users whose avatars have been placed
  SeatOrder m_seatOrder;
};

}  // namespace blackjack::classic
