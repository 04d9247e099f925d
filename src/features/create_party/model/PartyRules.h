#pragma once

#include <vector>

#include "app/place_navigation/model/DefPlace.h"
#include "core/data_structures/Date.h"
#include "server/server_objects/parties/Kparty.h"

// The rules for scheduling parties: which types a player may choose, and where, when and for whom.
namespace create_party {

using namespace app;

// The types of party, in the order in which they are offered.
std::vector<const Kparty*> rgkpartyOffered(bool fModerator);
DefPlaces rgdefplaceOffered(const Kparty* kparty, bool fMember);

// Whether the limits are valid. A host may limit his party to levels up to his own, a moderator to any.
bool fValidLevels(int32_t levelMin, int32_t levelMax, int32_t levelHost, bool fModerator);

// The shortest time, in milliseconds, between scheduling a party and its beginning.
constexpr double kMsNotice = 900'000;

// A time on the device's clock, `dday` days after today.
struct PartyTime {
  int32_t dday = 0;
  int32_t hours = 12, minutes = 0;  // 1 to 12
  bool fPM = false;

  // The first quarter of an hour that is at least `kMsNotice` and a little more away.
  static PartyTime suggested(Date now);
  Date date(Date today) const;

  friend bool operator==(const PartyTime&, const PartyTime&) = default;
};

// The days' names: "Today", "Tomorrow", and the five days after that.
std::vector<FString> rgstDay(Date today);

}  // namespace create_party
