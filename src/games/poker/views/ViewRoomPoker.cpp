/*
 * Ties the poker game to the life of the room's view. The constructor starts loading the assets
 * and waits for the stage, since the game's updates are driven by the stage's frames. Once there,
 * it makes and starts the game, then connects the coin balance, the keys and the avatars to it.
 */
#include "games/poker/views/ViewRoomPoker.h"

#include <ranges>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "core/helpers/UpdateManager.h"
#include "games/poker/managers/PokerAssetManager.h"
#include "games/poker/views/ActionBar.h"
#include "games/poker/views/PokerGame.h"
#include "games/poker/views/PokerTable.h"
#include "platform/glaze/Stage.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace poker {

ViewRoomPoker::ViewRoomPoker(Autocleaner* owner, MavRoomPoker* mav, const Callback<void()>& functionOnLoaded)
    : ViewRoomSocial(owner, mav), m_mavPoker(mav), m_assets(make<PokerAssetManager>(this, txman())) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  onNotice(Notice::AddedToStage, {this, &ViewRoomPoker::onAddedToStage});
  m_assets->loadManifests(functionOnLoaded);
}

ViewRoomPoker::~ViewRoomPoker() = default;

// The game ends first, so that it can still cash out.
void ViewRoomPoker::onDispose() {
  takeAway(m_game);
  ViewRoomSocial::onDispose();
}

Container* ViewRoomPoker::layerOfChatBubbles() {
  // Until the game has a table, bubbles go straight into this view.
  return m_game && m_game->table() ? m_game->table()->layerOfChatBubbles.get() : this;
}

void ViewRoomPoker::onAddedToStage() {
  // Being added to the stage again must not make a second game.
  if (m_game) return;
  auto updateManager = make<UpdateManager>(this);
  updateManager->stage(&stage()->enterFrame);
  m_game = make<PokerGame>(this, m_mavPoker->room.get(), m_assets.get(), updateManager.get());
  m_mavPoker->game(m_game);
  addChildAt(m_game, 0);
  m_game->start();
  PlayerMe* me = Pcache::playerMe();
  subscribe(me, me->prop_coinBalance, {m_game.get(), &PokerGame::onCoinBalanceChanged});
  onKeyPressed({m_game->actionBar(), &ActionBar::onKey});
  // Avatars that were made before the game are handed over here; later ones come through
  // `initAvatar`, which skips them while there is no game.
  for (ViewAvatar* avatar : rgviewAvatar() | std::views::reverse) m_game->addAvatar(avatar);
}

void ViewRoomPoker::initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) {
  avatar->setName(text(mavPlayer->player()->userid()));
  if (m_game) m_game->addAvatar(avatar);
}

}  // namespace poker
