#pragma once

#include <cstdint>

namespace gamekit {

// The place on the screen of one of the server's seats. Everybody sees himself at the same place, `iplaceMine`. Places
// count in the same direction as the seats, or with `fAgainst` the other way round. A player without a seat (-1) looks
// from the first one.
constexpr int32_t placeOfSeat(int32_t iseat, int32_t cseat, int32_t iseatMine, int32_t iplaceMine,
                              bool fAgainst = false) {
  int32_t steps = iseat - (iseatMine < 0 ? 0 : iseatMine);
  return ((iplaceMine + (fAgainst ? -steps : steps)) % cseat + cseat) % cseat;
}

}  // namespace gamekit
