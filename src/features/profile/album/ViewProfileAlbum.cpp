/*
 * Draws the album page: a grid of pictures, dialogs on top of it, and for the signed-in player's
 * own album a bar with buttons and, while snapshots wait, a second tab for buying them.
 * ViewProfileAlbum rebuilds its content when the upload tab comes or goes. Both tab views share
 * ViewPictures, which lays out grid and bar and shows one picture large. Taps and typed text go to
 * the Mav objects as commands and values, and the views change when properties or lists of those
 * objects do, so the selection and the results are kept there.
 */
#include "features/profile/album/ViewProfileAlbum.h"

#include <algorithm>
#include <string>
#include <vector>

#include "app/model_view/DialogView.h"
#include "app/model_view/SpriteView.h"
#include "app/model_view/ViewArea.h"
#include "app/model_view/ViewTabs.h"
#include "app/model_view/bindControl.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/input_focus/Focusgroup.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/message_boxes/Messagebox.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "features/profile/album/MavProfileAlbum.h"
#include "features/profile/album/MavTabAlbum.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/ViewPicture.h"
#include "features/profile/shared/Widgets.h"
#include "rooms/snapshots/Snapimage.h"
#include "server/server_objects/photo_album/Album.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace rooms;

namespace viewProfileAlbum_cpp {

constexpr double kHeightBar = 260;

// A photo is loaded from its URL, a snapshot comes from its bitmap in memory. One of the two is
// set, so the snapshot needs no check of its own.
Ref<ViewPicture> mkPicture(Autocleaner* owner, const MavPicture* mav, double width, double height) {
  return mav->photo ? make<ViewPicture>(owner, width, height, mav->photo->url)
                    : make<ViewPicture>(owner, width, height, mav->snapimage->bitmapdata());
}

// A picture with its caption. A tap shows it large; the box in its corner selects it.
template <bool fSelectable>
class ViewCell : public SpriteView {
 public:
  ViewCell(Autocleaner* owner, MavPicture* mav, double width, double height) : SpriteView(owner) {
    constexpr double kBorder = 20;
    // The height keeps the proportions of a snapshot. A cell 340 wide leaves 300 for the picture;
    // if snapshots were 3:2, it would be 200 high.
    double widthPicture = width - 2 * kBorder, heightPicture = widthPicture * Snapimage::kHeight / Snapimage::kWidth;
    Ref<StyleButton> style = StyleButtonTx::build().txnameUp("profile/frames/card_bg").colorOver(0xFFE9B8).finish();
    addChild(mkButton(style, nullptr, width, height, {mav, &MavPicture::command_show}));
    Put::at(this, mkPicture(this, mav, widthPicture, heightPicture), {kBorder, kBorder});

    Rect rcCaption{kBorder, kBorder + heightPicture, widthPicture, height - heightPicture - kBorder};
    if (fSelectable) {
      Ref<Checkbox> checkbox =
          mkCheckbox(KstyleCheckbox::Standard, {}, mav->fSelected(), {mav, &MavPicture::command_toggleSelect});
      // The checkbox is placed while rcCaption still has its full width. After that the caption
      // gives way: 300 minus a checkbox of 60 and a gap of 10 leaves 230.
      Put::at(this, checkbox, {rcCaption.right() - checkbox->width(), rcCaption.center().y - checkbox->height() / 2});
      rcCaption.width -= checkbox->width() + 10;
    }
    Ref<StyleText> styleCaption = KstyleText::BodySmall->clone().size(36).color(0x231F20).centerY().finish();
    // The label must not catch touches, or a tap on the caption wouldn't reach the button below.
    Put::at(this, mkLabel(mav->stCaption(), styleCaption, rcCaption.width, rcCaption.height),
            {rcCaption.x, rcCaption.y})
        ->setTouchable(false);
  }
};

// A grid of pictures, optionally above a bar with two lines of text and buttons.
class ViewPictures : public ViewArea {
 protected:
  // The area is kMarginPage higher than asked for, so height() in the methods below includes the
  // lower margin.
  ViewPictures(Autocleaner* owner, MavTabPictures* mav, double width, double height)
      : ViewArea(owner, width, height + kMarginPage), m_mavPictures(mav) {
    bindDialog(this, mav, mav->prop_mavShowPicture, mav->mavShowPicture(), {this, &ViewPictures::mkDialogShow});
  }

