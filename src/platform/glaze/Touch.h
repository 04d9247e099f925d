#pragma once

#include <vector>

#include "base/Geometry.h"
#include "base/Ref.h"
#include "platform/window/Input.h"

namespace platform {
enum class PointerShape;
}

namespace glaze {

class DisplayObject;
class Stage;

enum class TouchPhase : unsigned char { Hover, Began, Moved, Stationary, Ended };

// A touched object and its ancestors up to the stage, as they were when the touch began.
struct TouchChain : virtual Object {
  std::vector<Ref<DisplayObject>> rgobject;  // without the stage, which keeps the touches
  DisplayObject* stage = nullptr;
};

// A finger or the mouse on the stage.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::Hover;
  Point at;  // on the stage
  Ref<TouchChain> chain;

  bool fMouse() const { return id == platform::PointerInput::idMouse; }
  DisplayObject* target() const { return chain->rgobject.empty() ? chain->stage : chain->rgobject.front().get(); }
  // The place in the coordinates of an object.
  Point location(const DisplayObject* space) const;
};

// All touches at the moment when one of them changed. It goes to the target of that touch and then to the target's
// ancestors, as they were when the touch began, whatever has moved meanwhile.
class TouchEvent {
 public:
  // The first touch whose target is the object or lies inside it; none, if there is none.
  const Touch* getTouch(const DisplayObject* object) const;
  const Touch* getTouch(const DisplayObject* object, TouchPhase phase) const;
  const std::vector<Touch>& touches() const { return m_rgtouch; }

  // The object whose listeners are being called.
  DisplayObject* currentTarget() const { return m_currentTarget; }
  // The ancestors hear nothing of it.
  void stopPropagation() { m_fStopped = true; }
  bool fControl() const { return m_modifiers.fControl; }
  bool fShift() const { return m_modifiers.fShift; }
  bool fAlt() const { return m_modifiers.fAlt; }

 private:
  friend class TouchProcessor;

  std::vector<Touch> m_rgtouch;
  DisplayObject* m_currentTarget = nullptr;
  platform::Modifiers m_modifiers;
  bool m_fStopped = false;
};

// Turns what the player points at into touches.
//
// A touch keeps its target, and the chain of the target's ancestors, from its beginning to its end. One of them that
// has left the stage when the next change is due hears once that the touch ended far outside the stage, so that it lets
// go without a click. The same happens to every touch that is interrupted.
//
// The second press of a double click is heard only by what has answered the first, and not by what has come in its
// place meanwhile. Where nothing has answered, as with cards that are tapped, each press counts.
class TouchProcessor {
 public:
  explicit TouchProcessor(Stage& stage) : m_stage(stage) {}

  // Phases as the player causes them: Hover, Began, Moved, Ended. Places are on the stage.
  void pointer(int id, TouchPhase phase, Point at, platform::Modifiers modifiers = {});
  // A hovering pointer left the window.
  void hoverLeft(int id);
  // The window lost the player's attention: all touches end outside.
  void interrupt();

  // The object has answered the click that just ended. If it is none, nobody will hear the second of a double click.
  void answeredBy(DisplayObject* object);
  // The press under way has closed something, such as a menu beside it. If nothing answers its click, nobody will hear
  // the second of a double click, which isn't meant for what lay beneath.
  void hasClosed() { m_fHasClosed = true; }
  // The object has come onto its stage by itself, and for a moment hears no press: the player may have meant what it
  // covers.
  static void surprise(DisplayObject* object);
  // A press at this place is heard now.
  bool fHears(Point at) const;

  // While off, nothing can be touched and all touches are interrupted.
  bool fEnabled() const { return m_fEnabled; }
  void setEnabled(bool fEnabled);

  // As what is under the pointer, or was when it went down, asks for.
  platform::PointerShape pointerShape() const;

 private:
  Touch* find(int id);
  // Far outside the stage.
  void end(int id);
  Ref<TouchChain> hit(Point at, const TouchChain* present) const;
  TouchEvent event(int idChanged);
  // To everybody in the chain who isn't in the other. The event is done with unless there is another.
  void dispatch(TouchEvent& event, const Ref<TouchChain>& chain, const TouchChain* except = nullptr);
  void deliver(TouchEvent& event, DisplayObject* object);

  Stage& m_stage;
  std::vector<Touch> m_rgtouch;
  std::vector<Touch> m_rgtouchSpare;  // the memory of the last event, for the next
  platform::Modifiers m_modifiers;
  bool m_fEnabled = true, m_fHasClosed = false;
  struct {
    Point at;
    double seconds = 0;
    bool fAnswered = false;
    Weak<DisplayObject> by;
  } m_lastClick;
  Weak<DisplayObject> m_surprise;
  double m_secondsSurprise = 0;
};

}  // namespace glaze
