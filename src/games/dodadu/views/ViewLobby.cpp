/*
 * Builds the controls from which a game is started: a start button, a button for the rules and one
 * that shows and cycles the stake. A press calls a command of the room's model, not the view. The
 * model's changes come back through subscriptions to refresh(), which updates the stake and the
 * state of the buttons together. The stake label must exist before refresh() runs, so a derived
 * screen has to call addStakeButton() in its constructor.
 */
#include "games/dodadu/views/ViewLobby.h"

#include "app/room_interface/views/ViewRoom.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"

namespace dodadu {

ViewBetweenGames::ViewBetweenGames(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewPanel(owner, DodaduAssetManager::kBold), m_mav(mav), m_assets(assets) {
  subscribe(mav, mav->prop_betCoins, {this, &ViewBetweenGames::refresh});
  subscribe(mav, mav->prop_mavDialogRules, {this, &ViewBetweenGames::refresh});
  subscribe(mav->gameStateMe, mav->gameStateMe->prop_uiState, {this, &ViewBetweenGames::refresh});
}

Button* ViewBetweenGames::addStakeButton(Point at) {
  constexpr Point kSize = DodaduAssetManager::kSizeLargeButton;
  addCommandButton(m_assets->quietLargeButton, FString::Empty, at, {m_mav.get(), &MavRoomDodadu::command_cycleBet});
  m_rgbutton.back()->setName("Stake");
  addChild(m_labelStake =
               make<LabelWinnings>(this, txman(), styleOf({DodaduAssetManager::kMedium}),
                                   Rect{at.x, at.y, kSize.x, kSize.y - 34}, LabelWinnings::txnameCoin(70), 70));
  // The label lies over the button, so it must let touches through to it.
  m_labelStake->setTouchable(false);
  // This also sets the state of the buttons added earlier, so the lobby adds its stake button
  // last.
  refresh();
  return m_rgbutton.back();
}

void ViewBetweenGames::addCommandButton(const Ref<StyleButton>& style, const FString& st, Point at,
                                        const Clicked& functionClick) {
  m_rgbutton.push_back(addButton(style, st, {at.x, at.y, style->widthMin(), style->heightMin()}, functionClick));
}

void ViewBetweenGames::refresh() {
  m_labelStake->setValue(m_mav->betCoins());
  for (Button* button : m_rgbutton) button->setEnabled(m_mav->fCanStartNewGame() && !m_mav->mavDialogRules());
}

ViewLobby::ViewLobby(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewBetweenGames(owner, mav, assets) {
  // Start ends 34 left of the middle and the stake begins 34 right of it, which leaves the gap of
  // 68.
  constexpr double kMiddle = ViewRoom::widthRoom / 2, kWidthButton = DodaduAssetManager::kSizeLargeButton.x, kGap = 68;
  constexpr Point kStart{kMiddle - kGap / 2 - kWidthButton, 1464}, kStake{kMiddle + kGap / 2, 1464},
      kRules{kMiddle - kWidthButton / 2, 1669};
  addChild(mkImage(assets->tx("frames/dodadu_title_bkgd")));
  Ref<ImageX> logo = mkImage(assets->tx("frames/logo"));
  addAt(logo, {kMiddle - logo->width() / 2, 509});
  // The frame reaches 80 beyond the outer edges of the two upper buttons.
  addFrame(assets->tx("frames/board"), {kStart.x - 80, 1340, 2 * (kWidthButton + 80) + kGap, 564});
  addText(LS("qy.dodadu.lobby.buyin"), {kStake.x, 1409, kWidthButton, 50}, {DodaduAssetManager::kSmall});
  addCommandButton(assets->largeButton, LS("qy.dodadu.button.start"), kStart,
                   {mav, &MavRoomDodadu::command_startNewGame});
  addCommandButton(assets->quietLargeButton, LS("qy.dodadu.button.rules"), kRules,
                   {mav, &MavRoomDodadu::command_showRules});
  addStakeButton(kStake);
}

}  // namespace dodadu
