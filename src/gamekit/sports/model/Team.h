#pragma once

#include <string>

#include "gamekit/sports/model/KSport.h"

namespace gamekit {

struct Team {
  std::string stUUID;  // by which games and athletes name it
  std::string stFullName;
  std::string stAlias;  // "BAL"
  const KSport* ksport = KSport::Invalid;
  std::string stMarket, stName;  // town and nickname, where the server tells them apart

  friend bool operator==(const Team&, const Team&) = default;
};

// 0xRRGGBB.
struct ColorPair {
  uint32_t colorPrimary = 0, colorSecondary = 0;

  friend bool operator==(const ColorPair&, const ColorPair&) = default;
};

}  // namespace gamekit
