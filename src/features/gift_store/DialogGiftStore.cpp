/*
 * Draws the gift store as a lazy list of rows: four buttons for kinds sold elsewhere, a divider,
 * then the gifts, five to a row, or a loading row while there is no list. The dialog keeps no
 * state of its own; build makes the whole list anew from the model when the gifts or the failure
 * flag change. Each row keeps a fill function, which LazyimgRow calls only when the row has to be
 * drawn.
 */
#include "features/gift_store/DialogGiftStore.h"

#include "app/shopping/items/SpriteItemForSale.h"
#include "display/buttons/Button.h"
#include "display/layout/Layr.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/gift_store/MavGiftStore.h"

namespace gift_store {

namespace dialogGiftStore_cpp {

constexpr int32_t kcgiftInRow = 5;
constexpr double kHeightKinds = 390, kHeightGifts = 415;

Ref<StyleDialog> style() {
  return KstyleDialog::Standard->clone().marginRight(0).marginBottom(0).finish();
}

void fillKinds(MavGiftStore* mav, SpriteRow* row, double width) {
  const std::tuple<const char*, const char*, void (MavGiftStore::*)()> kKinds[] = {
      {"clothing", "qy.gift_store.clothing", &MavGiftStore::command_giftClothing},
      {"gems", "qy.gift_store.gems", &MavGiftStore::command_giftGems},
      {"vip", "qy.gift_store.membership", &MavGiftStore::command_giftMembership},
      {"scratchcard", "qy.gift_store.scratch_cards", &MavGiftStore::command_giftScratchCards}};
  for (auto [stPicture, stkey, command] : kKinds) {
    Ref<Button> button = row->mkButton(KstyleGame::Tile, nullptr, width / 4 - 30, kHeightKinds, {mav, command});
    Ref<DisplayObject> picture = row->mkImage(text("features/send_gift/ui/", stPicture, "_thumb")),
                       label = row->mkLabel(LS(stkey), KstyleText::InteractiveText);
    // Each kind adds three children, the button, picture and label, so the child count divided by
    // three is the column. With a width of 2000 the buttons are 470 wide and start at 15, 515,
    // 1015 and 1515. Another child per kind would break this.
    button->setX(row->cchild() / 3 * width / 4 + 15);
    row->addChild(button);
    Layr::listV(Krefpt::Center, kHeightKinds / 2, {picture, 10, label}, row);
    Layr::centerX(button, {picture, label});
    // They lie over the button and would otherwise take its clicks.
    picture->setTouchable(false), label->setTouchable(false);
  }
}

void fillDivider(SpriteRow* row, double width) {
  Layr::centerY(50, row->mkImage("shared/ui/dialogs/standard/divider", width).get(), row);
}

void fillLoading(MavGiftStore* mav, SpriteRow* row, double width) {
  // One row serves both waiting and failure: the flag tells them apart, and command_load is the
  // action for a new attempt.
  row->addChild(mkLoading(row, mav->fLoadFailed(), {mav, &MavGiftStore::command_load}, width, kHeightGifts));
}

void fillGifts(MavGiftStore* mav, int32_t idefFirst, SpriteRow* row, double width) {
  for (int32_t i = 0; i < kcgiftInRow && idefFirst + i < mav->rgdefGift()->length(); ++i) {
    auto tile = make<SpriteItemForSale>(row, mav->rgdefGift()->getAt(idefFirst + i), 460, kHeightGifts - 30,
                                        Callback<void(DefItemShop*)>{mav, &MavGiftStore::buy});
    // Centres a tile 460 wide in its fifth of the row: with a width of 2500 the first tile starts
    // at 250 - 230 = 20.
    tile->setX(std::floor((i + 0.5) * width / kcgiftInRow - 230));
    row->addChild(tile);
  }
}

class LazyimgRow : public LazyimgDob {
 public:
  using Fill = Callback<void(SpriteRow* row, double width)>;
  // The row's index is the list's current length, so each row must be pushed before the next is
  // made.
  LazyimgRow(ListboxLazy* listbox, double width, double height, const Fill& fill)
      : LazyimgDob(listbox->rglazyimg().length(), width, height, 0), m_listbox(listbox), m_fill(fill) {}

 private:
  Ref<DisplayObject> createDob() override {
    auto row = make<SpriteRow>(m_listbox);
    m_fill(row, width());
    return row;
  }

  ListboxLazy* const m_listbox;
  const Fill m_fill;
};

}  // namespace dialogGiftStore_cpp

DialogGiftStore::DialogGiftStore(Autocleaner* owner, MavGiftStore* mav)
    : DialogView(owner, dialogGiftStore_cpp::style(), nullptr,
                 computeFullscreenContentWidth(dialogGiftStore_cpp::style()),
                 computeFullscreenContentHeight(dialogGiftStore_cpp::style(), true, false),
                 LS("qy.gift_store.title", mav->player->name()), false) {
  fAutoRemoveAndDisposeOnClose = false;
  subscribeTrig(mav, mav->trig_close, {this, &DialogGiftStore::close});
  subscribe(mav, mav->prop_fLoadFailed, {this, &DialogGiftStore::build, mav});
  subscribe(mav, mav->prop_rgdefGift, {this, &DialogGiftStore::build, mav}, true);
}

void DialogGiftStore::build(MavGiftStore* mav) {
  using namespace dialogGiftStore_cpp;
  auto listbox = make<ListboxLazy>(this, KstyleGame::Listbox, widthContent(), heightContent(), 50);
  auto addRow = [&](double height, const LazyimgRow::Fill& fill) {
    listbox->rglazyimg().push(make<LazyimgRow>(listbox, widthContent() - 100, height, fill));
  };
  addRow(kHeightKinds, {mav, &fillKinds});
  addRow(100, &fillDivider);
  int32_t cgift = mav->rgdefGift() ? mav->rgdefGift()->length() : 0;
  // Twelve gifts give rows that start at 0, 5 and 10, and fillGifts stops after two tiles in the
  // last one.
  for (int32_t idef = 0; idef < cgift; idef += kcgiftInRow) addRow(kHeightGifts, {mav, &fillGifts, idef});
  // Null means the gifts aren't known yet or failed to load; a loaded but empty list gets no row
  // here.
  if (!mav->rgdefGift()) addRow(kHeightGifts, {mav, &fillLoading});
  spriteContent()->removeChildren(true);
  spriteContent()->addChild(listbox);
}

}  // namespace gift_store
