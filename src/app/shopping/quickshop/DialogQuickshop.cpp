#include "app/shopping/quickshop/DialogQuickshop.h"

#include "app/shopping/items/SpriteItemForSale.h"
#include "app/shopping/quickshop/MavQuickshop.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/Label.h"

namespace app {

namespace dialogQuickshop_cpp {

constexpr int32_t kcolumn = 4;
constexpr double kSizeTile = 440, kGap = 16;

// The height of the articles. At most two rows are in view; the rest scrolls.
double height(const OptionsQuickshop& options) {
  return options.rgitemid.size() + options.rgdefItem.size() > kcolumn ? 2 * kSizeTile + 6 * kGap : kSizeTile;
}

void fillTile(MavQuickshop* mav, SpriteRow* row, DefItemShop* def, double width, double height) {
  row->addChild(make<SpriteItemForSale>(row, def, width, height,
                                        Callback<void(DefItemShop*)>{mav, &MavQuickshop::doItemPurchase}));
}

}  // namespace dialogQuickshop_cpp

DialogQuickshop::DialogQuickshop(Autocleaner* owner, MavQuickshop* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr,
                 dialogQuickshop_cpp::kcolumn * dialogQuickshop_cpp::kSizeTile + KstyleGame::dxScrollbar,
                 dialogQuickshop_cpp::height(mav->options), mav->options.stTitle, false) {
  subscribe(mav, mav->prop_fLoadFailed, {this, &DialogQuickshop::onDefs, mav});
  subscribe(mav, mav->prop_rgdefItem, {this, &DialogQuickshop::onDefs, mav}, true);
}

void DialogQuickshop::onDefs(MavQuickshop* mav) {
  using namespace dialogQuickshop_cpp;
  Container* content = spriteContent();
  content->removeChildren(true);
  if (mav->fLoadFailed() || !mav->rgdefItem()) {
    return content->addChild(
        mkLoading(this, mav->fLoadFailed(), {mav, &MavQuickshop::command_load}, widthContent(), heightContent()));
  }
  int32_t cdef = mav->rgdefItem()->length();
  double margin = cdef < kcolumn ? (widthContent() - cdef * kSizeTile) / 2 : 0;
  auto style = KstyleGame::Listbox->clone()
                   .crocoGrid(kcolumn)
                   .duGridSpacing(kSizeTile)
                   .duMainSpacing(3 * kGap)
                   .marginLeft(margin)
                   .finish();
  auto listbox = make<ListboxLazy>(this, style, widthContent(), heightContent(), 24);
  listbox->syncSimple<DefItemShop>(mav->rgdefItem(), kSizeTile, kSizeTile, {mav, &fillTile});
  content->addChild(listbox);
}

}  // namespace app
