#pragma once

#include <vector>

#include "core/broadcasting/SubscriberBase.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
struct KeyInput;
}

namespace display {

// Tells when the player turns away from something that is shown: by a touch that begins beside it, or by Escape. Of
// several only the last hears that key, and neither rooms nor dialogs do meanwhile. A modal dialog that has opened
// above it has touches and keys for itself.
class HelperOutsideClick : public SubscriberBase {
 public:
  // Touches of the objects to ignore, of which some may be none, count as inside. A button among them has opened what
  // is shown, and a double click on it doesn't close that again.
  HelperOutsideClick(Autocleaner* owner, glaze::DisplayObject* dob,
                     const std::vector<glaze::DisplayObject*>& rgdobIgnore, const Callback<void()>& functionOutside);

  // Something is shown that the next Escape is meant for.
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

  inline static std::vector<HelperOutsideClick*> s_rgwatching;  // the last to be shown last

  std::vector<Weak<glaze::DisplayObject>> m_rgdobInside;  // the watched one first
  Weak<glaze::Stage> m_stage;
  const Callback<void()> m_functionOutside;
};

}  // namespace display
