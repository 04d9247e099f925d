#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace standin {

class Player;

// A suite that a player rises to by owning more than so many coins.
struct Floor {
  int32_t dbvalue;
  int64_t coins;
  std::string_view folder;
  std::string_view stLoyalty = {};  // what it grants: "dailyspin(50)"
  bool fForeground = false;         // its suite has one
};

// From the lowest up.
std::span<const Floor> floors();
// The highest that the player has ever been rich enough for.
int32_t floorMax(Player& player);
// Of a kind of reward, such as "dailyspin": that of the highest of his floors which grants it, or 0.
int32_t loyaltyLevel(Player& player, std::string_view stKind);

}  // namespace standin
