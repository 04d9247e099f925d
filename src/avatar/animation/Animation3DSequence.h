#pragma once

#include <deque>
#include <vector>

#include "avatar/animation/Animation3D.h"

namespace avatar {

struct AnimationStep {
  struct Link {
    AnimationStep* step;
    int32_t weight;
  };

  Ref<Animation3D> animation;
  int animationType = Animation3D::kOnce;
  // The milliseconds after which the step's clip is asked to end: a random time between the two.
  int32_t durationMin = 0, durationMax = 0;
  bool reverse = false;
  // Degrees to turn to. With a sign they count from the angle at which the sequence began. Empty for no turn.
  std::string angle;
  std::vector<Link> rglink;

  // Picks the next step at random, by weight. Null at the end of the sequence.
  AnimationStep* getNext() const;
};

// A sequence of clips that follow each other at random, read from a file (docs/formats.md). The person's library owns
// the clips and the sequence.
class Animation3DSequence : public Playback {
 public:
  // Loads the sequence from an address. Without one it is built by calls of `createStep`.
  Animation3DSequence(std::string url, AnimatedPerson& person);
  const std::string& url() const { return m_url; }

  // Adds a step. The first one is the head, at which the sequence starts, unless another is made the head.
  AnimationStep* createStep(AnimationStep step);
  static void linkStep(AnimationStep* from, AnimationStep* to, int32_t prob = 1) { from->rglink.push_back({to, prob}); }
  void setStartStep(AnimationStep* start) { m_head = start; }
  void setStartAngle(double angle) { m_startAngle = angle; }

  bool start(double cameraAngle, Animation3D* from = nullptr, int32_t transitionTime = 0);
  // Ends the sequence. Without `now` the step plays to its end, and then the head once more while the person turns
  // back.
  void stop(bool now = false) override;
  bool update(int32_t curtime) override;
  bool isActive() const { return m_running; }
  // True between two steps, too, so that the sequence is updated and goes on.
  bool isAnimating() const override { return isActive(); }
  Animation3D* getActiveAnimation() const { return m_running ? m_running->animation.get() : nullptr; }

 protected:
  void onDispose() override;

 private:
  void onAnswer(platform::HttpAnswer& answer);
  void read(const platform::Xml& xml);
  bool startStep(AnimationStep* step, Animation3D* from, int32_t transitionTime);
  void turnTo(double angle);

  const std::string m_url;
  AnimatedPerson& m_person;
  Ref<platform::HttpCall> m_loader;
  std::deque<AnimationStep> m_rgstep;
  AnimationStep *m_head = nullptr, *m_running = nullptr;
  int32_t m_endTime = 0;
  double m_startAngle = 0, m_rotationSpeed = kPi;
  bool m_fStop = false;
};

}  // namespace avatar
