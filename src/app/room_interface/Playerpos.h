#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace services {
class Tweener;
}

namespace app {

// A point of a room, with the server's x, y and z.
struct Roompos {
  // The position of a player who has come in and not moved yet. He is shown at the room's entrance.
  static const Roompos Unplaced;
  bool operator==(const Roompos&) const = default;

  double a = 0, b = 0, c = 0;
};
inline constexpr Roompos Roompos::Unplaced{0, 0, -1};

// Where a player is in the room, also while he walks.
class Playerpos : public SubscriberAndBroadcastBase, public Triggering {
 public:
  Playerpos(Autocleaner* owner, const Roompos& roompos);

  PROPERTY(double, a)
  PROPERTY(double, b)
  PROPERTY(double, c)
  // Fires once when any of the three coordinates have changed.
  const Trig trig_positionChanged = trigNext();

  Roompos roompos() const { return {a(), b(), c()}; }
  void setPosition(const Roompos& roompos);
  // Walks at constant speed from the start to the destination, wherever the player stood. A walk that is under way
  // ends.
  void tween(const Roompos& roomposStart, const Roompos& roomposDest, int32_t dtick);

 private:
  void onDispose() override;
  void onTween(std::string_view fieldname, double pct);

  Roompos m_roomposStart, m_roomposDest;
  Weak<Tweener> m_tweener;
};

}  // namespace app
