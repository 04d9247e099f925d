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

// A floor of the hotel: a look for a player's suite, which is unlocked by owning so many coins. The floors are read
// once, at the start, and are compared by identity.
class Hotelfloor : public virtual Object, public HasNameUI {
 public:
  // For the start-up, once. Nothing is called when the floors can't be had.
  static void init(const Callback<void()>& functionComplete = nullptr);
  // Calls back once they are there, at the earliest on the next frame.
  static void waitForInit(const Callback<void()>& functionCallback);

  // From the lowest up; empty until they are loaded.
  static const std::vector<Ref<Hotelfloor>>& rghotelfloor();
  // None for an unknown id. Throws until they are loaded.
  static const Hotelfloor* fromDbvalue(int32_t dbvalue);
  // The first visible floor above this one, or above none.
  static const Hotelfloor* getNextUnlockedHotelfloor(const Hotelfloor* hotelfloor);
  // The last floor that needs less than this, below any hidden one.
  static const Hotelfloor* getHighestFloorForCoin(double coinPlayer);

  Hotelfloor(const platform::Xml& xml, int32_t level);

  FString nameUI() const override { return name; }

  const int32_t dbvalue;
  const int32_t level;    // 1 for the lowest
  const std::string url;  // the folder of its art on the image server
  const std::string txnamePreview;
  const double coinRequired;
  const FString name;
  const bool fForeground, fVisible;
  const Ref<Loyalty> loyalty;  // may be none
};

}  // namespace server
