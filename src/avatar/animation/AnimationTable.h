#pragma once

#include <span>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

enum class AnimationKind { Walk, WalkIn, WalkOut, Idle, Sit };

// What an avatar plays while it wears an item: drinks are held, boards are ridden.
struct ItemAnimations {
  enum Sex { kBoth, kOnlyFemale, kOnlyMale };
  // In place of a walk: the item moves by itself; the avatar goes about in its idle.
  static constexpr std::string_view kFlipbook = "flipbook", kIdle = "idle";

  Sex sex;
  // Found anywhere in the item's address, in any case. Knows "[1-5]" and "(a|b)"; "%" is "f" for women, "m" for men.
  std::string_view pattern;
  std::string_view walk, idle, sit, walkIn, walkOut;
  int priorityWalk = 0, priorityIdle = 0;
  // Chance decides between this and `idle`.
  std::string_view idleOther;

  // The first row for an item, or none.
  static const ItemAnimations* find(std::string_view urlItem, bool fFemale);
  // Empty where the row tells nothing. Of two idles, one that is playing stays.
  std::string_view name(AnimationKind kind, std::string_view nameActive) const;
  int priority(AnimationKind kind) const;
};

// An idle is drawn from these; a repeated one comes up more often.
std::span<const std::string_view> defaultIdles(bool fFemale);

}  // namespace avatar
