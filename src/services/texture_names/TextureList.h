#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace services {

// A skeleton's armatures, by the names that the client builds them with.
struct ListedArmature {
  std::string name;
  std::vector<std::string> rganimation;
};

// All textures by name, in the manifests that list them. Each feature lists its own in a textures.txt beside its code:
//
//   [games/dice = TxDice] dice                    a manifest: its folder, perhaps a catalogue, and the names of its
//   atlases
//   .: table                                      the textures "games/dice/table"
//   icons: die_1..6, cup                          and "games/dice/icons/die_1" to "…/die_6" and "…/cup"
//   animations/throw: Dice (on off), assets/fx    a skeleton, its armatures and their animations
//
// A line goes on in those that are indented below it. A manifest may be continued in another file.
class TextureList {
 public:
  // Throws an Error that quotes the line that it can't read.
  explicit TextureList(std::string_view text);
  // All those files, as they were when the program was built.
  static std::string_view stBuiltIn();

  struct Manifest {
    std::string stCatalogue;  // "TxShared", or none
    std::vector<std::string> rgatlas;
    std::vector<std::string> rgfolder;   // empty ones too
    std::vector<std::string> rgtexture;  // full names, skeletons among them
  };
  // By folder: "shared".
  std::map<std::string, Manifest, std::less<>> mp_folder_manifest;
  // By the name of their texture.
  std::map<std::string, std::vector<ListedArmature>, std::less<>> mp_texture_armatures;

  bool has(std::string_view stTexture) const;

 private:
  std::vector<std::string> m_rgtexture;  // sorted
};

// "a, b_1..3" as "a", "b_1", "b_2", "b_3".
std::vector<std::string> listedNames(std::string_view text);

}  // namespace services
