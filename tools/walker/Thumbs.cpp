#include "tools/walker/Thumbs.h"

#include <cmath>
#include <set>

#include "base/Text.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/text_rendering/LabelBase.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/TextEditor.h"
#include "platform/glaze/Thumb.h"
#include "platform/text/TextFormat.h"
#include "tools/walker/Screen.h"

namespace walker {

namespace thumbs_cpp {

constexpr double kWidth = 1280, kLeastLetters = 14.5, kLeastControl = 56, kTolerance = 3;

glaze::DisplayObject* controlAround(glaze::DisplayObject* dob) {
  while (dob && dob->pointerShape() == platform::PointerShape::Arrow) dob = dob->parent();
  return dob;
}

double sizeOf(const display::LabelBase& label) {
  Matrix matrix = label.worldMatrix();
  return label.styleText()->buildVellumTextformat(1).size * std::hypot(matrix.c, matrix.d);
}

// Whether a part of the label's text lies outside its box, and so isn't shown. The empty space of a line may hang over.
bool fCutOff(const display::LabelBase& label) {
  Rect rc = label.rcTextBounds();
  double hangover = label.styleText()->size() / 2;
  return (!label.fAutosizeHeight() && rc.height > label.heightLayout() + hangover) ||
         (!label.fAutosizeWidth() && rc.width > label.widthLayout() + 2);
}

// The length of the line through a point, in the direction of `step`, on which a finger presses the control.
double reachOf(const glaze::DisplayObject* control, glaze::Stage& stage, Point from, Point step) {
  double result = 0;
  for (double sign : {-1., 1.}) {
    for (int i = 1; i * step.x + i * step.y <= kLeastControl * stage.stageWidth() / kWidth; ++i) {
      Point at{from.x + sign * i * step.x, from.y + sign * i * step.y};
      if (controlAround(stage.hitTest(glaze::aimOfFinger(stage, at), true)) != control) break;
      result += step.x + step.y;
    }
  }
  return result;
}

// Whether a finger can do without the control: a field that has the focus, or one of a list, which is dragged by its
// content. That also brings the rest of a row that is cut off.
bool fSpared(const glaze::DisplayObject* control) {
  if (dynamic_cast<const glaze::TextEditor*>(control)) return true;
  Rect rc = control->boundsThrough(control->worldMatrix());
  for (const glaze::DisplayObject* dob = control; dob; dob = dob->parent()) {
    if (dynamic_cast<const display::Scrollbar*>(dob)) return true;
    const auto* container = dynamic_cast<const glaze::Container*>(dob);
    if (!container || !container->clipRect()) continue;
    Rect seen = rc.intersection(container->worldMatrix().apply(*container->clipRect()));
    if (seen.width < 0.9 * rc.width || seen.height < 0.9 * rc.height) return true;
  }
  return false;
}

}  // namespace thumbs_cpp

std::string listSmall(glaze::Engine& engine, const Screen& screen) {
  using namespace thumbs_cpp;
  std::string result;
  auto tell = [&](const Thing& thing, const std::string& stWhat) {
    Point at = engine.windowToStage(thing.rc.center());
    result += text("  ", std::lround(at.x), ",", std::lround(at.y), "  ", stWhat, "  ", thing.toString(), "\n");
  };
  std::set<glaze::DisplayObject*> seen;
  for (const Thing& thing : screen.things()) {
    glaze::Stage& stage = *thing.dob->stage();  // the overlay is measured in window pixels
    double unit = stage.stageWidth() / kWidth;
    if (auto* label = dynamic_cast<display::LabelBase*>(thing.dob); label && thing.kind == Thing::Text) {
      if (fCutOff(*label)) tell(thing, "cut off");
      if (double size = sizeOf(*label) / unit; size < kLeastLetters) tell(thing, text("letters ", std::lround(size)));
    }
    glaze::DisplayObject* control = thing.kind == Thing::Object ? nullptr : controlAround(thing.dob);
    if (!control || screen.aim(thing).reach != Screen::Reach::Button || !seen.insert(control).second ||
        fSpared(control))
      continue;
    Point at = screen.aim(thing).at;
    if (&stage == &engine.stage()) at = engine.windowToStage(at);
    double width = reachOf(control, stage, at, {unit, 0}) / unit,
           height = reachOf(control, stage, at, {0, unit}) / unit;
    if (std::min(width, height) < kLeastControl - kTolerance) {
      tell(thing, text("control ", std::lround(width), "x", std::lround(height)));
    }
  }
  return result.empty() ? "  (nothing)\n" : result;
}

}  // namespace walker
