#pragma once

#include <cmath>

#include "display/SpriteX.h"

namespace glaze {
class Armature;
}

namespace display {

// Shows and plays one figure of a skeletal animation. It moves while it is on the stage, and keeps its pose when it is
// not. Where the animation is missing it shows nothing, and what would play is over at once.
class SpriteArmature : public SpriteX {
 public:
  SpriteArmature(Autocleaner* autocleaner, Txman* txman, const std::string& txname, const std::string& nameArmature,
                 const std::string& nameAnimation = {});

  // None for a missing animation, and at the end.
  glaze::Armature* armature() const { return m_armature; }
  bool fPlaying() const;

  // As often and as long as the animation says. The callback comes after that time, by the clock, unless it was
  // cancelled or its owner disposed; there must be one.
  Ref<Cancellable> play(Autocleaner* autocleaner, const std::string& nameAnimation,
                        const Callback<void()>& functionComplete = nullptr) {
    return playAdvanced(autocleaner, nameAnimation, -1, -1, NAN, functionComplete);
  }
  // Milliseconds, of the fade from the present pose and of one pass. Negative ones and a count that is no number are
  // the animation's own.
  Ref<Cancellable> playAdvanced(Autocleaner* autocleaner, const std::string& nameAnimation, int32_t dtickFadeIn = -1,
                                int32_t dtickDuration = -1, double count = NAN,
                                const Callback<void()>& functionComplete = nullptr);
  void playLoop(const std::string& nameAnimation);
  // As it stands.
  void stop();
  // At the beginning of an animation.
  void reset(const std::string& nameAnimation);

 protected:
  void onDispose() override;

 private:
  // Whether there is a figure to do it with.
  bool fReady() const;
  void onStage();
  void offStage();

  Ref<glaze::Armature> m_armature;
};

}  // namespace display
