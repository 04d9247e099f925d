#pragma once

#include <deque>

#include "games/brannock/shared/Context.h"

namespace brannock {

// The match as far as the player has seen it.
class GameModel : public Model {
 public:
  // The cards that a seat has on the mat: 0 for none. The opponent's lie face down at first.
  struct Mat {
    int32_t idPlayer = 0, idPower = 0;
  };

  using Model::Model;

  MatchState state;
  // While a play is being shown, the state that follows it.
  MatchState stateAfterPlay;
  // Counts the states that have arrived, so that an answer that belongs to an older one is recognised.
  int32_t cstate = 0;
  CardIds hand;
  int32_t chandOpponent = 0;
  std::array<Mat, 2> mats{};
  Effect effect;

  const Play& play() const { return stateAfterPlay.play; }
  const std::string& stOpponent() const { return state.sides[kOpponent].stName; }
  // The seat that wins the match-up of the open player cards.
  int seatWinningMatchUp() const;
  // The down and the yards to go: "3rd & 4".
  FString stDown() const;
  FString stAtStake() const;
};

// Whether the player may move: from the server's question until his answer is on its way.
class BrannockPlayLockManager : public Model {
 public:
  using Model::Model;
  bool fLocked = true;

  bool fMayPlayCard() const;
  // Says why the player can't play a card now; none if he can.
  FString objectionTo(int32_t id) const;
};

// Handles the server's pushes in their order. While an animation holds a lock, they wait.
class MessageManager : public Model {
 public:
  // How many milliseconds a card flies to its place on the mat.
  static constexpr int32_t kDtickSet = 450;

  using Model::Model;
  void receive(const MessageBody& body);
  void addLock() { ++m_clock; }
  void removeLock();
  void holdFor(int32_t dtick);

 private:
  void readWaiting();
  void read(const MessageBody& body);
  void onState(const MatchState& state);
  void onReveal(const MessageBody& body);

  std::deque<MessageBody> m_rgbody;
  int32_t m_clock = 0;
  bool m_fReading = false;
};

// Asks the player for the move that the phase wants of him, or says whom he is waiting for.
void announcePhase(Context& context);
void showStatus(Context& context, const FString& st);

}  // namespace brannock
