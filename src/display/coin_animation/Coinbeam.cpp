#include "display/coin_animation/Coinbeam.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "services/tweening/Tweener.h"

namespace display {

Coinbeam::Coinbeam(Autocleaner* autocleaner, glaze::DisplayObject* dobSource, double xSource, double ySource,
                   glaze::DisplayObject* dobCoinDest, glaze::Container* dobcParent)
    : m_txman(make<Txman>(autocleaner)),
      m_dobSource(dobSource),
      m_dobCoinDest(dobCoinDest ? dobCoinDest : dobCoinDestDefault.get()),
      m_dobcParent(dobcParent ? dobcParent : dobcParentDefault.get()),
      m_ptSource{xSource, ySource} {
  Assert::check(bool(m_dobCoinDest),
                "Invalid dobCoinDest - If the shell is not yet initialized then you must specify your own "
                "destination.");
  Assert::check(bool(m_dobcParent),
                "Invalid dobcParent - If the shell is not yet initialized then you must specify your own parent "
                "container.");
  m_owner.enter(autocleaner, this);  // the beam's textures end after it, since their handle was entered first
}

void Coinbeam::onDispose() {
  stop();
  for (const Flight& flight : std::exchange(m_rgflight, {})) {
    flight.tweener->dispose();
    flight.image->removeFromParent(true);
  }
  m_txman->dispose();
  m_dobSource = m_dobCoinDest = nullptr;
  m_dobcParent = nullptr;
  m_owner.leave();
}

void Coinbeam::startFor(int32_t dtick) {
  start();
  after(m_owner.get(), dtick, {this, &Coinbeam::finish});
}

void Coinbeam::finish() {
  stop();
  m_fFinishing = true;
  if (m_rgflight.empty()) dispose();
}

void Coinbeam::start() {
  if (m_fEmitting || fDisposed() || !m_dobCoinDest || !m_dobcParent) return;
  m_fEmitting = true;
  emitCoin();
}

void Coinbeam::stop() {
  m_fEmitting = false;
  cancelAndClear(m_delayer);
}

void Coinbeam::emitCoin() {
  constexpr int32_t kdtickBetween = 75;
  constexpr double kdtickPerUnit = 0.5;
  Point from = m_dobcParent->stageToLocal(m_dobSource->localToStage(m_ptSource));
  Point to = m_dobcParent->stageToLocal(m_dobCoinDest->localToStage({0, 0}));
  Ref<ImageX> image = m_txman->createImage("shared/icons/coin_medium");
  image->setPosition(from.x, from.y);
  image->setTouchable(false);
  m_dobcParent->addChild(image);

  int32_t dtick = int32_t(std::hypot(to.x - from.x, to.y - from.y) * kdtickPerUnit);
  Ref<Tweener> tweener = Tweener::mk(m_owner.get(), image, dtick, &EasingSine::easeIn);
  tweener->tweenTo("x", to.x)->tweenTo("y", to.y)->setComplete({this, &Coinbeam::onLanded});
  m_rgflight.push_back({image, tweener});
  tweener->start();
  m_delayer = Delayer::call(kdtickBetween, {this, &Coinbeam::emitCoin});
}

void Coinbeam::onLanded(Tweener* tweener) {
  auto flight = std::find_if(m_rgflight.begin(), m_rgflight.end(),
                             [&](const Flight& flight) { return flight.tweener == tweener; });
  if (flight == m_rgflight.end()) return;
  Ref<ImageX> image = flight->image;
  m_rgflight.erase(flight);
  m_txman->destroy(image->texture());
  image->removeFromParent(true);
  if (m_fFinishing && m_rgflight.empty()) dispose();
}

}  // namespace display
