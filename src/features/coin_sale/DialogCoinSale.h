#pragma once

#include "app/model_view/DialogView.h"
#include "display/dialogs/Dialog.h"
#include "display/lazy_list/SpriteRow.h"
#include "features/coin_sale/model/DataCoinBuyOption.h"

namespace coin_sale {

using namespace app;

class MavCoinSale;

// Buys coins for gems: a panel for each bundle, below a banner on days with a boost.
class DialogCoinSale : public DialogView {
 public:
  DialogCoinSale(Autocleaner* owner, MavCoinSale* mav);

 private:
  void onLoading();
  void rebuild();
  void addBanner();
  Ref<DisplayObject> mkPanel(const DataCoinBuyOption& plain);
  void addAmounts(Container* face, const DataCoinBuyOption& plain, const DataCoinBuyOption& today);
  void addRibbon(Container* panel, KcoinRibbon kcoinRibbon);
  void confirm(const DataCoinBuyOption& option);
  Ref<Dialog> mkNoticeReceived(double coins);

  const Ref<MavCoinSale> m_mav;
  Ref<SpriteRow> m_offers;
  Ref<DisplayObject> m_labelLoading;
};

}  // namespace coin_sale
