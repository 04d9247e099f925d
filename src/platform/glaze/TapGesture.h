#pragma once

#include "base/Event.h"
#include "base/Geometry.h"

namespace glaze {

class DisplayObject;
class TouchEvent;

// Recognises taps on an object or anything in it, by a finger or the mouse: short presses that stay in place, and for a
// double tap two of them in quick succession. It takes no touch from anybody, and lives as long as somebody holds it.
//
//   m_tap = make<TapGesture>(card, 2);
//   m_tap->recognized.add({this, &SpriteGame::onCardDoubleClick});
class TapGesture : public virtual Object {
 public:
  explicit TapGesture(DisplayObject* target, int ctapRequired = 1);

  Event<TapGesture*> recognized;

  // None once it is gone.
  DisplayObject* target() const;
  // Of the last tap, on the stage.
  Point location() const { return m_ptBegan; }
  bool fEnabled() const { return m_fEnabled; }
  void setEnabled(bool fEnabled);

 private:
  void onPointer(TouchEvent& event);

  const Weak<DisplayObject> m_target;
  const int m_ctapRequired;
  int m_ctap = 0;
  bool m_fEnabled = true, m_fDown = false;
  Point m_ptBegan;
  double m_secondsChanged = 0;
};

}  // namespace glaze
