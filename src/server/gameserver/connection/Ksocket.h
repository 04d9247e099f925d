#pragma once

#include <cstdint>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// The client's two connections to its game server: Info for players, items and friends, Town for the room that the
// player is in. The numbers and names are sent in the handshake.
enum class Ksocket : int32_t { Town = 4, Info = 5 };

constexpr int32_t getRole(Ksocket ksocket) {
  return int32_t(ksocket);
}
constexpr std::string_view toString(Ksocket ksocket) {
  return ksocket == Ksocket::Town ? "town" : "info";
}

}  // namespace server
