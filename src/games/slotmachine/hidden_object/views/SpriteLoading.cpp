/*
 * Builds the loading screen from a tiled background, a glow, a logo and a bar, all in the
 * constructor. Afterwards only the bar changes: setProgress() cuts its filling to a share of the
 * size measured at the start.
 */
#include "games/slotmachine/hidden_object/views/SpriteLoading.h"

#include <algorithm>
#include <cmath>

#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"

namespace slotmachine::hidden {

SpriteLoading::SpriteLoading(Autocleaner* owner) : SpriteView(owner) {
  constexpr Rect kAll{0, 0, SHOStatics::GLAZE_WIDTH, SHOStatics::GLAZE_HEIGHT};
  constexpr double kOverlap = 3;
  txman()->useAtlas(tx("loading/murdermysteryloading"));
  setClipRect(kAll);

  auto tiles = make<glaze::QuadBatch>();
  Ref<ImageX> tile = mkImage(tx("loading/loadingbgtile"));
  // The tiles overlap by 3 to leave no seams, so a tile 256 wide is repeated every 253. The
  // minimum of 50 keeps the loops from running forever if an image is 3 wide or less.
  for (double x = 0; x < kAll.width; x += std::max(tile->width() - kOverlap, 50.)) {
    for (double y = 0; y < kAll.height; y += std::max(tile->height() - kOverlap, 50.)) {
      tile->setPosition(std::trunc(x), std::trunc(y));
      tiles->add(*tile);
    }
  }
  addChild(tiles);

  Ref<ImageX> shine = mkImage(tx("loading/loadingshine")), logo = mkImage(tx("loading/mm_logo"));
  for (ImageX* image : {shine, logo}) {
    image->alignPivot();
    image->setPosition(kAll.center().x, kAll.center().y);
    addChild(image);
  }
  shine->setScale(kAll.height / shine->height());
  shine->setAlpha(0.4);

  m_bar->addChild(mkImage(tx("loading/barback")));
  m_bar->setPosition((kAll.width - m_bar->width()) / 2, (kAll.height - m_bar->height()) * 7 / 8);
  m_fill->addChild(mkImage(tx("loading/bar")));
  // The full size is taken before the first setProgress() clips the filling, as every later share
  // refers to it.
  m_rcFill = m_fill->getBounds();
  m_fill->setPosition(48, 33);
  m_bar->addChild(m_fill);
  addChild(m_bar);
  setProgress(0.15);
}

void SpriteLoading::setProgress(double share) {
  // Clipping keeps the picture undistorted: with a width of 800, a share of 0.15 shows the left
  // 120.
  m_fill->setClipRect(Rect{0, 0, m_rcFill.width * share, m_rcFill.height});
}

}  // namespace slotmachine::hidden
