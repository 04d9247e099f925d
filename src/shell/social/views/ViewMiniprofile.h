#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class SpriteRow;
}

namespace shell {

class MavMiniprofile;

// A player's card. It closes on a click outside or Escape, but not for a purchase that was started from it.
class ViewMiniprofile : public SpriteView {
 public:
  // Shows the card for a model, in the model's parent or else in the shell's view. It is placed wholly within the
  // shell.
  static Ref<DisplayObject> show(SpriteView* viewShell, MavMiniprofile* mav);

  double width() const override { return kWidth; }
  double height() const override { return m_height; }

 protected:
  static constexpr double kWidth = 1000, kMargin = 44, kWidthInner = kWidth - 2 * kMargin, kYBody = 310;

  ViewMiniprofile(Autocleaner* owner, MavMiniprofile* mav, double height);
  // The line about the player below his level.
  virtual FString stStanding() const = 0;
  void buildHeader();

 private:
  const Ref<MavMiniprofile> m_mav;
  const double m_height;
  Ref<SpriteRow> m_header;
};

}  // namespace shell
