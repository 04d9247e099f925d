#pragma once

#include <string>

#include "core/data_structures/Date.h"

namespace server {

// What a host says about a party that he schedules.
struct PartyPlan {
  // Scheduling is paid for by one of these two items.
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
