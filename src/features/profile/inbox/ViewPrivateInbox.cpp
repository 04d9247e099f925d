/*
 * Shows the mail page: the categories at the left and, to their right, either the current list or
 * the opened message. The list, its gradient and the delete button share the container m_list, so
 * that opening a message hides them together and closing it brings them back. A change of category
 * replaces the list's view and moves the subscriptions to the new list. Selecting messages
 * shortens the list to make room for the delete button. Rows and categories don't talk to each
 * other: they send commands to the models and redraw when these change.
 */
#include "features/profile/inbox/ViewPrivateInbox.h"

#include <string>
#include <vector>

#include "app/model_view/SpriteView.h"
#include "app/model_view/bindDialog.h"
#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/Scroller.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "features/profile/inbox/MavPrivateInbox.h"
#include "features/profile/inbox/ViewBoxmsgOpen.h"
#include "features/profile/messages/Boxmsg.h"
#include "features/profile/messages/DialogSendInboxMessage.h"
#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/messages/MavSendInboxMessage.h"
#include "features/profile/messages/ViewInboxLazy.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "services/localization/TimeHelper.h"

namespace profile {

using namespace avatar;

namespace viewPrivateInbox_cpp {

// The list starts 80 to the right of the categories. Four categories at steps of 260 from y = 20
// reach down to 1060.
constexpr double kWidthCategory = 620, kHeightCategory = 260, kXList = 700, kDyListShift = 36, kHeightRow = 200;
constexpr uint32_t kColorRow = 0x7A3350, kColorRowOver = 0x96446A;

// A category with the number of its unread messages.
class ViewKboxmsg : public SpriteView {
 public:
  ViewKboxmsg(Autocleaner* owner, MavPrivateInbox* mavPage, MavInboxLazy* mav)
      : SpriteView(owner), m_mavPage(mavPage), m_mav(mav) {
    constexpr double kHeightButton = 180;
    BuilderStyleButtonTx style = StyleButtonTx::build();
    style.txnameUp("profile/frames/recessed_tray").slice(Slice9(30, 30, 30, 30)).styleText(KstyleText::BodyMedium);
    style.margins(40, 20, 20, 20).duIconSpacing(40).centerY();
    // Finished before the alphas are set, so a selected category shows its tray in full. The same
    // builder then gives the normal style, whose tray is invisible until the mouse is over it.
    Ref<StyleButton> styleSelected = style.finish();
    style.alphaUp(0).alphaOver(0.5).alphaDisabled(0).styleSelected(styleSelected);
    addChild(m_button = mkButtonIconText(style.finish(), std::string(mav->kboxmsg->txnameIcon), stLabel(),
                                         kWidthCategory, kHeightButton, {mav, &MavInboxLazy::command_setCurrent}));
    HelperProfileView::addDivider(this, 0, kHeightButton + 30, kWidthCategory);
    // Listens to the list as a whole, since update reads both its unread and its total count.
    subscribeGlobal(mav, {this, &ViewKboxmsg::update});
    subscribe(mavPage, mavPage->prop_mavInboxCurrent, {this, &ViewKboxmsg::update}, true);
  }

 private:
  // Three unread messages add " (3)" to the category's name.
  FString stLabel() const { return FS(text(m_mav->kboxmsg->toString(), " (", m_mav->cboxmsgUnread(), ")")); }

  void update() {
    m_button->setSt(stLabel());
    // Goes by the total, not by the unread messages: a category whose messages are all read can
    // still be opened, an empty one can't.
    m_button->setEnabled(m_mav->cboxmsgTotal() > 0);
    m_button->setAlpha(m_button->fEnabled() ? 1 : 0.65);
    m_button->setSelected(m_mav == m_mavPage->mavInboxCurrent());
  }

  const Ref<MavPrivateInbox> m_mavPage;
  const Ref<MavInboxLazy> m_mav;
  Ref<ButtonIconText> m_button;
};

// A row of the list: check box, head, sender above subject, date and star.
class ViewBoxmsgSubject : public ViewBoxmsgListitemBase {
 public:
  // Has the form in which ViewInboxLazy is given its maker of rows; onInboxCurrent passes it on.
  // The list's view becomes the row's owner.
  static Ref<ViewBoxmsgListitemBase> mk(LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox) {
    return make<ViewBoxmsgSubject>(viewInbox, lazyimg, viewInbox);
  }

  // Makes a placeholder that doesn't need the message yet: a background that can't be clicked, and
  // a text that says it is loading. The background is 10 lower than the row, which leaves a gap to
  // the next.
  ViewBoxmsgSubject(Autocleaner* owner, LazyimgBoxmsg* lazyimg, ViewInboxLazy* viewInbox)
      : ViewBoxmsgListitemBase(owner, lazyimg, viewInbox), m_rc{0, 0, width(), height() - 10} {
    Ref<StyleButton> style = StyleButtonColors::build().colorUp(kColorRow).colorOver(kColorRowOver).finish();
    addChild(m_buttonBackground = mkButton(style, nullptr, m_rc.width, m_rc.height, {this, &ViewBoxmsgSubject::open}));
    m_buttonBackground->setEnabled(false);
    m_rglabel = {addLine(this, LS("qy.profile.inbox.loading"), KstyleText::BodySmall->clone().alpha(0.7).finish(), m_rc,
                         Krefpt::Center)};
  }

