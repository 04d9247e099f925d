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
  // The coin counter and the layer in which coins fly, for beams that name none. The shell sets both.
  inline static Weak<glaze::DisplayObject> dobCoinDestDefault;
  inline static Weak<glaze::Container> dobcParentDefault;

  // The coins start at a point of the source, in its own coordinates, and fly to the origin of the destination.
  Coinbeam(Autocleaner* autocleaner, glaze::DisplayObject* dobSource, double xSource, double ySource,
           glaze::DisplayObject* dobCoinDest = nullptr, glaze::Container* dobcParent = nullptr);

  // Sends coins for so many milliseconds. The beam ends by itself when the last one lands.
  void startFor(int32_t dtick);
  // Sends coins until the beam is stopped. Those in the air then still land.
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
