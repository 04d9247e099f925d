#pragma once

#include "platform/glaze/Container.h"

namespace core {
class Value;
}

namespace display {

// Small functions for display objects.
class HelperDob {
 public:
  // Scales the object until it fits the box; a negative length sets no limit. `shrinkToFit` never enlarges, and keeps
  // letters legible on phones: they get narrow, and lines break anew. So a label of given width is fitted only once.
  static void scaleToFit(glaze::DisplayObject* dob, double width, double height);
  static void shrinkToFit(glaze::DisplayObject* dob, double width, double height);
  // Adds the object in the middle of the rectangle, shrunk if it is larger.
  static void addFitted(glaze::Container* dobc, glaze::DisplayObject* dob, const Rect& rect);

  // Moves the object to another parent without changing its place and size on the screen.
  static void moveToParent(glaze::DisplayObject* dob, glaze::Container* dobcNewParent);

  template <class T>
  static void removeFromParent(std::vector<Ref<T>> rgdob, bool fDispose) {
    for (const Ref<T>& dob : rgdob) dob->removeFromParent(fDispose);
  }

  static bool fHasAncestor(const glaze::DisplayObject* dob, const glaze::DisplayObject* dobAncestor);
  // Whether an ancestor is untouchable; the object itself doesn't count.
  static bool fHasUntouchableAncestor(const glaze::DisplayObject* dob);
  // Whether the object is on the stage, and it and all its ancestors are visible.
  static bool fVisibleWithVisibleParent(glaze::DisplayObject* dob);
  // Whether a click on the object's middle would reach it: nothing covers it there, and it can be touched.
  static bool fClickReaches(const glaze::Container* dobc);
  // Whether the object or an ancestor is rotated.
  static bool fRotated(const glaze::DisplayObject* dob);

  // The first object below the container whose property of that name has this value: its "name", a number such as "x",
  // or a property that an observable object declares. The search is depth first, from the topmost object down. With
  // `fStrict` the value must also have the same type; an object whose value is merely equal is skipped with all that is
  // in it.
  static glaze::DisplayObject* findByProperty(const glaze::Container* dobc, std::string_view stProperty,
                                              const core::Value& value, bool fStrict = false);

  // These convert between the stage's units and window pixels.
  static Point globalToNativeStage(Point global);
  static Point nativeStageToGlobal(Point native);
  static Point computeNativeStagePoint(const glaze::DisplayObject* dob, Point local);
  static Point computeLocalFromNativeStage(const glaze::DisplayObject* dob, Point native);
  // Exact only for an object that isn't rotated.
  static Rect computeNativeStageRectangle(const glaze::DisplayObject* dob, const Rect& rcLocal);

  // How many window pixels make a unit of the object; for null or an object off the stage, a unit of the stage.
  static double computeNativeScale(const glaze::DisplayObject* dob);

  // Moves the object onto whole window pixels; with `fSnapWidthAndHeight` its far edges too.
  static void snapToPixel(glaze::DisplayObject* dob, bool fSnapWidthAndHeight);
  static Point computeSnapToPixelPositionForDob(const glaze::DisplayObject* dob);
  static Point computeSnapToPixelPositionForPoint(const glaze::DisplayObject* dobParent, Point at);
};

}  // namespace display
