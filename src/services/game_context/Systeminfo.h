#pragma once

#include <optional>

#include "core/broadcasting/Broadcast.h"
#include "core/data_structures/Date.h"
#include "core/object_cleanup/Autoclean.h"

namespace platform {
class Window;
}
namespace testing {
class GameContext;
}

namespace services {

// The servers' clock, whether the client is being used, and the switch that mutes everything.
class Systeminfo : public BroadcastBase {
 public:
  // For the start-up only, once. The window tells when the player turns to another program; a browser build has none.
  static void init(platform::Window* window = nullptr);
  static bool fInit() { return bool(s_instance); }
  static Systeminfo* instance();

  // The window has the focus. Without it, the client is silent.
  PROPERTY(bool, fActiveApplication, true)

  // Mutes all sound, and is kept between runs.
  bool fMuteSound();
  void fMuteSound(bool fMute);

  // The servers' time. Before the first answer of a server, which is a failed check, this machine's.
  double timeCurrent() const;
  Date dateCurrent() const { return {timeCurrent()}; }
  void setDateFromServer(const Date& date);
  // Asks the servers for their time, then calls back, unless the owner is disposed by then. While the future flag is
  // off, it calls back on the next frame and the clock runs on.
  void updateTimeFromServer(Autocleaner* autocleaner, const Callback<void()>& functionComplete);
  // Installed with the connection to the game server: asks for the time, sets it, and calls what it was given.
  void functionUpdateTimeFromServer(const Callback<void(const Callback<void()>& functionComplete)>& function) {
    m_functionUpdateTimeFromServer = function;
  }

 protected:
  void onDispose() override;

 private:
  friend class testing::GameContext;
  friend Ref<Systeminfo> base::make<Systeminfo>(platform::Window*&);
  explicit Systeminfo(platform::Window* window);

  void onFocusGained() { setActive(true); }
  void onFocusLost() { setActive(false); }
  void setActive(bool fActive);
  void updateVolume();

  static Ref<Systeminfo> s_instance;

  Weak<platform::Window> m_window;
  std::optional<bool> m_fMuteSound;  // read from storage when it is first needed
  std::optional<Date> m_dateServer;
  double m_secondsServer = 0;  // on the machine's clock when the servers' date came
  KeptCallback<void(const Callback<void()>&)> m_functionUpdateTimeFromServer;
};

}  // namespace services
