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

// The table as the server has last described it, and the player's moves. His coin balance only changes when he buys in,
// and when he leaves.
class GameModel : public Mav {
 public:
  GameModel(Autocleaner* owner, Room* room);
  ~GameModel() override;

  // The kind of table, by its blinds, from 0.
  const int32_t tableType;
  // Fired when the table's state or the player's cards have changed, or a move of his has been sent.
  const Trig trig_changed = trigNext();
  // True while a player without chips is asked for how many coins he wants to buy in.
  PROPERTY(bool, fBuyInOffered)
  // The key of the text that asks him. It may say first why he has no seat.
  std::string_view stkeyBuyIn() const { return m_stkeyBuyIn; }
  // Set by the player in advance: he checks or folds as soon as it is his turn.
  PROPERTY_RW(bool, fCheckOrFold)

  const TableState& state() const { return m_state; }
  int32_t seatMine() const;
  // The player's hole cards; none unless he is in this hand.
  Cards holeCards() const;
  bool fInHand() const;
  bool fAllIn() const;
  bool fMyTurn() const;
  // The bet to which the player raises with this share of the pot, within his limits; and the bet with all his chips.
  int64_t raiseToShareOfPot(double share) const;
  int64_t raiseMost() const;

  // Called by the table, around the dealing: nobody can act before he has seen his cards.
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
  void leave();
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
  bool m_fActing = false, m_fActingAllIn = false, m_fDealing = false, m_fStaked = false, m_fLeaving = false;
  std::string_view m_stkeyBuyIn = "qy.poker_gpu.buy_in.text";
  Timer m_timerBuyIn{this}, m_timerWatch{this};
};

}  // namespace poker
