/*
 * Defines the table of name icons and derives from it the lists to choose from and the texture
 * names. The standard list is the elite list without the icons marked as elite only, so a new row
 * reaches the right lists by its flag alone.
 */
#include "server/server_objects/player_interface/KiconName.h"

#include "base/Text.h"

namespace server {

// The number is the icon's id and also the end of its texture names: `Heart` is
// "shared/icons/name_tags/bw_2" and "shared/icons/name_tags/color_2". Changing a number therefore
// changes the picture too. A second argument of true keeps the icon for elite players.
const KiconName KiconName::None{0}, KiconName::Default{1}, KiconName::Heart{2}, KiconName::Diamond{3},
    KiconName::Spade{4}, KiconName::Club{5}, KiconName::Pawn{6, true}, KiconName::Leaf{7, true}, KiconName::Snake{8},
    KiconName::Peace{9, true}, KiconName::Note{10}, KiconName::Blot{11}, KiconName::Lemnisate{12},
    KiconName::YingYan{13}, KiconName::Cloud{14, true}, KiconName::Pencil{15, true}, KiconName::Smiley{16},
    KiconName::Butterfly{17, true}, KiconName::Iphone{18, true}, KiconName::Question{19}, KiconName::Droplet{20, true},
    KiconName::Sun{21}, KiconName::Moon{22}, KiconName::Aid{23}, KiconName::Horseshoe{24}, KiconName::Sick{25, true},
    KiconName::Cash{26}, KiconName::Icecream{27, true}, KiconName::Crown{28}, KiconName::Spider{29},
    KiconName::Lightning{30}, KiconName::Strike{31}, KiconName::Ankh{32}, KiconName::Arrow{33},
    KiconName::Spaceship{34}, KiconName::Bot{35, true}, KiconName::Clock{36}, KiconName::Sword{37, true},
    KiconName::Exclaim{38}, KiconName::Hand{39}, KiconName::Eye{40}, KiconName::Bomb{41}, KiconName::Rainbow{42, true},
    KiconName::Headphones{43, true}, KiconName::Shroom{44, true}, KiconName::Paw{45}, KiconName::Skull{46};

std::vector<const KiconName*> KiconName::rgkiconWithElite() {
  std::vector<const KiconName*> rgkicon;
  for (const KiconName& kicon : rows()) {
    // `None` stands for having no icon and has no texture, so it isn't offered.
    if (&kicon != None) rgkicon.push_back(kicon);
  }
  return rgkicon;
}

std::vector<const KiconName*> KiconName::rgkiconStandard() {
  std::vector<const KiconName*> rgkicon = rgkiconWithElite();
  std::erase_if(rgkicon, [](const KiconName* kicon) { return kicon->fEliteOnly; });
  return rgkicon;
}

std::string KiconName::txnameIcon() const {
  return this == None ? "" : text("shared/icons/name_tags/bw_", dbvalue());
}

std::string KiconName::txnameIconElite() const {
  return this == None ? "" : text("shared/icons/name_tags/color_", dbvalue());
}

}  // namespace server
