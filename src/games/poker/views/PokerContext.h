#pragma once

#include "games/poker/mavs/GameModel.h"

namespace display {
class Dialog;
}
namespace glaze {
struct NamedEvent;
}

namespace poker {

class PokerGame;

// Runs the table: it hears the game's events, hands them to the model and the views, and opens the dialogs.
class PokerContext : public SubscriberBase {
 public:
  PokerContext(PokerGame* contextView, Room* room);

 private:
  void onAssetsLoaded();
  void onPlayers();
  void onAvatar(glaze::NamedEvent& event);
  void onMessage(glaze::NamedEvent& event);
  void onChanged();
  void onCoinBalanceChanged();
  void showBuyIn();

  PokerGame* const m_game;  // the owner
  const Ref<GameModel> m_gameModel;
  Weak<Dialog> m_dialogBuyIn;
};

}  // namespace poker
