/*
 * Draws one floor of the hotel as a row: the building behind, the window on the left, the panel
 * with texts and controls on the right. The constructor puts the parts down from back to front.
 * The floor's state is const in its model and is read once, to choose between the locked and the
 * open look. Two things stay live after that: the friends, rebuilt whenever their list changes,
 * and the enter button, which follows the picker's fChanging.
 */
#include "features/fantasy_suites/ViewHotelfloor.h"

#include <algorithm>
#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Put.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "features/fantasy_suites/MavFantasySuites.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"

namespace fantasy_suites {

namespace viewHotelfloor_cpp {

// The building leaves the same space on both sides of the row: 2720 - 2 * 388 = 1944, so it
// reaches from x 388 to 2332.
constexpr double kWidthBuilding = ViewHotelfloor::widthRow - 2 * ViewHotelfloor::xBuilding;
// Window and panel keep 60 from the building's edges: the window starts at 388 + 60 = 448, and the
// panel ends at 1198 + 1074 = 2272.
constexpr Rect kWindow{448, 30, 720, 480}, kPanel{1198, 30, 1074, 480};
constexpr Rect kName{1238, 125, 994, 160}, kEnter{1892, 345, 340, 130}, kReward{2112, 48, 130, 130};
constexpr Point kFloor{1242, 58}, kFriends{1238, 364};
constexpr int32_t kCfriendShown = 6;

// Only for textures of this feature. The preview and the reward's icon come from the server
// objects with complete names and must not get the prefix.
std::string txname(std::string_view name) {
  return text("features/fantasy_suites/", name);
}

// Returns an unfinished builder, so that the caller can still add alpha, colour or alignment
// before finish().
BuilderStyleText regular(double size) {
  return StyleText::build().ktypeface(Ktypeface::AllerRegular).size(size);
}

BuilderStyleText bold(double size) {
  return StyleText::build().ktypeface(Ktypeface::AllerBold).size(size);
}

}  // namespace viewHotelfloor_cpp

ViewHotelfloor::ViewHotelfloor(Autocleaner* owner, MavHotelfloor* mav) : SpriteView(owner), m_mav(mav) {
  using namespace viewHotelfloor_cpp;
  // The picture is a little higher than its row, so that no sky shows between two floors.
  Put::at(this,
          mkImageWithInsetTextureEdges(txname("building/floor_divider"), 0, 4, 0, 4, kWidthBuilding, heightRow + 4),
          {xBuilding, -4});
  addWindow();
  Put::at(this,
          mkImage(txname(mav->fLocked ? "building/unlockedpanel_locked" : "building/unlockedpanel_unlocked"),
                  kPanel.width, kPanel.height),
          {kPanel.x, kPanel.y});
  addName();
  // Exactly one of the two is drawn, and both use the area kEnter.
  mav->fLocked ? addPrice() : addEnter();
  // The reward doesn't depend on fLocked, so it can also be looked up on a floor that the player
  // has yet to reach. Without an icon there is nothing to press, and the button is left out.
  if (const Loyalty* loyalty = mav->hotelfloor->loyalty;
      loyalty && !loyalty->kloyalty->txnameIconFantasySuites.empty()) {
    Ref<StyleButton> style = StyleButtonTx::build()
                                 .txnameUp(std::string(loyalty->kloyalty->txnameIconFantasySuites))
                                 .pctMouseZoom(0.1)
                                 .finish();
    Put::at(this,
            mkButton(style, nullptr, kReward.width, kReward.height, {mav, &MavHotelfloor::command_selectLoyaltyPopup}),
            {kReward.x, kReward.y});
  }
  // The container is added once and only its children change later, so a new list of friends
  // leaves the order of the layers alone.
  Put::at(this, m_friends, {kFriends.x, kFriends.y});
  subscribeVector(mav->rgplayerFriend, {this, &ViewHotelfloor::showFriends}, true);
}

void ViewHotelfloor::addWindow() {
  using namespace viewHotelfloor_cpp;
  // Within the lambda, txname is the parameter and hides the function, so callers pass the
  // complete name. Every layer gets the window's size and covers the one before.
  auto fill = [this](const std::string& txname) {
    Put::at(this, mkImage(txname, kWindow.width, kWindow.height), {kWindow.x, kWindow.y});
  };
  const std::string& txnamePreview = m_mav->hotelfloor->txnamePreview;
  // A preview that no loaded manifest contains is replaced by the placeholder.
  fill(ManifestTexture::fTxnameInLoadedManifest(txnamePreview) ? txnamePreview : txname("room/placeholder"));
  // The order matters: the darkness dims the room but not the glass, and the lock lies on top of
  // both.
  if (m_mav->fLocked) fill(txname("building/darkness"));
  fill(txname(m_mav->fCurrent ? "building/glass_bright" : "building/glass_light"));
  if (m_mav->fLocked) HelperDob::addFitted(this, mkImage(txname("icons/locked")).get(), kWindow);
  if (!m_mav->fJustUnlocked) return;

  Ref<ImageX> ribbon = mkImage(txname("icons/just_unlocked"));
  // The ribbon sticks out 30 to the left of the window, at x 418, which is still within the
  // building.
  Put::at(this, ribbon, {kWindow.x - 30, kWindow.y + 30});
  // The ribbon must have its place by now, because the label is fitted into its bounds, narrowed
  // to keep the text off its ends.
  HelperDob::addFitted(this, mkLabel(LS("qy.fantasy_suites.just_unlocked"), bold(40).finish()).get(),
                       ribbon->getBounds().grown(-30, 0));
}

void ViewHotelfloor::addName() {
  using namespace viewHotelfloor_cpp;
  const Hotelfloor& hotelfloor = *m_mav->hotelfloor;
  Ref<Label> floor =
      mkLabel(LS("qy.fantasy_suites.floor", hotelfloor.level), bold(60).alpha(m_mav->fLocked ? 0.2 : 1).finish());
  Put::at(this, floor, {kFloor.x, kFloor.y});
  // Placed by the measured width of the floor's label: if that is 200 wide, this one starts at
  // 1242 + 200 + 40 = 1482.
  if (m_mav->fCurrent)
    Put::at(this, mkLabel(LS("qy.fantasy_suites.current"), bold(50).color(0xFFD98A).finish()),
            {kFloor.x + floor->width() + 40, kFloor.y + 10});
  Ref<Label> name = mkLabel(hotelfloor.name, (m_mav->fLocked ? regular(80).alpha(0.45) : regular(120)).finish());
  // Shrinking changes the height, so it has to come before the centring on y 125 + 160 / 2 = 205.
  HelperDob::shrinkToFit(name, kName.width, kName.height);
  name->setX(kName.x);
  Layr::centerY(kName.center().y, name, this);
}

void ViewHotelfloor::addEnter() {
  using namespace viewHotelfloor_cpp;
  Ref<StyleButton> style = buildTextured(txname("buttons/enter_"))
                               .styleText(bold(60).alpha(0.65).color(0).centerXY().finish())
                               .centerXY()
                               .finish();
  Ref<Button> button = mkButtonText(style, LS("qy.fantasy_suites.enter"), kEnter.width, kEnter.height,
                                    {m_mav.get(), &MavHotelfloor::command_selectFloor});
  Put::at(this, button, {kEnter.x, kEnter.y});
  MavFantasySuites* mavPicker = m_mav->mavPicker;
  auto enable = [](Button* button, MavFantasySuites* mav) { button->setEnabled(!mav->fChanging()); };
  // The rows share one picker, so a change started on one floor disables the buttons of the others
  // too.
  subscribe(mavPicker, mavPicker->prop_fChanging, {button.get(), enable, mavPicker}, true);
}

void ViewHotelfloor::addPrice() {
  using namespace viewHotelfloor_cpp;
  Rglayp column{
      mkLabel(LS("qy.fantasy_suites.unlocks_at"), regular(40).alpha(0.7).finish()),
      mkLabelCoin(m_mav->hotelfloor->coinRequired, regular(60).numformat(Knumformat::AbbreviateToFourDigits).finish())};
  // Centred on (2062, 410), the middle of the area that the enter button has on an open floor.
  Layr::listV(Krefpt::Center, kEnter.center().y, column, this);
  Layr::centerX(kEnter.center().x, column);
}

void ViewHotelfloor::showFriends() {
  using namespace viewHotelfloor_cpp;
  constexpr double kStep = 88, kScaleHead = 0.78;
  // The list is drawn anew each time; without this the earlier heads would stay underneath.
  m_friends->removeChildren(true);
  int32_t cfriend = m_mav->rgplayerFriend->length();
  for (int32_t ifriend = 0; ifriend < std::min(cfriend, kCfriendShown); ++ifriend) {
    Player* player = m_mav->rgplayerFriend->getAt(ifriend);
    auto head =
        make<avatar::SpriteHeadshotSimple>(this, txman(), player->url(), player->versionImage(), 0xFFFFFF, 0.15);
    head->setScale(kScaleHead);
    head->setX(ifriend * kStep);
    m_friends->addChild(head);
  }
  // With 9 friends, six heads stand at x 0 to 440, and "+3" follows at 6 * 88 + 6 = 534. With
  // exactly six there is no label.
  if (cfriend <= kCfriendShown) return;
  Ref<LabelString> more = mkLabelString(text("+", cfriend - kCfriendShown), regular(50).finish());
  more->setPosition(kCfriendShown * kStep + 6, 24);
  m_friends->addChild(more);
}

}  // namespace fantasy_suites
