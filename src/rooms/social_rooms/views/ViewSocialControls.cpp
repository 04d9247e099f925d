/*
 * Builds the control bar of a room and the question about leaving for the lobby. The constructor
 * lays out the fixed buttons from left to right, and the width they take decides
 * m_xActionitemFirst, where the row of moves begins. The title, the moves and the question depend
 * on data that may come later, so callbacks add them. onActionitems creates the button for more
 * moves before it lets layOutActions run, which positions that button last.
 */
#include "rooms/social_rooms/views/ViewSocialControls.h"

#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "display/buttons/ButtonIcon.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "rooms/social_rooms/mavs/MavSocialControls.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

namespace viewSocialControls_cpp {

constexpr double kYRow = 150, kGap = 20, kSizeAction = 120, kSizeIcon = 100;

std::string txnameIcon(std::string_view name) {
  return text("condo/control_bar/icons/", name);
}

class ButtonActionitem : public SpriteRow, public Keyable {
 public:
  ButtonActionitem(Autocleaner* owner, MavActionitem* mav) : SpriteRow(owner), m_mav(mav) {
    addChild(mkButton(ViewSocialControls::styleAction(), mkIcon(*mav->actionitem).get(), kSizeAction, kSizeAction,
                      {mav, &MavActionitem::command_execute}));
  }

  Value key() const override { return m_mav; }

 private:
  Ref<ImageX> mkIcon(const Actionitem& actionitem) {
    // The move's name: the last two parts of its path, such as "female/dance_001".
    std::string_view url = actionitem.def->urlDatabase;
    // The inner rfind finds the last slash, the outer one the slash before it. If there is no such
    // second slash, npos + 1 wraps to 0 and the whole address is kept.
    std::string_view stName = url.substr(url.rfind('/', url.rfind('/') - 1) + 1);
    if (!stName.starts_with("emoticons/")) {
      std::string txname = text("shared/icons/dance_moves/", stName);
      // Only a texture in a manifest that is already loaded can be used. For a missing one, as for
      // all emoticons, the icon is made from the item's own file below.
      if (ManifestTexture::fTxnameInLoadedManifest(txname)) return mkImage(txname, kSizeIcon, kSizeIcon);
      Output::warn(this, "Cannot find dance move asset: ", txname);
    }
    return txman()->createImageFromCask(text(actionitem.def->urlRoot(), "/", actionitem.filenameIcon()), kSizeIcon,
                                        kSizeIcon, false);
  }

  const Ref<MavActionitem> m_mav;
};

}  // namespace viewSocialControls_cpp

Ref<Dialog> showLobbyQuestion(Autocleaner* owner, const Callback<void()>& functionConfirm,
                              const Callback<void()>& functionCancel) {
  // Adapts the callbacks: a message box passes itself to them, which these don't need.
  auto told = [](const Callback<void()>& function) -> Messagebox::Told {
    // Linkshell merely serves as the object to which the callback is bound; the lambda ignores it
    // and runs the function that is passed along as an argument.
    return {&Linkshell::instance(), [](Linkshell*, const Callback<void()>& function) { function(); }, function};
  };
  auto messagebox = make<MessageboxConfirm>(owner, KstyleDialog::Standard, LS("qy.shell.to_lobby.title"),
                                            LS("qy.shell.to_lobby.text"), told(functionConfirm), told(functionCancel));
  messagebox->showModal(Kmodal::Shell);
  return messagebox;
}

Ref<StyleButton> ViewSocialControls::styleAction() {
  return buildTextured("condo/control_bar/buttons/action/")
      .margins(10, 10, 10, 10)
      .centerXY()
      .fScaleContentToFit(true)
      .finish();
}

ViewSocialControls::ViewSocialControls(Autocleaner* owner, MavSocialControls* mav, double width)
    : SpriteView(owner), m_mav(mav), m_width(width) {
  using namespace viewSocialControls_cpp;
  for (bool fRight : {false, true}) {
    Ref<ImageX> half = mkImage("condo/control_bar/frames/background", width / 2, heightBar);
    // The right half is the same image mirrored. With a negative scale it extends to the left of
    // its x, so for a width of 1000 it starts at 1000 and reaches back to 500.
    if (fRight) half->setScaleX(-half->scaleX()), half->setX(width);
    addChild(half);
  }

  std::vector<Layp> rglayp;
  auto add = [&](const Layp& layp, double gap) { rglayp.insert(rglayp.end(), {layp, gap}); };
  add(mkOption("lobby", "lobby", {mav, &MavSocialControls::command_gotoLobby}), kGap);
  if (mav->fCondo) add(mkOption("hotel", "suites", {mav, &MavSocialControls::command_openSuites}), kGap);
  add(mkOption("party", "parties", {mav, &MavSocialControls::command_openParties}), kGap);
  if (mav->fCondo && mav->fRoomOwnedByMe)
    add(mkOption("party_styles", "themes", {mav, &MavSocialControls::command_choosePartyTheme}), kGap);
  if (mav->fCondo) add(mkOption("speaker", "tunes", {mav, &MavSocialControls::command_openJukebox}), kGap);
  add(mkImage(txnameIcon("divider")), 2 * kGap);
  add(mkButtonIcon(styleAction(), txnameIcon("camera"), kSizeAction, kSizeAction,
                   {mav, &MavSocialControls::command_openCamera}),
      2 * kGap);
  add(mkImage(txnameIcon("divider")), 2 * kGap);
  Layr::listH(Krefpt::Left, 2 * kGap, rglayp, this);
  Layr::centerY(kYRow, rglayp);
  // Starts from the same margin as the list above, and is set before the subscriptions, because
  // layOutActions reads it.
  m_xActionitemFirst = 2 * kGap + Layr::dxRglayp(rglayp);

  if (mav->fCondo)
    Pcache::getPlayer(this, PlaceController::instance()->roomCurrent()->useridOwner,
                      {this, &ViewSocialControls::onOwner});
  // Buttons that leave the vector are disposed of; layOutActions only takes them off the display
  // and may show them again.
  m_rgbutton->fDisposeElementsOnRemoval = true;
  subscribe(mav, mav->prop_rgmavActionitem, {this, &ViewSocialControls::onActionitems}, true);
  subscribe(mav, mav->prop_mavGotoLobby, {this, &ViewSocialControls::onGotoLobby}, true);
}

