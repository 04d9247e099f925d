#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "avatar/model/PersonAttributes.h"
#include "avatar/model/PersonView.h"
#include "base/Event.h"
#include "display/display3d/Position.h"
#include "platform/picture/Picture.h"

namespace display {
class Camera3D;
}

namespace avatar {

class Animation3D;
class PersonAnimationLibrary;

// A piece of an avatar, as a clip sees it: it hangs on a marker, shows one of its views and one of its frames, and is
// put in its place by a matrix.
class PosedPart : public virtual Object {
 public:
  // The sides of a skirt are drawn with the legs, and scaled as they are.
  enum SkirtGap : uint8_t { kSkirtGapNone, kSkirtGapLeft, kSkirtGapRight, kSkirtGapPelvis };

  Marker marker = Marker::Base;
  // The object of a clip that tells which frame to show; empty for none.
  std::string animationMarker;
  // A pelvis with a single view: pinned above the base, unscaled and unturned.
  bool fStationary = false;
  bool fDisableForeshorten = false;
  // Posed as if the person stood exactly in the nearest view.
  bool fDisableAngleInterpolation = false;
  SkirtGap skirtGap = kSkirtGapNone;
  // From the part's coordinates to the person's. Whoever shows the part reads it from here.
  Matrix matrix;

  // Shows the view of an angle, if the part has it, and returns the one that it shows; 0 before it has loaded.
  virtual int setView(double angle) = 0;
  // The point of the present view that lies on the marker.
  virtual Point getPivot() const = 0;
  // Stops there. A negative frame is only remembered, so that whichever comes next is shown.
  virtual void setFrame(int frame) = 0;
  // Plays from there.
  virtual void setFrame(std::string_view stLabel) = 0;
  virtual int totalFrames() const = 0;
  virtual int currentFrame() const = 0;
};

// A picture of a whole person, and where it lies in the person's coordinates.
struct PersonPicture {
  platform::Picture picture;
  Rect bounds;
};

// A person as its clips, its library of them and its animation manager see it, whichever renderer draws it.
//
// A person's coordinates are those of the stage, divided by the scale at which the camera sees it: one unit of the art
// is one unit of the skeleton.
class AnimatedPerson : public virtual Object {
 public:
  // How much larger than shown an animation is captured as pictures.
  inline static double bitmapAnimationScale = 2;

  // With the item's address.
  Event<const std::string&> itemLoaded, itemRemoved;

  virtual int32_t getBodyType() const = 0;
  bool isFemale() const { return getBodyType() == kFemale; }
  bool isMale() const { return fMaleBody(getBodyType()); }
  virtual bool hasEmbeddedSound() const = 0;
  virtual std::string toString() const = 0;

  // Where it stands.
  virtual Camera3D* getCamera() const = 0;
  virtual double scale() const = 0;
  // None for a person at the camera or behind it.
  virtual std::optional<Point> fromStage(Point ptStage) const = 0;
  virtual Point getStagePosition() const = 0;
  // Lifted onto a seat; and by shoes and vehicle as well.
  virtual Position getOffsetBasePosition() const = 0;
  virtual const Position& getAdjustedBasePosition() const = 0;
  virtual int32_t getVehicleOffset() const = 0;
  virtual void setOffset(int32_t offset, int32_t duration = 0) = 0;
  // 2 in a car, else 0.
  virtual int getAnimationMode() const = 0;

  // Turning: along the shorter way, radians a second, at once for 0.
  virtual PersonView& getView() = 0;
  virtual void rotateTo(double angle, double rate = TWOPI) = 0;

  // Its clips are found, stopped, taken off the queue and made the default in the library.
  virtual PersonAnimationLibrary& animations() = 0;
  // Fitted to the person's body.
  virtual Animation3D* addAnimation(const std::string& url, const std::string& name = {}, bool loadNow = true) = 0;
  virtual bool startAnimation(const std::string& name, bool isOkToQueue = false, bool loop = false,
                              bool disableInterpolation = false, bool cacheAsBitmap = false) = 0;
  virtual bool queueAnimation(const std::string& name, bool loop = false, bool cacheAsBitmap = false) = 0;
  // The step of every frame, now.
  virtual void update() = 0;
  // Has the active clip pose every part. True when a depth changed.
  virtual bool renderPerson(bool forceRender = false) = 0;

  // What it wears, in the order in which it was put on.
  virtual const std::vector<std::string>& getWornItems() const = 0;
  virtual bool isWearingItem(std::string_view url) const = 0;
  virtual bool isAllPartsLoaded() const = 0;
  virtual void enableItemAnimationAll(bool state) = 0;
  virtual void hideCar(bool hide) = 0;
  // The last part that has an animation marker, if any.
  virtual PosedPart* getAnimatingPart() = 0;

  // How it shows.
  virtual bool fVisible() const = 0;
  virtual void setVisible(bool fVisible) = 0;
  // In its own coordinates.
  virtual int32_t getHeight() const = 0;
  // As it is posed now, with so many pixels to its unit.
  virtual PersonPicture drawPicture(double pixelsPerUnit) = 0;
  // Shows a picture in place of the parts; an empty one brings them back.
  virtual void showPicture(const PersonPicture& picture) = 0;
};

}  // namespace avatar
