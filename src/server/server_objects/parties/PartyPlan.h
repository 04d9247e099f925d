#pragma once

#include <string>

#include "core/data_structures/Date.h"

namespace server {

// The host's choices for a new party.
struct PartyPlan {
  // The ids of the items that pay for scheduling a party with coins or with gems.
  static constexpr int32_t COINITEMID = 3001486, GEMITEMID = 3001485;
  static constexpr int32_t coinPrice = 30'000, gemPrice = 3;
  // The upper limit of a party that is open to all levels.
  static constexpr int32_t levelNoLimit = 500;

  bool fCrew = false, fFriends = false, fEveryone = false, fResidentOnly = false;
  int32_t placeid = 0, useridOwner = 0;
  Date dateStart;
  std::string stTitle, stDescription;
  int32_t itemidBoughtWith = 0;
  int32_t levelMin = 0, levelMax = levelNoLimit;
  int32_t dbvalueGender = 0, dbvalueKparty = 0;
  int32_t itemidEntranceFee = 0, cEntranceFee = 0;
};

}  // namespace server
