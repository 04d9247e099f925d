/*
 * Ties a machine's room to its configuration, which is looked up from the room's game at each
 * call, and to the bonus games that the server pushes. A push is stored before the trigger fires,
 * so that whoever listens already reads the new result.
 */
#include "games/slotmachine/mavs/MavRoomSlotMachine.h"

#include "server/server_objects/slot_tournaments/TourneyMan.h"

namespace slotmachine {

MavRoomSlotMachine::MavRoomSlotMachine(Autocleaner* owner, Room* room)
    : MavRoom(owner, room), mavJackpotBenefits(make<MavBuyJackpotBenefits>(owner)) {
  subscribeServerpush<ServerpushPlayBonusGame>({this, &MavRoomSlotMachine::onPlayBonusGame});
}

const ConfigSlotMachine& MavRoomSlotMachine::config() const {
  return ConfigSlotMachine::fromKey(room->defGame ? room->defGame->url : "");
}

Tourney* MavRoomSlotMachine::tourney() const {
  return TourneyMan::tourneyPlaying();
}

// A tournament that is being played outranks the room's own bet size. Without a game configuration
// or a bet size in it, the range is 1.
int32_t MavRoomSlotMachine::betRange() const {
  constexpr int32_t kBetRangeTournament = 0, kBetRangeDefault = 1;
  auto* gameconfig = room->gameconfigAs<GameconfigSimple>();
  return tourney()                           ? kBetRangeTournament
         : gameconfig && gameconfig->betsize ? gameconfig->betsize->id
                                             : kBetRangeDefault;
}

void MavRoomSlotMachine::handleOfferJackpotReturnTheFavor(Charmgift* charmgift) {
  charmgift_(charmgift);
}

void MavRoomSlotMachine::onPlayBonusGame(const ServerpushPlayBonusGame& serverpush) {
  m_spPlayBonusGame = serverpush.result;
  fire(trig_spPlayBonusGame);
}

}  // namespace slotmachine
