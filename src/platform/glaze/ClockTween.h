#pragma once

#include <vector>

#include "platform/glaze/AnimationClock.h"
#include "platform/glaze/DisplayObject.h"

namespace glaze {

// Moves numbers of a display object to new values while it is on an AnimationClock.
//
//   Ref<ClockTween> tween = make<ClockTween>(card, 0.15, ClockTween::easeInOut);
//   tween->moveTo(x, y);
//   tween->onComplete({this, &Table::onCardPlaced, card});
//   clock.add(tween);
//
// A tween runs once. It keeps its target and whom it calls until it has ended or is taken off the clock, which leaves
// the target where it is.
class ClockTween : public Animatable {
 public:
  // From the part of the time that has passed to the part of the way.
  using Easing = double (*)(double pct);
  static double linear(double pct) { return pct; }
  static double easeInOut(double pct);
  static double bounceOut(double pct);

  ClockTween(DisplayObject* target, double seconds, Easing easing = linear);

  // Any number that the target knows by name. Throws for others. It starts at the value of that moment.
  void animate(std::string_view stField, double end);
  void fadeTo(double alpha) { animate("alpha", alpha); }
  void moveTo(double x, double y);
  void scaleTo(double scale);

  void setDelay(double seconds) { m_seconds = -seconds; }
  // When the delay is over, at every step, and at the end.
  void onStart(const Callback<void()>& call) { m_start = call; }
  void onUpdate(const Callback<void()>& call) { m_update = call; }
  void onComplete(const Callback<void()>& call) { m_complete = call; }
  // Goes on the clock when this one has ended.
  void setNext(Animatable* next) { m_next = next; }

  void advance(double dsecond) override;
  bool fFinished() const override { return m_fFinished; }
  Ref<Animatable> following() const override { return m_next; }
  const DisplayObject* target() const override { return m_target; }
  void takenOff() override;

 private:
  struct Field {
    NumberField number;
    double start, end;
  };

  Ref<DisplayObject> m_target;
  std::vector<Field> m_rgfield;
  double m_seconds = 0;  // since the start; negative during the delay
  const double m_secondsTotal;
  const Easing m_easing;
  KeptCallback<void()> m_start, m_update, m_complete;
  Ref<Animatable> m_next;
  bool m_fStarted = false, m_fFinished = false;
};

}  // namespace glaze
