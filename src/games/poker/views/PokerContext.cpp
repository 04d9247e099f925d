#include "games/poker/views/PokerContext.h"

#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "gamekit/Captions.h"
#include "games/poker/views/PokerDialogs.h"
#include "games/poker/views/PokerGame.h"
#include "games/poker/views/PokerTable.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace poker {

PokerContext::PokerContext(PokerGame* contextView, Room* room)
    : SubscriberBase(contextView), m_game(contextView), m_gameModel(make<GameModel>(this, room)) {
  m_game->assets->tableType = m_gameModel->tableType;
  m_game->onEvent(GameEvent::ASSETS_LOADED, {this, &PokerContext::onAssetsLoaded});
  m_game->onEvent(GameEvent::ROOM_PLAYERS_UPDATED, {this, &PokerContext::onPlayers});
  m_game->onEvent(GameEvent::ADD_AVATAR, {this, &PokerContext::onAvatar});
  m_game->onEvent(ServerEvent::MESSAGE_RECEIVED, {this, &PokerContext::onMessage});
  m_game->onEvent(GameEvent::COIN_BALANCED_CHANGED, {this, &PokerContext::onCoinBalanceChanged});
  m_game->onEvent(GameEvent::CASH_OUT, {m_gameModel.get(), &GameModel::cashOut});
  subscribe(m_gameModel, m_gameModel->prop_fBuyInOffered, {this, &PokerContext::showBuyIn});
  subscribeTrig(m_gameModel, m_gameModel->trig_changed, {this, &PokerContext::onChanged});
}

void PokerContext::onAssetsLoaded() {
  m_game->init(m_gameModel);
  addButtonGameBack(m_game, {m_gameModel.get(), &GameModel::command_leave});
  m_gameModel->watch();
}

void PokerContext::onPlayers() {
  if (m_game->initialized()) m_game->table()->placeAvatars();
}

void PokerContext::onAvatar(glaze::NamedEvent& event) {
  m_game->table()->addAvatar(dynamic_cast<ViewAvatar*>(event.data));
}

void PokerContext::onMessage(glaze::NamedEvent& event) {
  m_gameModel->onMessage(dynamic_cast<ServerEvent*>(event.data)->messageBody);
}

void PokerContext::onChanged() {
  if (int32_t handId = m_gameModel->state().handId) m_game->handId(handId);
}

// A player who hadn't enough coins is watching. When he has got some, he is asked again.
void PokerContext::onCoinBalanceChanged() {
  bool fEnough = Pcache::playerMe()->coinBalance() >= double(kBlindsLeast * m_gameModel->state().bigBlind);
  if (fEnough && (!m_dialogBuyIn || m_dialogBuyIn->fDisposed())) showBuyIn();
}

void PokerContext::showBuyIn() {
  if (m_dialogBuyIn) m_dialogBuyIn->remove(true);
  if (!m_gameModel->fBuyInOffered()) return;
  double coinsLeast = double(kBlindsLeast * m_gameModel->state().bigBlind);
  if (Pcache::playerMe()->coinBalance() < coinsLeast) {
    return Linkshell::instance().showNoticeCoins({}, LS("qy.poker_gpu.buy_in.short", gamekit::stAmount(coinsLeast)));
  }
  auto dialog = make<DialogBuyIn>(this, m_gameModel.get());
  dialog->showModal(Kmodal::Shell);
  m_dialogBuyIn = dialog.get();
}

}  // namespace poker
