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

// The whole client in its window. `main()` runs its frames until it has ended. A walk does the same with a clock of its
// own. There can be only one in the life of a process, since much of what it sets up is global.
class Client : public virtual base::Object {
 public:
  // Throws if an option names something that doesn't exist.
  explicit Client(const Options& options);

  // Runs one frame: handles input and the results of other threads, fires the frame event, advances the stage, and
  // draws.
  void frame(bool fDraw = true);

  bool fEnded() const { return m_fEnded; }
  bool fFailed() const { return m_fFailed; }
  // Whether the client has ended because the player signed out, and is to be started again.
  bool fRestart() const { return m_fRestart; }

  platform::Window& window() { return *m_window; }
  // Null before the display list has been started.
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
