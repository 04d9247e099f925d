/*
 * Finds out which clips an item calls for, from the item's address and the sex of the avatar. The
 * lookup goes through a fixed table from top to bottom and compares each row's small pattern with
 * every place in the address where it could begin. The row that it returns then gives the clip
 * name and the priority for each kind of animation. The default idles at the end are a separate
 * list, independent of the table.
 */
#include "avatar/animation/AnimationTable.h"

#include "base/Text.h"
#include "core/helpers/PRandom.h"

namespace avatar {

namespace animationTable_cpp {

using enum ItemAnimations::Sex;
using Row = ItemAnimations;

// A row for both sexes gets "idle_hold_r" too, as with the pool sticks; only a row for women alone
// gets "idle_hold".
constexpr Row drink(Row::Sex sex, std::string_view pattern) {
  return {sex, pattern, "walk_hold", sex == kOnlyFemale ? "idle_hold" : "idle_hold_r", "sit_hold"};
}
// The fields left out stay empty, so a tray has no clip of its own for sitting.
constexpr Row tray(std::string_view pattern) {
  return {kBoth, pattern, "walk_hold_002", "idle_hold_002"};
}
constexpr Row leftHand(Row::Sex sex, std::string_view pattern) {
  return {sex, pattern, "walk_hold_l", "idle_hold_l"};
}
// The loop stands in the place of the walk, before the intro and outro, as the fields are declared
// in that order. The walk priority of 1 puts a ride above held items, whose priority is 0.
constexpr Row ride(Row::Sex sex, std::string_view pattern, std::string_view in, std::string_view loop,
                   std::string_view out) {
  return {sex, pattern, loop, "", "", in, out, 1};
}

// clang-format off
constexpr Row kRows[] = {
    drink(kOnlyFemale, "i/zv/avatars/human_npcs/shipwreck/fglove1"),
    drink(kOnlyMale, "i/zv/avatars/human_npcs/shipwreck/mglove1"),
    drink(kOnlyFemale, "i/avatars/attire/underwear/fglove8"),
    drink(kOnlyMale, "i/avatars/attire/underwear/mglove8"),
    drink(kOnlyFemale, "/attire/midnight_cafe/"),
    drink(kOnlyMale, "/attire/midnight_cafe/"),
    drink(kBoth, "/attire/pool_sticks/"),
    {kOnlyFemale, "i/avatars/attire/starlight_hotchoco/fglove1", "", "idle_hold", "sit_hold"},
    {kOnlyMale, "i/avatars/attire/starlight_hotchoco/mglove1", "", "idle_hold_r", "sit_hold"},
    {kOnlyFemale, "i/avatars/attire/npc_garage/fglove1", "walk_hold", "idle_hold_r"},
    tray("i/avatars/attire/vinyl_uniform/%glove[1-5]"),
    tray("i/world/districts/wonderland/promotion/cakes/(astro|bunny|french|penguin)/%glove[1-5]"),
    tray("i/world/districts/wonderland/promotion/cakes/uniform/%glove1"),
    leftHand(kBoth, "i/avatars/items/monthly/2009_05/%hold[1-5]/left"),
    leftHand(kBoth, "i/avatars/items/handheld/umbrella_"),
    leftHand(kOnlyMale, "i/avatars/ministores/wonderland/ministores_mysterymart/mysterymart_071"),
    leftHand(kBoth, "i/zv/avatars/attire/events/2013/saintpatricks/outfit_001/%hold1/left"),
    leftHand(kBoth, "i/zv/avatars/attire/events/2014/limited/outfit_001/%hold1/left"),
    leftHand(kOnlyFemale, "i/zv/avatars/attire/events/2014/valentines/outfit_003/fhold[1-5]/left"),
    leftHand(kBoth, "i/zv/avatars/attire/events/2014/limited/outfit_005/%hold[1-5]/left"),
    leftHand(kBoth, "i/zv/avatars/attire/events/2014/summer/outfit_001/%hold[1-5]/left"),
    {kBoth, "/easter/2009/(chick|bunny)/%all", Row::kFlipbook, "static"},
    {kBoth, "/items/shapeshifting/", Row::kFlipbook, "static"},
    ride(kBoth, "/ministores_vehicles/skate/", "loco_skates_intro", "loco_skates_loop", "loco_skates_outro"),
    ride(kOnlyFemale, "/boardwalk/ministores_vehicles/skateboard/", "loco_skateboard_intro", "loco_skateboard_loop", "loco_skateboard_outro"),
    ride(kOnlyMale, "/ministores_vehicles/skateboard/", "loco_skateboard_intro", "loco_skateboard_loop", "loco_skateboard_outro"),
    ride(kBoth, "/ministores_vehicles/hover/", "loco_hoverboard_intro", "loco_hoverboard_loop", "loco_hoverboard_outro"),
    ride(kBoth, "/ministores_vehicles/jetpack/", "", "loco_jetpack_forward", "loco_jetpack_stop"),
    ride(kBoth, "/ministores/blind_box/steampunk_box_001/outfit_009/", "", "loco_jetpack_forward", "loco_jetpack_stop"),
    {kBoth, "/ministores_vehicles/car/", Row::kIdle, "static", "", "", "", 1, -1},
    {kBoth, "/ministores_vehicles/scooter/", "loco_scooter_idle", "loco_scooter_idle", "", "", "", 1, 1},
    {kOnlyFemale, "/halloween/2009/halloween_012/fhold1", "", "idle_stop_root"},
    {kBoth, "/items/monthly/2009_11", "", "guitar_idle"},
    {kOnlyFemale, "/fbelb", "", "static", "", "", "", 0, -1, "idle_stop_002"},
    {kOnlyFemale, "/fbig", "", "static", "", "", "", 0, -1},
    {kOnlyMale, "/m(belb|big)", "", "idle_stop_root", "", "", "", 0, -1},
};
// clang-format on

bool fBeginsWith(std::string_view url, std::string_view pattern, char sex) {
  // Uses up the pattern from the left. The address may go on after it, so "fglove1" also fits
  // "fglove12".
  while (!pattern.empty()) {
    if (pattern[0] == '(') {
      std::size_t end = pattern.find(')');
      // Tries each word together with the whole rest of the pattern, so a word that fits but leads
      // nowhere doesn't end the search. For "(belb|big)" the bars are cut at 5 and 9, which gives
      // "belb" and then "big". Groups can't be nested, since the first ")" closes the group.
      for (std::size_t at = 1, cut; at < end; at = cut + 1) {
        cut = pattern.find_first_of("|)", at);
        std::string_view word = pattern.substr(at, cut - at);
        if (url.starts_with(word) && fBeginsWith(url.substr(word.size()), pattern.substr(end + 1), sex)) return true;
      }
      return false;
    }
    if (url.empty()) return false;
    bool fRange = pattern[0] == '[';
    // A range is always five characters long, such as "[1-5]", with its bounds at positions 1 and
    // 3, and stands for one character of the address.
    if (fRange ? url[0] < pattern[1] || url[0] > pattern[3] : url[0] != (pattern[0] == '%' ? sex : pattern[0]))
      return false;
    url.remove_prefix(1);
    pattern.remove_prefix(fRange ? 5 : 1);
  }
  return true;
}

}  // namespace animationTable_cpp

const ItemAnimations* ItemAnimations::find(std::string_view urlItem, bool fFemale) {
  // The patterns must be written in lower case, because only the address is converted. The string
  // has to outlive the view that is taken of it.
  std::string stLower = lowerCase(urlItem);
  std::string_view url = stLower;
  for (const ItemAnimations& row : animationTable_cpp::kRows) {
    if (row.sex == (fFemale ? kOnlyMale : kOnlyFemale)) continue;
    // Only the part before the first special character can be searched for directly; it must not
    // be empty. Without special characters this is the whole pattern.
    std::string_view stPlain = row.pattern.substr(0, row.pattern.find_first_of("([%"));
    // The first place may fit only the plain part. With "/m(belb|big)" and "/mall/mbig", the
    // search fails at "/mall" and goes on to "/mbig".
    for (std::size_t at = url.find(stPlain); at != url.npos; at = url.find(stPlain, at + 1)) {
      if (animationTable_cpp::fBeginsWith(url.substr(at), row.pattern, fFemale ? 'f' : 'm')) return &row;
    }
  }
  return nullptr;
}

std::string_view ItemAnimations::name(AnimationKind kind, std::string_view nameActive) const {
  // An idle that is already playing is kept, whichever of the two it is; the random choice is made
  // only when neither is active.
  bool fOther = !idleOther.empty() && nameActive != idle && (nameActive == idleOther || randomFraction() < 0.5);
  // The names must stand in the order of AnimationKind, which is the index.
  const std::string_view names[] = {walk, walkIn, walkOut, fOther ? idleOther : idle, sit};
  return names[int(kind)];
}

int ItemAnimations::priority(AnimationKind kind) const {
  // The intro and outro share the priority of the walk, and sitting is 0 for every row.
  return kind == AnimationKind::Idle ? priorityIdle : kind == AnimationKind::Sit ? 0 : priorityWalk;
}

std::span<const std::string_view> defaultIdles(bool fFemale) {
  static constexpr std::string_view kIdles[2][4] = {
      {"idle_stop_root", "idle_stop_root", "idle_stop_002", "idle_stop_003"},
      {"idle_stop_root", "idle_stop_001", "idle_stop_002", "idle_stop_003"}};
  // The index is 0 for men and 1 for women. Men get "idle_stop_root" in two of four cases, women
  // each idle in one of four.
  return kIdles[fFemale];
}

}  // namespace avatar
