/*
 * Shows the gifts a player has received, as a few tiles in the About page's left column and, on
 * request, as a dialog with the whole grid. Both read the same list from the MavReceivedGifts: the
 * section takes only its first entries, while the dialog asks for more as it is scrolled. The
 * section is drawn again when loading fails, when the list is replaced and when its entries
 * change. A tap on a tile or on the button only runs a command; the dialog follows the property
 * fViewAll.
 */
#include <algorithm>

#include "app/charms/views/SpriteDefCharm.h"
#include "app/model_view/DialogView.h"
#include "app/model_view/SpriteView.h"
#include "app/model_view/bindDialog.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/scrolling/Scroller.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "features/profile/about/mavs/MavProfileComments.h"
#include "features/profile/about/views/Sections.h"
#include "features/profile/about/views/ViewSection.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "server/charm_interface/DefCharm.h"
#include "server/server_objects/gifts/CacheItemgift.h"
#include "services/localization/TimeHelper.h"

namespace profile {

using namespace app;

namespace viewReceivedGifts_cpp {

// Makes the picture of a gift. A charm's is in its own folder; clothes and the like show their own art.
Ref<DisplayObject> mkPicture(Autocleaner* owner, const Itemgift* itemgift, double size) {
  // The gift isn't asked for its type. It counts as a charm when the loaded manifest has a texture
  // under the charm name made from its `urlDatabase`.
  const std::string& url = itemgift->urlDatabase;
  if (ManifestTexture::fTxnameInLoadedManifest(DefCharm::txnameStatic(url)))
    return make<SpriteDefCharm>(owner, url, size, size);
  auto sprite = make<SpriteRow>(owner);
  sprite->addChild(sprite->txman()->createImageFromCask(itemgift->urlItemCask(), size, size, false));
  return sprite;
}

// A gift with its giver and date. A tap opens the giver's profile.
class ViewGift : public SpriteView {
 public:
  ViewGift(Autocleaner* owner, MavItemgift* mav, double width, double height) : SpriteView(owner) {
    constexpr double kSize = 220;
    addChild(mkButton(KstyleGame::Tile, nullptr, width, height, {mav, &MavItemgift::command_gotoGiver}));
    // The picture lies over the button, so it must not take touches, or a tap on it wouldn't reach
    // the button. In the dialog's tiles of 334 it starts at x = (334 - 220) / 2 = 57.
    Put::at(this, mkPicture(this, mav->itemgift, kSize), {(width - kSize) / 2, 24})->setTouchable(false);
    // Both lines are placed from the lower edge. In a tile of height 390 the name starts at 256,
    // just below the picture's end at 24 + 220 = 244, and the date at 316.
    addLine(this, FS(mav->itemgift->nameFrom), KstyleText::B3, {16, height - 134, width - 32, 60}, Krefpt::Center);
    addLine(this, TimeHelper::getShortDate(mav->itemgift->dateAdded), KstyleGame::Note,
            {16, height - 74, width - 32, 50}, Krefpt::Center);
  }
};

// A dialog with all gifts in a grid. More are loaded when the end of the grid comes near.
class DialogReceivedGiftsAll : public DialogView {
 public:
  DialogReceivedGiftsAll(Autocleaner* owner, MavReceivedGifts* mav)
      : DialogView(owner, KstyleDialog::Standard, nullptr, 2180, 1400,
                   LS("qy.profile.about.gifts_count", mav->citemgiftTotalOwned()), false),
        m_mav(mav) {
    // Closing is reported to the view model, because its property and not the dialog holds whether
    // all gifts are shown.
    subscribeTrig(this, trig_close, {mav, &MavReceivedGifts::command_viewSubset});
    // Six columns of 354 take 2124 of the 2180 given to the dialog. Tiles of 334 leave gaps of 20
    // between them.
    m_listbox = mkList(
        this, {.width = widthContent(), .height = heightContent(), .ccolumn = 6, .dxColumn = 354, .cimageToStore = 60});
    // The list must exist by now. The section keeps to this by offering the view-all command only
    // once its own list isn't null.
    syncRows<ViewGift>(m_listbox, mav->rgmavItemgift().get(), 334, 390, 20);
    spriteContent()->addChild(m_listbox);
    Scroller* scroller = &m_listbox->scroller();
    // The handler also runs once at the start, so that a first batch too short to fill the dialog
    // is followed by more without any scrolling.
    subscribe(scroller, scroller->prop_uScroll, {this, &DialogReceivedGiftsAll::onScroll}, true);
  }

