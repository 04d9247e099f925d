#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace server {

// What an avatar can perform: a dance move, or an emoticon. One object a definition.
class Actionitem : public BroadcastBase {
 public:
  Actionitem(DefItem* def, bool fDancemove) : def(def), fDancemove(fDancemove) {}

  const Ref<DefItem> def;
  const bool fDancemove;

  // In the definition's folder.
  std::string_view filenameIcon() const { return fDancemove ? "icon.cask" : "item.cask"; }
};

// An emoticon, of which the signed-in player holds a number.
class ActionitemStack : public Actionitem {
 public:
  static constexpr int32_t countStackablePurchaseSize = 5;

  // After any purchase.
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
