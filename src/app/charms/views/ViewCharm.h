#pragma once

#include "app/model_view/SpriteView.h"

namespace server {
class Charm;
class Kstarrate;
}  // namespace server

namespace app {

class SpriteDefCharm;

// A charm that the player owns: its picture, name and stars, how full it is, and the number of pieces in its stack. It
// takes no touches, and needs the shell's textures.
class ViewCharm : public SpriteView {
 public:
  // Where each part is shown. A part without room, such as the name, is left out.
  struct Layout {
    Rect rcPicture, rcName, rcStars, rcGauge;
  };

  // Adds the stars of that rating, centred in the rectangle.
  static void addStars(SpriteXAbstract* sprite, const Kstarrate* kstarrate, const Rect& rect);

  ViewCharm(Autocleaner* owner, Charm* charm, const Layout& layout);

  SpriteDefCharm* picture() const { return m_picture; }
  void setGaugeVisible(bool fVisible) { m_gauge->setVisible(fVisible); }

 private:
  void onKind();
  void onState();

  const Ref<Charm> m_charm;
  const Layout m_layout;
  Ref<SpriteXAbstract> m_kind;  // what depends on the kind of charm, which only a revive changes
  Ref<SpriteDefCharm> m_picture;
  const Ref<Container> m_gauge = make<Container>(), m_fill = make<Container>();
  Ref<SpriteSlice> m_plateCount;
  Ref<LabelString> m_labelPercent, m_labelCount;
};

}  // namespace app