  void addGrid(bool fOwn) {
    // At a width of 2160 a column takes 400, and the sizes handed to syncRows are 350 and 365.
    double dxColumn = (width() - 160) / 5;
    Ref<ListboxLazy> listbox = mkList(this, {.width = width() - 65,
                                             .height = height() - (fOwn ? kHeightBar : 0),
                                             .ccolumn = 5,
                                             .dxColumn = dxColumn,
                                             .duLeadingEdge = 80});
    // ViewCell takes fSelectable as a template argument, so the runtime flag has to choose between
    // two instantiated functions.
    auto sync = fOwn ? &syncRows<ViewCell<true>, MavPicture> : &syncRows<ViewCell<false>, MavPicture>;
    sync(listbox, m_mavPictures->rgmavPicture(), dxColumn - 50, dxColumn - 35, 50);
    Put::at(this, listbox, {65, 0});
  }

  void addBar(const Rglayp& rgbutton) {
    // Starts in the left margin and ends at width(): the extra kMarginPage in the width makes up
    // for the negative x.
    Rect rcBar{-kMarginPage, height() - kHeightBar, width() + kMarginPage, kHeightBar};
    Put::at(this, mkSlice("profile/frames/overlay_panel", Slice3(50, 50), rcBar.width, rcBar.height),
            {rcBar.x, rcBar.y});
    Layr::listH(Krefpt::Right, width() - 80, rgbutton, this);
    Layr::centerY(rcBar.center().y, rgbutton);
  }

  void showInBar(const FString& stFirst, const FString& stSecond) {
    // Labels are replaced, not changed, so the old pair has to go first; on the first call the
    // list is empty.
    HelperDob::removeFromParent(m_rglabelBar, true);
    // The lines start 50 and 130 below the top of the bar, which is 260 high. The 1100 taken off
    // the width stays free for the buttons.
    Rect rcFirst{65, height() - kHeightBar + 50, width() - 1100, 80};
    m_rglabelBar = {addLine(this, stFirst, KstyleText::B2, rcFirst),
                    addLine(this, stSecond, KstyleGame::Note, rcFirst.moved(0, 80))};
  }

 private:
  Ref<Dialog> mkDialogShow(MavPicture* mav) {
    constexpr double kScale = 3, kWidth = kScale * Snapimage::kWidth, kHeight = kScale * Snapimage::kHeight;
    auto dialog = make<Dialog>(this, KstyleDialog::Standard, nullptr, kWidth, kHeight, mav->stCaption());
    dialog->spriteContent()->addChild(mkPicture(dialog, mav, kWidth, kHeight));
    subscribeTrig(dialog, dialog->trig_close, {m_mavPictures.get(), &MavTabPictures::command_closePicture});
    return dialog;
  }

  const Ref<MavTabPictures> m_mavPictures;
  std::vector<Ref<Label>> m_rglabelBar;
};

// The form for an e-mail. Its fields write into MavEmailPhotos, so command_send needs no arguments
// and finds address and text there.
class DialogEmailPhotos : public DialogView {
 public:
  DialogEmailPhotos(Autocleaner* owner, MavEmailPhotos* mav)
      : DialogView(owner, KstyleDialog::Standard, nullptr, 1500, 280, LS("qy.profile.album.email.title")) {
    using M = MavEmailPhotos;
    addCancelButton();
    addConfirmButton(LS("qy.button.send"), false, {mav, &M::command_send});
    Ref<Textinput> address = mkField(LS("qy.profile.album.email.address"));
    Ref<Textinput> line = mkField(LS("qy.profile.album.email.text"));
    bindText(*this, address.get(), mav, mav->prop_stEmail, &M::stEmail, &M::stEmail);
    bindText(*this, line.get(), mav, mav->prop_stText, &M::stText, &M::stText);
    Layr::listV(Krefpt::Top, 0, {address, 40, line}, spriteContent());
    make<Focusgroup>()->addRange({address.get(), line.get()});
    // The focus is set when the dialog gets onto the stage, not in the constructor, where it isn't
    // displayed yet.
    onNotice(Notice::AddedToStage, {address.get(), &Textinput::setFocused, true});
    bindWait(this, mav, mav->prop_fSending, mav->fSending(), LS("qy.profile.wait"));
    // Failure and success both arrive in stResult. Dismissing the notice calls
    // command_clearResult, which closes the form if the e-mail was sent.
    bindNotice(this, mav, mav->prop_stResult, mav->stResult(), LS("qy.profile.album.email.title"),
               {mav, &M::command_clearResult});
  }

