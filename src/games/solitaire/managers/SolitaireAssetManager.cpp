#include "games/solitaire/managers/SolitaireAssetManager.h"

#include <numbers>

#include "core/helpers/PRandom.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"

namespace solitaire {
namespace solitaire_asset_manager_cpp {

constexpr std::string_view kFolder = "games/solitaire/shared/cards/";
constexpr Point kCornerUpper{25, 25}, kCornerLower{220, 304};
constexpr double kGapToSuit = 5;

// "q_red"
std::string rankAndColor(Card card) {
  std::string name = card.nameTexture();
  return text(name.substr(name.find('_') + 1), card.fRed() ? "_red" : "_black");
}

}  // namespace solitaire_asset_manager_cpp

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
  using namespace solitaire_asset_manager_cpp;
  return text(kFolder, "large_", rankAndColor(card));
}

std::string SolitaireAssetManager::getSmallUrlNumber(Card card) {
  using namespace solitaire_asset_manager_cpp;
  return text(kFolder, "small_", rankAndColor(card));
}

std::string SolitaireAssetManager::getUrlSuit(Card card) {
  std::string name = card.nameTexture();
  return text(solitaire_asset_manager_cpp::kFolder, name.substr(0, name.find('_')));
}

std::string SolitaireAssetManager::getTextureCardBack() {
  return SolitaireStatics::RG_CARD_BACKS[randomIndex(std::size(SolitaireStatics::RG_CARD_BACKS))];
}

Ref<DisplayObject> SolitaireAssetManager::getSpriteCardFront(SpriteXAbstract* sprite, Card card) {
  using namespace solitaire_asset_manager_cpp;
  Ref<ImageX> blank = sprite->mkImage(text(kFolder, "blank_front")), large = sprite->mkImage(getUrlNumber(card));
  Ref<ImageX> rank = sprite->mkImage(getSmallUrlNumber(card)), suit = sprite->mkImage(getUrlSuit(card));
  large->setPosition(int(blank->width() - large->width()) / 2, int(blank->height() - large->height()) / 2);
  suit->setPosition(int(rank->width() - suit->width()) / 2, rank->height() + kGapToSuit);

  auto front = make<glaze::QuadBatch>();
  front->add(*blank);
  front->add(*large);
  for (Matrix corner : {Matrix::translation(kCornerUpper.x, kCornerUpper.y),
                        Matrix::rotation(std::numbers::pi).then(Matrix::translation(kCornerLower.x, kCornerLower.y))}) {
    front->add(*rank, rank->matrix().then(corner));
    front->add(*suit, suit->matrix().then(corner));
  }
  return front;
}

void SolitaireAssetManager::coinBeam(Autocleaner* owner, DisplayObject* dobSource, Point from,
                                     DisplayObject* dobDestination) {
  constexpr int32_t kDtickEmitting = 500, kDtickAllLanded = 2500;
  auto beam = make<Coinbeam>(owner, dobSource, from.x, from.y, dobDestination);
  beam->start();
  after(owner, kDtickEmitting, {beam.get(), &Coinbeam::stop});
  after(owner, kDtickAllLanded, {beam.get(), [](Coinbeam* landed) { landed->dispose(); }});
}

}  // namespace solitaire
