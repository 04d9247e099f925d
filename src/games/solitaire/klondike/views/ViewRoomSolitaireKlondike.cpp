#include "games/solitaire/klondike/views/ViewRoomSolitaireKlondike.h"

#include "games/solitaire/klondike/mavs/MavRoomKlondike.h"
#include "games/solitaire/klondike/views/KlondikeDialogs.h"
#include "games/solitaire/klondike/views/SpriteGame.h"
#include "platform/window/Input.h"

namespace solitaire::klondike {

ViewRoomSolitaireKlondike::ViewRoomSolitaireKlondike(Autocleaner* owner, MavRoomKlondike* mav)
    : ViewRoom(owner), m_mav(mav), m_assets(make<KlondikeAssetManager>(this)) {
  mkTexture(m_assets->tx("frames/game_background"));  // loaded now for the first deal
  addChild(m_lobbyBackground = mkImage(m_assets->tx("frames/lobby_background")));
  subscribe(mav, mav->prop_game, {this, &ViewRoomSolitaireKlondike::onGame}, true);
  subscribe(mav, mav->prop_fStarting, {this, &ViewRoomSolitaireKlondike::onStarting});
  onKeyPressed({this, &ViewRoomSolitaireKlondike::onKey});
}

void ViewRoomSolitaireKlondike::onGame() {
  GameModel* game = m_mav->game();
  if (!game) return show(make<BetMenu>(this, m_mav, m_assets), true);
  show(make<SpriteGame>(this, game, m_assets), false);
  subscribe(game, game->prop_phase, {this, &ViewRoomSolitaireKlondike::onPhase});
}

void ViewRoomSolitaireKlondike::onPhase() {
  if (m_mav->game()->phase() == GameModel::Phase::Over) show(make<EndGameDialog>(this, m_mav, m_assets), true);
}

void ViewRoomSolitaireKlondike::onStarting() {
  m_screen->setTouchable(!m_mav->fStarting());
}

void ViewRoomSolitaireKlondike::onKey(int code) {
  if (code == platform::key::Space && m_mav->game()) m_mav->game()->command_draw();
}

void ViewRoomSolitaireKlondike::show(Ref<DisplayObject> screen, bool fLobby) {
  takeAway(m_screen);
  m_lobbyBackground->setVisible(fLobby);
  addChild(m_screen = screen);
}

}  // namespace solitaire::klondike
