#pragma once

#include <string>

#include "services/game_context/Kdevprofile.h"

namespace services {

// The properties of this device that matter for layouts, input, textures and requests. They are set by the start-up,
// and never change after that; until then they are those of an unknown device.
class Plat {
 public:
  static const Kdevprofile* kdevprofile() { return s_state.kdevprofile; }
  static const Kdistributor* kdistributor() { return s_state.kdistributor; }
  // The number by which both servers know the device. Before it is set, this logs a warning and returns -1.
  static int32_t idPlat();

  static bool fDesktop();
  static bool fIpad();
  static bool fPhone() { return fMobile() && !fIpad(); }
  // True also for a phone that is imitated on a desktop, unlike `Kruntime::fMobile()`.
  static bool fMobile();
  static bool fTouchDisplay() { return fMobile(); }
  static bool fStatic() { return fMobile(); }
  static bool fAndroid();
  static bool fiOS();
  static bool fSupportsCodeImport();

  // The texture format is "png", "dxt", "pvr" or "etc1", the resolution "768", "1080", "1080_square", "1536" or "2160".
  static const std::string& stTextureFormat() { return s_state.stTextureFormat; }
  static const std::string& stTextureResolution() { return s_state.stTextureResolution; }

  // Only the start-up calls this.
  static void initDeviceValues(const Kdevprofile* kdevprofile, const Kdistributor* kdistributor);
  static void initTextureValues(std::string_view stFormat, std::string_view stRes);

 private:
  friend class testing::GameContext;
  struct State {
    const Kdevprofile* kdevprofile = nullptr;
    const Kdistributor* kdistributor = nullptr;
    std::string stTextureFormat, stTextureResolution;
  };
  static State s_state;
};

}  // namespace services
