#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "avatar/model/PersonAttributes.h"

// All clothes and other things to wear, and people who are dressed in them. Rooms, shops and pictures use these.

namespace standin {

struct Garment {
  std::string stPath;      // relative to the images' address: "i/zv/avatars/attire/outfit_003/fshirt2"
  std::string stLocation;  // "top", "bott", "hair", "eyes" …
  std::string stName;      // "Teal Hoodie"
  bool fMale = false;
};

// Everything that can be worn: faces, hair, clothes in all their colours, underwear, vehicles and potions.
std::span<const Garment> wardrobe();
// The garment at a path. Numbers beyond those of the wardrobe repeat it. None for a path of anything else.
std::optional<Garment> garmentAt(std::string_view stPath);

struct Design {
  bool fMale = false;
  // The paths of face, hair and clothes. The client adds the underwear.
  std::vector<std::string> rgstPath;
  avatar::PersonColors colors;
};

// A person: the numbers 1 to 12 are the figures of the sign-in, and all higher ones are other people.
Design designOf(bool fMale, int32_t number);
// The figure whose id the sign-in sends: 10398 + 2 N for woman N, 10399 + 2 N for man N.
inline Design designOfId(int32_t id) {
  return designOf(id % 2 != 0, id < 10400 ? 1 : (id - 10398) / 2);
}

// The same person in other clothes, told by kinds with their cut and colour: "dress3.1 shoes3.3".
Design dressedIn(Design design, std::string_view stWears);

// What a player can choose from: for the skin; for hair and eyes; and the same for members only.
struct Palette {
  std::vector<int32_t> skins, others, premium;
};
Palette palette();

// A picture of a person, as the client would make it: "body.png", "head.png" or "head2.png". None for another name.
std::optional<std::string> portraitFile(const Design& design, std::string_view stFile);

}  // namespace standin
