#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "avatar/model/PersonAttributes.h"

// What there is to wear, and people who are dressed from it. Rooms, shops and pictures all show these.

namespace standin {

struct Garment {
  std::string stPath;      // below the images' address: "i/zv/avatars/attire/outfit_003/fshirt2"
  std::string stLocation;  // "top", "bott", "hair", "eyes" …
  std::string stName;      // "Teal Hoodie"
  bool fMale = false;
};

// Everything that has a name: faces, hair, clothes in all their colours, underwear, vehicles and potions.
std::span<const Garment> wardrobe();
// Also for paths with numbers beyond those of the wardrobe, which repeat it. None for what isn't worn.
std::optional<Garment> garmentAt(std::string_view stPath);

struct Design {
  bool fMale = false;
  // Face, hair and clothes; underwear is left to the client.
  std::vector<std::string> rgstPath;
  avatar::PersonColors colors;
};

// Numbers 1 to 12 are the figures of the sign-in; higher ones are other people, as many as are wanted.
Design designOf(bool fMale, int32_t number);
// By the id that the sign-in sends: 10398 + 2 N for woman N, 10399 + 2 N for man N.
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

// "body.png", "head.png" or "head2.png", as the client would make it; none for another name.
std::optional<std::string> portraitFile(const Design& design, std::string_view stFile);

}  // namespace standin
