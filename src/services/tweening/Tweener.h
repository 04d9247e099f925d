#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Geometry.h"
#include "base/NumberField.h"
#include "base/Pooled.h"
#include "core/object_cleanup/Autoclean.h"
#include "services/tweening/Easing.h"

namespace services {

class TweenerGroup;

// Moves numbers of an object, found by their names, from a start to an end value, and optionally its x and y along a
// curve:
//
//   Tweener::mk(this, sprite, 300, &EasingSine::easeOut)->tweenTo("alpha", 0)->setComplete({this,
//   &View::onGone})->start();
//
// Start values are taken when the number is added, not when the tween starts. A tween that runs out, or is stopped,
// calls its completion callback and is disposed; one that is disposed, at the latest with its owner, calls nothing. It
// keeps its target and those whom it calls until then.
//
// All tweens move once per frame, those started last first: of two that move one number, the older one wins. Between
// frames a tween's progress stands still. Its callbacks may do anything to it.
class Tweener final : public CancellableForAutoclean, public Pooled<Tweener> {
 public:
  using Told = Callback<void(Tweener*)>;

  // Without an easing the tween moves evenly. Only one that has an owner may last longer than a minute, or repeat
  // without end.
  static Ref<Tweener> mk(Autocleaner* autocleaner, Object* objectTarget, int32_t dtickDuration,
                         const Easing& functionEasing = {});

  Tweener* tweenTo(std::string_view fieldname, double valueEnd);
  Tweener* tweenFrom(std::string_view fieldname, double valueStart);
  Tweener* tweenFromTo(std::string_view fieldname, double valueStart, double valueEnd);
  Tweener* tweenCurveQuadratic(double xStart, double yStart, double xControl, double yControl, double xEnd,
                               double yEnd);
  Tweener* tweenCurveCubic(double xStart, double yStart, double xControl0, double yControl0, double xControl1,
                           double yControl1, double xEnd, double yEnd);
  // Read and write the numbers in place of the target, which then needs none of these names. The one that reads must be
  // there before the numbers are added.
  Tweener* setFunctionGetValue(const Callback<double(std::string_view fieldname)>& functionGetValue);
  Tweener* setFunctionSetValue(const Callback<void(std::string_view fieldname, double value)>& functionSetValue);

  Tweener* setDelay(int32_t dtickStartDelay);
  // Every playback runs to the end and back.
  Tweener* setPingPong(bool fPingPong);
  // 0 or less plays without end.
  Tweener* setCountPlayback(int32_t countPlayback);
  // Called once, after the delay; once, at the end; and every frame after the numbers have moved.
  Tweener* setStart(const Told& functionStart);
  Tweener* setComplete(const Told& functionComplete);
  Tweener* setUpdate(const Told& functionUpdate);
  // Swaps start and end; before the start.
  Tweener* invert();

  // The start values are set at once, unless the target shall keep its own until the delay is over.
  Tweener* start(bool fAssignStartValueNow = true);
  // Ends the tween where it stands, or with its end values, which are the start values when it runs backward.
  void stop(bool fAssignEndValues = false);
  void reverse() { fReverse(!m_fReverse); }
  // Another end for a number that moves already; it goes on from where its new way would have it now.
  Tweener* updateValue(std::string_view fieldname, double valueEnd, int32_t dtickAdjust = 0);
  // Makes the whole run longer or shorter. The share that is done stays.
  void adjustTimeRemaining(int32_t dtickAdjust);

  Object* objectTarget() const { return m_objectTarget.get(); }
  int32_t dtickStartDelay() const { return m_dtickStartDelay; }
  // How much of the run is done, from 0 to 1.
  double pct() const { return pct(dtickDone()); }
  bool fStarted() const { return m_fStarted && !fDisposed(); }
  bool fPaused() const { return m_fPaused; }
  void fPaused(bool fPaused);
  bool fReverse() const { return m_fReverse; }
  void fReverse(bool fReverse);
  bool fPingPong() const { return m_fPingPong; }
  int32_t countPlayback() const { return m_countPlayback; }
  TweenerGroup* tweenerGroupOwner() const { return m_tweenerGroupOwner; }

 private:
  friend class TweenerGroup;

  struct Field {
    Callback<void(double)> set;
    double valueStart, valueEnd;
  };
  struct Path {
    Callback<void(double)> setX, setY;
    std::vector<Point> rgpoint;
  };

  Tweener(Autocleaner* autocleaner, Object* objectTarget, const Easing& functionEasing);
  ~Tweener() override;
  void onDispose() override;

  NumberField number(std::string_view fieldname) const;
  double value(const NumberField& number, std::string_view fieldname) const;
  Tweener* add(std::string_view fieldname, const NumberField& number, double valueStart, double valueEnd);
  Tweener* setPath(std::vector<Point> rgpoint);
  void setDuration(int32_t dtickDuration);
  void startInternal(bool fAssignStartValueNow);

  double pct(double dtickDone) const;
  double dtickDone() const;
  void settle();
  void enterFrame();
  void step();
  void write(double pct);
  double eased(double pct) const;
  void write(std::size_t ifield, double value);
  void writePath(double pct);
  void assign(bool fEnd);

  // What a frame needs stands together, at the end.
  int32_t m_dtickStartDelay = 0;
  HasNumbers* m_numbers;
  TweenerGroup* m_tweenerGroupOwner = nullptr;
  Ref<Object> m_objectTarget;
  Ref<Tweener> m_running;  // itself, from the start to the end
  std::vector<std::string> m_rgfieldname;
  KeptCallback<double(std::string_view)> m_functionGetValue;
  KeptCallback<void(Tweener*)> m_functionStart, m_functionComplete;
  KeptCallback<void(std::string_view, double)> m_functionSetValue;
  KeptCallback<void(Tweener*)> m_functionUpdate;
  Easing m_functionEasing;
  std::unique_ptr<Path> m_path;
  std::vector<Field> m_rgfield;
  double m_dtickDone = 0;     // of the run; below 0 while the delay lasts
  int32_t m_tickSettled = 0;  // since when it goes on from there
  uint32_t m_cframeSettled = 0;
  int32_t m_dtickDuration = 0, m_countPlayback = 1;
  bool m_fStarted = false, m_fBegun = false, m_fPaused = false, m_fReverse = false, m_fPingPong = false;
};

}  // namespace services
