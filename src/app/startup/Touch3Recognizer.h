#pragma once

#include "core/helpers/Delayer.h"

namespace platform {
struct PointerInput;
class Window;
}  // namespace platform

namespace app {

// Reports, a second after it was made, whether exactly three fingers touch the screen.
class Touch3Recognizer : public CancellableForAutoclean {
 public:
  Touch3Recognizer(Autocleaner* autocleaner, platform::Window* window, const Callback<void()>& fnRecognized,
                   const Callback<void()>& fnNotRecognized);

 private:
  void onDispose() override;
  void onPointer(const platform::PointerInput& pointer);
  void decide();

  const Ref<platform::Window> m_window;
  const Callback<void()> m_fnRecognized, m_fnNotRecognized;
  std::vector<int> m_rgidHeld;
};

}  // namespace app
