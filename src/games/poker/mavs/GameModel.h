#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "games/poker/model/TableState.h"

namespace app {
class Room;
class Round;
}  // namespace app

namespace poker {

struct SretvalBuyIn;
struct SretvalPoker;

// The table as the server last told it, and what the player does there. His coins move twice only: when he buys in,
// and when he leaves.
class GameModel : public Mav {
 public:
  GameModel(Autocleaner* owner, Room* room);
  ~GameModel() override;

  // By its blinds, from 0.
  const int32_t tableType;
  // The state or the player's cards have changed, or an action of his is under way.
  const Trig trig_changed = trigNext();
  // He has no chips, and is asked for how many he wants to play.
  PROPERTY(bool, fBuyInOffered)
  // Because he has let his turns pass.
  bool fSeatLost() const { return m_fSeatLost; }
  // As soon as it is his turn.
  PROPERTY_RW(bool, fCheckOrFold)

  const TableState& state() const { return m_state; }
  int32_t seatMine() const;
  // None unless he is in this hand.
  Cards holeCards() const;
  bool fInHand() const;
  bool fAllIn() const;
  bool fMyTurn() const;
  // The bet that a raise by this share of the pot comes to, within what he may; and all that he has.
  int64_t raiseToShareOfPot(double share) const;
  int64_t raiseMost() const;

  // What the table shows: nobody acts before he has seen his cards.
  void beginDealing() { m_fDealing = true; }
  void endDealing();

  void watch();
  void onMessage(const MessageBody& messageBody);
  void buyIn(int64_t coins);
  void act(Kaction action, int64_t raiseTo);
  void cashOut();
  COMMAND(command_leave)

 private:
  FString stAtStake();
  void onState(TableState state);
  void keepLostStack(const TableState& before);
  void actOrTell();
  void offerBuyIn();
  void onBoughtIn(const SretvalBuyIn& sretval);
  void onActed(const SretvalPoker& sretval);
  void onNoAnswer();

  const Ref<Round> m_round;
  TableState m_state;
  Cards m_holeCards;
  int32_t m_handIdHole = 0;
  bool m_fActing = false, m_fDealing = false, m_fStaked = false, m_fSeatLost = false, m_fLeaving = false;
  Timer m_timerBuyIn{this}, m_timerWatch{this};
};

}  // namespace poker
