#pragma once

#include "app/model_view/SpriteView.h"

namespace app {

// A view that fills an area of the screen: it reports that size, whatever it holds.
class ViewArea : public SpriteView {
 public:
  double width() const override { return m_width; }
  double height() const override { return m_height; }

 protected:
  ViewArea(Autocleaner* owner, double width, double height) : SpriteView(owner), m_width(width), m_height(height) {}

 private:
  const double m_width, m_height;
};

}  // namespace app
