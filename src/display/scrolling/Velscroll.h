#pragma once

#include <optional>

#include "base/Namespaces.h"

namespace display {

class Scroller;

// Kinetic scrolling: after a finger has let go, the view goes on at the average speed of the last few frames, and slows
// down by 1000 units a second every second. It stops at the content's end without a bounce.
class Velscroll {
 public:
  explicit Velscroll(Scroller& scroller) : m_scroller(scroller) {}
  ~Velscroll() { unlisten(); }

  bool fTouchScrolling() const { return m_fTouchScrolling; }
  bool fVelocityScrolling() const;

  void onStartTouchScrolling();
  void onStopTouchScrolling();
  // Ends the movement, and a drag in progress as well.
  void stop();
  void unlisten();

 private:
  struct Sample {
    double milliseconds, u;
  };
  static constexpr int kMostSamples = 6;

  void onFrame();
  void addSample();
  // The average speed of the samples, in units per second.
  double averageVelocity() const;

  Scroller& m_scroller;
  bool m_fListening = false, m_fTouchScrolling = false;
  Sample m_rgsample[kMostSamples];
  int m_csample = 0;  // samples since the drag began; the latest are kept
  double m_velocityInitial = 0, m_velocityCurrent = 0;
  double m_msStopTouch = 0, m_uStart = 0;  // time and position at the release
  // The way since the first frame after the release, up to the last change of speed.
  struct Displacement {
    double du, msLastChange;
  };
  std::optional<Displacement> m_displacement;
};

}  // namespace display
