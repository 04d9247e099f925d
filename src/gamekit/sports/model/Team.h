#pragma once

#include <string>

#include "gamekit/sports/model/KSport.h"

namespace gamekit {

struct Team {
  std::string stUUID;  // the id by which games and athletes refer to it
  std::string stFullName;
  std::string stAlias;  // "BAL"
  const KSport* ksport = KSport::Invalid;
  std::string stMarket, stName;  // town and nickname, if the server sends them separately

  friend bool operator==(const Team&, const Team&) = default;
};

// 0xRRGGBB.
struct ColorPair {
  uint32_t colorPrimary = 0, colorSecondary = 0;

  friend bool operator==(const ColorPair&, const ColorPair&) = default;
};

}  // namespace gamekit
