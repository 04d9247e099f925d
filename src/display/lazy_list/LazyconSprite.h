#pragma once

#include "platform/glaze/Container.h"

namespace display {

class Lazyscroll;

// The area in which a list shows its entries. It is as large as it was told, whatever lies in it, and shows nothing
// beyond that.
class LazyconSprite : public glaze::Container {
 public:
  double width() const override { return m_width; }
  double height() const override { return m_height; }
  void resize(double width, double height);
  // The rectangle to which entries are clipped, where it isn't the area itself.
  const std::optional<Rect>& rcClipOverride() const { return m_rcClipOverride; }
  void setRcClipOverride(const std::optional<Rect>& rcClip);

 private:
  friend class Lazyscroll;

  void clip();

  double m_width = 0, m_height = 0;
  std::optional<Rect> m_rcClipOverride;
  Lazyscroll* m_lazyscroll = nullptr;  // the layout engine that fills the area
};

}  // namespace display
