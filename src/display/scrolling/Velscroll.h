#pragma once

#include <optional>

#include "base/Namespaces.h"

namespace display {

class Scroller;

// What a finger does to a scrolled view after it has let go: the view goes on at the speed of the last few frames, and
// loses 1000 units a second of it every second. It ends at the content's end without a bounce.
class Velscroll {
 public:
  explicit Velscroll(Scroller& scroller) : m_scroller(scroller) {}
  ~Velscroll() { unlisten(); }

  bool fTouchScrolling() const { return m_fTouchScrolling; }
  bool fVelocityScrolling() const;

  void onStartTouchScrolling();
  void onStopTouchScrolling();
  // Ends a drag in progress as well.
  void stop();
  void unlisten();

 private:
  struct Sample {
    double milliseconds, u;
  };
  static constexpr int kMostSamples = 6;

  void onFrame();
  void addSample();
  // In units per second.
  double averageVelocity() const;

  Scroller& m_scroller;
  bool m_fListening = false, m_fTouchScrolling = false;
  Sample m_rgsample[kMostSamples];
  int m_csample = 0;  // taken since the drag began
  double m_velocityInitial = 0, m_velocityCurrent = 0;
  double m_msStopTouch = 0, m_uStart = 0;  // at the release
  // Since the first frame after the release: how far it has come, up to the last change of speed.
  struct Displacement {
    double du, msLastChange;
  };
  std::optional<Displacement> m_displacement;
};

}  // namespace display
