#pragma once

#include "app/room_interface/Visit.h"
#include "games/quimble/framework/FObject.h"
#include "games/quimble/model/Messages.h"

namespace quimble {

struct ServerpushQuimble;

// What a "Result" message says.
struct RoundResult {
  explicit RoundResult(const MultiplayerMessage& message);
  bool fSound() const { return lines >= 0 && coins >= 0 && rank > 0; }

  int32_t lines, coins, rank, players;
  int32_t islandUnlocked;  // or 0
};

// Books a stay in the game room: the stake on "Staked", the winnings on "Result". A round of which either is missed, or
// which the player leaves, is settled by the server's balance.
class VisitQuimble : public Visit {
 public:
  VisitQuimble();

  // Before the server is told that the player is ready.
  void beginRound();

 private:
  void onDispose() override;
  void onPush(const ServerpushQuimble& serverpush);
  void decide(const Outcome& outcome);

  Ref<Stake> m_stake;
  bool m_fStaked = false;
};

}  // namespace quimble
