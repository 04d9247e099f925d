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

// A part of an avatar, as clips see it: it hangs on a marker, shows one of its views and frames, and is placed by a
// matrix.
class PosedPart : public virtual Object {
 public:
  // Which side of a skirt the part is, if any. The sides are drawn with the legs and scaled like them.
  // `kSkirtGapPelvis` is a part that hasn't been split into its sides yet.
  enum SkirtGap : uint8_t { kSkirtGapNone, kSkirtGapLeft, kSkirtGapRight, kSkirtGapPelvis };

  Marker marker = Marker::Base;
  // The name of the object in a clip that chooses the part's frame. Empty for none.
  std::string animationMarker;
  // Set for a pelvis with a single view. It stays above the base, and is neither scaled nor turned.
  bool fStationary = false;
  bool fDisableForeshorten = false;
  // Poses the part as if the person stood exactly in the nearest of the six views.
  bool fDisableAngleInterpolation = false;
  SkirtGap skirtGap = kSkirtGapNone;
  // Converts the part's coordinates to the person's. Renderers read it.
  Matrix matrix;

  // Shows the view for an angle, if the part has it. Returns the view that is shown, or 0 before the part has loaded.
  virtual int setView(double angle) = 0;
  // The point of the art, in the view that is shown, that lies on the marker.
  virtual Point getPivot() const = 0;
  // Shows a frame and stops there. A negative frame is only remembered, so that whichever comes next is shown.
  virtual void setFrame(int frame) = 0;
  // Plays from a label.
  virtual void setFrame(std::string_view stLabel) = 0;
  virtual int totalFrames() const = 0;
  virtual int currentFrame() const = 0;
};

// A picture of a whole person, with its place in the person's coordinates.
struct PersonPicture {
  platform::Picture picture;
  Rect bounds;
};

// The part of a person that clips, their library and the animation manager need, whichever renderer draws it.
//
// A person's coordinates are those of the stage, divided by the scale at which the camera sees it: one unit of the art
// is one unit of the skeleton.
class AnimatedPerson : public virtual Object {
 public:
  // How much larger than on the screen an animation is captured as pictures.
  inline static double bitmapAnimationScale = 2;

  // Fire with the address of the item that has been loaded or removed.
  Event<const std::string&> itemLoaded, itemRemoved;

  virtual int32_t getBodyType() const = 0;
  bool isFemale() const { return getBodyType() == kFemale; }
  bool isMale() const { return fMaleBody(getBodyType()); }
  virtual bool hasEmbeddedSound() const = 0;
  virtual std::string toString() const = 0;

  // Where the person stands.
  virtual Camera3D* getCamera() const = 0;
  virtual double scale() const = 0;
  // Converts a point of the stage to the person's coordinates. Null for a person at the camera or behind it.
  virtual std::optional<Point> fromStage(Point ptStage) const = 0;
  virtual Point getStagePosition() const = 0;
  // The base, lifted by the seat; and the base, lifted by the seat, the shoes and the vehicle.
  virtual Position getOffsetBasePosition() const = 0;
  virtual const Position& getAdjustedBasePosition() const = 0;
  virtual int32_t getVehicleOffset() const = 0;
  virtual void setOffset(int32_t offset, int32_t duration = 0) = 0;
  // `Animation3D::kModeFixedPelvisNoOffset` in a car, else `kModeNormal`.
  virtual int getAnimationMode() const = 0;

  // Turns go the shorter way. Their speed is in radians per second; 0 turns at once.
  virtual PersonView& getView() = 0;
  virtual void rotateTo(double angle, double rate = TWOPI) = 0;

  // The person's clips. They are found, stopped, taken off the queue and made the default there.
  virtual PersonAnimationLibrary& animations() = 0;
  // Adds a clip that is fitted to the person's body.
  virtual Animation3D* addAnimation(const std::string& url, const std::string& name = {}, bool loadNow = true) = 0;
  virtual bool startAnimation(const std::string& name, bool isOkToQueue = false, bool loop = false,
                              bool disableInterpolation = false, bool cacheAsBitmap = false) = 0;
  virtual bool queueAnimation(const std::string& name, bool loop = false, bool cacheAsBitmap = false) = 0;
  // Does the work of a frame now.
  virtual void update() = 0;
  // Has the active clip pose every part. Returns true when the depth of a part changed.
  virtual bool renderPerson(bool forceRender = false) = 0;

  // The addresses of the worn items, in the order in which they were put on.
  virtual const std::vector<std::string>& getWornItems() const = 0;
  virtual bool isWearingItem(std::string_view url) const = 0;
  virtual bool isAllPartsLoaded() const = 0;
  virtual void enableItemAnimationAll(bool state) = 0;
  virtual void hideCar(bool hide) = 0;
  // The last part that has an animation marker, if any.
  virtual PosedPart* getAnimatingPart() = 0;

  // Visibility, size and pictures.
  virtual bool fVisible() const = 0;
  virtual void setVisible(bool fVisible) = 0;
  // The height in the person's coordinates.
  virtual int32_t getHeight() const = 0;
  // Draws the person as it is posed now, with `pixelsPerUnit` pixels to its unit.
  virtual PersonPicture drawPicture(double pixelsPerUnit) = 0;
  // Shows a picture in place of the parts; an empty one brings them back.
  virtual void showPicture(const PersonPicture& picture) = 0;
};

}  // namespace avatar
