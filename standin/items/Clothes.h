#pragma once

#include "standin/Player.h"
#include "standin/people/Wardrobe.h"

namespace standin {

struct ItemRow;

// The colours and measures of a player's body, by the tags under which they are sent: `player.state<Body>()`.
struct Body {
  Body();

  std::map<Tag, int32_t> values;
  STORED_AS("body", values)
};

// Makes a player look like this design: with its sex, face, colours and clothes. Apart from these they only own a few
// other clothes then.
void dress(Player& player, const Design& design);
// Dresses a player like a new one.
void dressPlainly(Player& player);
// The way a player looks now.
Design designOf(Player& player);
// Tells everybody in the player's room what they are wearing.
void pushClothes(Player& player);
// Writes what a player is wearing, for the answer to Clothes and the push ChangedClothes.
void writeClothes(Player& player, MessageBody body);
// The clothes in a box; none for any other item.
std::vector<int32_t> piecesOf(const ItemRow& row);
// Whether a player has this article of the outfit store, or all that is in a box. Of anything else he may want more.
bool fHasArticle(Player& player, const ItemRow& row);
// Saves a new outfit, and writes what the answer says about it: kTagSlot, kDBName, kDBURL, kDBImageVersion.
void saveOutfit(Player& player, const std::string& name, const std::vector<int32_t>& rgitemid, const std::string& png,
                MessageBody answer);

}  // namespace standin
