#pragma once

#include <memory>

#include "base/Ref.h"
#include "main/Options.h"

namespace glaze {
class Engine;
}
namespace platform {
struct KeyInput;
class WebPage;
}  // namespace platform

namespace client {

// The whole client in its window. `main()` runs its frames until it has ended; so does a walk, by a clock of its own.
// Much of what it sets up holds for the process: there is one in a program's life.
class Client : public virtual base::Object {
 public:
  // Throws for options that name what there isn't.
  explicit Client(const Options& options);

  // What has come from the player and from other threads; the frame's event; the stage's time; the picture.
  void frame(bool fDraw = true);

  bool fEnded() const { return m_fEnded; }
  bool fFailed() const { return m_fFailed; }
  // It has ended because the player signed out, and is to be started anew.
  bool fRestart() const { return m_fRestart; }

  platform::Window& window() { return *m_window; }
  // None while the display list hasn't been started.
  glaze::Engine* engine();

 protected:
  ~Client() override;
  void onDispose() override;

 private:
  void startBench(const Options& options);
  void start(const Options& options);
  void end() { m_fEnded = true; }
  void restart() { m_fEnded = m_fRestart = true; }
  void onKey(const platform::KeyInput& key);
  void onPictures(bool fWritten);

  const base::Ref<platform::Window> m_window;
  std::unique_ptr<platform::WebPage> m_page;
  base::Ref<base::Object> m_root;
  bool m_fEnded = false, m_fFailed = false, m_fRestart = false;
};

}  // namespace client
