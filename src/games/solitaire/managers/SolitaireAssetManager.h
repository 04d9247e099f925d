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

// Holds the atlases of a visit, from which all its views then cut their pictures, and builds what both games draw
// alike.
class SolitaireAssetManager : public CancellableForAutoclean {
 public:
  SolitaireAssetManager(Autocleaner* owner, const std::string& txnameAtlasOfGame);

  // A face is put together from a blank one and a few symbols.
  static Ref<DisplayObject> getSpriteCardFront(SpriteXAbstract* sprite, Card card);
  static std::string getUrlNumber(Card card);
  static std::string getSmallUrlNumber(Card card);
  static std::string getUrlSuit(Card card);
  // Any of them.
  static std::string getTextureCardBack();

  // Coins that fly for half a second, from a point of the source to the destination.
  static void coinBeam(Autocleaner* owner, DisplayObject* dobSource, Point from, DisplayObject* dobDestination);

 protected:
  void onDispose() override;

 private:
  const Ref<Txman> m_txman;
};

}  // namespace solitaire
