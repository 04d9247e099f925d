/*
 * Connects the casino's room with the game's own framework. The base class sets up the shared
 * assets, after which the game room creates its root at once, while the lobby waits for
 * LobbyInitializer.
 */
#include "games/quimble/rooms/ViewRoomQuimble.h"

#include "display/texture_assets/Txman.h"
#include "games/quimble/game/GameMain.h"
#include "games/quimble/lobby/LobbyMain.h"
#include "games/quimble/shared/WCIHandler.h"
#include "platform/glaze/Shapes.h"

namespace quimble {

ViewRoomQuimble::ViewRoomQuimble(Autocleaner* owner) : ViewRoom(owner) {
  AssetsManager::autocleanerParent = this;
  AssetsManager::txman = make<Txman>(this).get();
  addChild(mkQuad(widthRoom, heightRoom, 0, 0));
  onKeyPressed({this, &ViewRoomQuimble::onKey});
}

void ViewRoomQuimble::onDispose() {
  ViewRoom::onDispose();
  AssetsManager::disposeStatics();
  WCIHandler::i().destroy();
  m_root = nullptr;
}

template <class Root>
void ViewRoomQuimble::createRoot() {
  auto content = make<Container>();
  addChild(content);
  m_root = make<Root>(content.get());
  m_root->start();
}

void ViewRoomQuimble::onKey(int code) {
  // Keys are dropped while there is no root or its container can't be touched.
  if (m_root && m_root->parentContainer->fTouchable()) m_root->keyPressed.fire(code);
}

ViewRoomQuimbleGame::ViewRoomQuimbleGame(Autocleaner* owner, const Callback<void()>& functionReady)
    : ViewRoomQuimble(owner) {
  // Waits a frame, since the builder in CaskQuimble.cpp can store the view only after this
  // constructor has returned.
  after(this, 1, functionReady);
  createRoot<GameMain>();
}

ViewRoomQuimbleLobby::ViewRoomQuimbleLobby(Autocleaner* owner, const Callback<void()>& functionReady)
    : ViewRoomQuimble(owner) {
  make<LobbyInitializer>(this, Callback<void()>{this, &ViewRoomQuimbleLobby::createContent, functionReady});
}

void ViewRoomQuimbleLobby::createContent(const Callback<void()>& functionReady) {
  // Hands the view over first, before the lobby starts up in it.
  functionReady();
  createRoot<LobbyMain>();
}

}  // namespace quimble
