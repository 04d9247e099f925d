#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/player_interface/Player.h"

namespace app {

class MavBuyItem;

// A few articles to choose one from, without opening a store:
//
//   Linkshell::instance().openQuickshop(this, {.playerReceiving = player, .rgitemid = {26000, 26001}});
struct OptionsQuickshop {
  Ref<Player> playerReceiving;
  FString stTitle = LS("qy.item_purchase.title");
  // The articles that are offered: some by their ids, others as definitions. Either list may be empty.
  std::vector<int32_t> rgitemid;
  VectorDefItemShop rgdefItem;
  const KsortDefItem* ksortDefItem = KsortDefItem::PriceLowToHigh;
};

// The model of a quick shop. It ends once something is bought, or when it is closed.
class MavQuickshop : public Mav {
 public:
  MavQuickshop(Autocleaner* owner, const OptionsQuickshop& options);

  const OptionsQuickshop options;
  // Null until all articles are known.
  PROPERTY(Ref<MvectorDefItem_RO>, rgdefItem)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  const Trig trig_dispose = trigNext(), trig_success = trigNext();
  const std::vector<int32_t>& rgrankItemPurchased() const { return m_rgrankItemPurchased; }

  void doItemPurchase(DefItemShop* def);
  COMMAND(command_close)

 private:
  void onDispose() override;
  void onDefs(MvectorDefItem_RO* rgdefFetched);
  void onPurchased(MavBuyItem* purchase);

  std::vector<int32_t> m_rgrankItemPurchased;
};

}  // namespace app
