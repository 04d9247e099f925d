#pragma once

#include "base/Event.h"
#include "base/Geometry.h"

namespace glaze {

class DisplayObject;
class TouchEvent;

// Recognises taps on an object or anything in it, by finger or mouse: short presses that don't move; for a double tap,
// two of them in quick succession. It doesn't keep touches from other listeners, and works as long as somebody holds
// it.
//
//   m_tap = make<TapGesture>(card, 2);
//   m_tap->recognized.add({this, &SpriteGame::onCardDoubleClick});
class TapGesture : public virtual Object {
 public:
  explicit TapGesture(DisplayObject* target, int ctapRequired = 1);

  Event<TapGesture*> recognized;

  // Null once the object is gone.
  DisplayObject* target() const;
  // The place of the last tap, on the stage.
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
