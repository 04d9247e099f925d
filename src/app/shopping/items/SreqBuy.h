#pragma once

#include "server/charm_interface/Charm.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/outfit_interface/Outfit.h"

namespace app {

struct OptionsBuyItem;

// The three requests that buy something. Reading their answer books it: the balances fall, and the caches get the
// items.
struct SretvalBuy : Sretval {
  Kserror kserror;

 protected:
  SretvalBuy(const Sretval& sretval, std::string_view stDescription);
};

struct SretvalBuyItems : SretvalBuy {
  explicit SretvalBuyItems(const Sretval& sretval);

  std::vector<int32_t> rgrank;
  int32_t rankDummyGift = 0;  // the gift's rank in the receiver's list
};
struct SreqBuyItems : SreqInfo<MsgTag::kTagMessageBuyItems, SretvalBuyItems> {
  explicit SreqBuyItems(const OptionsBuyItem& options);
};

struct SretvalBuyCharm : SretvalBuy {
  explicit SretvalBuyCharm(const Sretval& sretval);

  Ref<Charm> charm;
};
struct SreqBuyCharm : SreqInfo<MsgTag::kTagMessageBuyCharm, SretvalBuyCharm> {
  explicit SreqBuyCharm(const OptionsBuyItem& options);
};

struct SretvalBuyOutfit : SretvalBuy {
  explicit SretvalBuyOutfit(const Sretval& sretval);

  Ref<Outfit> outfit;  // null for a gift
};
struct SreqBuyOutfit : SreqInfo<MsgTag::kTagMessageBuyOutfit, SretvalBuyOutfit> {
  explicit SreqBuyOutfit(const OptionsBuyItem& options);
};

}  // namespace app
