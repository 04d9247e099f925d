#pragma once

#include <vector>

#include "core/helpers/Delayer.h"
#include "platform/glaze/Container.h"

namespace services {
class Tweener;
}

namespace display {

class ImageX;
class Txman;

// Coins that fly one after the other from where they were won to the player's coin counter:
//
//   make<Coinbeam>(this, this, at.x, at.y)->startFor(800);
class Coinbeam : public virtual Object {
 public:
  // The counter, and the layer in which coins fly, for all beams that name none. Set by the shell.
  inline static Weak<glaze::DisplayObject> dobCoinDestDefault;
  inline static Weak<glaze::Container> dobcParentDefault;

  // They come from a point of the source, in its own coordinates, and fly to the origin of the destination.
  Coinbeam(Autocleaner* autocleaner, glaze::DisplayObject* dobSource, double xSource, double ySource,
           glaze::DisplayObject* dobCoinDest = nullptr, glaze::Container* dobcParent = nullptr);

  // So many milliseconds long; it ends by itself with the last coin that lands.
  void startFor(int32_t dtick);
  // Until it is stopped. What is in the air then still lands.
  void start();
  void stop();
  bool fEmitting() const { return m_fEmitting; }

 protected:
  void onDispose() override;

 private:
  struct Flight {
    Ref<ImageX> image;
    Ref<Tweener> tweener;
  };

  void finish();
  void emitCoin();
  void onLanded(Tweener* tweener);

  OwnedBy m_owner;
  Ref<Txman> m_txman;
  Ref<glaze::DisplayObject> m_dobSource, m_dobCoinDest;
  Ref<glaze::Container> m_dobcParent;
  const Point m_ptSource;
  std::vector<Flight> m_rgflight;
  Ref<Delayer> m_delayer;
  bool m_fEmitting = false, m_fFinishing = false;
};

}  // namespace display
