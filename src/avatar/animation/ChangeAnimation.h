#pragma once

#include <variant>

#include "base/Callback.h"
#include "platform/movie/Node.h"

// Effects for an avatar that changes its look. Their origin is between its feet. They remove themselves from their
// parent when they are over.

namespace core {
class Delayer;
}

namespace avatar {

class AnimatedPerson;

// Sparkles that rise and fade within 24 frames, in a box that begins at the origin.
Ref<platform::Clip> makeSparkles(double width, double height);

// The effect around a change of clothes: a first clip, after `leadTime` the change, and a clip that reveals the new
// clothes.
class ChangeAnimation : public platform::Group {
 public:
  // A clip that is used as it is, or the address of one that is scaled to the avatar's height.
  using Source = std::variant<Ref<platform::Clip>, std::string>;

  ChangeAnimation(double height, const Source& animation, const Source& animation2, int32_t leadTime = 900);
  void setRevealAnimation(const Source& animation);
  // Starts the effect once the first clip has loaded or failed.
  void start(const Callback<void()>& reveal);

 protected:
  void onDispose() override;

 private:
  Ref<platform::Clip> fitted(const std::string& bytes, double height) const;
  void onFirstLoaded(const std::string& bytes);
  void onRevealLoaded(const std::string& bytes);
  void play();
  void onLeadTime();
  void onEnterFrame();

  const double m_height;
  const int32_t m_leadTime;
  Ref<platform::Clip> m_first, m_reveal;
  KeptCallback<void()> m_functionReveal;
  Ref<Delayer> m_delayer;
  bool m_fLoaded = false, m_fStarted = false;
};

// Stands in for an avatar that is being built, with a progress bar, and then brings the avatar into view.
class LoadAnimation : public platform::Group {
 public:
  explicit LoadAnimation(AnimatedPerson* person);

  void start(bool showProgressBar = true, std::optional<Point> progressBarOffset = {});
  // Takes a number from 0 to 1. The bar never goes back, and at 1 the avatar is revealed.
  void setProgress(double progress);
  void reveal();
  void stop();

 protected:
  void onDispose() override { stop(); }

 private:
  static constexpr double kBarWidth = 60, kBarHeight = 6;

  void playAt(platform::Clip* clip, Point position);
  void showPerson(bool fVisible);
  void drawBar();
  void onEnterFrame();

  const Weak<AnimatedPerson> m_person;
  Ref<platform::Clip> m_loading, m_reveal;
  Ref<platform::Group> m_bar;
  double m_scale = 1;
  int m_percent = 0;
};

}  // namespace avatar
