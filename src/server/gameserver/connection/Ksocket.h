#pragma once

#include <cstdint>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// The client's two connections to its game server: one for what concerns players, items and friends, one for the room
// that the player is in. The numbers and names are those of the handshake.
enum class Ksocket : int32_t { Town = 4, Info = 5 };

constexpr int32_t getRole(Ksocket ksocket) {
  return int32_t(ksocket);
}
constexpr std::string_view toString(Ksocket ksocket) {
  return ksocket == Ksocket::Town ? "town" : "info";
}

}  // namespace server
