#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "avatar/model/ClothingHelper.h"
#include "base/Event.h"

namespace core {
class Delayer;
}
namespace server {
class Item;
}

namespace avatar {

// Something that an avatar wears, owns or tries on. Times are milliseconds.
class ClothingItem : public virtual Object {
 public:
  ClothingItem(std::string url, std::string location);
  // Copies everything that an owned item says.
  void fromItem(Item* itemOwned);

  std::string url, location;
  int32_t id = 0;
  int32_t rank = 0;  // the item's number in its owner's inventory, if it has one
  Ref<Item> item;
  bool fWorn = false, fWornOnServer = false, fUnderwear, fTryingOn = false;
  bool fSpecial = false;  // worn for a limited time, or because a place requires it
  uint32_t duration = 0;  // how long it may be worn; 0 means for ever
  double timePutOn = 0;   // a date; 0 means not set

  // Put the item on and take it off, also in the clothing cache if the player owns it. A special item that has time
  // left is only put aside.
  void wear();
  void remove();

  void setDuration(double durationNew, double timeWorn = 0);
  void setTimeWorn(double timeWorn);
  double getTimeWorn() const;
  double timeLeft() const { return duration - getTimeWorn(); }
  bool isExpired() const { return duration && timeLeft() <= 0; }

  int32_t getRank() const;
  std::string getCategory() const;
  bool isSkin() const { return ClothingHelper::isSkin(url, location); }
  bool isBeard() const { return location == "bear" && url.find("/beard") != url.npos; }
  bool isHair() const { return location == "hair"; }
  bool isTattoo() const { return ClothingHelper::isTattooLocation(location); }
  bool isNPCMarker() const { return ClothingHelper::isNPCMarker(url); }
  bool isVehicle() const;
  // Whether this is the item's address. A beard also has the address of its folder.
  bool fHasURL(std::string_view urlOther) const;
  void setBeardURL(std::string_view headtype);

  bool isLocationMatch(std::string_view locationOther) const;
  bool canWearThisWithThat(const ClothingItem& other) const {
    return &other == this || !isLocationMatch(other.location);
  }
  bool isColorVariation(const ClothingItem& other) const;
};

// A timer that fires when worn items are about to expire.
class SpecialItemTimer {
 public:
  // Items count as expired this many milliseconds early.
  static constexpr double kLead = 2000;

  SpecialItemTimer();
  ~SpecialItemTimer();

  // Fires with the expired items, which are no longer in the timer then.
  Event<const std::vector<Ref<ClothingItem>>&> timer;
  // Fires when the timer has no items left.
  Event<> deactivated;

  // Adds an item, unless it is permanent, expired or in the timer already.
  void add(ClothingItem* entry);
  void remove(ClothingItem* entry);
  void stop();
  const std::vector<Ref<ClothingItem>>& getItems() const { return m_rgentry; }
  std::vector<Ref<ClothingItem>> getExpiredItems() const;

 private:
  void rearm();
  void onClockTimer();

  std::vector<Ref<ClothingItem>> m_rgentry;
  Ref<Delayer> m_delayer;
};

}  // namespace avatar
