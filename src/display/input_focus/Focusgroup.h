#pragma once

#include <vector>

#include "base/Ref.h"

namespace display {

class Focusgroup;

// Something that takes the keyboard: an input field. It leaves its group when it ends.
class Focusable {
 public:
  virtual bool fFocused() const = 0;
  virtual void setFocused(bool fFocused) = 0;
  virtual void onAddedToFocusgroup(Focusgroup* focusgroup) = 0;
  virtual void onRemovedFromFocusgroup(Focusgroup* focusgroup) = 0;

 protected:
  ~Focusable() = default;
};

// The inputs of one screen, in the order in which the Tab key goes through them. At most one has the focus. Its members
// keep it.
class Focusgroup : public virtual Object {
 public:
  // One that is there already moves to the end.
  void add(Focusable* focusable);
  void addRange(const std::vector<Focusable*>& rgfocusable);
  void remove(Focusable* focusable);

  // From the last one to the first; also to the first when none has the focus.
  void focusNext();
  void clearFocus();
  // A member calls this just before it takes the focus: whoever has it loses it.
  void notifyPendingFocus(Focusable* focusable);

 private:
  // The index of the one with the focus, or -1.
  int current() const;
  int indexOf(const Focusable* focusable) const;

  std::vector<Focusable*> m_rgfocusable;
};

}  // namespace display
