#pragma once

#include <map>

#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"
#include "games/solitaire/klondike/mavs/GameModel.h"
#include "games/solitaire/views/GspriteMoney.h"
#include "games/solitaire/views/SpriteSolitaireCard.h"

namespace display {
class ParticleHelper;
}
namespace glaze {
class TapGesture;
}

namespace solitaire::klondike {

// The table. After each change, every card moves to the place that the game has given it. So the player never has to
// wait for a card that is still moving.
class SpriteGame : public ViewPanel {
 public:
  SpriteGame(Autocleaner* owner, GameModel* game, KlondikeAssetManager* assets);

 private:
  using Record = CardDataKlondike;
  struct KlondikeCard {
    Ref<SpriteSolitaireCard> sprite;
    Ref<glaze::TapGesture> doubleTap;
  };
  struct Press {
    Record* record = nullptr;
    int idTouch = 0;
    Point from;
    bool fDragging = false;
  };

  void onDispose() override;
  void addPlaceholders();
  void addCard(Record* record);
  void deal();
  Point placeOf(Record* record) const;
  SpriteSolitaireCard* getCard(Record* record) const { return m_cards.at(record).sprite; }
  void layOut();
  void sendToPlace(Record* record);

  void onCardTouched(Record* record, glaze::TouchEvent& event);
  void drag(Point by);
  void drop();

  void onMoved();
  void onChanged(const char* sound);
  void onSelected();
  void onPaid();
  void onHint();
  void onPhase();
  void showFireworks();
  void askToGiveUp();

  const Ref<GameModel> m_game;
  const Ref<KlondikeAssetManager> m_assets;
  const std::string m_txnameBack = SolitaireAssetManager::getTextureCardBack();
  const Ref<Container> m_layerCards = make<Container>();
  std::map<Record*, KlondikeCard> m_cards;
  Press m_press;
  Ref<GspriteMoney> m_money;
  Ref<SpriteArmature> m_hint;
  Ref<ParticleHelper> m_particles;
};

}  // namespace solitaire::klondike
