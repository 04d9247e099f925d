#pragma once

#include <span>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

enum class AnimationKind { Walk, WalkIn, WalkOut, Idle, Sit };

// The animations of an avatar that wears a certain item: drinks are held, boards are ridden.
struct ItemAnimations {
  enum Sex { kBoth, kOnlyFemale, kOnlyMale };
  // Special names in place of a walk clip: with `kFlipbook` the item moves by itself, with `kIdle` the avatar moves
  // about in its idle.
  static constexpr std::string_view kFlipbook = "flipbook", kIdle = "idle";

  Sex sex;
  // A pattern that is searched for in the item's address, ignoring case. It may contain "[1-5]" and "(a|b)"; "%" stands
  // for "f" for women and "m" for men.
  std::string_view pattern;
  std::string_view walk, idle, sit, walkIn, walkOut;
  int priorityWalk = 0, priorityIdle = 0;
  // A second idle; chance decides between this and `idle`.
  std::string_view idleOther;

  // The first row for an item, or null.
  static const ItemAnimations* find(std::string_view urlItem, bool fFemale);
  // The clip of that kind. Empty where the row has none. Of two idles, the one that is playing stays.
  std::string_view name(AnimationKind kind, std::string_view nameActive) const;
  int priority(AnimationKind kind) const;
};

// The idles of an avatar without such items, of which one is picked at random. Some are listed twice, to come up more
// often.
std::span<const std::string_view> defaultIdles(bool fFemale);

}  // namespace avatar
