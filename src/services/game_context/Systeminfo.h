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

// The servers' clock, whether the client's window is active, and the switch that mutes all sound.
class Systeminfo : public BroadcastBase {
 public:
  // Only the start-up calls this, once. The window tells when the player turns to another program; a browser build has
  // none.
  static void init(platform::Window* window = nullptr);
  static bool fInit() { return bool(s_instance); }
  static Systeminfo* instance();

  // Whether the window has the focus. Without it, the client is silent.
  PROPERTY(bool, fActiveApplication, true)

  // Whether the player has muted all sound; kept between runs.
  bool fMuteSound();
  void fMuteSound(bool fMute);

  // The servers' time in milliseconds since 1970. To call this before a server has sent it is an error, and gives this
  // machine's time.
  double timeCurrent() const;
  Date dateCurrent() const { return {timeCurrent()}; }
  void setDateFromServer(const Date& date);
  // Whether the servers must be asked for their time again, since this machine has slept or its date was set. Its clock
  // stands still in sleep, and so does the time that is counted with it.
  bool fTimeOutdated() const;
  // Asks the servers for their time and then calls back, unless the owner is disposed by then. While the future flag is
  // off, it calls back in the next frame without asking.
  void updateTimeFromServer(Autocleaner* autocleaner, const Callback<void()>& functionComplete);
  // Sets the function that asks for the time, sets it, and calls its argument. Installed with the connection to the
  // game server.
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
  double m_secondsServer = 0, m_dateMachine = 0;  // this machine's clock and date when the servers' date came
  KeptCallback<void(const Callback<void()>&)> m_functionUpdateTimeFromServer;
};

}  // namespace services
