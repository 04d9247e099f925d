#pragma once

#include <cmath>

#include "display/SpriteX.h"

namespace glaze {
class Armature;
}

namespace display {

// Shows and plays one figure (armature) of a skeletal animation. It moves while it is on the stage, and keeps its pose
// while it isn't. Where the animation is missing it shows nothing, and whatever is played ends at once.
class SpriteArmature : public SpriteX {
 public:
  SpriteArmature(Autocleaner* autocleaner, Txman* txman, const std::string& txname, const std::string& nameArmature,
                 const std::string& nameAnimation = {});

  // Null if the animation is missing, and once this is disposed.
  glaze::Armature* armature() const { return m_armature; }
  bool fPlaying() const;

  // Plays an animation as often and as long as its data says. The callback, which needs an owner, comes after that time
  // by the clock, unless it was cancelled or the owner disposed.
  Ref<Cancellable> play(Autocleaner* autocleaner, const std::string& nameAnimation,
                        const Callback<void()>& functionComplete = nullptr) {
    return playAdvanced(autocleaner, nameAnimation, -1, -1, NAN, functionComplete);
  }
  // `dtickFadeIn` is the fade from the present pose, `dtickDuration` one pass of the animation. If these are negative,
  // and `count` NaN, the animation's own values hold.
  Ref<Cancellable> playAdvanced(Autocleaner* autocleaner, const std::string& nameAnimation, int32_t dtickFadeIn = -1,
                                int32_t dtickDuration = -1, double count = NAN,
                                const Callback<void()>& functionComplete = nullptr);
  void playLoop(const std::string& nameAnimation);
  // Stops in the present pose.
  void stop();
  // Shows the first frame of an animation.
  void reset(const std::string& nameAnimation);

 protected:
  void onDispose() override;

 private:
  // Whether the animation could be loaded.
  bool fReady() const;
  void onStage();
  void offStage();

  Ref<glaze::Armature> m_armature;
};

}  // namespace display
