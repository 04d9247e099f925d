#pragma once

#include <cmath>

#include "base/Callback.h"

namespace services {

// An easing function: returns the value after t of d milliseconds on the way from b to b + c. Tweens take one by its
// name: `mkTweener(sprite, 300, &EasingSine::easeOut)`.
class Easing : public Callback<double(double t, double b, double c, double d)> {
 public:
  using Callback::Callback;
  // Selects the right one of overloaded functions.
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

// Moves back a little before it starts, or too far before it ends: by a tenth of the way, unless the overshoot `s` says
// otherwise. 0 stands for the default overshoot.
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

// A parabola from the start through a control point to the end. Make a new one for each field of each tween: it
// computes its curve from the first values that it gets, and keeps it.
struct EasingParabola {
  // The control point is given as shares of the change and of the duration. Beyond 1 the movement passes its end and
  // returns.
  static Easing ease(double ctrlValuePerc, double ctrlTimePerc = 0.5);
  // The control point is given as a value, and as a time in thousandths of the duration. If one is NaN or 0, the shares
  // 0.75 and 0.5 are used.
  static Easing easeCtrl(double ctrlValue = NAN, double ctrlTime = NAN);

  // Slows down towards the end.
  static Easing easeOut() { return ease(0.75, 0.5); }
  // Speeds up towards the end.
  static Easing easeIn() { return ease(0.25, 0.5); }
  // Moves back a little before it starts.
  static Easing bounceAtStart() { return ease(0.35, 0.7); }
};

}  // namespace services
