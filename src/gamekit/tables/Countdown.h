#pragma once

#include "display/SpriteX.h"

namespace glaze {
class QuadBatch;
class Texture;
}  // namespace glaze

namespace gamekit {

// Shows how much of a time is left: green, then yellow, then red. It is either told the share, or runs by itself. Its
// pictures are in the manifest "games/shared".
class SpriteCountdown : public SpriteX {
 public:
  double share() const { return m_share; }
  // Shows a share from 1, full, to 0. Values outside are clamped.
  void setShare(double share);
  // Runs from the share that is left down to 0.
  void run(int32_t dtickLeft, int32_t dtickWhole);
  void stop();
  NumberField number(std::string_view name) override;

 protected:
  SpriteCountdown(Autocleaner* owner, Txman* txman);
  void onDispose() override;
  virtual void show(double share, uint32_t color) = 0;

  // A white disc. Bars and rings are made of it and of its halves, so that all their ends are round.
  glaze::Texture* const m_dot;

 private:
  double m_share = -1;
  Weak<Tweener> m_tweener;
};

// A countdown as a horizontal bar. Its origin is its top left corner.
class BarCountdown final : public SpriteCountdown {
 public:
  BarCountdown(Autocleaner* owner, Txman* txman, double width, double height);
  ~BarCountdown() override;

 private:
  void show(double share, uint32_t color) override;

  const double m_width, m_height;
  Ref<glaze::QuadBatch> m_fill;
};

// A countdown as a ring around its origin, which empties clockwise from the top.
class RingCountdown final : public SpriteCountdown {
 public:
  RingCountdown(Autocleaner* owner, Txman* txman, double radius, double thickness);
  ~RingCountdown() override;

 private:
  void show(double share, uint32_t color) override;

  const double m_radius, m_thickness;
  Ref<glaze::QuadBatch> m_fill;
};

}  // namespace gamekit