 private:
  // Fills the row from its message, which the constructor doesn't touch. The background can be
  // clicked from here on, as open needs the message.
  void buildUI() override {
    MavBoxmsg* mav = mavBoxmsg();
    Boxmsg* boxmsg = mav->boxmsg;
    m_buttonBackground->setEnabled(true);

    m_checkbox = mkCheckbox(KstyleCheckbox::Standard, {}, mav->fSelected(), {this, &ViewBoxmsgSubject::onChecked});
    // Scaled before it is added, because addAt centres it by its height.
    m_checkbox->setScale(0.7);
    addAt(m_checkbox, 30);
    // System messages, and senders without a picture, get no head.
    if (!boxmsg->urlPlayer.empty() && !boxmsg->fSystem) {
      addAt(make<SpriteHeadshotSimple>(this, txman(), boxmsg->urlPlayer, boxmsg->versionImage), 130)
          ->setTouchable(false);
    }
    m_star = mkCheckbox(KstyleProfile::styleCheckboxStar, {}, boxmsg->fStarred(), {this, &ViewBoxmsgSubject::onStar});
    addAt(m_star, m_rc.width - 20 - m_star->width());
    if (boxmsg->fSystem) Put::at(this, ViewBoxmsgOpen::mkSystemSender(this), {kXText - 20, 16});

    // Neither of these two has to run at once, since both boxes were made with their current
    // state.
    subscribe(mav, mav->prop_fSelected, {this, &ViewBoxmsgSubject::updateBoxes});
    subscribe(boxmsg, boxmsg->prop_fStarred, {this, &ViewBoxmsgSubject::updateBoxes});
    // Runs updateTexts at once, which reads the star's x. So this has to come after the star is in
    // its place.
    subscribe(boxmsg, boxmsg->prop_fRead, {this, &ViewBoxmsgSubject::updateTexts}, true);
  }

  // Centres the object vertically: in a row 190 high, one that is 50 high gets y = 70.
  Ref<DisplayObject> addAt(const Ref<DisplayObject>& dob, double x) {
    return Put::at(this, dob, {x, (m_rc.height - dob->height()) / 2});
  }

  void updateTexts() {
    const Boxmsg* boxmsg = mavBoxmsg()->boxmsg;
    // A read message has a paler background and a lighter text style. Because the style changes
    // the texts' widths, the labels are made again.
    m_buttonBackground->setAlpha(boxmsg->fRead() ? 0.45 : 1);
    const Ref<StyleText>& style = boxmsg->fRead() ? KstyleText::BodyMedium : KstyleText::B3;
    // The first time, this removes the text that says the message is loading.
    HelperDob::removeFromParent(m_rglabel, true);
    // The date comes first, since its left edge limits the other texts. If it starts at 1000, they
    // are 1000 - 260 - 20 = 720 wide.
    Ref<Label> labelDate = addLine(this, TimeHelper::getShortDate(boxmsg->date), style,
                                   {0, 0, m_star->x() - 20, m_rc.height}, Krefpt::Right);
    Rect rcSender{kXText, 26, labelDate->x() - kXText - 20, 64};
    m_rglabel = {labelDate, addLine(this, boxmsg->stSubjectUI(), style, rcSender.moved(0, 74))};
    // For a system message, buildUI has put the logo where the name would be.
    if (!boxmsg->fSystem) m_rglabel.push_back(addLine(this, FS(boxmsg->name), style, rcSender));
  }

  // Brings both boxes in line with the model, which may also change without a click on this row.
  void updateBoxes() {
    m_checkbox->setChecked(mavBoxmsg()->fSelected());
    m_star->setChecked(mavBoxmsg()->boxmsg->fStarred());
  }

  void open() {
    mavBoxmsg()->command_open();
    mavBoxmsg()->command_markAsRead();
  }

  // Runs after the box has changed, so fChecked is already the new state.
  void onChecked() {
    if (!m_checkbox->fChecked()) return mavBoxmsg()->command_unselect();
    mavBoxmsg()->command_select();
    // Selecting a first message makes layOutList shorten the list for the delete button, which
    // could cover a row near the bottom. So this comes after the selection.
    ensureVisible();
  }

  void onStar() { m_star->fChecked() ? mavBoxmsg()->command_star() : mavBoxmsg()->command_unstar(); }

