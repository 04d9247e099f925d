/*
 * Computes the positions of tweens from elapsed time, start value, change and duration. The sine,
 * cubic, back and bounce functions are stateless: they scale t by d, shape that share, multiply it
 * by c and add b, so d must not be 0. The parabolas differ, as they keep a curve object that the
 * first call fixes and later calls reuse.
 */
#include "services/tweening/Easing.h"

#include <numbers>

namespace services {

namespace easing_cpp {

constexpr double kHalfPi = std::numbers::pi / 2;

// Maps both 0 and NaN to the default, so the overloads without an overshoot can pass 0.
double overshoot(double s) {
  return s == 0 || std::isnan(s) ? 1.70158 : s;
}

struct Parabola : virtual Object {
  Parabola(double ctrlValuePerc, double ctrlTimePerc, double ctrlValue, double ctrlTime)
      : ctrlValuePerc(ctrlValuePerc), ctrlTimePerc(ctrlTimePerc), ctrlValue(ctrlValue), ctrlTime(ctrlTime) {}

  // After the first call only the time matters; begin, range and duration are ignored.
  double ease(double time, double begin, double range, double duration) {
    if (!fInitialized) fix(begin, range, duration);
    return a * time * time + b * time + this->begin;
  }

  // Finds a and b so that the curve meets the start, the control point and the end. For shares
  // 0.75 and 0.5, a change of 1 and a duration of 1000, the gradients are 0.0015 and 0.001, so a
  // is -0.000001 and b is 0.002. At 500 this gives -0.25 + 1 = 0.75, the control value.
  void fix(double begin, double range, double duration) {
    auto fGiven = [](double value) { return value != 0 && !std::isnan(value); };
    // The special cases avoid a division by zero when the control time or the duration is 0.
    auto gradient = [](double rise, double run) { return rise == 0 ? 0 : run == 0 ? rise : rise / run; };
    if (!fGiven(ctrlValue)) ctrlValue = begin + range * ctrlValuePerc;
    if (!fGiven(ctrlTime)) ctrlTime = duration * ctrlTimePerc;
    double toControl = gradient(ctrlValue - begin, ctrlTime), toEnd = gradient(range, duration);
    // With the control point at the end, the parabola would be vertical; a straight line replaces it.
    a = ctrlTime == duration ? 0 : (toControl - toEnd) / (ctrlTime - duration);
    b = toControl - a * ctrlTime;
    this->begin = begin;
    fInitialized = true;
  }

  double ctrlValuePerc, ctrlTimePerc, ctrlValue, ctrlTime;
  double a = 0, b = 0, begin = 0;
  bool fInitialized = false;
};

// Copies of the returned function share one curve.
Easing parabola(double ctrlValuePerc, double ctrlTimePerc, double ctrlValue, double ctrlTime) {
  Ref<Parabola> curve = make<Parabola>(ctrlValuePerc, ctrlTimePerc, ctrlValue, ctrlTime);
  return {curve.get(),
          [](Parabola* curve, const Ref<Parabola>&, double t, double b, double c, double d) {
            return curve->ease(t, b, c, d);
          },
          curve.get()};
}

}  // namespace easing_cpp

double EasingSine::easeIn(double t, double b, double c, double d) {
  return -c * std::cos(t / d * easing_cpp::kHalfPi) + c + b;
}
double EasingSine::easeOut(double t, double b, double c, double d) {
  return c * std::sin(t / d * easing_cpp::kHalfPi) + b;
}
double EasingSine::easeInOut(double t, double b, double c, double d) {
  return -c / 2 * (std::cos(std::numbers::pi * t / d) - 1) + b;
}

double EasingCubic::easeIn(double t, double b, double c, double d) {
  double u = t / d;
  return c * u * u * u + b;
}
double EasingCubic::easeOut(double t, double b, double c, double d) {
  // Here u runs from -1 to 0, so the steep part of the cubic comes first and the flat part last.
  double u = t / d - 1;
  return c * (u * u * u + 1) + b;
}
double EasingCubic::easeInOut(double t, double b, double c, double d) {
  // Here u runs from 0 to 2. The first half eases in over c / 2; the second is shifted to run from
  // -1 to 0. Both give c / 2 at u = 1, so the movement has no jump.
  double u = t / (d / 2);
  if (u < 1) return c / 2 * u * u * u + b;
  u -= 2;
  return c / 2 * (u * u * u + 2) + b;
}

double EasingBack::easeIn(double t, double b, double c, double d, double s) {
  s = easing_cpp::overshoot(s);
  double u = t / d;
  return c * u * u * ((s + 1) * u - s) + b;
}
double EasingBack::easeOut(double t, double b, double c, double d, double s) {
  s = easing_cpp::overshoot(s);
  double u = t / d - 1;
  return c * (u * u * ((s + 1) * u + s) + 1) + b;
}
double EasingBack::easeInOut(double t, double b, double c, double d, double s) {
  // Each half covers just c / 2, which would shrink the overshoot. The factor raises the default
  // to about 2.595, which keeps it near a tenth of c.
  s = easing_cpp::overshoot(s) * 1.525;
  double u = t / (d / 2);
  if (u < 1) return c / 2 * (u * u * ((s + 1) * u - s)) + b;
  u -= 2;
  return c / 2 * (u * u * ((s + 1) * u + s) + 2) + b;
}

double EasingBounce::easeOut(double t, double b, double c, double d) {
  // A fall and three bounces: four parabolas, each a quarter as high as the previous one.
  struct Bounce {
    double end, middle, height;
  };
  // The ends and middles are shares of the duration. The last end is infinite, so the search below
  // stops for every finite u, also beyond 1.
  static constexpr Bounce kBounces[] = {{1 / 2.75, 0, 0},
                                        {2 / 2.75, 1.5 / 2.75, 0.75},
                                        {2.5 / 2.75, 2.25 / 2.75, 0.9375},
                                        {INFINITY, 2.625 / 2.75, 0.984375}};
  double u = t / d;
  const Bounce* bounce = kBounces;
  while (u >= bounce->end) ++bounce;
  // 7.5625 is 2.75 squared, so the first parabola reaches 1 exactly at u = 1 / 2.75. For u = 0.5
  // the second row applies: 7.5625 * 0.0020661 + 0.75 = 0.765625.
  return c * (7.5625 * (u - bounce->middle) * (u - bounce->middle) + bounce->height) + b;
}

Easing EasingParabola::ease(double ctrlValuePerc, double ctrlTimePerc) {
  // NaN marks the control point as not given, so it is worked out from the shares when the first
  // values arrive.
  return easing_cpp::parabola(ctrlValuePerc, ctrlTimePerc, NAN, NAN);
}
Easing EasingParabola::easeCtrl(double ctrlValue, double ctrlTime) {
  return easing_cpp::parabola(0.75, 0.5, ctrlValue, ctrlTime);
}

}  // namespace services
