/*
 * Answers who the player is from `Pcache`, and runs the callbacks for the end of the room. One
 * instance, never deleted, serves successive rooms: `worldClientInitQuimble` starts a new list,
 * `addDestroyCallback` extends it, and `destroy` empties it.
 */
#include "games/quimble/shared/WCIHandler.h"

#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "games/quimble/framework/SoundManager.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace quimble {

WCIHandler& WCIHandler::i() {
  static WCIHandler& bridge = *new WCIHandler;
  return bridge;
}

std::optional<std::string> WCIHandler::getUserName() const {
  if (Pcache::playerMe()) return Pcache::playerMe()->name();
  quimbleLog("Loading...");
  return {};
}

int32_t WCIHandler::getUserID() const {
  return Pcache::useridMe();
}

bool WCIHandler::isGuest() const {
  return Pcache::playerMe()->fGuest();
}

void WCIHandler::worldClientInitQuimble(const WorldInterface*, const Callback<void()>& destroyCallback) {
  m_destroyCallbacks = {destroyCallback};
}

void WCIHandler::destroy() {
  // The list is emptied before the first callback runs, so a callback that calls `destroy` again
  // finds nothing to repeat. Sounds stop last, after the callbacks.
  for (const Callback<void()>& callback : std::exchange(m_destroyCallbacks, {})) callback();
  if (SoundManager::current) SoundManager::current->stopAll();
}

void WCIHandler::switchPlace(int32_t islandId) const {
  if (islandId == kLobby) return PlaceController::switchPlace(KplaceCorvella::ThirdParty::QuimbleLobby);
  PlaceController::switchPlace(KplaceCorvella::ThirdParty::QuimbleGame, KgameCorvella::ThirdParty::Quimble,
                               make<GameconfigQuimble>(text(islandId)).get());
}

}  // namespace quimble
