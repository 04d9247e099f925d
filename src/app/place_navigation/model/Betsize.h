#pragma once

#include <span>

#include "core/display_strings/HasNameUI.h"
#include "server/gameserver/messages/MessageBody.h"

namespace app {

// What decides how much a player may bet.
struct Bettor {
  // The signed-in player, at this moment.
  static Bettor me();
  // The limit for this player: a bet size must require less than this.
  double coinMaxBet() const;

  int32_t level;
  double coinBalance;
};

// The speed of a blackjack table, as the server knows it. The two kinds of table number their speeds separately.
enum class KspeedBlackjack : int32_t {
  MultiBetLow = 0,
  MultiBetHigh = 1,
  SingleBetLow = 2,
  SingleBetHigh = 3,

  NormalBlacktie = 1,
  TurboBlacktie = 2,
  SoloBlacktie = 3,
  NormalHula = 4,
  TurboHula = 5,
  SoloHula = 6,
};

// A stake at which a game is offered: a fixed bet, or a range of bets, which the server knows by its id.
class Betsize final : public HasNameUI {
 public:
  enum class Kind { Fixed, Roulette, Range, Blackjack };
  using List = std::span<const Betsize>;

  static Betsize fixed(double coinBet) { return {Kind::Fixed, 0, coinBet, coinBet, coinBet}; }
  static Betsize roulette(double coinChip) { return {Kind::Roulette, 0, coinChip, coinChip, coinChip}; }
  static Betsize range(int32_t id, double coinMin, double coinMax, double coinBalanceRequired) {
    return {Kind::Range, id, coinMin, coinMax, coinBalanceRequired};
  }
  static Betsize blackjack(int32_t id, double coinMin, double coinMax, KspeedBlackjack kspeed) {
    return {Kind::Blackjack, id, coinMin, coinMax, coinMin, kspeed};
  }

  // The size that requires the smallest balance; the first of equal ones, or null if there is none.
  static const Betsize* getLowestBetsize(List rgbetsize);
  static const Betsize* getHighestForMe(List rgbetsize, const Bettor& bettor = Bettor::me());
  // The size that the details of a room name, or null.
  static const Betsize* named(List rgbetsize, const MessageBody& details);
  // The size at which a player joins a room with these details: always one of the list, which must not be empty.
  static const Betsize* fromMsgbodyDetails(List rgbetsize, bool fAllowLowerSize, const MessageBody& details,
                                           const Bettor& bettor = Bettor::me());

  FString nameUI() const override;
  bool fRange() const { return kind == Kind::Range || kind == Kind::Blackjack; }
  bool fAvailableForPlayer(const Bettor& bettor = Bettor::me()) const;
  // Why the player can't bet this size; empty if nothing stands in the way.
  FString stNotAvailableError(const Bettor& bettor = Bettor::me()) const;
  void addToRoomrequest(MessageBody& details) const;

  Kind kind;
  int32_t id;               // the server's id, for a range
  double coinMin, coinMax;  // equal for a fixed bet
  double coinBalanceRequired;
  KspeedBlackjack kspeed;

 private:
  Betsize(Kind kind, int32_t id, double coinMin, double coinMax, double coinBalanceRequired,
          KspeedBlackjack kspeed = {})
      : kind(kind),
        id(id),
        coinMin(coinMin),
        coinMax(coinMax),
        coinBalanceRequired(coinBalanceRequired),
        kspeed(kspeed) {}

  bool fWithinBalanceAndLevel(const Bettor& bettor) const;
};

}  // namespace app