Ref<Button> ViewSocialControls::mkOption(std::string_view stIcon, std::string_view stkeyLabel,
                                         const Clicked& functionClick) {
  Ref<ImageX> icon = mkImage(viewSocialControls_cpp::txnameIcon(stIcon));
  icon->setY(-10);
  Ref<Label> label = mkLabel(LS(text("qy.room.bar.", stkeyLabel)), KstyleText::T3->clone().centerY().finish(), -1, 115);
  HelperDob::shrinkToFit(label, 200, 115);
  label->setPosition(120, 5);

  Ref<StyleButton> style = buildTextured("condo/control_bar/buttons/options/").slice(Slice3(50, 50)).finish();
  Ref<Button> button = mkButton(style, nullptr, 340, -1, functionClick);
  for (DisplayObject* dob : std::initializer_list<DisplayObject*>{icon, label}) {
    dob->setTouchable(false);
    button->addChild(dob);
  }
  return button;
}

void ViewSocialControls::onOwner(Player* player) {
  // Subscribing to the name, rather than reading it once, keeps the title right after a change of
  // name. Without a player the bar has no title.
  if (player) subscribe(player, player->prop_name, {this, &ViewSocialControls::showOwner, player}, true);
}

void ViewSocialControls::showOwner(Player* player) {
  // Each change of name builds a new label, so the old one must go first or both would show.
  takeAway(m_labelOwner);
  Ref<StyleText> style = StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).finish();
  m_labelOwner = mkLabel(MavSocialControls::stTitleSuite(player), style);
  Layr::centerX(m_width / 2, m_labelOwner, this);
  Layr::centerY(40, m_labelOwner);
}

void ViewSocialControls::onActionitems() {
  using namespace viewSocialControls_cpp;
  if (!m_mav->rgmavActionitem()) return;
  // A second run would add another button for more moves and subscribe a second time.
  Assert::check(!m_buttonMore, "Why is this called more than once?");
  addChild(m_buttonMore = mkButtonIcon(styleAction(), txnameIcon("more"), kSizeAction, kSizeAction,
                                       {this, &ViewSocialControls::onMore}));
  m_rgbutton->sync<MavActionitem>(this, m_mav->rgmavActionitem().get(),
                                  {this, &ViewSocialControls::mkButtonActionitem});
  subscribeVector(m_rgbutton, {this, &ViewSocialControls::layOutActions}, true);
}

Ref<DisplayObject> ViewSocialControls::mkButtonActionitem(MavActionitem* mav) {
  return make<viewSocialControls_cpp::ButtonActionitem>(this, mav);
}

// Shows as many moves as fit beside the button that offers the rest.
void ViewSocialControls::layOutActions() {
  using namespace viewSocialControls_cpp;
  constexpr double kY = kYRow - kSizeAction / 2;
  double x = m_xActionitemFirst, step = forThumb(kSizeAction + kGap);
  for (DisplayObject* button : *m_rgbutton) {
    // Room is kept after this button for m_buttonMore. With a step of 140 and a width of 1000, a
    // button at 600 fits, as 880 is enough, but one at 740 doesn't, as it would need 1020. Then x
    // stays, so the later buttons don't fit either.
    if (x + 2 * step > m_width) {
      button->removeFromParent();
      continue;
    }
    button->setPosition(x, kY);
    addChild(button);
    x += step;
  }
  m_buttonMore->setPosition(x, kY);
}

void ViewSocialControls::onMore() {
  // The profile opens in stage coordinates, 500 to the left of the button and 760 above it.
  Point at = localToStage({m_buttonMore->x() - 500, m_buttonMore->y() - 760});
  Linkshell::instance().openMiniprofile(Pcache::playerMe(), at.x, at.y);
}

void ViewSocialControls::onGotoLobby() {
  // The old question goes first, so this bar shows at most one at a time; when mavGotoLobby
  // becomes null, it just disappears.
  disposeAndClear(m_messagebox);
  if (MavGotoLobby* mav = m_mav->mavGotoLobby())
    m_messagebox = showLobbyQuestion(this, {mav, &MavGotoLobby::command_confirm}, {mav, &MavGotoLobby::command_cancel});
}

}  // namespace rooms
