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

// Connects the parts of the game: it hears the events, passes them to model and views, and opens the dialogs.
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
