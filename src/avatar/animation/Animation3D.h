#pragma once

#include <optional>
#include <string>

#include "avatar/model/AnimDefinition.h"
#include "base/Event.h"

namespace platform {
class HttpCall;
struct HttpAnswer;
}  // namespace platform

namespace avatar {

class AnimatedPerson;
class PersonView;
class PosedPart;

// Something that a person plays: a clip, a sequence of clips, or the pictures that were captured of a clip.
class Playback : public virtual Object {
 public:
  std::string name;

  virtual bool isAnimating() const = 0;
  // Stops now with `doitnow`, else at the end of the playback.
  virtual void stop(bool doitnow = false) = 0;
  // Moves the playback to a time of the clock; 0 means now. Returns false when it isn't playing.
  virtual bool update(int32_t curtime = 0) = 0;
};

// A clip: an animation file that one avatar plays. It loads the file, advances the time, and poses the avatar's parts.
//
// Time is counted in frames, with a fraction. The file's poses are shared by all avatars. The pose for the present time
// is fitted to this body when it is needed, which costs less than posing a single part.
class Animation3D : public Playback {
 public:
  static constexpr int kOnce = AnimDefinition::kOnce, kLoop = AnimDefinition::kLoop,
                       kOnceHold = AnimDefinition::kOnceHold;
  // How the clip moves the body. `kModeNormal` moves all of it. In the other two the person drives: the legs aren't
  // moved, and the pelvis stays above the base, or on it.
  static constexpr int kModeNormal = 0, kModeFixedPelvis = 1, kModeFixedPelvisNoOffset = 2;

  // `filename` is the address of a folder with "animation.bin" or "animation.xml", or of such a file.
  explicit Animation3D(std::string filename, bool loadNow = true);
  static std::string nameFromFilename(std::string_view filename);
  const std::string& getFilename() const { return m_filename; }
  const std::string& displayName() const { return m_displayName; }
  std::string toString() const;

  Event<Animation3D*> onAnimationLoadComplete, onAnimationStarted, onAnimationStopped;
  // One of `kOnce`, `kLoop` and `kOnceHold`. Negative until an owner or the file sets it.
  int animationType = -1;
  // A number that the clip keeps for its owner.
  int32_t level = 0;

  // Loads the file. Returns true if it was loaded already. A failure is only traced, and the next start tries again.
  // Throws for an address with "null" in it.
  bool load(bool useVersion = true);
  // Reads the animation from memory, unless a file of that address has been read.
  void loadBytes(std::string_view bytes, int model = kModelFemale);
  void loadBytes(const platform::Xml& xml, int model = kModelFemale);
  bool isLoadComplete() const { return bool(m_definition); }
  // The file's definition. It is shared: a change in it holds for every avatar.
  AnimDefinition* definition() const { return m_definition; }
  bool isInterruptible() const { return !m_definition || m_definition->fInterruptible; }
  double getBestAngle() const { return m_definition ? m_definition->bestAngle : NAN; }
  bool hasPositionalData() const { return m_definition && m_definition->fHas[Marker::Head]; }
  bool isSideViewOnly() const { return name.find("loco_scooter") != name.npos; }
  bool shouldHideSkirtGap() const { return name.find("sit") != name.npos; }

  // Starts the clip, blending from the pose of `from` for `transitionTime` milliseconds first. A clip that is playing
  // goes on. Returns false while the file is missing; the clip then starts when it has come. The view must outlive the
  // clip's dispose().
  bool start(const PersonView* view = nullptr, Animation3D* from = nullptr, int32_t transitionTime = 0);
  void stop(bool doitnow = false) override;
  bool update(int32_t curtime = 0) override;
  void gotoAndHold(int frame);
  void setReverse(bool reverse) { m_fReverse = reverse; }
  int32_t getStartTime() const { return m_startTime; }
  void setStartTime(int32_t time) { m_startTime = time; }
  double getFrameRate() const { return m_frameRate; }
  // The two setters also change the file's range of frame rates, for all avatars.
  void setFrameRate(double rate);
  void setMinFrameRate(double rate);

  bool isAnimating() const override { return m_fAnimating; }
  bool isHolding() const { return m_fHolding; }
  bool isTransitioning() const { return m_transition.has_value(); }
  bool isLastFrame() const { return m_time >= getLastFrame(); }
  // Whether the next clip may take its turn. A loop goes on until it is asked to stop.
  bool isOver() const {
    return !m_fAnimating || (isLastFrame() && !m_transition && (m_fStop || animationType != kLoop));
  }
  int getFirstFrame() const { return m_definition ? m_definition->firstFrame : 0; }
  int getLastFrame() const { return m_definition ? m_definition->lastFrame() : 0; }
  int getNumFrames() const { return getLastFrame() - getFirstFrame() + 1; }
  // In seconds.
  double getDuration() const { return getNumFrames() / m_frameRate; }
  // The frame that is shown; -1 between a start and the first update.
  int getCurrentFrame() const { return int(m_time); }

  // The body that the clip poses.
  const Physique& physique() const { return m_physique; }
  void setPhysique(const Physique& physique);
  // The height of the pelvis in that body.
  int32_t offset() const;
  // The pose at the present time, blended and fitted to the body. The clip must be loaded.
  const Pose& pose() const;
  // The marker's position at the present time, or NaN if the clip lacks the marker.
  double getDepth(Marker marker) const;
  double getHeight(Marker marker) const;

  bool isRenderingNeeded() const { return m_fAnimating && (!m_fHolding || m_force != Force::None); }
  // Poses the parts once more, although the time stands still.
  void forceUpdate() { m_force = Force::Asked; }
  // Poses a part: sets its view, matrix and frame. Returns true when it was posed.
  bool render(PosedPart& part, AnimatedPerson& person, bool force = false);
  void renderFrame(PosedPart& part);

  // The functions below edit the present frame of the file, for all avatars.
  void translateRotationPoint(Marker marker, const Position& by) { jointToEdit(marker).point += by; }
  void setRotationPoint(Marker marker, const Position& point) { jointToEdit(marker).point = point; }
  void setRotationAngle(Marker marker, const Position& angle) { jointToEdit(marker).angle = angle; }
  void insertFrame();
  void removeFrame();

 protected:
  void onDispose() override;

 private:
  enum class Force : uint8_t { None, Asked, Served };  // `Served` ends with the next update
  struct Transition {
    Pose from;
    ByMarker<bool> fHas;
    int32_t dtick;
    double weight = 1;
  };

  bool applyShared();
  void fetch(const std::string& url, bool fBytes);
  void onAnswer(bool fBytes, platform::HttpAnswer& answer);
  void advance(double dtick, double dtickHoldEnd);
  void complete();
  void place(PosedPart& part, AnimatedPerson& person);
  Joint& jointToEdit(Marker marker);

  const std::string m_filename;
  std::string m_displayName;
  Ref<AnimDefinition> m_definition;
  Ref<platform::HttpCall> m_loader;

  const PersonView* m_view = nullptr;
  double m_time = 0, m_frameRate = 20;
  int32_t m_startTime = 0;  // when this pass, or the transition before it, began
  int32_t m_holdTime = -1;  // in milliseconds; -1 holds without end
  int m_holdFrame = -1;
  bool m_fAnimating = false, m_fHolding = false, m_fStop = false, m_fReverse = false, m_fStartWhenLoaded = false;
  Force m_force = Force::None;
  std::optional<Transition> m_transition;

  Physique m_physique;
  mutable Pose m_pose;
  mutable bool m_fPoseValid = false;
};

}  // namespace avatar
