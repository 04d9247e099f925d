#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"
#include "core/display_strings/HasNameUI.h"

namespace platform {
class Xml;
}

namespace server {

class Loyalty;

// A floor of the hotel: a design for a player's suite, which he unlocks by owning a certain number of coins. The floors
// are loaded once, by the start-up, and compared by identity.
class Hotelfloor : public virtual Object, public HasNameUI {
 public:
  // Only the start-up calls this, once. There is no callback if the floors can't be loaded.
  static void init(const Callback<void()>& functionComplete = nullptr);
  // Calls back once the floors are loaded, in the next frame at the earliest.
  static void waitForInit(const Callback<void()>& functionCallback);

  // The floors from the lowest to the highest; empty until they are loaded.
  static const std::vector<Ref<Hotelfloor>>& rghotelfloor();
  // Null for an unknown id. Throws before the floors are loaded.
  static const Hotelfloor* fromDbvalue(int32_t dbvalue);
  // The next visible floor above this one; for null, the lowest visible floor.
  static const Hotelfloor* getNextUnlockedHotelfloor(const Hotelfloor* hotelfloor);
  // The highest floor that costs less than `coinPlayer`. Floors above a hidden one don't count.
  static const Hotelfloor* getHighestFloorForCoin(double coinPlayer);

  Hotelfloor(const platform::Xml& xml, int32_t level);

  FString nameUI() const override { return name; }

  const int32_t dbvalue;
  const int32_t level;    // 1 is the lowest
  const std::string url;  // folder of its art on the image server
  const std::string txnamePreview;
  const double coinRequired;
  const FString name;
  const bool fForeground, fVisible;
  const Ref<Loyalty> loyalty;  // may be null
};

}  // namespace server
