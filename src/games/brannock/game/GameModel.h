#pragma once

#include <deque>

#include "games/brannock/shared/Context.h"

namespace brannock {

// The match as the player has been shown it.
class GameModel : public Model {
 public:
  // 0 is none; the opponent's lie face down at first.
  struct Mat {
    int32_t idPlayer = 0, idPower = 0;
  };

  using Model::Model;

  MatchState state;
  // While a play is being shown: what it will have come to.
  MatchState stateAfterPlay;
  // Counts the states that have come, by which a late answer is known.
  int32_t cstate = 0;
  CardIds hand;
  int32_t chandOpponent = 0;
  std::array<Mat, 2> mats{};
  Effect effect;

  const Play& play() const { return stateAfterPlay.play; }
  const std::string& stOpponent() const { return state.sides[kOpponent].stName; }
  // Among the players who lie open.
  int seatWinningMatchUp() const;
  // "3rd & 4"
  FString stDown() const;
  FString stAtStake() const;
};

// Whether the player may move: from when the server asks him until his move is on its way.
class BrannockPlayLockManager : public Model {
 public:
  using Model::Model;
  bool fLocked = true;

  bool fMayPlayCard() const;
  // Why he can't play that card now; none if he can.
  FString objectionTo(int32_t id) const;
};

// Reads the server's pushes in their order, and holds them back while an animation has a lock.
class MessageManager : public Model {
 public:
  // While a card flies to its holder.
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

// Asks the player for what the phase wants of him, or says whom he is waiting for.
void announcePhase(Context& context);
void showStatus(Context& context, const FString& st);

}  // namespace brannock
