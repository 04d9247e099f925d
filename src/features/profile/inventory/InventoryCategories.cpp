/*
 * Builds the wardrobe's categories for one player, where a short name yields both the text key and
 * the icon path of a row. Gender changes the subtypes of hair, bottoms and one_piece, and the icon
 * of hair.
 */
#include "features/profile/inventory/InventoryCategories.h"

#include "server/server_objects/player_interface/Kgender.h"

namespace profile {

std::vector<Invcat> inventoryCategories(const Kgender* kgender) {
  using Codes = std::vector<std::string_view>;
  bool fFemale = kgender == Kgender::Female;
  auto row = [](std::string_view stName, Codes rgstSubtype) {
    return Invcat{text("qy.profile.inventory.category.", stName), text("profile/icons/inventory/", stName),
                  rgstSubtype};
  };
  Invcat hair = row("hair", fFemale ? Codes{"shai", "lhai", "xhai"} : Codes{"shai", "lhai", "xhai", "fhai"});
  // Only the icon path gets the suffix, as in profile/icons/inventory/hair_male; the name key is
  // shared.
  hair.txname += kgender == Kgender::Male ? "_male" : "_female";
  Invcat tattoos = row("tattoos", {"ta01", "ta02", "ta03", "ta04", "ta05", "ta06", "ta07", "ta08", "ta09", "ta010"});
  // The codes still decide which items belong here, but MavInvcat makes no entries for them.
  tattoos.fNeverShowSubtypesIndividually = true;
  return {
      row("tops", {"long", "slee", "less"}),
      row("bottoms", fFemale ? Codes{"pant", "shor", "skir"} : Codes{{"pant"}, {"shor"}}),
      row("one_piece", fFemale ? Codes{"body", "drss", "ecos"} : Codes{{"body"}, {"ecos"}}),
      row("coats", {{"jack"}, {"vest"}}),
      row("head", {"hats", "deco", "mask"}),
      row("feet", {"boot", "shoe", "sock"}),
      row("accessories", {"brac", "belt", "neck", "bags", "misc"}),
      hair,
      row("hands", {{"glov"}, {"hold"}}),
      tattoos,
  };
}

}  // namespace profile
