#pragma once

#include <map>

#include "games/roulette/model/Pocket.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// Bets and the state of the game, as client and server tell each other. README.md describes the messages.
namespace roulette {

struct Messages {
  static constexpr MsgTag kCustomMessageJoinGame = MsgTag::kTagMessageCustomGame1,
                          kCustomMessageGameStatus = MsgTag::kTagMessageCustomGame2,
                          kCustomMessageBets = MsgTag::kTagMessageCustomGame3,
                          kCustomMessageGameState = MsgTag::kTagMessageCustomGame4;
  static constexpr Tag kState = Tag::kTagCustomGame1, kCountingDown = Tag::kTagCustomGame2,
                       kNextSpin = Tag::kTagCustomGame3, kNumber = Tag::kTagCustomGame4, kPlayer = Tag::kTagCustomGame5,
                       kBet = Tag::kTagCustomGame6, kServerIDs = Tag::kTagCustomGame7, kChips = Tag::kTagCustomGame8,
                       kPayout = Tag::kTagCustomGame9, kTake = Tag::kTagCustomGame10, kBooked = Tag::kTagCustomGame11;
};

struct RouletteBet {
  const Pocket* pocket;
  int32_t userID;
  int32_t numChips, chipValue;
  // The change of `numChips` since the server was last told.
  int32_t delta = 0;

  int64_t stake() const { return int64_t(numChips) * chipValue; }
  // What the bet pays on this number, including the stake.
  int64_t returnOn(int32_t number) const {
    return pocket->betLocation.hasValue(number) ? stake() * (pocket->payout() + 1) : 0;
  }
};

// One player's bets, at most one for each pocket.
struct Bets : std::vector<RouletteBet> {
  // Reads bets. Those on an unknown pocket, or of an impossible amount, are left out, with a line in the log. Only
  // changes may be negative.
  static Bets fromMessage(const MessageBody& msgbody, int32_t userID, bool fChanges = false);
  void addToMessage(MessageBody& msgbody) const;

  RouletteBet* on(const Pocket* pocket);
  int32_t chipsOn(const Pocket* pocket) const;
  int64_t total() const;
};

struct GameStatePayout {
  int32_t winningNumber = 0;
  struct {
    // 0 after a regular spin. Any other value means that the round was void, and `betAmount` is returned.
    int32_t result = 0;
    int64_t take = 0, betAmount = 0;
  } myPayout;
};

struct GameState {
  enum : int32_t { kUnreadable, kBetting, kSpinning, kPayout };

  static GameState fromMessage(const MessageBody& msgbody);
  void addToMessage(MessageBody& msgbody) const;

  int32_t state = kUnreadable;
  bool fCountingDown = false;
  // Both times are in milliseconds.
  Long nextSpin, serverTime;
  // The numbers on which the ball falls. From the spin on, the first is that of this round.
  std::vector<int32_t> numbers;
  // The bets of everybody at the table, by user id.
  std::map<int32_t, Bets> mapRgBets;
  GameStatePayout payout;

  int32_t dtickLeft() const;
};

}  // namespace roulette
