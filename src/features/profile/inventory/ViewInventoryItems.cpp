/*
 * Shows the player's items as a grid of categories, which gives way to a grid of items once a
 * category is open. ViewInventoryItems follows nested model state: the loaded categories, then the
 * selected category, then its selected subtype. The handler for one level subscribes to the next.
 * Taps run commands on the models, and the views redraw when the models' properties change, so no
 * view changes another directly. ListboxItem draws the items and doesn't depend on categories, so
 * other pages can use it with a list of their own.
 */
#include "features/profile/inventory/ViewInventoryItems.h"

#include <string>

#include "app/charms/views/SpriteDefCharm.h"
#include "app/model_view/bindDialog.h"
#include "avatar/outfits/MavOpenOutfitSetBox.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/shared/MavOption.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/item_interface/Kitem.h"

namespace profile {

using namespace avatar;

namespace viewInventoryItems_cpp {

// Used both for the list's column count and for the column width, which must agree.
constexpr int32_t kCcolumn = 4;

// An item: picture, name, and a tick while it is worn. The selected one has a button for what else can be done with it.
class ViewItem : public ViewArea {
 public:
  // An item of another player gets a plain card and no subscriptions. Its m_tile and m_tick stay
  // null, which is fine only because update() is never registered for it.
  ViewItem(Autocleaner* owner, MavItem* mav, double width, double height) : ViewArea(owner, width, height), m_mav(mav) {
    constexpr double kSizePicture = 270;
    Item* item = mav->item;
    if (mav->fOwn()) {
      addChild(m_tile = mkButton(KstyleGame::Tile, nullptr, width, height, {mav, &MavItem::command_pick}));
    } else {
      addChild(KstyleGame::mkCard(this, width, height));
    }
    Ref<DisplayObject> picture = SpriteDefCharm::mkForItem(this, item->def, kSizePicture, kSizePicture);
    // The picture lies over the tile's button, so it must let taps through to it. The tick below
    // is made untouchable for the same reason.
    Put::at(this, picture, {(width - kSizePicture) / 2, 30})->setTouchable(false);
    addLine(this, item->def->name, KstyleText::BodySmall, {16, 316, width - 32, 60}, Krefpt::Center);
    if (!mav->fOwn()) return;
    m_tick = Put::at(this, mkImage("profile/icons/checkmark", 80, 80), {width - 96, 16});
    m_tick->setTouchable(false);
    // Subscribing comes last, since update() uses m_tile and m_tick without checking them. It
    // reads both the item's status and the model's selection, hence two subscriptions with one
    // handler.
    subscribe(item, item->prop_kitemstatus, {this, &ViewItem::update});
    subscribe(mav, mav->prop_fSelected, {this, &ViewItem::update}, true);
  }

 private:
  void update() {
    const DefItemShop* def = m_mav->item->def;
    m_tile->setSelected(m_mav->fSelected());
    m_tick->setVisible(m_mav->item->kitemstatus() == Kitemstatus::Worn);
    // The buttons are taken away first and rebuilt only if they still apply, so each early return
    // below leaves the item without those that don't. On the first update both are still null.
    takeAway(m_buttonSell);
    takeAway(m_buttonOpen);
    if (!m_mav->fSelected() || !m_mav->fSellable()) return;
    FString stSell = LS("qy.profile.inventory.sell", Knumformat::Integer->format(def->coinSellPrice));
    m_buttonSell = mkButtonIconText(KstyleGame::SmallSecondary, "shared/icons/coin_small", stSell, width() - 48, 100,
                                    {m_mav.get(), &MavItem::command_sell});
    // The button is 100 high, so 24 remain below it. In an item 520 high it runs from 396 to 496,
    // clear of the name, which ends at 376.
    Put::at(this, m_buttonSell, {24, height() - 124});
    // This is reached only for a selected item that can be sold, so a set box that can't be sold
    // gets no button for opening it here either.
    if (!def->fClothingSetBox()) return;
    m_buttonOpen = mkButtonText(KstyleGame::SmallBuy, LS("qy.profile.inventory.open"), width() - 48, 100,
                                {m_mav.get(), &MavItem::command_openSetBox});
    // Covers 200 to 300, the lower part of the picture, which ends at 300. The place below the
    // name is taken by the sell button.
    Put::at(this, m_buttonOpen, {24, 200});
  }

