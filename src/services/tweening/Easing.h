#pragma once

#include <cmath>

#include "base/Callback.h"

namespace services {

// The shape of a movement: where it stands after t of d milliseconds on the way from b to b + c. Given to tweens by
// name: `mkTweener(sprite, 300, &EasingSine::easeOut)`.
class Easing : public Callback<double(double t, double b, double c, double d)> {
 public:
  using Callback::Callback;
  // Chooses among overloaded functions.
  Easing(double (*function)(double, double, double, double)) : Callback(function) {}
};

struct EasingLinear {
  static double easeNone(double t, double b, double c, double d) { return c * t / d + b; }
  static double easeIn(double t, double b, double c, double d) { return easeNone(t, b, c, d); }
  static double easeOut(double t, double b, double c, double d) { return easeNone(t, b, c, d); }
  static double easeInOut(double t, double b, double c, double d) { return easeNone(t, b, c, d); }
};

struct EasingSine {
  static double easeIn(double t, double b, double c, double d);
  static double easeOut(double t, double b, double c, double d);
  static double easeInOut(double t, double b, double c, double d);
};

struct EasingCubic {
  static double easeIn(double t, double b, double c, double d);
  static double easeOut(double t, double b, double c, double d);
  static double easeInOut(double t, double b, double c, double d);
};

// Takes a run-up, or goes too far and comes back: by a tenth of the way, unless s, the overshoot, says otherwise. An s
// of 0 means the usual one.
struct EasingBack {
  static double easeIn(double t, double b, double c, double d, double s);
  static double easeOut(double t, double b, double c, double d, double s);
  static double easeInOut(double t, double b, double c, double d, double s);
  static double easeIn(double t, double b, double c, double d) { return easeIn(t, b, c, d, 0); }
  static double easeOut(double t, double b, double c, double d) { return easeOut(t, b, c, d, 0); }
  static double easeInOut(double t, double b, double c, double d) { return easeInOut(t, b, c, d, 0); }
};

struct EasingBounce {
  static double easeOut(double t, double b, double c, double d);
};

// A parabola from the start through a control point to the end. Each is made for one field of one tween: it takes its
// curve from the first values that it is asked for, and keeps it.
struct EasingParabola {
  // The control point in shares of the change and of the duration. Beyond 1 the movement passes its end and returns.
  static Easing ease(double ctrlValuePerc, double ctrlTimePerc = 0.5);
  // The control point as a value and in thousandths of the run. Where one isn't given or is 0, it is taken from the
  // shares 0.75 and 0.5.
  static Easing easeCtrl(double ctrlValue = NAN, double ctrlTime = NAN);

  // Fast, then slowing.
  static Easing easeOut() { return ease(0.75, 0.5); }
  // Slow, then quickening.
  static Easing easeIn() { return ease(0.25, 0.5); }
  // A little back before it goes.
  static Easing bounceAtStart() { return ease(0.35, 0.7); }
};

}  // namespace services
