#pragma once

#include "standin/Player.h"
#include "standin/people/Wardrobe.h"

namespace standin {

struct ItemRow;

// Colours and measures by the tags under which they are sent: `player.state<Body>()`.
struct Body {
  Body();

  std::map<Tag, int32_t> values;
  STORED(values)
};

// The player becomes that figure: its sex, face, colours and clothes, and nothing else to wear but a few things more.
void dress(Player& player, const Design& design);
// As the player looks now.
Design designOf(Player& player);
// To all who are in their room.
void pushClothes(Player& player);
// As the answer to Clothes and the push ChangedClothes have it.
void writeClothes(Player& player, MessageBody body);
// The items that a box of clothes holds; none for any other row.
std::vector<int32_t> piecesOf(const ItemRow& row);
// Writes what an answer tells of the new outfit: kTagSlot, kDBName, kDBURL, kDBImageVersion.
void saveOutfit(Player& player, const std::string& name, const std::vector<int32_t>& rgitemid, const std::string& png,
                MessageBody answer);

}  // namespace standin
