#pragma once

#include "base/Ref.h"
#include "main/Options.h"

namespace glaze {
class Engine;
}

namespace client {

// The whole client in its window. `main()` runs its frames until it has ended; so does a walk, by a clock of its own.
// Much of what it sets up holds for the process: there is one in a program's life.
class Client : public virtual base::Object {
 public:
  explicit Client(const Options& options);

  // What has come from the player and from other threads; the frame's event; the stage's time; the picture.
  void frame(bool fDraw = true);

  bool fEnded() const { return m_fEnded; }
  bool fFailed() const { return m_fFailed; }

  platform::Window& window() { return *m_window; }
  // None while the display list hasn't been started.
  glaze::Engine* engine();

 protected:
  void onDispose() override;

 private:
  void end() { m_fEnded = true; }
  void onPictures(bool fWritten);

  const base::Ref<platform::Window> m_window;
  base::Ref<base::Object> m_root;
  bool m_fEnded = false, m_fFailed = false;
};

}  // namespace client
