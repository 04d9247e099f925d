#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace server {

// A dance move or an emoticon, which avatars perform. There is one object for each definition.
class Actionitem : public BroadcastBase {
 public:
  Actionitem(DefItem* def, bool fDancemove) : def(def), fDancemove(fDancemove) {}

  const Ref<DefItem> def;
  const bool fDancemove;

  // The name of its picture, a file in the definition's folder.
  std::string_view filenameIcon() const { return fDancemove ? "icon.cask" : "item.cask"; }
};

// An emoticon, with the number that the signed-in player has.
class ActionitemStack : public Actionitem {
 public:
  static constexpr int32_t countStackablePurchaseSize = 5;

  // To be called after every purchase. Ignores other items.
  static void notifyPurchase(int32_t itemid, int32_t count);

  explicit ActionitemStack(DefItem* def) : Actionitem(def, false) {}

  PROPERTY(int32_t, count)
  void notifyUse() { count_(count() - 1); }

 private:
  friend class CacheActionitem;
};

using MvectorActionitem = MvectorOf<Actionitem>;
using MvectorActionitem_RO = MvectorOf_RO<Actionitem>;

}  // namespace server
