#pragma once

#include "app/model_view/SpriteView.h"
#include "gamekit/cards/model/Card.h"

namespace solitaire {

using namespace gamekit;

struct SolitaireStatics {
  static constexpr const char* RG_CARD_BACKS[] = {
      "games/solitaire/shared/cards/back_1", "games/solitaire/shared/cards/back_2",
      "games/solitaire/shared/cards/back_3", "games/solitaire/shared/cards/back_4"};
  static constexpr const char* kBlank = "games/solitaire/shared/cards/blank";
  static constexpr double kWidthCard = 245, kHeightCard = 329;
};

// Keeps the atlases loaded during a visit, from which all views take their pictures. It also builds what both
// solitaires have in common.
class SolitaireAssetManager : public CancellableForAutoclean {
 public:
  SolitaireAssetManager(Autocleaner* owner, const std::string& txnameAtlasOfGame);

  // Makes the face of a card, from a blank one and a few symbols.
  static Ref<DisplayObject> getSpriteCardFront(SpriteXAbstract* sprite, Card card);
  static std::string getUrlNumber(Card card);
  static std::string getSmallUrlNumber(Card card);
  static std::string getUrlSuit(Card card);
  // The texture of a random card back.
  static std::string getTextureCardBack();

  // Lets coins fly for half a second, from a point in the source to the destination.
  static void coinBeam(Autocleaner* owner, DisplayObject* dobSource, Point from, DisplayObject* dobDestination);

 protected:
  void onDispose() override;

 private:
  const Ref<Txman> m_txman;
};

}  // namespace solitaire
