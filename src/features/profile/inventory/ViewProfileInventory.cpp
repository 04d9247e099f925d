/*
 * Lays out the inventory page: a rotatable avatar at the left, and tabs at the right for what is
 * worn, the saved outfits and the items. Each tab's content is a view over its own model, and it
 * fills itself once that model's list has loaded. Questions and the save dialog are bound to model
 * properties, so a command on a model is what brings them up. While an item category is open, the
 * page swaps the tab buttons for a back button and a heading.
 */
#include "features/profile/inventory/ViewProfileInventory.h"

#include <string>

#include "app/model_view/DialogView.h"
#include "app/model_view/MavSelectable.h"
#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "app/model_view/bindControl.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "features/profile/inventory/MavInventoryItems.h"
#include "features/profile/inventory/MavOutfits.h"
#include "features/profile/inventory/MavProfileInventory.h"
#include "features/profile/inventory/ViewInventoryItems.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/ViewPicture.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace viewProfileInventory_cpp {

// The tabs start at 1000, which leaves 40 beside an avatar 960 wide. The foot is the strip under
// the tabs, where contents put controls by placing them below their own height.
constexpr double kXTabs = 1000, kHeightFoot = 180;

// Asks for a name for the outfit. The picture at the left comes from the model, and saving is
// possible only once the model says it has been captured. The name lives in the model, so the save
// command needs no argument.
class DialogSaveOutfit : public DialogView {
 public:
  DialogSaveOutfit(Autocleaner* owner, MavSaveOutfit* mav)
      : DialogView(owner, KstyleDialog::Standard, nullptr, 1400, 640, LS("qy.profile.inventory.save_outfit")),
        m_mav(mav) {
    addCancelButton();
    // Kept in a member and made before the subscription to prop_fCaptured, since onCaptured()
    // enables or disables it.
    m_buttonSave = addConfirmButton(LS("qy.button.save"), false, {mav, &MavSaveOutfit::command_save});
    spriteContent()->addChild(KstyleGame::mkSection(this, kWidthPicture, heightContent()));

    double x = kWidthPicture + 60;
    Put::at(spriteContent(), mkLabel(LS("qy.profile.inventory.outfit.name"), KstyleText::BodyLarge), {x, 190});
    Ref<Textinput> textinput =
        Put::at(spriteContent(), mkTextinput(style()->styleTextinput(), widthContent() - x), {x, 300});
    textinput->setStPrompt(LS("qy.profile.inventory.outfit.prompt"));
    textinput->setCcharMax(24);
    // The same name is given twice because it is overloaded: one is read as the getter, the other
    // as the setter, so model and field can follow each other.
    bindText(*this, textinput.get(), mav, mav->prop_name, &MavSaveOutfit::name, &MavSaveOutfit::name);
    // Focus waits for the notice that the dialog is on the stage, as the field isn't displayed yet
    // while the constructor runs.
    onNotice(Notice::AddedToStage, {textinput.get(), &Textinput::setFocused, true});

    subscribe(mav, mav->prop_fCaptured, {this, &DialogSaveOutfit::onCaptured}, true);
    bindWait(this, mav, mav->prop_fSaving, mav->fSaving(), LS("qy.profile.wait"));
    // The error stays in the model until the command passed here clears it.
    bindNotice(this, mav, mav->prop_stSaveError, mav->stSaveError(), LS("qy.profile.oops"),
               {mav, &MavSaveOutfit::command_clearSaveError});
  }

 private:
  static constexpr double kWidthPicture = 420;

  // Sets the button from fCaptured() on every call, so it follows the model in both directions.
  void onCaptured() {
    m_buttonSave->setEnabled(m_mav->fCaptured());
    // The picture is 60 smaller than its section both ways and starts at 30, 30, so a margin of 30
    // remains on all sides: 30 + 360 + 30 = 420.
    Put::at(spriteContent(), make<ViewPicture>(this, kWidthPicture - 60, heightContent() - 60, m_mav->picture()),
            {30, 30});
  }

  const Ref<MavSaveOutfit> m_mav;
  Ref<Button> m_buttonSave;
};

// Lists the clothes being worn. On the player's own page it also offers to save them as an outfit.
class ViewWearing : public ViewArea {
 public:
  ViewWearing(Autocleaner* owner, MavWearing* mav, double width, double height)
      : ViewArea(owner, width, height), m_mav(mav) {
    subscribe(mav, mav->prop_rgmavItemClothesOnly, {this, &ViewWearing::onLoaded}, true);
  }

