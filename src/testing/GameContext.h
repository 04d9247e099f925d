#pragma once

#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kruntime.h"

namespace testing {

// While it lives, the client runs in this context: as an ordinary player's unless the test says otherwise. None stands
// for what the start-up hasn't fixed yet.
class GameContext {
 public:
  explicit GameContext(const services::Kenv* kenv = services::Kenv::Home,
                       const services::Kworld* kworld = services::Kworld::Corvella,
                       const services::Kruntime* kruntime = services::Kruntime::FakedDesktopMobile) {
    set({kruntime, kenv, kworld, nullptr, false, false, false});
  }
  ~GameContext() { set(m_before); }
  GameContext(const GameContext&) = delete;
  GameContext& operator=(const GameContext&) = delete;

 private:
  struct State {
    const services::Kruntime* kruntime;
    const services::Kenv* kenv;
    const services::Kworld* kworld;
    const services::Kcorvella* kcorvella;
    bool fiOS, fAndroid, fQylon;
  };
  static State now() {
    using namespace services;
    return {Kruntime::s_current, Kenv::s_current,      Kworld::s_current, Kcorvella::s_current,
            Kruntime::s_fiOS,    Kruntime::s_fAndroid, Kruntime::s_fQylon};
  }
  static void set(const State& state) {
    services::Kruntime::s_current = state.kruntime;
    services::Kenv::s_current = state.kenv;
    services::Kworld::s_current = state.kworld;
    services::Kcorvella::s_current = state.kcorvella;
    services::Kruntime::s_fiOS = state.fiOS;
    services::Kruntime::s_fAndroid = state.fAndroid;
    services::Kruntime::s_fQylon = state.fQylon;
  }

  const State m_before = now();
};

}  // namespace testing
