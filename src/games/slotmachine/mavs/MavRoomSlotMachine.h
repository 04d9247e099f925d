#pragma once

#include "app/charms/InterfaceMavRoomSlotMachine.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "games/slotmachine/mavs/MavBuyJackpotBenefits.h"
#include "games/slotmachine/server/SreqSlotMachine.h"

namespace slotmachine {
using namespace app;

// The room of a machine. The place's game and options decide which machine it is.
class MavRoomSlotMachine : public MavRoom, public InterfaceMavRoomSlotMachine {
 public:
  MavRoomSlotMachine(Autocleaner* owner, Room* room);

  const ConfigSlotMachine& config() const;
  Tourney* tourney() const;
  // The id by which the server knows the range of bets; 0 in a tournament.
  int32_t betRange() const;

  // Belongs to the room's owner, so that a purchase goes on when the player leaves.
  const Ref<MavBuyJackpotBenefits> mavJackpotBenefits;
  PROPERTY(Ref<Charmgift>, charmgift)
  void handleOfferJackpotReturnTheFavor(Charmgift* charmgift) override;

  // The bonus game that the server has pushed last. It isn't shown because of this push: games begin with the answer to
  // a request.
  const std::optional<BonusGameResult>& spPlayBonusGame() const { return m_spPlayBonusGame; }
  const Trig trig_spPlayBonusGame = trigNext();

 private:
  void onPlayBonusGame(const ServerpushPlayBonusGame& serverpush);

  std::optional<BonusGameResult> m_spPlayBonusGame;
};

}  // namespace slotmachine