 private:
  void onScroll() {
    // The end is near when less than one dialog height of content is left below the visible part.
    // This holds for many scroll steps in a row, so fCanLoadMore() is asked each time.
    bool fNearEnd = m_listbox->scroller().duContentPastVisible() < heightContent();
    if (fNearEnd && m_mav->fCanLoadMore()) m_mav->command_loadMore();
  }

  const Ref<MavReceivedGifts> m_mav;
  Ref<ListboxLazy> m_listbox;
};

}  // namespace viewReceivedGifts_cpp

ViewReceivedGifts::ViewReceivedGifts(Autocleaner* owner, MavReceivedGifts* mav,
                                     const Callback<void()>& functionNotifyHeightChanged)
    : ViewSection(owner, functionNotifyHeightChanged), m_mav(mav) {
  subscribe(mav, mav->prop_fLoadFailed, {this, &ViewReceivedGifts::redraw});
  // Only this subscription runs its handler at once, so it also does the first drawing.
  subscribe(mav, mav->prop_rgmavItemgift, {this, &ViewReceivedGifts::onLoaded}, true);
  auto mkAll = [](ViewReceivedGifts* view) -> Ref<Dialog> {
    return make<viewReceivedGifts_cpp::DialogReceivedGiftsAll>(view, view->m_mav);
  };
  bindDialog(this, mav, mav->prop_fViewAll, mav->fViewAll(), {this, mkAll});
}

void ViewReceivedGifts::onLoaded() {
  // The property holds the list itself, so each new list needs its own subscription. Without it,
  // gifts added to the list later wouldn't redraw the section.
  if (m_mav->rgmavItemgift()) subscribeVector(m_mav->rgmavItemgift(), {this, &ViewReceivedGifts::redraw});
  redraw();
}

double ViewReceivedGifts::build(SpriteRow* body) {
  // Five tiles fill the width of the column.
  constexpr int32_t kCcolumn = 5, kSizeTile = 150, kDuPitch = kSizeTile + 40;
  MvectorOf<MavItemgift>* rgmav = m_mav->rgmavItemgift();
  // Null means that no list has arrived, which is not the same as an empty one. The header then
  // has no count, and the text below is a loading note or a failure with a retry.
  if (!rgmav) {
    double y = addHeader(body, "profile/icons/gift", LS("qy.profile.about.gifts"));
    return m_mav->fLoadFailed() ? addFailure(body, {m_mav.get(), &MavReceivedGifts::command_refresh}, y)
                                : addNote(body, LS("qy.loading"), y);
  }
  Clicked viewAll{m_mav.get(), &MavReceivedGifts::command_viewAll};
  int32_t citemgiftOwned = m_mav->citemgiftTotalOwned(), citemgiftMax = MavReceivedGifts::citemgiftToLoadInitially;
  double y = addHeader(body, "profile/icons/gift", LS("qy.profile.about.gifts_count", citemgiftOwned));
  // The header starts at 0, so `y` is its height of 100, and y / 2 = 50 puts the button in its
  // middle.
  if (citemgiftOwned > citemgiftMax) addButton(body, LS("qy.profile.about.gifts.button_view_all"), y / 2, viewAll);
  // Has to leave before the grid, since `rgtile.back()` at the end needs at least one tile.
  if (rgmav->length() == 0) return addNote(body, LS("qy.profile.about.gifts_none"), y);

  Rglayp rgtile;
  // The limit is needed on each redraw, because the shared list grows while the dialog loads more.
  for (int32_t i = 0; i < std::min(rgmav->length(), citemgiftMax); ++i) {
    Ref<DisplayObject> picture = viewReceivedGifts_cpp::mkPicture(body, rgmav->getAt(i)->itemgift, kSizeTile);
    rgtile.push_back(body->mkButton(KstyleProfile::styleButtonBare, picture, kSizeTile, kSizeTile, viewAll));
  }
  // The fifth tile ends at 40 + 4 * 190 + 150 = 950, within the section's 970. One row starts at y
  // = 120 and makes the section 270 high.
  Layr::gridH(40, int32_t(y) + 20, kCcolumn, kDuPitch, kDuPitch, rgtile, Krefpt::Left, Krefpt::Top, body);
  return Layr::getY(Krefpt::Bottom, rgtile.back().dob);
}

}  // namespace profile
