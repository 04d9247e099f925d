#pragma once

#include <cstdint>

namespace gamekit {

// Everybody sees himself at the same place of a table. This gives the place on the screen of one of the server's
// seats. Places count the way the seats do, or with `fAgainst` the other way round. Who has no seat (-1) looks from the
// first.
constexpr int32_t placeOfSeat(int32_t iseat, int32_t cseat, int32_t iseatMine, int32_t iplaceMine,
                              bool fAgainst = false) {
  int32_t steps = iseat - (iseatMine < 0 ? 0 : iseatMine);
  return ((iplaceMine + (fAgainst ? -steps : steps)) % cseat + cseat) % cseat;
}

}  // namespace gamekit
