#pragma once

#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "avatar/model/Pose.h"
#include "base/Ref.h"

namespace platform {
class Xml;
}

namespace avatar {

// What a clip tells a part to show: a frame, or a label to play from. It tells nothing with 0 and an empty label.
struct DrawnFrame {
  int number = 0;
  std::string label;
};

// An animation file (docs/formats.md), with the frames between its key frames computed. It is shared by all avatars
// that play it.
class AnimDefinition : public virtual Object {
 public:
  static constexpr int kOnce = 0, kLoop = 1, kOnceHold = 4;

  // Makes a definition with one frame, in which the model stands still.
  explicit AnimDefinition(int model);
  // Read an animation file. They throw an Error for data that is malformed or too long. Sitting clips have a constant
  // offset unless their file says otherwise.
  static Ref<AnimDefinition> fromXml(const platform::Xml& xml, int model, bool fSit = false);
  static Ref<AnimDefinition> fromBytes(std::string_view bytes, int model, bool fSit = false);
  std::string getXML() const;
  std::string getBytes() const;

  int lastFrame() const { return firstFrame + int(poses.size()) - 1; }
  // The index of a frame in `poses`. Frames outside the range count as the first or the last.
  std::size_t indexOf(int frame) const;
  // The frame rate, and how long `holdFrame` is held. Each call returns another random value from the file's range.
  double getFrameRate() const;
  int32_t getHoldTime() const;
  bool isFrameRateVariable() const { return frameRateMin < frameRateMax; }

  // Editing: `insertFrame` repeats a frame, `removeFrame` drops one unless it is the only one.
  void insertFrame(int frame);
  void removeFrame(int frame);

  const int model;
  std::string displayName;
  int firstFrame = 0;
  std::vector<Pose> poses;  // never empty
  ByMarker<bool> fHas;      // whether the file has the marker; otherwise it stays at the origin
  std::map<std::string, std::vector<DrawnFrame>, std::less<>> mp_stObject_frames;
  int animationType = kOnce;
  double frameRateMin = 20, frameRateMax = 20;
  int holdFrame = -1;
  double holdTimeMin = -1, holdTimeMax = -1;  // in milliseconds
  bool fInterruptible = true;
  // The height of the pelvis for which the clip was made. With `fConstantOffset`, all bodies have their pelvis there.
  int32_t offset;
  bool fConstantOffset = false;
  double bestAngle = NAN;
};

// Reads a range such as "500-6000", or a single number. Text that is no number reads as 0.
std::pair<double, double> parseRange(std::string_view st);

// The definitions that have been read, by address. They are few, and are kept for the whole run.
class AnimLibrary {
 public:
  static AnimDefinition* get(const std::string& url);
  static void add(const std::string& url, Ref<AnimDefinition> definition);
};

}  // namespace avatar
