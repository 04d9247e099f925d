#pragma once

#include <vector>

#include "core/broadcasting/SubscriberBase.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
struct KeyInput;
}

namespace display {

// Tells when the player turns away from something that is shown, such as a menu: by a touch that begins beside it, or
// by Escape. Where several are shown, only the latest gets Escape, and neither rooms nor dialogs do. A modal dialog
// that has opened above takes all touches and keys.
class HelperOutsideClick : public SubscriberBase {
 public:
  // Touches of `rgdobIgnore` count as inside; nulls in it are skipped. They hold the button that opened what is shown,
  // and a double click on it doesn't close that again.
  HelperOutsideClick(Autocleaner* owner, glaze::DisplayObject* dob,
                     const std::vector<glaze::DisplayObject*>& rgdobIgnore, const Callback<void()>& functionOutside);

  // Whether something is shown that the next Escape will close.
  static bool fAwaitsEscape() { return awaitingEscape(); }

 protected:
  void onDispose() override;

 private:
  static HelperOutsideClick* awaitingEscape();
  bool fUnderDialog() const;
  void watch();
  void unwatch();
  void onTouch(glaze::TouchEvent& event);
  void onKey(const platform::KeyInput& key);
  void onEscape();

  inline static std::vector<HelperOutsideClick*> s_rgwatching;  // in the order in which they were shown

  std::vector<Weak<glaze::DisplayObject>> m_rgdobInside;  // the watched object, and then those to ignore
  Weak<glaze::Stage> m_stage;
  const Callback<void()> m_functionOutside;
};

}  // namespace display
