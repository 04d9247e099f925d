#pragma once

#include <optional>

#include "games/quimble/framework/FObject.h"

namespace quimble {

// The bridge to the casino: who the player is, what belongs to the room, and how to go to another. Some members aren't
// used yet, and complete the interface.
class WCIHandler {
 public:
  // The only instance, which `destroy` resets.
  static WCIHandler& i();

  struct WorldInterface {};
  WorldInterface worldInterface() const { return {}; }

  std::optional<std::string> getUserName() const;
  int32_t getUserID() const;
  bool isGuest() const;

  // Sets the callback for the end of the room, which replaces all earlier ones.
  void worldClientInitQuimble(const WorldInterface*, const Callback<void()>& destroyCallback);
  void addDestroyCallback(const Callback<void()>& callback) { m_destroyCallbacks.push_back(callback); }
  void destroy();

  static constexpr int32_t kLobby = -1;
  void switchPlace(int32_t islandId = kLobby) const;

 private:
  std::vector<Callback<void()>> m_destroyCallbacks;
};

}  // namespace quimble
