#include "games/poker/views/PokerGame.h"

#include "app/room_interface/views/ViewRoom.h"
#include "core/debugging/Output.h"
#include "core/helpers/UpdateManager.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "games/poker/views/ActionBar.h"
#include "games/poker/views/PokerContext.h"
#include "games/poker/views/PokerTable.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace poker {

PokerGame::PokerGame(Autocleaner* owner, Room* room, PokerAssetManager* assets, UpdateManager* updateManager)
    : SpriteView(owner), assets(assets), updateManager(updateManager) {
  m_context = make<PokerContext>(this, room);
}

PokerGame::~PokerGame() = default;

void PokerGame::onDispose() {
  dispatchEvent(GameEvent::CASH_OUT);
  updateManager->dispose();
  SpriteView::onDispose();
  assets->dispose();
}

void PokerGame::addAvatar(ViewAvatar* avatar) {
  dispatchEvent(GameEvent::ADD_AVATAR, avatar);
}

void PokerGame::updatePlayers(MvectorOf_RO<Player>* rgplayers) {
  dispatchEvent(GameEvent::ROOM_PLAYERS_UPDATED, rgplayers);
}

void PokerGame::onMessageReceived(const MessageBody& msgBody) {
  dispatchEvent(ServerEvent::MESSAGE_RECEIVED, make<ServerEvent>(msgBody).get());
}

void PokerGame::init(GameModel* gameModel) {
  if (!stage()) Output::error(this, "PokerGame.init()... game has not been added to the stage!");
  addChild(mkImage("games/poker/background"));
  addChild(m_table = make<PokerTable>(this, gameModel, assets.get()));
  updateManager->register_(m_table);
  addChild(m_actionBar = make<ActionBar>(this, gameModel, assets.get()));
  m_actionBar->setY(ViewRoom::heightRoom - ActionBar::kHeight);
  assets->sounds->playMusic(assets->sounds->music);
  assets->sounds->loop(assets->sounds->ambience);
}

void PokerGame::handId(int32_t handId) {
  FString st = FS(text(LS("qy.text.colon", LS("qy.poker_gpu.hand_id")).toString(), ' ', handId));
  if (m_labelHandId) return m_labelHandId->setSt(st);
  addChild(m_labelHandId = mkLabel(st, gamekit::styleCaption(38, 0xD8C2A8)));
  m_labelHandId->setPosition(m_actionBar->x() + 20, m_actionBar->y() - m_labelHandId->height());
}

}  // namespace poker