 private:
  void onLoaded() {
    MavWearing* mav = m_mav;
    // Null until the clothes have loaded; nothing is drawn before that.
    if (!mav->rgmavItemClothesOnly()) return;
    // Uses the lower row height, which leaves no room for a button under the name.
    Put::at(this,
            make<ListboxItem>(this, mav->rgmavItemClothesOnly(), LS("qy.profile.inventory.nothing_worn"), width(),
                              height(), ListboxItem::heightItem),
            {40, 0});
    // For another player's page it ends here, so neither the button nor the save dialog's binding
    // exists there.
    if (!mav->page->fOwn()) return;
    Ref<Button> button = mkButtonText(KstyleGame::Primary, LS("qy.profile.inventory.save_outfit"), -1, -1,
                                      {mav, &MavWearing::command_saveOutfit});
    // The button was made without a fixed width, so its own width is read back to align it with
    // the right edge. It goes 20 below the view, in the foot.
    Put::at(this, button, {width() - button->width(), height() + 20});
    bindDialog<DialogSaveOutfit>(this, mav, mav->prop_mavSaveOutfit, mav->mavSaveOutfit());
  }

  const Ref<MavWearing> m_mav;
};

// An outfit. A tap puts it on; the selected one has a button that deletes it.
class ViewOutfit : public SpriteView {
 public:
  ViewOutfit(Autocleaner* owner, MavOutfit* mav, double width, double height) : SpriteView(owner), m_mav(mav) {
    addChild(m_tile = mkButton(KstyleGame::Tile, nullptr, width, height, {mav, &MavOutfit::command_wear}));
    // In an outfit 600 high the picture covers 24 to 504, and the name below it 516 to 576.
    Put::at(this, make<ViewPicture>(this, width - 40, height - 120, mav->outfit->urlImage()), {20, 24});
    addLine(this, FS(mav->outfit->name), KstyleText::BodySmall, {14, height - 84, width - 28, 60}, Krefpt::Center);
    m_buttonDelete = mkButtonText(KstyleGame::SmallSecondary, LS("qy.button.delete"), width - 48, 100,
                                  {mav, &MavOutfit::command_delete});
    // Lies over the bottom of the picture: at a height of 600 it covers 404 to 504 and ends where
    // the picture does. It is made once and then only shown or hidden, as its text never changes.
    Put::at(this, m_buttonDelete, {24, height - 196});
    // Comes after both buttons are made, because update() uses them unchecked.
    subscribe(mav, mav->prop_fSelected, {this, &ViewOutfit::update}, true);
  }

 private:
  void update() {
    m_tile->setSelected(m_mav->fSelected());
    m_buttonDelete->setVisible(m_mav->fSelected());
  }

  const Ref<MavOutfit> m_mav;
  Ref<Button> m_tile, m_buttonDelete;
};

// A grid of the saved outfits, with one label that serves first as the loading text and later as
// the text for an empty list.
class ViewOutfits : public ViewArea {
 public:
  ViewOutfits(Autocleaner* owner, MavOutfits* mav, double width, double height)
      : ViewArea(owner, width, height), m_mav(mav) {
    m_label = addCentered(this, LS("qy.loading"), {0, 0, width, height});
    subscribe(mav, mav->prop_rgmavOutfit, {this, &ViewOutfits::onLoaded}, true);
    bindDialog(this, mav, mav->prop_mavDeleteOutfit, mav->mavDeleteOutfit(), {this, &ViewOutfits::mkQuestionDelete});
  }

 private:
  void onLoaded() {
    if (!m_mav->rgmavOutfit()) return;
    // The grid is moved 40 to the right, so the columns share what is left. A width of 1240 gives
    // columns of 240 and outfits of 220.
    double dxColumn = (width() - 40) / 5;
    Ref<ListboxLazy> grid = mkList(this, {.width = width(),
                                          .height = height(),
                                          .ccolumn = 5,
                                          .dxColumn = dxColumn,
                                          .duLeadingEdge = 40,
                                          .cimageToStore = 60});
    syncRows<ViewOutfit>(grid, m_mav->rgmavOutfit().get(), dxColumn - 20, 600, 20);
    Put::at(this, grid, {40, 0});
    // The property tells that the list has arrived, the vector that its contents have changed.
    // Deleting the last outfit is noticed only through the vector.
    subscribeVector(m_mav->rgmavOutfit(), {this, &ViewOutfits::updateEmpty}, true);
  }

