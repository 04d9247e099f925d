#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class SpriteRow;
}

namespace shell {

class MavMiniprofile;

// A player's card. It closes when the player turns to something else, unless that is a purchase of its own.
class ViewMiniprofile : public SpriteView {
 public:
  // Of the model's kind, in the model's parent or else in the shell's view, and wholly within that.
  static Ref<DisplayObject> show(SpriteView* viewShell, MavMiniprofile* mav);

  double width() const override { return kWidth; }
  double height() const override { return m_height; }

 protected:
  static constexpr double kWidth = 1000, kMargin = 44, kWidthInner = kWidth - 2 * kMargin, kYBody = 310;

  ViewMiniprofile(Autocleaner* owner, MavMiniprofile* mav, double height);
  // What is said of the player below his level.
  virtual FString stStanding() const = 0;
  void buildHeader();

 private:
  const Ref<MavMiniprofile> m_mav;
  const double m_height;
  Ref<SpriteRow> m_header;
};

}  // namespace shell
