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

// Animates numeric properties of an object, found by name, and optionally its x and y along a Bézier curve:
//
//   Tweener::mk(this, sprite, 300, &EasingSine::easeOut)->tweenTo("alpha", 0)->setComplete({this,
//   &View::onGone})->start();
//
// Start values are read when a property is added, not when the tween starts. When a tween finishes or is stopped, it
// calls its completion callback and is disposed; when it is disposed earlier, or its owner ends, it calls nothing.
// Until then it keeps its target and the receivers of its callbacks alive.
//
// All tweens are updated once per frame, the latest started first. If two change the same property, the older one wins.
// Progress doesn't change between frames. Callbacks may call any function of the tween.
class Tweener final : public CancellableForAutoclean, public Pooled<Tweener> {
 public:
  using Told = Callback<void(Tweener*)>;

  // Without an easing the tween is linear. A tween without an owner may neither last longer than a minute nor repeat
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
  // These callbacks replace the target's own properties, so that it needs none of these names. The one that reads must
  // be set before a property is added.
  Tweener* setFunctionGetValue(const Callback<double(std::string_view fieldname)>& functionGetValue);
  Tweener* setFunctionSetValue(const Callback<void(std::string_view fieldname, double value)>& functionSetValue);

  Tweener* setDelay(int32_t dtickStartDelay);
  // Each playback runs to the end and back.
  Tweener* setPingPong(bool fPingPong);
  // 0 or less repeats without end.
  Tweener* setCountPlayback(int32_t countPlayback);
  // The start callback is called once, after the delay; the completion callback once, at the end; the update callback
  // in every frame, after the properties have changed.
  Tweener* setStart(const Told& functionStart);
  Tweener* setComplete(const Told& functionComplete);
  Tweener* setUpdate(const Told& functionUpdate);
  // Swaps start and end values; to be called before the start.
  Tweener* invert();

  // Sets the start values now, or only after the delay if `fAssignStartValueNow` is false.
  Tweener* start(bool fAssignStartValueNow = true);
  // Ends the tween in its present state or, with `fAssignEndValues`, with the end values (backward, the start values).
  void stop(bool fAssignEndValues = false);
  void reverse() { fReverse(!m_fReverse); }
  // Changes the end value of a running tween. The property jumps to where it would be now on its new way.
  Tweener* updateValue(std::string_view fieldname, double valueEnd, int32_t dtickAdjust = 0);
  // Makes the whole duration longer or shorter. The share that is done stays the same.
  void adjustTimeRemaining(int32_t dtickAdjust);

  Object* objectTarget() const { return m_objectTarget.get(); }
  int32_t dtickStartDelay() const { return m_dtickStartDelay; }
  // The progress, from 0 to 1.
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

  // The members that each frame needs are together at the end, for the processor's cache.
  int32_t m_dtickStartDelay = 0;
  HasNumbers* m_numbers;
  TweenerGroup* m_tweenerGroupOwner = nullptr;
  Ref<Object> m_objectTarget;
  Ref<Tweener> m_running;  // holds this tween from the start to the end
  std::vector<std::string> m_rgfieldname;
  KeptCallback<double(std::string_view)> m_functionGetValue;
  KeptCallback<void(Tweener*)> m_functionStart, m_functionComplete;
  KeptCallback<void(std::string_view, double)> m_functionSetValue;
  KeptCallback<void(Tweener*)> m_functionUpdate;
  Easing m_functionEasing;
  std::unique_ptr<Path> m_path;
  std::vector<Field> m_rgfield;
  double m_dtickDone = 0;     // progress when it last settled; negative during the delay
  int32_t m_tickSettled = 0;  // the time from which on progress is added to `m_dtickDone`
  uint32_t m_cframeSettled = 0;
  int32_t m_dtickDuration = 0, m_countPlayback = 1;
  bool m_fStarted = false, m_fBegun = false, m_fPaused = false, m_fReverse = false, m_fPingPong = false;
};

}  // namespace services