 private:
  Ref<Textinput> mkField(const FString& stPrompt) {
    Ref<Textinput> textinput = mkTextinput(style()->styleTextinput(), widthContent());
    textinput->setStPrompt(stPrompt);
    textinput->setCcharMax(200);
    return textinput;
  }
};

class ViewAlbum : public ViewPictures {
 public:
  ViewAlbum(Autocleaner* owner, MavTabAlbum* mav, double width, double height)
      : ViewPictures(owner, mav, width, height), m_mav(mav) {
    m_label = addCentered(this, LS("qy.loading"), {0, 0, width, height});
    subscribe(mav, mav->prop_album, {this, &ViewAlbum::onAlbum}, true);
    bindDialog(this, mav, mav->prop_mavDeletePhotos, mav->mavDeletePhotos(), {this, &ViewAlbum::mkQuestionDelete});
    bindDialog<DialogEmailPhotos>(this, mav, mav->prop_mavEmailPhotos, mav->mavEmailPhotos());
  }

 private:
  void onAlbum() {
    MavTabAlbum* mav = m_mav;
    // The album is null until it has loaded; the grid and the bar have to wait, since updateBar
    // reads cphotoMax from it.
    if (!mav->album()) return;
    addGrid(mav->page->fOwn());
    if (mav->page->fOwn()) {
      m_buttonEmail = mkButtonText(KstyleGame::Secondary, LS("qy.profile.album.email"), -1, -1,
                                   {mav, &MavTabAlbum::command_emailPhotos});
      m_buttonDelete = mkButtonText(KstyleGame::Secondary, LS("qy.button.delete"), -1, -1,
                                    {mav, &MavTabAlbum::command_deletePhotos});
      addBar({m_buttonEmail, 40, m_buttonDelete});
      subscribe(mav, mav->prop_cpictureSelected, {this, &ViewAlbum::updateBar});
    }
    // Comes last, because onPhotos uses the delete button to tell whether there is a bar to
    // update.
    subscribeVector(mav->rgmavPicture(), {this, &ViewAlbum::onPhotos}, true);
  }

  void onPhotos() {
    // m_label is either the loading text or the page for an empty album. It is removed on each
    // change and made anew if the list is empty.
    takeAway(m_label);
    if (m_mav->rgmavPicture()->length() == 0) m_label = addEmptyPage(this, stEmpty(), "album", width());
    if (m_buttonDelete) updateBar();
  }

  FString stEmpty() const {
    if (!m_mav->page->fOwn()) {
      return LS("qy.profile.album.none.other", m_mav->page->player()->name());
    }
    if (Snapimage::rgsnapimage()->length() > 0) {
      return LS("qy.profile.album.none.upload");
    }
    return LS("qy.profile.album.none");
  }

  // Needs the album and both buttons, so it may run only after onAlbum has made them for an own
  // album.
  void updateBar() {
    int32_t cphotoSelected = m_mav->cpictureSelected();
    m_buttonEmail->setEnabled(cphotoSelected > 0);
    m_buttonDelete->setEnabled(cphotoSelected > 0);
    showInBar(LS("qy.profile.album.fill", m_mav->rgmavPicture()->length(), m_mav->album()->cphotoMax()),
              cphotoSelected > 0 ? LS("qy.profile.album.selected", cphotoSelected) : LS("qy.profile.album.select"));
  }

