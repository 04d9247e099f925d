/*
 * Checks how a texture listing is parsed and how nested Catalogue members turn into texture and
 * package names. The first test parses small texts with listedNames() and TextureList, among them
 * one that must be rejected. The second compares chosen members with the names they should give.
 * The last walks the built-in listing and demands that a catalogue hold as many textures as the
 * manifests at and below its folder list, so a texture added to one side alone makes it fail.
 */
#include "services/texture_names/Catalogue.h"

#include <gtest/gtest.h>
#include <utility>

#include <algorithm>

#include "base/Error.h"
#include "services/texture_names/TextureList.h"

namespace services {

TEST(TextureList, readsFoldersRangesAndSkeletons) {
  // A leading zero in the first number fixes the width, so 08..10 gives 08, 09 and 10, while 1..2
  // stays unpadded.
  EXPECT_EQ(listedNames("a, b_08..10_thumb, c 1..2"),
            (std::vector<std::string>{"a", "b_08_thumb", "b_09_thumb", "b_10_thumb", "c 1", "c 2"}));
  // The indented "two" continues the icons line, and "ui/ui" shows that a listed name may itself
  // contain a slash.
  TextureList list(
      "# comment\n[games/dice] dice, ui/ui\n.: table\nicons: one,\n  two\nanimations/roll: Dice (on off), assets/fx\n");
  const TextureList::Manifest& manifest = list.mp_folder_manifest.at("games/dice");
  EXPECT_EQ(manifest.rgatlas, (std::vector<std::string>{"games/dice/dice", "games/dice/ui/ui"}));
  // The four are table, icons/one, icons/two and animations/roll: a skeleton counts as one
  // texture, however many armatures it has.
  EXPECT_EQ(manifest.rgtexture.size(), 4u);
  EXPECT_TRUE(list.has("games/dice/table") && list.has("games/dice/icons/two"));
  const auto& armatures = list.mp_texture_armatures.at("games/dice/animations/roll");
  EXPECT_EQ(armatures[0].rganimation, (std::vector<std::string>{"on", "off"}));
  EXPECT_EQ(armatures[1].name, "assets/fx");
  // No manifest line comes before this folder line, so the constructor must throw.
  EXPECT_THROW(TextureList("icons: one"), Error);
}

TEST(Catalogue, formsIdentifiersByItsRules) {
  auto tx = &Catalogue::named;
  const Catalogue& electric = TxShared["Emoticons"]["Animations"]["Electric"];
  const std::pair<const Catalogue&, const char*> cases[] = {
      {TxShared["manifest"], "shared/manifest"},
      {TxShared["shared_atlas"], "shared/shared"},
      {TxShared["Ui"]["Buttons"]["Close"]["up"], "shared/ui/buttons/close/up"},
      {TxShared["Logos"]["Horizontal"]["CHANGE_ME__400x120__ASSET_FILES_CANT_START_WITH_NUMBERS"],
       "shared/logos/horizontal/400x120"},
      {tx("TxPaymentCenter")["Icons"]["num_711"], "features/purchase_center/icons/711"},
      {tx("TxMainMenu")["Icons"]["my_suite"], "features/main_menu/icons/my suite"},
      {tx("TxFantasySuites")["Room"]["sci_fi"], "features/fantasy_suites/room/sci-fi"},
      {tx("TxLogin")["Sign_in"]["sign_in_atlas"], "login/sign_in/sign_in"},
      {electric["atlas"], "shared/emoticons/animations/electric"},
      {electric["skeleton"], "electric"},
      {electric["Assets_fx_elec"]["armature"], "assets/fx_elec"},
      {electric["Assets_fx_elec"]["ON"], "on"},
      {TxBlackjackHula["Room"]["background"], "games/blackjack/hula/room/background"},
      {tx("TxMurderMistery")["bonus6"], "games/slots_hidden_object/murder_mystery/bonus6"},
      {tx("TxMurderMistery")["Bonus6"]["murdermysterybonus6_atlas"],
       "games/slots_hidden_object/murder_mystery/bonus6/murdermysterybonus6"},
      {tx("TxMurderMistery")["Loading"]["bar"], "games/slots_hidden_object/murder_mystery/loading/bar"},
  };
  for (const auto& [member, stValue] : cases) EXPECT_EQ(member.value(), stValue);

  EXPECT_EQ(electric["Assets_fx_elec"].stClass(), "GenAssets_fx_elec");
  EXPECT_EQ(electric["Assets_fx_elec"].stPackage(), "glaze_assets.shared.emoticons.animations.electric.assets.fx_elec");
  // A folder without members still converts to true; an unknown name converts to false, even when
  // looked up below an unknown catalogue.
  EXPECT_TRUE(tx("TxGemCentral")["Frames"] && tx("TxGemCentral")["Frames"].members().empty());
  EXPECT_FALSE(TxBingo["tile_powerup_auto_correct"]);
  EXPECT_FALSE(tx("TxNobody")["Icons"]["lock"]);
}

namespace catalogueTest_cpp {
// Counts textures recursively. A member with an empty value is taken for a folder and adds what
// its own members add, so an empty folder adds 0.
int ctexture(const Catalogue& folder) {
  int count = 0;
  for (const Catalogue& member : folder.members()) {
    const std::string& st = member.stIdentifier();
    if (st == "Animations" || st == "manifest" || st == "source" || st.ends_with("_atlas")) continue;
    count += member.value().empty() ? ctexture(member) : 1;
  }
  return count;
}
}  // namespace catalogueTest_cpp

TEST(Catalogue, holdsEveryTextureOfItsFolder) {
  TextureList list(TextureList::stBuiltIn());
  for (const auto& [folder, manifest] : list.mp_folder_manifest) {
    if (manifest.stCatalogue.empty()) continue;
    int count = 0;
    for (const auto& [each, below] : list.mp_folder_manifest) {
      // The added slash keeps a folder such as "games/dice2" from counting as part of
      // "games/dice".
      if (each != folder && !each.starts_with(folder + "/")) continue;
      // Skeletons are left out here because ctexture() skips the Animations members.
      count += int(std::ranges::count_if(
          below.rgtexture, [&](const std::string& txname) { return !list.mp_texture_armatures.contains(txname); }));
    }
    EXPECT_EQ(catalogueTest_cpp::ctexture(Catalogue::named(manifest.stCatalogue)), count) << folder;
  }
}

}  // namespace services
