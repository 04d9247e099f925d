#pragma once

#include <cmath>
#include <string>

#include "avatar/animation/AnimationTable.h"
#include "avatar/model/PersonPartView.h"
#include "base/Ref.h"

namespace core {
class Delayer;
}
namespace server {
class MessageBody;
}

namespace avatar {

class AnimatedPerson;
class Animation3D;
class WalkAnimation;

// Decides what one avatar plays: it stands, walks or sits, with the clips that were set for it, else those that its
// items call for, else those of its sex. Angles are in radians; NaN stands for none.
//
// It doesn't keep the person: it is disposed before or with it, and not called afterwards. Members that nobody calls
// yet belong to it.
class AnimationManager : public virtual Object {
 public:
  // `fFlipbookItems` is false for a renderer whose items have no frames of their own.
  explicit AnimationManager(AnimatedPerson* person, bool fFlipbookItems = true);
  // Sets the clip for standing still. It is called again when the body type has become known.
  void addStaticAnimation();
  void loadDefaultAnimations();
  void reset();

  // `duration` is how many milliseconds the walk will take, if that is known.
  void startWalkAnimation(int32_t duration = 0);
  void stopWalkAnimation(bool fSit);
  // Set the clips for walking and sitting: by a name that the person knows, or a path below the images' address.
  void setWalkAnimation(const std::string& url) { m_walkAnimation = nameOfAdded(url); }
  void setSitAnimation(const std::string& url) { m_sitAnimation = nameOfAdded(url); }
  // Sets the idle for the next stop, or with a positive duration for every stop. The offset lifts a seated person.
  void setIdleAnimation(const std::string& anim, double angle = NAN, int32_t duration = 0, bool loop = false,
                        double offset = NAN, bool canStart = false);

  // Plays a clip by its name, "sit", "walk", or an address below that of the images. While the avatar walks, only a
  // command (`cmd`) starts at once.
  bool startAnimation(const std::string& anim, bool okayToQueue = false, double angle = NAN, bool loop = false,
                      bool cmd = false);
  Animation3D* addAnimation(const std::string& url, bool prependPathOffset = false, const std::string& name = {},
                            int32_t level = 0, bool loadNow = true);
  void addAnimationSequence(const std::string& url, bool prependPathOffset = false);
  void readAnimationsFromMessage(const MessageBody& msg, bool loadNow = false);
  // Picks and loads the clip for which the worn items call. Empty when none calls for anything.
  std::string getClothingSpecificAnimation(AnimationKind kind);
  void updateClothingSpecificAnimations();

  // Turns the avatar. While it walks, and before it is dressed, the turn waits for the next stop. With `lock` the
  // avatar then stays in the nearest view.
  void rotateTo(double angle, bool lock = false, double rate = TWOPI);
  // Turns the avatar now, whatever it is doing.
  void rotatePersonTo(double angle, double rate = TWOPI);
  // Turns the avatar towards a point of the stage.
  void faceTowards(double x, double y);
  bool fRotating() const;
  bool canRotate() const { return std::isnan(m_holdAngle); }
  double getHoldAngle() const { return m_holdAngle; }
  void setHoldAngle(double angle) { m_holdAngle = angle; }
  void setLastAngleRequested(double angle) { m_lastAngleRequested = angle; }
  void setIdleAngle(double angle) { m_idle.angle = angle; }

  bool isWalking() const { return m_state == kStateWalking; }
  bool isSitting() const { return m_state == kStateSitting; }
  bool isFemale() const;
  bool isLoaded() const;
  bool isWalkLeftRightOnly() const;
  void enableAnimation(bool enable) { m_fAnimationEnabled = enable && !isSitting(); }
  bool isAnimationEnabled() const { return m_fAnimationEnabled; }
  // The idle that was chosen last.
  const std::string& stIdleAnimation() const { return m_stIdleAnimation; }

  enum IdleKeep { kIdleKeepUntilWalk, kIdleKeepUntilNextWalk, kIdleKeepForever };
  struct IdleRequest {
    std::string name;
    double angle = NAN, offset = NAN;
    bool loop = false;
    IdleKeep keep = kIdleKeepUntilWalk;
  };

 protected:
  void onDispose() override;

 private:
  enum State { kStateIdle, kStateWalking, kStateSitting, kStateStoppingWalk };

  void setState(State state);
  void setWalk(Ref<WalkAnimation> walk);
  Animation3D* addBuiltIn(std::string_view name);
  std::string nameOfAdded(const std::string& url);
  std::string chosenWalk() const;
  std::string chosenSit() const;
  std::string chosenIdle() const;
  bool fMayTurnWalking() const;
  int32_t seatOffset() const;
  void startIdleAnimation();
  void startSit();
  void sit();
  void onItemLoaded(const std::string& url);
  void onItemRemoved(const std::string& url);

  const Weak<AnimatedPerson> m_person;
  const bool m_fFlipbookItems;
  State m_state = kStateIdle;
  std::string m_walkAnimation, m_sitAnimation, m_stIdleAnimation;
  std::string m_walkOfItems, m_sitOfItems, m_idleOfItems;
  IdleRequest m_idle;
  Ref<WalkAnimation> m_walk;
  Ref<Delayer> m_delayerSit;
  double m_holdAngle = NAN, m_sitAngle = NAN, m_lastAngleRequested = 0;
  bool m_fSitOnceStopped = false;
  bool m_hasFlipbookWalk = false, m_initialLoadComplete = false, m_fAnimationEnabled = true;
};

}  // namespace avatar