  Ref<Dialog> mkQuestionDelete(MavDeletePhotos* mav) {
    // mav owns this binding, not the view: a question is made for each deletion, and the wait box
    // must not outlive the one it belongs to.
    bindWait(mav, mav, mav->prop_fDeleting, mav->fDeleting(), LS("qy.profile.album.deleting"));
    std::size_t cphoto = mav->rgphoto.size();
    return make<MessageboxConfirm>(
        this, KstyleDialog::Standard, LS("qy.profile.album.delete.title"),
        cphoto == 1 ? LS("qy.profile.album.delete.one") : LS("qy.profile.album.delete", cphoto),
        Messagebox::Told{mav, &MavDeletePhotos::command_confirmDelete},
        Messagebox::Told{mav, &MavDeletePhotos::command_cancel});
  }

  const Ref<MavTabAlbum> m_mav;
  Ref<DisplayObject> m_label;
  Ref<Button> m_buttonEmail, m_buttonDelete;
};

class ViewUploadPhotos : public ViewPictures {
 public:
  ViewUploadPhotos(Autocleaner* owner, MavTabUploadPhotos* mav, double width, double height)
      : ViewPictures(owner, mav, width, height), m_mav(mav) {
    // The snapshots are on hand without the album, so the grid appears at once. They are the
    // player's own, hence the checkboxes.
    addGrid(true);
    addBar({mkButtonText(KstyleGame::Buy, LS("qy.profile.album.buy"), -1, -1,
                         {mav, &MavTabUploadPhotos::command_buyPhotos})});
    subscribe(mav, mav->prop_album, {this, &ViewUploadPhotos::onAlbum}, true);
    subscribe(mav, mav->prop_cpictureSelected, {this, &ViewUploadPhotos::updateBar}, true);
    bindWait(this, mav, mav->prop_stProgress, mav->stProgress());
    bindNotice(this, mav, mav->prop_stPurchaseError, mav->stPurchaseError(), LS("qy.oops"),
               {mav, &MavTabUploadPhotos::command_clearPurchaseError});
  }

 private:
  void onAlbum() {
    // Photos that join or leave the album change the number of free slots, so the bar follows its
    // list too.
    if (m_mav->album()) subscribeVector(m_mav->album()->rgphoto(), {this, &ViewUploadPhotos::updateBar}, true);
  }

  void updateBar() {
    const Album* album = m_mav->album();
    FString stSelection = LS("qy.profile.album.price", m_mav->cpictureSelected(), m_mav->coinTotalCost());
    if (album) {
      // The price text becomes part of the longer one. With room for 50 and 52 photos in the
      // album, max gives 0 free slots, not -2.
      stSelection =
          LS("qy.profile.album.slots", stSelection, std::max(0, album->cphotoMax() - album->rgphoto()->length()));
    }
    showInBar(stSelection, LS("qy.profile.album.rest", Album::coinPerPhoto));
  }

  const Ref<MavTabUploadPhotos> m_mav;
};

}  // namespace viewProfileAlbum_cpp

ViewProfileAlbum::ViewProfileAlbum(Autocleaner* owner, MavProfileAlbum* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height), m_mav(mav) {
  addChild(m_content);
  // The shade is added after m_content and so stays above whatever onTabs puts into it.
  m_gradient = addShade(this, "profile/frames/tab_bg", 0, width);
  m_gradient->setY(KstyleProfile::heightTab);
  subscribe(mav, mav->prop_mavTabUpload, {this, &ViewProfileAlbum::onTabs}, true);
}

void ViewProfileAlbum::onTabs() {
  using namespace viewProfileAlbum_cpp;
  MavTabAlbum* mavAlbum = m_mav->mavTabAlbum();
  MavTabUploadPhotos* mavUpload = m_mav->mavTabUpload();
  double widthTab = width() + kMarginPage;
  // The album view is built anew as well, since it sits directly in m_content without an upload
  // tab and inside ViewTabs with one.
  m_content->removeChildren(true);
  m_gradient->setVisible(mavUpload);
  if (!mavUpload) return m_content->addChild(make<ViewAlbum>(this, mavAlbum, widthTab, height()));
  auto tabs = make<ViewTabs>(this, KstyleProfile::tabs(), widthTab, height());
  tabs->add(mavAlbum, contentOf<ViewAlbum>(mavAlbum));
  tabs->add(mavUpload, contentOf<ViewUploadPhotos>(mavUpload));
  m_content->addChild(tabs);
}

}  // namespace profile
