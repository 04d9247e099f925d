#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace standin {

class Player;

// A hotel floor, with its suite. A player rises to it by owning more than a certain amount of coins.
struct Floor {
  int32_t dbvalue;
  int64_t coins;
  std::string_view folder;
  std::string_view stLoyalty = {};  // the reward that it brings: "dailyspin(50)"
  bool fForeground = false;         // whether its suite has a foreground
};

// All floors, from the lowest up.
std::span<const Floor> floors();
// The highest floor for which the player has ever been rich enough.
int32_t floorMax(Player& player);
// The level of a kind of reward, such as "dailyspin": that of the player's highest floor which has it, or 0.
int32_t loyaltyLevel(Player& player, std::string_view stKind);

}  // namespace standin
