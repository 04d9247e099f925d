/*
 * Loads the atlas of one game together with the shared one, and builds card pictures from them. A
 * card's texture name is split at its underscore: the part before it names the suit's picture, and
 * the part after it, joined with the colour, names the rank's. The face of a card is put together
 * from these and a blank front.
 */
#include "games/solitaire/managers/SolitaireAssetManager.h"

#include <numbers>

#include "core/helpers/PRandom.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"

namespace solitaire {
namespace solitaireAssetManager_cpp {

constexpr std::string_view kFolder = "games/solitaire/shared/cards/";
// The place of rank and suit. In a column, only the upper 70 units of a card are visible.
constexpr Point kCorner{10, 6};

// The name of a rank's picture: "q_red".
std::string rankAndColor(Card card) {
  // Without an underscore, find gives npos, and adding 1 wraps that to 0, so the whole name is
  // kept.
  std::string name = card.nameTexture();
  return text(name.substr(name.find('_') + 1), card.fRed() ? "_red" : "_black");
}

}  // namespace solitaireAssetManager_cpp

SolitaireAssetManager::SolitaireAssetManager(Autocleaner* owner, const std::string& txnameAtlasOfGame)
    : CancellableForAutoclean(owner), m_txman(make<Txman>(owner)) {
  m_txman->useAtlas(txnameAtlasOfGame);
  m_txman->useAtlas("games/solitaire/shared/shared");
}

void SolitaireAssetManager::onDispose() {
  m_txman->dispose();
  CancellableForAutoclean::onDispose();
}

std::string SolitaireAssetManager::getUrlNumber(Card card) {
  using namespace solitaireAssetManager_cpp;
  return text(kFolder, "large_", rankAndColor(card));
}

std::string SolitaireAssetManager::getSmallUrlNumber(Card card) {
  using namespace solitaireAssetManager_cpp;
  return text(kFolder, "small_", rankAndColor(card));
}

std::string SolitaireAssetManager::getUrlSuit(Card card) {
  std::string name = card.nameTexture();
  return text(solitaireAssetManager_cpp::kFolder, name.substr(0, name.find('_')));
}

std::string SolitaireAssetManager::getTextureCardBack() {
  // Each call picks anew, so a caller that wants the same back on several cards has to keep the
  // result.
  return SolitaireStatics::RG_CARD_BACKS[randomIndex(std::size(SolitaireStatics::RG_CARD_BACKS))];
}

Ref<DisplayObject> SolitaireAssetManager::getSpriteCardFront(SpriteXAbstract* sprite, Card card) {
  using namespace solitaireAssetManager_cpp;
  Ref<ImageX> blank = sprite->mkImage(text(kFolder, "blank_front")), large = sprite->mkImage(getUrlNumber(card));
  Ref<ImageX> rank = sprite->mkImage(getSmallUrlNumber(card)), suit = sprite->mkImage(getUrlSuit(card));
  // The cast keeps the symbol on whole units: with 145 units to spare, it starts at 72.
  large->setPosition(int(blank->width() - large->width()) / 2, int(blank->height() - large->height()) / 2);
  suit->setPosition(rank->width(), 0);

  auto front = make<glaze::QuadBatch>();
  // The blank goes in first, so that it lies beneath the symbols.
  front->add(*blank);
  front->add(*large);
  Matrix upper = Matrix::translation(kCorner.x, kCorner.y);
  // Turns the upper corner by half a circle, then shifts it back onto the card. With a blank of
  // 245 by 329, the corner (10, 6) becomes (-10, -6) and then (235, 323). The order matters, since
  // the rotation is about the origin.
  Matrix lower =
      upper.then(Matrix::rotation(std::numbers::pi)).then(Matrix::translation(blank->width(), blank->height()));
  for (Matrix corner : {upper, lower}) {
    front->add(*rank, rank->matrix().then(corner));
    front->add(*suit, suit->matrix().then(corner));
  }
  return front;
}

void SolitaireAssetManager::coinBeam(Autocleaner* owner, DisplayObject* dobSource, Point from,
                                     DisplayObject* dobDestination) {
  constexpr int32_t kDtickEmitting = 500;
  make<Coinbeam>(owner, dobSource, from.x, from.y, dobDestination)->startFor(kDtickEmitting);
}

}  // namespace solitaire
