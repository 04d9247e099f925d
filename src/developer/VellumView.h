#pragma once

#include <string_view>

#include "display/text_rendering/Label.h"
#include "platform/glaze/Touch.h"

namespace developer {

// The base of the developers' panels and of their parts. They stand on the stage above the game, and are made of
// rectangles and the machine's own typefaces: nothing need be loaded, and they work whatever state the game is in.
class VellumView : public glaze::Container {
 public:
  static const Ktypeface Courier;

  static BuilderStyleText styleText(const Ktypeface* ktypeface, double size, uint32_t color);
  // One line, in the middle of a row of that height.
  static Ref<LabelString> buildText(std::string_view st, BuilderStyleText style, double height);
  // A rectangle with a text in its middle.
  static Ref<VellumView> buildButton(std::string_view st, BuilderStyleText style, double width, double height,
                                     uint32_t colorBg, const Callback<void()>& functionClick = nullptr,
                                     double alphaBg = 1);

  void add(DisplayObject* dob, double x, double y);
  void fillRect(const Rect& rc, uint32_t color, double alpha = 1);
  // An outline, one unit thick.
  void drawRect(const Rect& rc, uint32_t color);

  // From now on it is one button, which calls back when the pointer is released over it.
  void actAsButton(const Callback<void(const glaze::TouchEvent&)>& functionClick);

 private:
  void onPointer(glaze::TouchEvent& event);

  Callback<void(const glaze::TouchEvent&)> m_functionClick;
};

}  // namespace developer
