#include "app/shopping/quickshop/MavQuickshop.h"

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "core/debugging/Output.h"

namespace app {

MavQuickshop::MavQuickshop(Autocleaner* owner, const OptionsQuickshop& options) : Mav(owner), options(options) {
  Assert::check(!options.rgitemid.empty() || !options.rgdefItem.empty(),
                "Must specify at least one item id or defItem");
  command_load();
}

void MavQuickshop::command_load() {
  fLoadFailed_(false);
  CacheDefItem::getList(this, options.rgitemid, {this, &MavQuickshop::onDefs});
}

void MavQuickshop::onDispose() {
  fire(trig_dispose);
  Mav::onDispose();
}

void MavQuickshop::onDefs(MvectorDefItem_RO* rgdefFetched) {
  if (!fListLoaded(rgdefFetched)) return fLoadFailed_(true);
  auto rgdef = make<MvectorDefItem>(true, options.rgdefItem);
  for (DefItemShop* def : *rgdefFetched) rgdef->push(def);
  rgdef->sort(options.ksortDefItem->functionCompare);
  rgdefItem_(rgdef);
}

void MavQuickshop::doItemPurchase(DefItemShop* def) {
  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, {.def = def,
                                                                  .playerReceiving = options.playerReceiving,
                                                                  .kbuymethod = Kbuymethod::PopupStore,
                                                                  .fShowSuccessMessage = true});
  subscribeTrig(purchase, purchase->trig_success, {this, &MavQuickshop::onPurchased, purchase});
}

void MavQuickshop::onPurchased(MavBuyItem* purchase) {
  m_rgrankItemPurchased = purchase->rgrankItemPurchased();
  fire(trig_success);
  command_close();
}

void MavQuickshop::command_close() {
  dispose();
}

}  // namespace app
