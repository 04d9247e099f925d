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

// The inputs of one screen, in the order in which the Tab key goes through them. At most one has the focus. The group
// doesn't own its members; they hold it.
class Focusgroup : public virtual Object {
 public:
  // Adds an input at the end, also if it is a member already.
  void add(Focusable* focusable);
  void addRange(const std::vector<Focusable*>& rgfocusable);
  void remove(Focusable* focusable);

  // Moves the focus to the next input; after the last one, and when none has it, to the first.
  void focusNext();
  void clearFocus();
  // A member calls this just before it takes the focus, so that the previous one loses it.
  void notifyPendingFocus(Focusable* focusable);

 private:
  // The index of the input with the focus, or -1.
  int current() const;
  int indexOf(const Focusable* focusable) const;

  std::vector<Focusable*> m_rgfocusable;
};

}  // namespace display
