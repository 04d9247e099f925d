#pragma once

#include "app/model_view/ViewArea.h"
#include "services/tweening/Tweener.h"

namespace leaderboard {

using namespace app;

// The direction in which something is sliding.
enum class Kslide { None, Up, Down };

// An area whose content can slide out over its upper edge, and in again.
class ViewSliding : public ViewArea, public Broadcast {
  Listeners m_listeners{this};

 public:
  ViewSliding(Autocleaner* owner, double width, double height);

  Listeners& listeners() override { return m_listeners; }
  const Prop prop_kslide = m_listeners.propNext();

  Container* content() const { return m_content; }
  // Slides the content out. It then takes no more touches.
  void slideUp() { slide(Kslide::Up, m_content->y(), -height()); }
  void slideDown() { slide(Kslide::Down, -height(), 0); }

 protected:
  void onDispose() override;

 private:
  void slide(Kslide kslide, double yFrom, double yTo);
  void setKslide(Kslide kslide);

  const Ref<Container> m_content = make<Container>();
  Kslide m_kslide = Kslide::None;
  Weak<Tweener> m_tweener;
};

}  // namespace leaderboard
