#pragma once

#include <optional>
#include <vector>

#include "platform/glaze/DisplayObject.h"

namespace glaze {
class GpuTexture;
}

namespace avatar {

class Person;

// Shows a person on the display list, in the person's coordinates. It has no children to keep in step: each frame it
// draws the sprites of the person's parts where the person has them, and has them drawn at the resolution that the
// screen needs.
class SpritePersonGpu : public glaze::DisplayObject {
 public:
  explicit SpritePersonGpu(Person* person);

  // Draws the parts for this matrix from the person to the screen's pixels. Returns false while there is nothing to
  // show: when many people arrive at once, it takes some frames until it is this one's turn.
  bool prepare(const Matrix& toPixels);

  Rect boundsThrough(const Matrix& matrix) const override;
  DisplayObject* hitTest(Point point, bool fForTouch) override;
  void draw(glaze::Painter& painter) override;

 protected:
  ~SpritePersonGpu() override;
  void onDispose() override;

 private:
  struct Placed {
    Ref<DisplayObject> sprite;
    Matrix matrix;
  };

  void onRendered();
  void onFrame();
  void chooseFineness(double pixelsPerUnitShown);
  void drawPicture(glaze::Painter& painter);
  void drawJoints(glaze::Painter& painter);

  const Ref<Person> m_person;
  double m_pixelsPerUnit = 0;
  std::optional<uint32_t> m_colorGlow;
  mutable std::optional<Rect> m_bounds;
  // The picture of an animation that is played from pictures.
  Ref<glaze::GpuTexture> m_texturePicture;
  std::vector<Placed> m_rgplaced, m_rgplacedNext;
  bool m_fBehind = false;  // set when there was no time to draw all that has changed
};

}  // namespace avatar
