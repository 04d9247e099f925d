#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace services {

// An armature of a skeleton, under the name with which the client builds it.
struct ListedArmature {
  std::string name;
  std::vector<std::string> rganimation;
};

// All textures by name, and the manifests that list them. Each feature lists its own in a textures.txt beside its code:
//
//   [games/dice = TxDice] dice                    a manifest: its folder, perhaps a catalogue, and the names of its
//   atlases
//   .: table                                      the textures "games/dice/table"
//   icons: die_1..6, cup                          and "games/dice/icons/die_1" to "…/die_6" and "…/cup"
//   animations/throw: Dice (on off), assets/fx    a skeleton, its armatures and their animations
//
// Indented lines continue the line above them. A manifest may be continued in another file.
class TextureList {
 public:
  // Throws an Error that quotes the first invalid line.
  explicit TextureList(std::string_view text);
  // The contents of all those files when the program was built.
  static std::string_view stBuiltIn();

  struct Manifest {
    std::string stCatalogue;  // such as "TxShared"; may be empty
    std::vector<std::string> rgatlas;
    std::vector<std::string> rgfolder;   // also those without textures of their own
    std::vector<std::string> rgtexture;  // full names, also those of skeletons
  };
  // The manifests by their folders, such as "shared".
  std::map<std::string, Manifest, std::less<>> mp_folder_manifest;
  // The armatures of each skeleton, by the name of its texture.
  std::map<std::string, std::vector<ListedArmature>, std::less<>> mp_texture_armatures;

  bool has(std::string_view stTexture) const;

 private:
  std::vector<std::string> m_rgtexture;  // sorted
};

// Expands a list of names: "a, b_1..3" gives "a", "b_1", "b_2", "b_3".
std::vector<std::string> listedNames(std::string_view text);

}  // namespace services
