#pragma once

#include "app/room_interface/Visit.h"
#include "games/quimble/framework/FObject.h"
#include "games/quimble/model/Messages.h"

namespace quimble {

struct ServerpushQuimble;

// The contents of a "Result" message.
struct RoundResult {
  explicit RoundResult(const MultiplayerMessage& message);
  bool fSound() const { return lines >= 0 && coins >= 0 && rank > 0; }

  int32_t lines, coins, rank, players;
  int32_t islandUnlocked;  // 0 if the round has unlocked no island
};

// The account of a visit to the game room. The stake is booked on "Staked", the winnings on "Result". If either message
// is missing, or the player leaves a round, the server's balance settles it.
class VisitQuimble : public Visit {
 public:
  VisitQuimble();

  // Called before the server is told that the player is ready.
  void beginRound();

 private:
  void onDispose() override;
  void onPush(const ServerpushQuimble& serverpush);
  void decide(const Outcome& outcome);

  Ref<Stake> m_stake;
  bool m_fStaked = false;
};

}  // namespace quimble
