#pragma once

#include "app/model_view/SpriteView.h"
#include "games/poker/mavs/MavRoomPoker.h"

namespace core {
class UpdateManager;
}
namespace rooms {
class ViewAvatar;
}

namespace poker {

class ActionBar;
class GameModel;
class PokerAssetManager;
class PokerContext;
class PokerTable;

struct GameEvent {
  static constexpr std::string_view ASSETS_LOADED = "GameEvent.ASSETS_LOADED", CASH_OUT = "GameEvent.CASH_OUT",
                                    COIN_BALANCED_CHANGED = "GameEvent.COIN_BALANCED_CHANGED";
  // These events carry the room's players, and an avatar.
  static constexpr std::string_view ROOM_PLAYERS_UPDATED = "GameEvent.ROOM_PLAYERS_UPDATED",
                                    ADD_AVATAR = "GameEvent.ADD_AVATAR";
};

// The server's messages as an event, which is its own data.
struct ServerEvent : virtual Object {
  static constexpr std::string_view MESSAGE_RECEIVED = "ServerEvent.MESSAGE_RECEIVED";
  explicit ServerEvent(MessageBody messageBody) : messageBody(std::move(messageBody)) {}
  const MessageBody messageBody;
};

// Builds the room's scene, and turns what happens in the room into events for the `PokerContext`.
class PokerGame : public SpriteView, public PokerListener {
 public:
  PokerGame(Autocleaner* owner, Room* room, PokerAssetManager* assets, UpdateManager* updateManager);
  ~PokerGame() override;

  const Ref<PokerAssetManager> assets;
  const Ref<UpdateManager> updateManager;

  void start() { dispatchEvent(GameEvent::ASSETS_LOADED); }
  void addAvatar(ViewAvatar* avatar);
  void updatePlayers(MvectorOf_RO<Player>* rgplayers) override;
  void onMessageReceived(const MessageBody& msgBody) override;
  void onCoinBalanceChanged() { dispatchEvent(GameEvent::COIN_BALANCED_CHANGED); }

  // The following functions are called by the `PokerContext`.
  void init(GameModel* gameModel);
  bool initialized() const { return bool(m_table); }
  void handId(int32_t handId);
  PokerTable* table() const { return m_table; }
  ActionBar* actionBar() const { return m_actionBar; }

 private:
  void onDispose() override;

  Ref<PokerContext> m_context;
  Ref<PokerTable> m_table;
  Ref<ActionBar> m_actionBar;
  Ref<Label> m_labelHandId;
};

}  // namespace poker
