#pragma once

#include "core/broadcasting/Publisher.h"

namespace core {

class Triggering;

// The id of an event without a value: -1, -2, … in the order in which an object declares them.
enum class Trig : int32_t {};
constexpr Trig trigFirst{-1};

// The listeners of one object's events without a value: a button was clicked, a save succeeded. They are called at
// once, in the order in which they registered. An event that a listener fires is told to all before the next listener
// hears of the first.
class Triggers : public Publisher {
 public:
  using Listener = Callback<void(Triggering* triggering)>;

  explicit Triggers(Triggering* triggering) : m_triggering(triggering) {}
  ~Triggers() { dispose(); }

  Trig trigNext() { return Trig(m_trigNext--); }

  void fire(Trig trig);
  // With `fFireListener`, the listener is also called now. One that is registered already is neither added nor called.
  void add(Trig trig, const Object* objectOwner, const Listener& functionListener, bool fFireListener = false);
  bool remove(Trig trig, const CallbackBase& functionListener);
  bool fHasTrigListener(Trig trig) const;
  void dispose();

 private:
  Triggering* m_triggering;
  int32_t m_trigNext = -1;
};

// An object that fires events without a value. It declares them as constants:
//
//   const Trig trig_clicked = trigNext();
class Triggering : public virtual Object {
 public:
  Triggers& triggers() { return m_triggers; }

 protected:
  Triggering();
  ~Triggering() override;
  Trig trigNext() { return m_triggers.trigNext(); }

 private:
  Triggers m_triggers;
};

}  // namespace core