  const Ref<MavItem> m_mav;
  Ref<Button> m_tile, m_buttonSell, m_buttonOpen;
  Ref<DisplayObject> m_tick;
};

}  // namespace viewInventoryItems_cpp

ListboxItem::ListboxItem(Autocleaner* owner, MvectorMavItem* rgmavItem, const FString& stEmpty, double width,
                         double height, double heightCell)
    : ViewArea(owner, width, height), m_rgmavItem(rgmavItem) {
  using namespace viewInventoryItems_cpp;
  // The scrollbar's width is taken off first, so that four columns fit beside it.
  double dxColumn = (width - KstyleGame::dxScrollbar) / kCcolumn;
  Ref<ListboxLazy> listbox =
      mkList(this, {.width = width, .height = height, .ccolumn = kCcolumn, .dxColumn = dxColumn, .duLeadingEdge = 40});
  // An item is 20 narrower than its column, which leaves a gap to the next one. If a column is 300
  // wide, the item gets 280.
  syncRows<ViewItem>(listbox, rgmavItem, dxColumn - 20, heightCell, 20);
  addChild(listbox);
  m_labelEmpty = addCentered(this, stEmpty, {0, 80, width - 80, 100});
  // The label must exist before this, since update() uses it. The subscription is to the vector's
  // contents, so the text comes and goes as items are added and removed.
  subscribeVector(rgmavItem, {this, &ListboxItem::update}, true);
}

void ListboxItem::update() {
  m_labelEmpty->setVisible(m_rgmavItem->length() == 0);
}

// A transparent button with the icon at its left and the name laid over it from x = 220. The
// background shows faintly under the pointer only. The name gets what is left of the width: 680 of
// a sprite 900 wide.
SpriteInvcat::SpriteInvcat(Autocleaner* owner, MavInvcat* mav, double width, double height) : SpriteView(owner) {
  constexpr double kXLabel = 220;
  Ref<StyleButton> style =
      StyleButtonColors::build().alphaUp(0).alphaOver(0.1).centerY().marginLeft(20).pctMouseZoom(0.2).finish();
  addChild(mkButtonIcon(style, mav->invcat.txname, width, height, {mav, &MavInvcat::command_select}));
  addLine(this, mav->name(), KstyleText::StandardButton, {kXLabel, 0, width - kXLabel, height});
}

ViewInventoryItems::ViewInventoryItems(Autocleaner* owner, MavInventoryItems* mav, double width, double height)
    : ViewArea(owner, width, height), m_mav(mav) {
  m_label = addCentered(this, LS("qy.loading"), {0, 0, width, height});
  subscribe(mav, mav->prop_rgmavInvcat, {this, &ViewInventoryItems::onLoaded}, true);
  // Both dialogs follow a property of the model and are bound before the categories have loaded.
  // The current value is passed along with the property.
  bindDialog(this, mav, mav->prop_mavSellItem, mav->mavSellItem(), {this, &ViewInventoryItems::mkQuestionSell});
  bindDialog(this, mav, mav->prop_mavOpenOutfitSetBox, mav->mavOpenOutfitSetBox(),
             {this, &ViewInventoryItems::mkWaitSetBox});
}

void ViewInventoryItems::onLoaded() {
  // The list is null until it has loaded. Until then the loading text stays.
  if (!m_mav->rgmavInvcat()) return;
  Ref<ListboxLazy> grid = mkList(this, {.width = width(),
                                        .height = height(),
                                        .ccolumn = 3,
                                        .dxColumn = width() / 3,
                                        .duLeadingEdge = 120,
                                        .cimageToStore = 50,
                                        .fScrollbar = false});
  syncRows<SpriteInvcat>(grid, m_mav->rgmavInvcat().get(), width() / 3 - 10, 200, 80);
  // m_grid must be set before the subscription below, because onInvcatSelected() shows or hides
  // it.
  addChild(m_grid = grid);
  subscribe(m_mav, m_mav->prop_mavInvcatSelected, {this, &ViewInventoryItems::onInvcatSelected}, true);
  // Needed besides the selection, since the last item can go, or a first one arrive, while the
  // categories are showing.
  subscribeVector(m_mav->rgmavItem(), {this, &ViewInventoryItems::updateEmpty});
}

// Rebuilds everything that depends on the open category. Null means that none is open: then the
// grid is shown again, and neither a list nor a selector is made.
void ViewInventoryItems::onInvcatSelected() {
  // Without this, a change in the category just left would still call onSubtypeSelected(), which
  // reads m_mavInvcat, by then another category or null.
  if (m_mavInvcat) unsubscribeBroadcast(m_mavInvcat);
  m_mavInvcat = m_mav->mavInvcatSelected();
  takeAway(m_list);
  takeAway(m_selector);
  m_grid->setVisible(!m_mavInvcat);
  // Must follow the assignment of m_mavInvcat, which decides whether the general text may be
  // shown.
  updateEmpty();
  if (!m_mavInvcat) return;
  subscribe(m_mavInvcat, m_mavInvcat->prop_mavSubtypeSelected, {this, &ViewInventoryItems::onSubtypeSelected}, true);
  // Such a category still has its list, as the subscription above is already made. It only lacks
  // the selector.
  if (m_mavInvcat->invcat.fNeverShowSubtypesIndividually) return;

  auto selector = make<SpriteRow>(this);
  Options rgmavOption;
  for (MavSubtype* mav : m_mavInvcat->rgmavSubtype()) {
    // The subtype is bound into the callback, so an option carries its own argument and needs no
    // lookup by index when it is picked.
    Callback<void()> choose{m_mavInvcat.get(), &MavInvcat::changeSelectedSubtype, mav};
    rgmavOption.push_back(make<MavOption>(selector, mav->nameUI(), mav == m_mavInvcat->mavSubtypeSelected(), choose));
  }
  selector->addChild(mkChooser(selector, KstyleGame::DropdownUp, 800, rgmavOption));
  // The width is known only after the chooser has been added, so the row is placed last. It ends
  // at the view's right edge and sits 45 below its area.
  m_selector = Put::at(this, selector, {width() - selector->width(), height() + 45});
}

// Replaces the list instead of refilling it, because a ListboxItem is tied to one vector for life.
// An open category with a selected subtype is required here, as neither is checked.
void ViewInventoryItems::onSubtypeSelected() {
  takeAway(m_list);
  MvectorMavItem* rgmavItem = m_mavInvcat->mavSubtypeSelected()->rgmavItem;
  m_list = Put::at(this,
                   make<ListboxItem>(this, rgmavItem, LS("qy.profile.inventory.category.empty"), width(), height(),
                                     ListboxItem::heightItemWithButton),
                   {40, 0});
}

// Shows a text if the player has no items at all. An open category has a text of its own.
void ViewInventoryItems::updateEmpty() {
  // m_label also holds the loading text from the constructor, so the first call removes that as
  // well.
  takeAway(m_label);
  if (m_mavInvcat || m_mav->rgmavItem()->length() > 0) return;
  m_label = addCentered(this, LS("qy.profile.inventory.items.none"), {0, 20, width(), 100});
}

Ref<Dialog> ViewInventoryItems::mkQuestionSell(MavSellItem* mav) {
  // The sell model owns this binding, not the view. So it ends with its question and doesn't pile
  // up on the view as one question follows another.
  bindWait(mav, mav, mav->prop_fSelling, mav->fSelling(), LS("qy.profile.wait"));
  const DefItemShop* def = mav->item->def;
  FString st = LS("qy.profile.inventory.sell.text", def->name, Knumformat::Integer->format(def->coinSellPrice));
  // Neither answer is handled here: both go to the model as commands.
  return make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.profile.inventory.sell.title"), st,
                               Messagebox::Told{mav, &MavSellItem::command_confirm},
                               Messagebox::Told{mav, &MavSellItem::command_cancel});
}

Ref<Dialog> ViewInventoryItems::mkWaitSetBox() {
  return make<MessageboxWaitIndicator>(this, KstyleDialog::Standard, LS("qy.profile.inventory.outfit.wearing.title"),
                                       LS("qy.profile.inventory.outfit.wearing"));
}

}  // namespace profile
