/*
 * Builds one tile: a face that holds the picture, star and lock and serves as the content of a
 * button, and below it an optional caption. The constructor lays out whatever stays fixed, while
 * two subscriptions keep the star and the lock in step with the model. The static heightOf uses
 * the same constants as the layout, so it can be asked before a tile exists. Whoever changes a
 * height must check both heightOf and addCaption.
 */
#include "shell/games_menu/views/ViewRoomdest.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "shell/games_menu/mavs/MavRoomdest.h"

namespace shell {

namespace viewRoomdest_cpp {

constexpr double kAspect = 0.75, kHeightName = 76, kHeightBets = 70, kHeightDescription = 140;

// The button shows no colour of its own while it is up or disabled, so the picture or name stays
// visible. The mouse is answered by a zoom of 0.05.
Ref<StyleButton> styleTile() {
  return StyleButtonColors::build().alphaUp(0).alphaDisabled(0).pctMouseZoom(0.05).finish();
}

}  // namespace viewRoomdest_cpp

// Relies on the order of the Caption values. A width of 400 gives 300 for None, 376 for Name, 516
// for Description and 586 for Details.
double ViewRoomdest::heightOf(double width, Caption caption) {
  using namespace viewRoomdest_cpp;
  return width * kAspect + (caption == Caption::None ? 0 : kHeightName) +
         (caption >= Caption::Description ? kHeightDescription : 0) + (caption == Caption::Details ? kHeightBets : 0);
}

ViewRoomdest::ViewRoomdest(Autocleaner* owner, MavRoomdest* mav, double width, Caption caption)
    : SpriteView(owner), m_mav(mav), m_width(width) {
  double height = width * viewRoomdest_cpp::kAspect;
  // A background that is seen until the picture has loaded.
  m_face->addChild(mkSlice("shared/ui/dialogs/standard/section", Slice9(35, 35, 35, 35), width, height));
  m_face->addChild(m_picture = mkImage(mav->txnameMenu(), width, height));
  m_picture->fadeInUponLoad(this, 150);
  m_face->addChild(m_star = mkImage("features/game_chooser/buttons/star_filled/up"));
  m_star->setPosition(width - m_star->width() - 14, 14);

  // The whole face is the button's content, so the star and a lock added later zoom together with
  // the picture.
  Ref<Button> button =
      mkButton(viewRoomdest_cpp::styleTile(), m_face, width, height, {mav, &MavRoomdest::command_select});
  button->setName(mav->nameUI().toString());
  addChild(button);
  if (caption != Caption::None) addCaption(caption);
  // Both handlers use the star or the picture, so these must exist before the subscriptions are
  // made.
  subscribe(mav, mav->prop_fFavorite, {this, &ViewRoomdest::onFavorite}, true);
  subscribe(mav, mav->prop_klock, {this, &ViewRoomdest::onLock}, true);
}

void ViewRoomdest::addCaption(Caption caption) {
  using namespace viewRoomdest_cpp;
  double y = m_width * kAspect;
  // Shrinks first and centres afterwards, since the position depends on the final size.
  auto place = [&](DisplayObject* dob, double yCenter) {
    HelperDob::shrinkToFit(dob, m_width, kHeightName);
    Layr::centerX(m_width / 2, dob, this);
    Layr::centerY(yCenter, dob);
  };
  // The name is a button with the same command as the picture, so a click on either selects the
  // tile.
  Ref<Label> name = mkLabel(m_mav->nameUI(), KstyleTextDialog::SMALL_BUTTON_WHITE->clone().size(44).finish());
  place(mkButton(styleTile(), name, name->width(), name->height(), {m_mav.get(), &MavRoomdest::command_select}).get(),
        y + kHeightName / 2 + 4);

  if (caption < Caption::Description) return;
  // The text may be 80 wider than the tile. A label of that full width starts at x = -40 and
  // sticks out equally at both sides.
  Ref<Label> description =
      mkLabel(m_mav->stDescription(), KstyleGame::Note->clone().size(36).centerX().finish(), m_width + 80);
  HelperDob::shrinkToFit(description, -1, kHeightDescription);
  description->setPosition((m_width - description->width()) / 2, y + kHeightName);
  addChild(description);

  const DefGame* defGame = m_mav->defGame;
  // The maximum below needs at least one bet size, so an empty list has to end here.
  if (caption != Caption::Details || !defGame || defGame->rgbetsize.empty()) return;
  // Moves y to the middle of the bets' band, raised by 8. With a width of 400 that is 300 + 76 +
  // 140 + 35 - 8 = 543.
  y += kHeightName + kHeightDescription + kHeightBets / 2 - 8;
  place(mkImage("features/game_chooser/frames/game_betrange_overlay", m_width, kHeightBets).get(), y);
  double coinMax = std::ranges::max(defGame->rgbetsize, {}, &Betsize::coinMax).coinMax;
  FString stBets =
      LS("qy.games_menu.bets", HelperNumber::abbreviate(defGame->coinMinBetSize()), HelperNumber::abbreviate(coinMax));
  place(mkLabelIcon("shared/icons/coin_small", stBets, KstyleTextDialog::BODY_SMALL_WHITE, -1, -1, 12).get(), y);
}

void ViewRoomdest::onFavorite() {
  m_star->setVisible(m_mav->fFavorite());
}

// Runs again whenever the lock changes, so the old lock goes first and the picture's tint is set
// in both directions.
void ViewRoomdest::onLock() {
  takeAway(m_lock);
  m_picture->setColor(m_mav->fUnlocked() ? 0xFFFFFF : 0x504850);
  if (m_mav->fUnlocked()) return;

  const DefGame* defGame = m_mav->defGame;
  std::string txname = "features/game_chooser/icons/lock";
  // The level is the text for any lock that the cases below don't name. Coins replaces only the
  // text and keeps the lock icon.
  FString st = LS("qy.games_menu.level", defGame->levelUnlock);
  if (m_mav->klock() == Klock::ComingSoon) {
    txname = "features/game_chooser/icons/coming_soon", st = LS("qy.games_menu.lock.coming_soon");
  } else if (m_mav->klock() == Klock::MembersOnly) {
    txname = "features/game_chooser/icons/vip", st = LS("qy.games_menu.lock.members_only");
  } else if (m_mav->klock() == Klock::Coins) {
    st = LS("qy.games_menu.lock.coins", HelperNumber::format(defGame->coinBalanceRequiredToPlay()));
  }
  m_lock = mkLabelIcon(txname, st, KstyleTextDialog::STANDARD_BUTTON_WHITE, -1, -1, 8, true);
  Layr::centerX(m_width / 2, m_lock, m_face);
  Layr::centerY(m_picture->height() * 0.4, m_lock);
}

}  // namespace shell
