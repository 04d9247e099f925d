/*
 * Switches the room between its screens as the player's game changes state, and opens dialogs over
 * them. The table is built at once but hidden, because avatars and chat bubbles are handed to it
 * whatever is on show. Rolling clears the layer between games and reveals the table, and GameOver
 * puts the results on that layer. Insurance and rules follow the room's model, while keys go the
 * other way, as commands to it.
 */
#include "games/dodadu/views/ViewRoomDodadu.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "display/texture_assets/Txman.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"
#include "games/dodadu/views/DialogDodaduRules.h"
#include "games/dodadu/views/ViewDodaduGame.h"
#include "games/dodadu/views/ViewDodaduResults.h"
#include "games/dodadu/views/ViewLobby.h"
#include "platform/window/Input.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace dodadu {

ViewRoomDodadu::ViewRoomDodadu(Autocleaner* owner, MavRoomDodadu* mav)
    : ViewRoomSocial(owner, mav), m_mav(mav), m_assets(make<DodaduAssetManager>(this)) {
  txman()->useAtlas(m_assets->tx("dodadu"));
  addChild(m_table = make<ViewDodaduGame>(this, mav, m_assets));
  m_table->setVisible(false);
  // Added after the table, so that the results are drawn over it.
  addChild(m_layerBetweenGames);
  m_layerBetweenGames->addChild(make<ViewLobby>(this, mav, m_assets));
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuMoreGames});
  m_assets->sounds->playMusic(DodaduAssetManager::SoundMusic);
  m_assets->sounds->loop(DodaduAssetManager::SoundAmbient);

  subscribe(mav->gameStateMe, mav->gameStateMe->prop_uiState, {this, &ViewRoomDodadu::onUiState});
  subscribe(mav, mav->prop_costInsuranceGems, {this, &ViewRoomDodadu::onInsurance});
  subscribe(mav, mav->prop_mavDialogRules, {this, &ViewRoomDodadu::onRules});
  onKeyPressed({this, &ViewRoomDodadu::onKey});
}

Container* ViewRoomDodadu::layerOfChatBubbles() {
  return m_table->layerOfChatBubbles;
}

void ViewRoomDodadu::initAvatar(MavPlayerSocial* mavPlayer, rooms::ViewAvatar* avatar) {
  m_table->addPlayer(mavPlayer->player()->userid(), avatar);
}

void ViewRoomDodadu::onUiState() {
  KwatusiUIState uiState = m_mav->gameStateMe->uiState();
  if (uiState == KwatusiUIState::Rolling) {
    m_layerBetweenGames->removeChildren(true);
    m_table->setVisible(true);
  } else if (uiState == KwatusiUIState::GameOver) {
    m_assets->sounds->play(DodaduAssetManager::SoundGameComplete);
    m_layerBetweenGames->addChild(make<ViewDodaduResults>(this, m_mav, m_assets));
  }
  // Whether an offer may be shown depends on the state as well as the price, so a change of either
  // leads there.
  onInsurance();
}

// Shows an offer of insurance, once the dice have come to rest.
void ViewRoomDodadu::onInsurance() {
  bool fOffer = m_mav->costInsuranceGems() > 0 && m_mav->gameStateMe->fChoosing();
  // The member is emptied before the old dialog is removed. An offer whose price changes from 3 to
  // 5 gems is thus closed and replaced by a new dialog.
  if (Ref<Dialog> dialog = std::exchange(m_dialogInsurance, nullptr).get()) dialog->remove(true);
  if (!fOffer) return;
  m_assets->sounds->play(DodaduAssetManager::SoundInsuranceOffered);
  m_dialogInsurance = make<DialogBuyInsurance>(this, m_mav, m_assets).get();
  m_dialogInsurance->showModal(Kmodal::Room);
}

void ViewRoomDodadu::onRules() {
  takeAway(m_rules);
  if (m_mav->mavDialogRules()) addChild(m_rules = make<DialogDodaduRules>(this, m_mav, m_assets));
}

// Space calls two commands, of which the game only obeys the one that is due.
void ViewRoomDodadu::onKey(int code) {
  // While the rules are open, keys must not play the game behind them.
  if (m_rules) return;
  if (code == platform::key::Space) {
    m_mav->command_bankDiceAndRoll();
    m_mav->command_startNextRound();
  } else if (code == 'B') {
    m_mav->command_bankDiceAndEndRound();
  }
}

}  // namespace dodadu