  void updateEmpty() {
    takeAway(m_label);
    if (m_mav->rgmavOutfit()->length() > 0) return;
    m_label = addCentered(this, LS("qy.profile.inventory.outfits.none"), {0, 80, width(), 100});
  }

  Ref<Dialog> mkQuestionDelete(MavDeleteOutfit* mav) {
    // Owned by the delete model, so the binding lasts no longer than the question it belongs to.
    bindWait(mav, mav, mav->prop_fDeleting, mav->fDeleting(), LS("qy.profile.wait"));
    const std::string& name = mav->outfit->name;
    // An outfit may have no name. Then a text without a place for one is used, instead of a
    // sentence with a gap in it.
    FString st = name.empty() ? LS("qy.profile.inventory.outfit.delete.unnamed")
                              : LS("qy.profile.inventory.outfit.delete", name);
    return make<MessageboxConfirm>(this, KstyleDialog::Standard, LS("qy.profile.inventory.outfit.delete.title"), st,
                                   Messagebox::Told{mav, &MavDeleteOutfit::command_confirm},
                                   Messagebox::Told{mav, &MavDeleteOutfit::command_cancel});
  }

  const Ref<MavOutfits> m_mav;
  Ref<Label> m_label;
};

}  // namespace viewProfileInventory_cpp

ViewProfileInventory::ViewProfileInventory(Autocleaner* owner, MavProfileInventory* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height), m_mav(mav) {
  using namespace viewProfileInventory_cpp;
  double yFoot = height - kHeightFoot;
  // The view creates the avatar and hands its manager to the model. This is done before the tabs
  // are filled, as the models behind them work on this avatar.
  mav->avatarmgr = Put::at(this, make<ViewRotatableAvatar>(this, mav->player(), 960, yFoot, 1.75), {0, 0})->avatarmgr();

  m_tabs = Put::at(this, make<ViewTabs>(this, KstyleProfile::tabs(), width - kXTabs, yFoot), {kXTabs, 0});
  m_tabs->add(mav->mavWearing(), contentOf<ViewWearing>(mav->mavWearing().get()));
  // Null when the page offers no inventory. Then only the first tab exists, and onInvcatSelected()
  // is never subscribed, which is why it can use mavInventoryItems() unchecked.
  if (MavInventoryItems* mavItems = mav->mavInventoryItems()) {
    m_tabs->add(mav->mavOutfits(), contentOf<ViewOutfits>(mav->mavOutfits().get()));
    m_tabs->add(mavItems, contentOf<ViewInventoryItems>(mavItems));
    // All tabs have been added by now, so the handler finds every tab button it has to hide or
    // show.
    subscribe(mavItems, mavItems->prop_mavInvcatSelected, {this, &ViewProfileInventory::onInvcatSelected}, true);
  }
  addShade(this, "profile/frames/tab_bg", kXTabs, width - kXTabs)->setY(KstyleProfile::heightTab);
  // Reaches past the view by the page's margin on both sides. With a margin of 50 and a width of
  // 2000 it would run from -50 to 2050. Its lower edge meets the top of the foot.
  Layr::alignY(Krefpt::Bottom, yFoot,
               addShade(this, "profile/frames/scroll_gradient", -kMarginPage, width + 2 * kMarginPage).get());
}

// Runs when a category is opened, changed or closed. The old button and heading always go first,
// because both belong to one particular category.
void ViewProfileInventory::onInvcatSelected() {
  using viewProfileInventory_cpp::kXTabs;
  MavInvcat* mavInvcat = m_mav->mavInventoryItems()->mavInvcatSelected();
  // Hides only the tab buttons. The tab's content stays and shows the category's items.
  for (ViewTab* viewTab : m_tabs->rgviewTab()) viewTab->fShowButtonTab(!mavInvcat);
  takeAway(m_buttonBack);
  takeAway(m_header);
  if (!mavInvcat) return;
  m_buttonBack = mkButtonText(KstyleProfile::styleButtonClear, LS("qy.button.back"), 300, -1,
                              {mavInvcat, &MavInvcat::command_deselect});
  // Centred in the height of the tab bar: a button 100 high in a bar of 140 would start at 20.
  Put::at(this, m_buttonBack, {kXTabs, (KstyleProfile::heightTab - m_buttonBack->height()) / 2});
  m_header = Put::at(this, make<SpriteInvcat>(this, mavInvcat, 900, KstyleProfile::heightTab), {kXTabs + 320, 0});
  // SpriteInvcat is a button that selects its category. As a heading it must not react to taps.
  m_header->setTouchable(false);
}

}  // namespace profile