  static constexpr double kXText = 260;
  const Rect m_rc;
  Ref<Button> m_buttonBackground;
  Ref<Checkbox> m_checkbox, m_star;
  // The texts that updateTexts replaces; the loading text is the first of them.
  std::vector<Ref<Label>> m_rglabel;
};

}  // namespace viewPrivateInbox_cpp

// The last argument for the base is the middle of the space beside the categories: 1620 for a
// width of 2620.
ViewPrivateInbox::ViewPrivateInbox(Autocleaner* owner, MavPrivateInbox* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height, (viewPrivateInbox_cpp::kWidthCategory + width) / 2), m_mav(mav) {
  using namespace viewPrivateInbox_cpp;
  for (double y = 20; MavInboxLazy * mavInbox : mav->rgmavInbox()) {
    Put::at(this, make<ViewKboxmsg>(this, mav, mavInbox), {0, y});
    y += kHeightCategory;
  }
  addChild(m_list);
  double widthScrollbar = KstyleProfile::styleScrollbarRightEdge->styleGutter(true)->widthDefault();
  m_list->addChild(m_gradient = addShade(this, "profile/frames/scroll_gradient", kXList, width - 660 - widthScrollbar));
  // Looks up the current list at the time of the click, so the one button serves whichever
  // category is chosen.
  auto deleteSelected = [](MavPrivateInbox* mav) { mav->mavInboxCurrent()->command_deleteSelected(); };
  m_buttonDeleteSelected = mkButtonText(KstyleGame::Secondary, LS("qy.button.delete"), -1, -1, {mav, deleteSelected});
  Put::at(m_list, m_buttonDeleteSelected,
          {width - m_buttonDeleteSelected->width(), height - m_buttonDeleteSelected->height()});

  // Run at once, these two make the first list and show it. They need m_list, the gradient and the
  // delete button from above.
  subscribe(mav, mav->prop_mavInboxCurrent, {this, &ViewPrivateInbox::onInboxCurrent}, true);
  subscribe(mav, mav->prop_mavBoxmsgOpen, {this, &ViewPrivateInbox::onBoxmsgOpen}, true);
  bindDialog<DialogSendInboxMessage>(this, mav, mav->prop_mavSendInboxMessage, mav->mavSendInboxMessage());
}

void ViewPrivateInbox::onInboxCurrent() {
  using namespace viewPrivateInbox_cpp;
  // Without this, a selection in the previous list would still call layOutList for the new one.
  if (m_viewInbox) unsubscribeBroadcast(m_viewInbox->mavInbox());
  takeAway(m_viewInbox);
  MavInboxLazy* mavInbox = m_mav->mavInboxCurrent();
  ViewInboxLazy::Layout layout{.width = width() - 660,
                               .height = height() + kMarginPage,
                               .heightListItem = kHeightRow,
                               .styleScrollbar = KstyleProfile::styleScrollbarRightEdge,
                               .duLeadingEdge = 20,
                               .marginRight = 40};
  m_viewInbox = make<ViewInboxLazy>(this, mavInbox, layout, LS("qy.profile.inbox.empty"), &ViewBoxmsgSubject::mk);
  m_viewInbox->setX(kXList);
  // Goes to the bottom of the container, as the gradient and the delete button were added earlier
  // and must lie above it.
  m_list->addChildAt(m_viewInbox, 0);
  Scroller* scroller = &m_viewInbox->listbox()->scroller();
  subscribe(scroller, scroller->prop_fContentFullyVisible, {this, &ViewPrivateInbox::updateGradient}, true);
  // Runs layOutList at once, which sets the list's final height and hides or shows the delete
  // button.
  subscribe(mavInbox, mavInbox->prop_cboxmsgSelected, {this, &ViewPrivateInbox::layOutList}, true);
}

// Shows a gradient at the lower edge if the list goes on below.
void ViewPrivateInbox::updateGradient() {
  m_gradient->setVisible(!m_viewInbox->listbox()->scroller().fContentFullyVisible());
}

void ViewPrivateInbox::layOutList() {
  bool fSelection = m_mav->mavInboxCurrent()->cboxmsgSelected() > 0;
  m_buttonDeleteSelected->setVisible(fSelection);
  // With a height of 1000 and a button 100 high, the button is at 900 and the list ends at 860.
  // Without a selection it runs on through the page's lower margin.
  double yBottom = fSelection ? m_buttonDeleteSelected->y() - 40 : height() + kMarginPage;
  ListboxLazy* listbox = m_viewInbox->listbox();
  // The width stays, and the height is counted from the list's own top.
  listbox->resize(listbox->width(), yBottom - m_viewInbox->y());
  // The gradient moves along with the list's lower edge.
  Layr::alignY(Krefpt::Bottom, yBottom, m_gradient);
}

// Also called when one message follows another or the last is closed, so the previous view is
// removed first in each case.
void ViewPrivateInbox::onBoxmsgOpen() {
  using namespace viewPrivateInbox_cpp;
  takeAway(m_viewOpen);
  MavBoxmsg* mavBoxmsg = m_mav->mavBoxmsgOpen();
  // The list is hidden rather than removed, so the same view is there again when the message is
  // closed.
  m_list->setVisible(!mavBoxmsg);
  if (mavBoxmsg)
    m_viewOpen = Put::at(this, make<ViewBoxmsgOpen>(this, mavBoxmsg, width() - kXList, height()), {kXList, 0});
}

}  // namespace profile
