#pragma once

#include <vector>

#include "core/data_structures/Kenum.h"

namespace server {

// The icon that is shown beside a player's name.
class KiconName : public Kenum<KiconName> {
 public:
  static const KiconName None, Default, Heart, Diamond, Spade, Club, Pawn, Leaf, Snake, Peace, Note, Blot, Lemnisate,
      YingYan, Cloud, Pencil, Smiley, Butterfly, Iphone, Question, Droplet, Sun, Moon, Aid, Horseshoe, Sick, Cash,
      Icecream, Crown, Spider, Lightning, Strike, Ankh, Arrow, Spaceship, Bot, Clock, Sword, Exclaim, Hand, Eye, Bomb,
      Rainbow, Headphones, Shroom, Paw, Skull;

  static const KiconName* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  // The icons that every player may choose, and those for elite players.
  static std::vector<const KiconName*> rgkiconStandard();
  static std::vector<const KiconName*> rgkiconWithElite();

  int32_t dbvalue() const { return valueBase(); }
  // The icon in black and white, and in colour for elite players. Empty for `None`.
  std::string txnameIcon() const;
  std::string txnameIconElite() const;
  std::string toString() const override { return this == None ? "null" : txnameIcon(); }

  const bool fEliteOnly;

 private:
  KiconName(int32_t dbvalue, bool fEliteOnly = false) : Kenum(dbvalue), fEliteOnly(fEliteOnly) {}
};

}  // namespace server
