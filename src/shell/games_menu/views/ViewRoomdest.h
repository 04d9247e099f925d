#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

class MavRoomdest;

// The tile of a game or place: its picture with star and lock, and below it the name, and optionally bets and
// description.
class ViewRoomdest : public SpriteView {
 public:
  enum class Caption { None, Name, Description, Details };
  static double heightOf(double width, Caption caption);

  ViewRoomdest(Autocleaner* owner, MavRoomdest* mav, double width, Caption caption);

  double width() const override { return m_width; }

 private:
  void addCaption(Caption caption);
  void onFavorite();
  void onLock();

  const Ref<MavRoomdest> m_mav;
  const double m_width;
  const Ref<Container> m_face = make<Container>();  // grows while the mouse is over it
  Ref<ImageX> m_picture, m_star;
  Ref<DisplayObject> m_lock;
};

}  // namespace shell
