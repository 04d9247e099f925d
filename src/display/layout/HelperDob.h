#pragma once

#include "platform/glaze/Container.h"

namespace core {
class Value;
}

namespace display {

// Small tools for display objects.
class HelperDob {
 public:
  // Scales the object evenly until it fits the box; a negative length doesn't bind. `shrinkToFit` never enlarges.
  static void scaleToFit(glaze::DisplayObject* dob, double width, double height);
  static void shrinkToFit(glaze::DisplayObject* dob, double width, double height);
  // Adds the object in the middle of the rectangle, shrunk if it is larger.
  static void addFitted(glaze::Container* dobc, glaze::DisplayObject* dob, const Rect& rect);

  // Hands the object to another parent; it keeps its place and its size on the screen.
  static void moveToParent(glaze::DisplayObject* dob, glaze::Container* dobcNewParent);

  template <class T>
  static void removeFromParent(std::vector<Ref<T>> rgdob, bool fDispose) {
    for (const Ref<T>& dob : rgdob) dob->removeFromParent(fDispose);
  }

  static bool fHasAncestor(const glaze::DisplayObject* dob, const glaze::DisplayObject* dobAncestor);
  // Asks the ancestors only.
  static bool fHasUntouchableAncestor(const glaze::DisplayObject* dob);
  // On the stage, and shown all the way up.
  static bool fVisibleWithVisibleParent(glaze::DisplayObject* dob);
  // A click on its middle. Nothing covers it there, and it can be touched.
  static bool fClickReaches(const glaze::Container* dobc);
  // It or an ancestor is turned.
  static bool fRotated(const glaze::DisplayObject* dob);

  // The first object below the container whose property of that name has this value: its "name", a number such as "x",
  // or what an observable object declares. Searched are the topmost first, and all inside one before the next.
  // Strictly, the value must also be of the same kind, and what only looks the same is passed over with all that is in
  // it.
  static glaze::DisplayObject* findByProperty(const glaze::Container* dobc, std::string_view stProperty,
                                              const core::Value& value, bool fStrict = false);

  // Between the stage's units and window pixels.
  static Point globalToNativeStage(Point global);
  static Point nativeStageToGlobal(Point native);
  static Point computeNativeStagePoint(const glaze::DisplayObject* dob, Point local);
  static Point computeLocalFromNativeStage(const glaze::DisplayObject* dob, Point native);
  // Exact for what isn't turned.
  static Rect computeNativeStageRectangle(const glaze::DisplayObject* dob, const Rect& rcLocal);

  // How many window pixels make a unit of the object; off the stage, or without an object, a unit of the stage.
  static double computeNativeScale(const glaze::DisplayObject* dob);

  // Onto whole pixels of the window; with `fSnapWidthAndHeight` the far edges too.
  static void snapToPixel(glaze::DisplayObject* dob, bool fSnapWidthAndHeight);
  static Point computeSnapToPixelPositionForDob(const glaze::DisplayObject* dob);
  static Point computeSnapToPixelPositionForPoint(const glaze::DisplayObject* dobParent, Point at);
};

}  // namespace display
