/*
 * Measures, fits, moves and finds display objects. Sizes are changed through the scale, so the
 * fitting functions multiply the scale that an object already has. Conversions to window pixels go
 * from the object to the stage and from there through the engine, except on the overlay, where the
 * second step falls away. Snapping runs that path forth, rounds, and runs it back.
 */
#include "display/layout/HelperDob.h"

#include <algorithm>
#include <cmath>

#include "core/broadcasting/Broadcast.h"
#include "core/debugging/Output.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/Thumb.h"
#include "display/text_rendering/LabelBase.h"
#include "platform/glaze/Stage.h"
#include "platform/text/TextFormat.h"

namespace display {

using glaze::Container;
using glaze::DisplayObject;

namespace helperDob_cpp {

// The object's property of that name; empty if it has none.
KeptValue propertyOf(DisplayObject* dob, std::string_view stProperty) {
  // An unnamed object counts as having no name at all, so a search goes on into its children.
  if (stProperty == "name") return dob->name().empty() ? Value() : Value(dob->name());
  // Declared members come before the plain numbers, so a member named like a number hides it.
  if (auto* broadcast = dynamic_cast<Broadcast*>(dob)) {
    const ModelMember* member = broadcast->listeners().model()->find(stProperty);
    if (member) return reflection::read(*broadcast, *member);
  }
  NumberField number = dob->number(stProperty);
  return number ? Value(number.get()) : Value();
}

// Whether the object is on the overlay, whose units are window pixels.
bool fOnOverlay(const DisplayObject* dob) {
  return dob->stage() == &HelperGlazeInit::instance()->engine()->overlay();
}

constexpr double kNarrowest = 0.75;

// Letters of this width still look like themselves. They are narrower than those of the layout, so fewer lines may do.
void breakForNarrowLetters(LabelBase& label) {
  // A width of 300 is tried as 400, which 0.75 brings back to 300. If that saves no height, the
  // old width returns, since narrow letters would gain nothing.
  double width = label.widthLayout(), height = label.heightLayout();
  label.setWidthLayout(width / kNarrowest);
  if (label.heightLayout() >= height) label.setWidthLayout(width);
}

// Gives a shrunk text back some of its size, so that it can be read on a phone. Its letters may get narrow, and the
// empty space of its lines may hang over.
void keepLegible(LabelBase& label, double widthMost, double heightMost) {
  constexpr double kEmpty = 0.3;
  // The least scale at which letters keep their legible size; the cap of 1 keeps small print from
  // being enlarged.
  double size = label.styleText()->buildVellumTextformat(1).size, least = std::min(1., leastLetters() / size);
  if (least <= label.scaleY()) return;
  // Computed anew at each call, because breaking the lines changes the height. With letters of 20
  // in a layout 106 high, 6 units are taken as empty, so a box of 50 gives 0.5.
  auto scaleHeight = [&] { return heightMost < 0 ? 1 : heightMost / (label.heightLayout() - kEmpty * size); };
  if (scaleHeight() < least && !label.fAutosizeWidth()) {
    // Must be fixed before the lines are broken anew, as that may widen the layout and the label
    // would then outgrow its old width.
    if (widthMost < 0) widthMost = label.widthLayout();
    breakForNarrowLetters(label);
  }
  double scaleWidth = widthMost < 0 ? 1 : widthMost / label.widthLayout();
  // Never falls below the scale that the label came with. If the width allows 0.5, the height may
  // go up to 0.5 / 0.75 = 0.67, so that letters get no narrower than three quarters of their
  // shape.
  double scale = std::max(label.scaleY(), std::min({least, scaleWidth / kNarrowest, scaleHeight()}));
  label.setScaleX(std::min(scale, scaleWidth));
  label.setScaleY(scale);
}

}  // namespace helperDob_cpp

void HelperDob::scaleToFit(DisplayObject* dob, double width, double height) {
  double widthDob = dob->width(), heightDob = dob->height();
  // Takes the side that limits more, comparing by products instead of quotients. For 200 by 100 in
  // a box of 100 by 80, 200 * 80 isn't less than 100 * 100, so the width decides and the factor is
  // 0.5.
  bool fToHeight = width < 0 || (height >= 0 && widthDob * height < width * heightDob);
  double factor = fToHeight ? height / heightDob : width / widthDob;
  // There is nothing to do if neither length sets a limit, or the object has no size. A box of size 0, as there may be
  // for a moment while a screen is laid out, leaves the object alone: from scale 0 there is no way back.
  if ((width < 0 && height < 0) || !std::isfinite(factor) || factor == 0) return;
  dob->setScaleX(dob->scaleX() * factor);
  dob->setScaleY(dob->scaleY() * factor);
}

void HelperDob::shrinkToFit(DisplayObject* dob, double width, double height) {
  // The smaller of box and object makes a factor of at most 1, while a negative length stays
  // negative and so sets no limit.
  scaleToFit(dob, std::min(dob->width(), width), std::min(dob->height(), height));
  if (auto* label = dynamic_cast<LabelBase*>(dob)) helperDob_cpp::keepLegible(*label, width, height);
}

void HelperDob::addFitted(Container* dobc, DisplayObject* dob, const Rect& rect) {
  shrinkToFit(dob, rect.width, rect.height);
  // Centred only after shrinking, since the size has changed; rounded down to whole units of the
  // container.
  dob->setPosition(std::floor(rect.center().x - dob->width() / 2), std::floor(rect.center().y - dob->height() / 2));
  dobc->addChild(dob);
}

void HelperDob::moveToParent(DisplayObject* dob, Container* dobcNewParent) {
  Assert::check(dob->parent(), "Display object does not currently have a parent");
  Assert::check(dobcNewParent != dob, "Cannot add display object to itself");
  bool fInside = dobcNewParent != dob && fHasAncestor(dobcNewParent, dob);
  Assert::check(!fInside, "We cannot make one of our children our new parent");
  // Repeats the conditions of the checks, because a failed check may merely be logged and the code
  // goes on.
  if (!dob->parent() || dobcNewParent == dob || fInside || dob->parent() == dobcNewParent) return;
  Point from = dob->parent()->localToStage({dob->x(), dob->y()});
  // A second point 100 units away shows how the scales of the two parents differ. If those 100
  // units measure 200 in the new parent, the object's scale is doubled.
  Point to = dob->parent()->localToStage({dob->x() + 100, dob->y() + 100});
  Point fromThere = dobcNewParent->stageToLocal(from), toThere = dobcNewParent->stageToLocal(to);
  dob->setScaleX(dob->scaleX() * (toThere.x - fromThere.x) / 100);
  dob->setScaleY(dob->scaleY() * (toThere.y - fromThere.y) / 100);
  dob->setPosition(fromThere.x, fromThere.y);
  dobcNewParent->addChild(dob);
}

bool HelperDob::fHasAncestor(const DisplayObject* dob, const DisplayObject* dobAncestor) {
  const DisplayObject* parent = dob->parent();
  while (parent && parent != dobAncestor) parent = parent->parent();
  // Null if the top was reached without a match. The object isn't its own ancestor.
  return parent;
}

bool HelperDob::fHasUntouchableAncestor(const DisplayObject* dob) {
  const DisplayObject* parent = dob->parent();
  while (parent && parent->fTouchable()) parent = parent->parent();
  return parent;
}

bool HelperDob::fVisibleWithVisibleParent(DisplayObject* dob) {
  if (!dob->stage()) return false;
  while (dob->parent() && dob->fVisibleArea()) dob = dob->parent();
  // The climb stops early at a hidden object, which still has a parent; only a fully visible chain
  // ends at the top.
  return !dob->parent();
}

bool HelperDob::fClickReaches(const Container* dobc) {
  glaze::Stage* stage = dobc->stage();
  // A hit on something inside the container counts as well, so a button's label doesn't get in the
  // way of the button.
  return stage && dobc->contains(stage->hitTest(dobc->localToStage({dobc->width() / 2, dobc->height() / 2}), true));
}

bool HelperDob::fRotated(const DisplayObject* dob) {
  while (dob && dob->rotation() == 0) dob = dob->parent();
  return dob;
}

DisplayObject* HelperDob::findByProperty(const Container* dobc, std::string_view stProperty, const Value& value,
                                         bool fStrict) {
  // Later children are drawn above earlier ones, hence the backward order. Each child is compared
  // before its own children are searched.
  for (int ichild = dobc->cchild() - 1; ichild >= 0; --ichild) {
    DisplayObject* child = dobc->childAt(ichild);
    if (child->fDisposed()) continue;
    KeptValue property = helperDob_cpp::propertyOf(child, stProperty);
    if (property.value() && property.value() == value) {
      if (!fStrict || property.value().kind() == value.kind()) return child;
      continue;
    }
    const Container* container = child->asContainer();
    DisplayObject* found = container ? findByProperty(container, stProperty, value, fStrict) : nullptr;
    if (found) return found;
  }
  return nullptr;
}

Point HelperDob::globalToNativeStage(Point global) {
  return HelperGlazeInit::instance()->engine()->stageToWindow(global);
}

Point HelperDob::nativeStageToGlobal(Point native) {
  return HelperGlazeInit::instance()->engine()->windowToStage(native);
}

Point HelperDob::computeNativeStagePoint(const DisplayObject* dob, Point local) {
  Point global = dob->localToStage(local);
  return helperDob_cpp::fOnOverlay(dob) ? global : globalToNativeStage(global);
}

Point HelperDob::computeLocalFromNativeStage(const DisplayObject* dob, Point native) {
  return dob->stageToLocal(helperDob_cpp::fOnOverlay(dob) ? native : nativeStageToGlobal(native));
}

Rect HelperDob::computeNativeStageRectangle(const DisplayObject* dob, const Rect& rcLocal) {
  Point from = computeNativeStagePoint(dob, {rcLocal.x, rcLocal.y});
  // Converts two opposite corners and takes their distance as the size.
  Point to = computeNativeStagePoint(dob, {rcLocal.right(), rcLocal.bottom()});
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

double HelperDob::computeNativeScale(const DisplayObject* dob) {
  HelperGlazeInit* init = HelperGlazeInit::instance();
  // Callers may ask before the engine exists; a unit then counts as one pixel.
  if (!init || !init->engine()) return 1;
  glaze::Engine& engine = *init->engine();
  double pctStage = engine.viewport().height / engine.stage().stageHeight();
  // Written this way round so that NaN, as from 0 / 0, is caught along with 0. A viewport 540 high
  // for a stage of 1080 gives 0.5.
  if (!(pctStage > 0)) pctStage = 1;
  if (!dob || !dob->stage()) return pctStage;
  const Matrix& matrix = dob->worldMatrix();
  // The larger scale counts: an object that unfolds from a flat scale is drawn for its full size.
  double scale = std::max(std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d));
  return helperDob_cpp::fOnOverlay(dob) ? scale : scale * pctStage;
}

Point HelperDob::computeSnapToPixelPositionForPoint(const DisplayObject* dobParent, Point at) {
  Point native = computeNativeStagePoint(dobParent, at);
  // Halves go up: 10.5 becomes 11 and -2.5 becomes -2.
  return computeLocalFromNativeStage(dobParent, {std::floor(native.x + 0.5), std::floor(native.y + 0.5)});
}

Point HelperDob::computeSnapToPixelPositionForDob(const DisplayObject* dob) {
  // Needs an object with a parent, whose units the result is in.
  return computeSnapToPixelPositionForPoint(dob->parent(), {dob->x(), dob->y()});
}

void HelperDob::snapToPixel(DisplayObject* dob, bool fSnapWidthAndHeight) {
  if (!dob->parent()) return;
  Point at = computeSnapToPixelPositionForDob(dob);
  dob->setPosition(at.x, at.y);
  if (!fSnapWidthAndHeight) return;
  // Rounds the far corner and not the size, so that both edges lie on pixels. At one pixel per
  // unit, x 10.4 moves to 10, and a width of 20.3 ends at 30, which makes it 20.
  Point end = computeSnapToPixelPositionForPoint(dob->parent(), {at.x + dob->width(), at.y + dob->height()});
  dob->setWidth(end.x - at.x);
  dob->setHeight(end.y - at.y);
}

}  // namespace display
