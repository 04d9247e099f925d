#include "features/profile/about/views/ViewProfileAbout.h"

#include <algorithm>
#include <string>

#include "app/currency_display/ViewPlayerMoney.h"
#include "app/menus/MavMenu.h"
#include "app/menus/StyleMenu.h"
#include "app/menus/ViewMenu.h"
#include "app/model_view/bindControl.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/StyleButton.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Put.h"
#include "display/layout/Thumb.h"
#include "display/message_boxes/Messagebox.h"
#include "display/scrolling/Scroller.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "features/profile/about/mavs/MavCrushes.h"
#include "features/profile/about/mavs/MavEditProfile.h"
#include "features/profile/about/mavs/MavProfileAbout.h"
#include "features/profile/about/mavs/MavProfileComments.h"
#include "features/profile/about/mavs/MavSpouse.h"
#include "features/profile/about/views/DialogEditProfile.h"
#include "features/profile/about/views/Panels.h"
#include "features/profile/about/views/Sections.h"
#include "features/profile/about/views/ViewSection.h"
#include "features/profile/messages/DialogSendInboxMessage.h"
#include "features/profile/messages/MavSendInboxMessage.h"
#include "features/profile/messages/ViewInboxLazy.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/Plat.h"

namespace profile {

namespace viewProfileAbout_cpp {

constexpr double kWidthButton = 234, kHeightButton = 175, kYButtons = 12, kYScroll = kYButtons + kHeightButton + 24;
constexpr double kWidthLeft = ViewSection::widthSection, kHeightCard = 850, kXRight = kWidthLeft + 80;
constexpr double kYContent = 30, kGap = 40;
constexpr double kDuShadeFull = 1200, kAlphaShade = 0.7;

Ref<StyleMenu> mkStyleMenu() {
  Ref<StyleButton> styleButton = StyleButtonColors::build()
                                     .alphaUp(0)
                                     .alphaOver(0.15)
                                     .heightDefault(forThumb(120))
                                     .styleText(KstyleText::BodySmall->clone().centerY().finish())
                                     .finish();
  // The labels leave room for an icon.
  return StyleMenu::build()
      .txnameBackground("shared/ui/dialogs/popup/background")
      .sliceBackground(Slice9(30, 30, 30, 30))
      .xLabel(130)
      .styleButton(styleButton)
      .finish();
}

}  // namespace viewProfileAbout_cpp

ViewProfileAbout::ViewProfileAbout(Autocleaner* owner, MavProfileAbout* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height), m_mav(mav) {
  whenInitialized({this, &ViewProfileAbout::buildUI});
}

void ViewProfileAbout::buildUI() {
  using namespace viewProfileAbout_cpp;
  buildTopButtons();
  m_scrollable = make<SpriteScrollable>(this, true, width() + kMarginPage, height() - kYScroll + kMarginPage,
                                        KstyleProfile::styleScrollbarRightEdge);
  Put::at(this, m_scrollable, {0, kYScroll});
  if (m_mav->fPrivate()) {
    Put::at(this, mkLabel(LS("qy.profile.about.private"), KstyleText::BodyMedium), {1000, 260});
  } else {
    buildRightColumn();
  }
  buildLeftColumn();
  buildShades();
  bindFlows();
  m_scrollable->listenToScroll({this, &ViewProfileAbout::onScroll});
  PlayerFull* player = m_mav->player();
  subscribe(player, player->prop_fShowCoinTotalInProfile, {this, &ViewProfileAbout::onCoinTotal}, true);
}

void ViewProfileAbout::buildTopButtons() {
  using namespace viewProfileAbout_cpp;
  using M = MavProfileAbout;
  M* mav = m_mav;
  // On a phone the larger letters need some more room.
  double x = 0, width = kWidthButton + (Plat::fPhone() ? 16 : 0);
  auto add = [&](const FString& st, std::string_view stIcon, const Clicked& functionClick) {
    Ref<Button> button = mkButtonIconText(KstyleProfile::styleButton, text("profile/icons/", stIcon), st, width,
                                          kHeightButton, functionClick);
    return Put::at(this, button, {std::exchange(x, x + width + 8), kYButtons});
  };
  add(LS("qy.profile.about.button_visit_suite"), "suite", {mav, &M::command_visitSuite});
  double xSecond = x;
  m_buttonWishlist = add(LS("qy.profile.about.button_wish_list"), "wishlist", {mav, &M::command_openWishlist});
  x = xSecond;
  m_buttonAddFriend = add(LS("qy.profile.about.button_add_friend"), "friends_add", {mav, &M::command_addFriend});
  subscribe(mav, mav->prop_krelation, {this, &ViewProfileAbout::onRelation}, true);
  if (mav->fOwn()) {
    add(LS("qy.profile.about.button_edit_info"), "edit", {mav, &M::command_editProfile});
  } else {
    add(LS("qy.profile.about.button_send_gift"), "gift", {mav, &M::command_sendGift});
    m_buttonMore = add(LS("qy.profile.about.button_more"), "more", {mav->mavMenuMore(), &MavMenu::command_showMenu});
  }
}

void ViewProfileAbout::onRelation() {
  bool fStranger = !m_mav->fOwn() && m_mav->krelation() != Krelation::Friend;
  m_buttonWishlist->setVisible(!fStranger);
  m_buttonAddFriend->setVisible(fStranger);
}

void ViewProfileAbout::buildLeftColumn() {
  using namespace viewProfileAbout_cpp;
  m_viewPlayerInfo = make<ViewPlayerInfo>(this, m_mav, kWidthLeft, kHeightCard);
  if (m_mav->fPrivate()) return;
  Callback<void()> functionDoLayout{this, &ViewProfileAbout::doLayout};
  auto divider = [this] { return HelperProfileView::buildDivider(this, kWidthLeft); };
  m_rglaypSections = {divider(),
                      20,
                      make<ViewSpouse>(this, m_mav->mavSpouse(), functionDoLayout),
                      20,
                      divider(),
                      20,
                      make<ViewCrushes>(this, m_mav->mavCrushes(), functionDoLayout),
                      kGap,
                      divider(),
                      20,
                      make<ViewReceivedGifts>(this, m_mav->mavReceivedGifts(), functionDoLayout)};
}

void ViewProfileAbout::buildRightColumn() {
  using namespace viewProfileAbout_cpp;
  double widthRight = width() - kWidthLeft - 120;
  MavProfileComments* mav = m_mav->mavComments();

  Ref<Textinput> textinput =
      Put::at(this, mkTextinput(KstyleGame::Textinput, widthRight, 150), {kXRight, kYButtons + 12});
  textinput->setStPrompt(LS("qy.profile.about.comment"));
  textinput->setFPreventPaste(true);
  textinput->setCcharMax(MavProfileComments::ccharCommentMax);
  bindText(*this, textinput.get(), mav, mav->prop_stCommentToSend, &MavProfileComments::stCommentToSend,
           &MavProfileComments::stCommentToSend);
  subscribeTrig(textinput, textinput->trig_enter, {mav, &MavProfileComments::command_sendComment});
  bindDialog(this, mav, mav->prop_fShowCommentSpamError, mav->fShowCommentSpamError(),
             {this, &ViewProfileAbout::mkNoticeSpam});

  m_viewDescription = make<ViewPlayerDescription>(this, m_mav->player(), widthRight,
                                                  Callback<void()>{this, &ViewProfileAbout::doLayout});
  Put::at(m_scrollable->spriteContent(), m_viewDescription, {kXRight, kYContent});
  if (m_mav->fOwn()) {
    m_viewDescription->setUseHandCursor(true);
    m_viewDescription->onTouch({this, &ViewProfileAbout::onDescriptionTouched});
  }

  ViewInboxLazy::Layout layout{widthRight, m_scrollable->heightVisible(), ViewBoxmsgComment::heightComment()};
  m_viewComments =
      make<ViewInboxLazy>(this, mav->mavInbox(), layout, LS("qy.profile.about.comments_none"), &ViewBoxmsgComment::mk);
  Put::at(this, m_viewComments, {kXRight, kYScroll});
  m_viewComments->listbox()->setFEnableUserScrolling(false);
  m_scrollable->addTouchArea(m_viewComments);
  Scroller* scroller = &m_viewComments->listbox()->scroller();
  subscribe(scroller, scroller->prop_duContent, {this, &ViewProfileAbout::updateScrollRange});
}

void ViewProfileAbout::buildShades() {
  using namespace viewProfileAbout_cpp;
  constexpr double kHeightShade = 200;
  m_dividerTop = addShade(this, "profile/frames/aboutme_divider", -kMarginPage, width() + 2 * kMarginPage);
  m_dividerTop->setY(kYScroll);
  m_shadeTop = addShade(this, "profile/frames/scroll_gradient", -kMarginPage, width() + 2 * kMarginPage);
  m_shadeTop->setHeight(-kHeightShade);
  m_shadeTop->setY(kYScroll + kHeightShade);
  HelperProfileView::addBottomShade(this, width(), height());
}

// Layout

void ViewProfileAbout::onCoinTotal() {
  takeAway(m_viewCoins);
  if (m_mav->player()->fShowCoinTotalInProfile() && !m_mav->fPrivate()) {
    m_viewCoins = make<ViewPlayerCoins>(this, m_mav->player());
    m_viewCoins->setX(20);
  }
  doLayout();
}

void ViewProfileAbout::doLayout() {
  using namespace viewProfileAbout_cpp;
  // Parts of the page call this while it is being built. The shades are made last.
  if (!m_shadeTop) return;
  Rglayp rglayp{m_viewPlayerInfo, kGap, m_viewCoins, m_viewCoins ? kGap : 0};
  rglayp.insert(rglayp.end(), m_rglaypSections.begin(), m_rglaypSections.end());
  Layr::listV(Krefpt::Top, kYContent, rglayp, m_scrollable->spriteContent());
  m_heightLeft = kYContent + Layr::dyRglayp(rglayp) + 60;
  if (m_viewDescription) m_yComments = Layr::getY(Krefpt::Bottom, m_viewDescription) + kGap;
  updateScrollRange();
}

void ViewProfileAbout::updateScrollRange() {
  if (!m_shadeTop) return;
  double heightRight = m_viewComments ? m_yComments + m_viewComments->listbox()->scroller().duContent() : 0;
  m_scrollable->setDuContent(std::max(m_heightLeft, heightRight));
  onScroll();
}

void ViewProfileAbout::onScroll() {
  using namespace viewProfileAbout_cpp;
  double uScroll = m_scrollable->uScroll();
  m_shadeTop->setAlpha(std::min(uScroll / kDuShadeFull, 1.) * kAlphaShade);
  m_dividerTop->setAlpha(1 - m_shadeTop->alpha());
  if (!m_viewComments) return;

  // If the wall is shorter than the left column, it stops when its last comments are in view.
  m_viewComments->setY(kYScroll + std::max(0., m_yComments - uScroll));
  m_viewComments->listbox()->scroller().uScroll(std::max(0., uScroll - m_yComments));
  m_viewComments->setClipRect(
      Rect{0, 0, width() - kXRight, std::max(0., height() + kMarginPage - m_viewComments->y())});
}

// What the page opens

void ViewProfileAbout::bindFlows() {
  using M = MavProfileAbout;
  M* mav = m_mav;
  bindDialog<DialogEditProfile>(this, mav, mav->prop_mavEditProfile, mav->mavEditProfile(),
                                {mav, &M::command_editProfileClose});
  bindDialog(this, mav, mav->prop_mavRemoveFriend, mav->mavRemoveFriend(),
             {this, &ViewProfileAbout::mkQuestionRemoveFriend});
  bindDialog<DialogSendInboxMessage>(this, mav, mav->prop_mavSendInboxMessage, mav->mavSendInboxMessage());
  bindNotice(this, mav, mav->prop_stBlockOrReportPlayerError, mav->stBlockOrReportPlayerError(), LS("qy.profile.ooops"),
             {mav, &M::command_clearBlockOrReportPlayerError});
  bindNotice(this, mav, mav->prop_stVisitSuiteError, mav->stVisitSuiteError(),
             LS("qy.profile.about.button_visit_suite"), {mav, &M::command_clearVisitSuiteError});
  subscribeTrig(mav, mav->trig_askForceDisconnect, {this, &ViewProfileAbout::askForceDisconnect});
  subscribe(mav->mavMenuMore(), mav->mavMenuMore()->prop_fVisible, {this, &ViewProfileAbout::onMenuVisible});
}

// A touch that ends a drag is not a tap.
void ViewProfileAbout::onDescriptionTouched(glaze::TouchEvent& event) {
  if (!event.getTouch(m_viewDescription, glaze::TouchPhase::Ended)) return;
  if (!HelperDob::fHasUntouchableAncestor(m_viewDescription)) m_mav->command_editProfile();
}

void ViewProfileAbout::onMenuVisible() {
  takeAway(m_viewMenu);
  if (!m_mav->mavMenuMore()->fVisible() || !m_buttonMore) return;
  m_viewMenu =
      make<ViewMenu>(this, m_mav->mavMenuMore(), viewProfileAbout_cpp::mkStyleMenu(), 520, -1, true, m_buttonMore);
  Put::at(this, m_viewMenu, {m_buttonMore->x(), m_buttonMore->y() + m_buttonMore->height()});
}

Ref<Dialog> ViewProfileAbout::mkQuestionRemoveFriend(MavRemoveFriend* mav) {
  return make<MessageboxConfirm>(this, KstyleDialog::Standard, LS("qy.profile.more.remove_friend.title"),
                                 LS("qy.profile.more.remove_friend.ask", mav->playerFriend->name()),
                                 Messagebox::Told{mav, &MavRemoveFriend::command_confirm},
                                 Messagebox::Told{mav, &MavRemoveFriend::command_cancel});
}

Ref<Dialog> ViewProfileAbout::mkNoticeSpam() {
  MavProfileComments* mav = m_mav->mavComments();
  return make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.profile.ooops"),
                                LS("qy.profile.about.comment.too_soon"),
                                Messagebox::Told{mav, &MavProfileComments::command_clearCommentSpamError});
}

void ViewProfileAbout::askForceDisconnect() {
  ask(this, LS("qy.profile.more.disconnect"), LS("qy.profile.more.disconnect.ask", m_mav->player()->name()),
      {m_mav.get(), &MavProfileAbout::command_forceDisconnect});
}

}  // namespace profile
