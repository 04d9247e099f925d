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
};

// From the lowest up.
std::span<const Floor> floors();
// The highest that the player has ever been rich enough for.
int32_t floorMax(Player& player);

}  // namespace standin
