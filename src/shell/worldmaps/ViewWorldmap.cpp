/*
 * Builds a map in layers: the background, an outline above it, and the icon buttons on top. The
 * derived constructors place the buttons at fixed points of the map and bind them to commands of
 * their model. A button starts at scale 0 and stays so until popIn runs for it, either when the
 * view reaches the stage or, if it is there already, as the button is added. The tournaments
 * button alone comes and goes later, with a property of the model.
 */
#include "shell/worldmaps/ViewWorldmap.h"

#include "core/helpers/PRandom.h"
#include "display/buttons/Button.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "services/tweening/Tweener.h"
#include "shell/worldmaps/MavWorldmap.h"

namespace shell {

ViewWorldmap::ViewWorldmap(Autocleaner* owner, const std::string& txfolder)
    : SpriteView(owner), m_txfolder(txfolder), m_background(mkImage(txfolder + "/background", widthMap, heightMap)) {
  txman()->useAtlas(txfolder + "/icons/icons");
  Ref<SpriteSlice> frame = mkSlice("features/casino_maps/frames/outline", Slice9(32, 32, 32, 32), widthMap, heightMap);
  // The outline spans the whole map and lies above the background, so it must not catch touches
  // itself.
  frame->setTouchable(false);
  addChild(frame);
  addChild(m_buttons);
  onNotice(Notice::AddedToStage, {this, &ViewWorldmap::onAddedToStage});
}

Ref<DisplayObject> ViewWorldmap::addButton(const std::string& stIcon, Point at, const Clicked& functionClick) {
  Ref<Button> button =
      mkButton(StyleButtonTx::build().txnameUp(m_txfolder + "/icons/" + stIcon).pctMouseZoom(0.12).finish(), nullptr,
               -1, -1, functionClick);
  button->setName(stIcon);
  // With the pivot in the middle, the button grows and turns about its centre. Adding the pivot to
  // the position keeps `at` the corner at full size: a picture 200 wide at x = 180 gets pivot 100
  // and position 280, so its left edge is at 180.
  button->setPivotX(button->width() / 2);
  button->setPivotY(button->height() / 2);
  button->setPosition(at.x + button->pivotX(), at.y + button->pivotY());
  button->setScale(0);
  m_buttons->addChild(button);
  // Before the view is on the stage, the loop in onAddedToStage takes care of the button. One
  // added later has missed that loop and would stay at scale 0.
  if (stage()) popIn(button);
  return button;
}

void ViewWorldmap::onAddedToStage() {
  // Runs once only: a later return to the stage neither inserts the background again nor replays
  // the buttons.
  offNotice(Notice::AddedToStage, {this, &ViewWorldmap::onAddedToStage});
  // Index 0 puts it beneath the outline and the buttons, which the constructor has already added.
  addChildAt(m_background, 0);
  m_background->fadeInUponLoad(this, 200);
  for (int i = 0; i < m_buttons->cchild(); ++i) popIn(m_buttons->childAt(i));
}

void ViewWorldmap::popIn(DisplayObject* dob) {
  // Random lengths and angles keep the buttons from moving in step. A fraction of 0.25 gives a
  // length of 375, and a fraction of 0.25 for the angle starts it at -0.25; the angle ends at 0.
  mkTweener(dob, 300 + int32_t(300 * randomFraction()), &EasingSine::easeOut)
      ->tweenFromTo("scaleX", 0, 1)
      ->tweenFromTo("scaleY", 0, 1)
      ->tweenFromTo("rotation", randomFraction() - 0.5, 0)
      ->start();
}

ViewWorldmapGames::ViewWorldmapGames(Autocleaner* owner, MavWorldmapGames* mav)
    : ViewWorldmap(owner, "features/casino_maps/games"), m_mav(mav) {
  addButton("blackjack", {180, 460}, {mav, &MavWorldmapGames::command_openBlackjack});
  addButton("bingo", {260, 1030}, {mav, &MavWorldmapGames::command_openBingo});
  addButton("poker", {910, 180}, {mav, &MavWorldmapGames::command_openPoker});
  addButton("slots", {980, 700}, {mav, &MavWorldmapGames::command_openSlots});
  addButton("solitaire", {1740, 420}, {mav, &MavWorldmapGames::command_openSolitaire});
  addButton("video_poker", {1900, 1020}, {mav, &MavWorldmapGames::command_openVideoPoker});
  addButton("sports", {1190, 1280}, {mav, &MavWorldmapGames::command_openSports});
  addButton("more", {480, 1530}, {mav, &MavWorldmapGames::command_openMoreGames});
  subscribe(mav, mav->prop_fOfferSlotTournaments, {this, &ViewWorldmapGames::onOfferTournaments}, true);
}

void ViewWorldmapGames::onOfferTournaments() {
  // The old button goes first, so a repeated true replaces it instead of adding a second, and
  // false leaves none.
  takeAway(m_buttonTournaments);
  if (!m_mav->fOfferSlotTournaments()) return;
  m_buttonTournaments =
      addButton("tournaments", {1950, 1430}, {m_mav.get(), &MavWorldmapGames::command_openTournaments});
}

ViewWorldmapSocial::ViewWorldmapSocial(Autocleaner* owner, MavWorldmapSocial* mav)
    : ViewWorldmap(owner, "features/casino_maps/social") {
  addButton("fantasy_suites", {400, 240}, {mav, &MavWorldmapSocial::command_openFantasySuites});
  addButton("dance_club", {300, 900}, {mav, &MavWorldmapSocial::command_openDanceClub});
  addButton("lounge", {1600, 500}, {mav, &MavWorldmapSocial::command_openLounge});
  addButton("vip_lounge", {1300, 1020}, {mav, &MavWorldmapSocial::command_openVipLounge});
  addButton("poolside", {1400, 1500}, {mav, &MavWorldmapSocial::command_openPoolside});
}

}  // namespace shell
