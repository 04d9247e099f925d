#pragma once

#include <string_view>

#include "display/text_rendering/Label.h"
#include "platform/glaze/Touch.h"

namespace developer {

// The base of the developers' panels and of their parts. They are shown on the stage above the game, and consist of
// rectangles and texts in the machine's own typefaces. So they need nothing to be loaded, and work in whatever state
// the game is.
class VellumView : public glaze::Container {
 public:
  static const Ktypeface Courier;

  static BuilderStyleText styleText(const Ktypeface* ktypeface, double size, uint32_t color);
  // A line of text, centred in a row of that height.
  static Ref<LabelString> buildText(std::string_view st, BuilderStyleText style, double height);
  // A rectangle with a centred text. With a function it is a button.
  static Ref<VellumView> buildButton(std::string_view st, BuilderStyleText style, double width, double height,
                                     uint32_t colorBg, const Callback<void()>& functionClick = nullptr,
                                     double alphaBg = 1);

  void add(DisplayObject* dob, double x, double y);
  void fillRect(const Rect& rc, uint32_t color, double alpha = 1);
  // Adds an outline, one unit thick.
  void drawRect(const Rect& rc, uint32_t color);

  // Makes this view a button, which calls back when the pointer is released over it.
  void actAsButton(const Callback<void(const glaze::TouchEvent&)>& functionClick);

 private:
  void onPointer(glaze::TouchEvent& event);

  Callback<void(const glaze::TouchEvent&)> m_functionClick;
};

}  // namespace developer
