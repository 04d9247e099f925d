#pragma once

#include "services/audio/Musicman.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Settings.h"
#include "services/game_context/Systeminfo.h"
#include "services/game_context/URLs.h"
#include "services/game_context/Version.h"
#include "services/loading/Qloaders.h"
#include "services/loading/Qloadmgr.h"
#include "services/localization/Klocale.h"
#include "services/localization/Propbundle.h"
#include "services/login/HelperGoogleAnalytics.h"
#include "services/session/HelperFacebook.h"
#include "services/session/HelperLogin.h"
#include "services/session/HelperLoginData.h"
#include "services/session/KvariantCorvellaSignIn.h"
#include "services/session/MachineId.h"

namespace testing {

// A guard: while it lives, the client runs in this context: as an ordinary player's unless the test says otherwise.
// Null stands for a value that the start-up hasn't set yet. No settings are read, no device is known and nobody is
// signed in, unless the test does it. Afterwards the previous state is restored.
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

  // Gives a global variable a fresh value, and restores the old one at the end.
  template <auto* variable>
  struct Fresh {
    Fresh() { std::swap(*variable, value); }
    ~Fresh() { std::swap(*variable, value); }
    std::remove_pointer_t<decltype(variable)> value{};
  };
  // Gives the loaders fresh queues. Whatever is left in them is dropped at the end.
  struct FreshQueues {
    ~FreshQueues() { delete std::exchange(services::Qloadmgr::s_queues, before); }
    services::Qloadmgr::Queues* const before = std::exchange(services::Qloadmgr::s_queues, nullptr);
  };

  const State m_before = now();
  Fresh<&services::HelperErrorMessage::stateGameServer> m_stateGameServer;
  Fresh<&services::HelperErrorMessage::stWebServer> m_stWebServer;
  Fresh<&services::HelperErrorMessage::stGameServer> m_stGameServer;
  Fresh<&services::AxiomaticSettings::s_state> m_axiomaticSettings;
  Fresh<&services::WebServerSettings::s_state> m_webServerSettings;
  Fresh<&services::WebServerSettings::s_timeout> m_settingsTimeout;
  Fresh<&services::Version::s_state> m_version;
  Fresh<&services::HelperDeveloper::s_state> m_developer;
  Fresh<&services::HelperDeveloper::stOverrideTexture> m_overrideTexture;
  Fresh<&services::HelperDeveloper::stOverrideResolution> m_overrideResolution;
  Fresh<&services::HelperDeveloper::stGlazeRenderProfile> m_renderProfile;
  Fresh<&services::HelperDeveloper::fForceSoftwareRenderMode> m_softwareRenderMode;
  Fresh<&services::Plat::s_state> m_plat;
  Fresh<&services::URLs::s_state> m_urls;
  // Qloader::s_cqloaderRefCount isn't reset, since it counts loaders that exist.
  Fresh<&services::Qloader::s_state> m_qloader;
  Fresh<&services::Qloader::fSilenceHttpsLoadFailures> m_silentHttps;
  Fresh<&services::QloaderData::fCollectTimingInfo> m_collectTimingInfo;
  Fresh<&services::QloaderData::rgTimings> m_timings;
  FreshQueues m_queues;
  Fresh<&services::HelperBrowser::s_state> m_browser;
  Fresh<&services::HelperSplashScreen::s_fShowing> m_splashScreen;
  Fresh<&services::Systeminfo::s_instance> m_systeminfo;
  Fresh<&services::Musicman::s_instance> m_musicman;
  Fresh<&services::Klocale::s_state> m_locale;
  Fresh<&services::Propbundle::s_rgpropbundle> m_propbundles;
  Fresh<&services::HelperSharedObject::s_fWarned> m_warnedOfStore;
  Fresh<&services::MachineId::s_state> m_machineId;
  Fresh<&services::HelperLoginData::s_state> m_loginData;
  Fresh<&services::HelperFacebook::s_instance> m_facebook;
  Fresh<&services::HelperFacebookMobile::s_showCloseBar> m_facebookCloseBar;
  Fresh<&services::HelperGoogleAnalytics::useridMe> m_analyticsUser;
  Fresh<&services::HelperLogin::s_state> m_login;
  Fresh<&services::KvariantCorvellaSignIn::s_current> m_variant;
};

}  // namespace testing
