#pragma once

#include <string>

#include "services/game_context/Kdevprofile.h"

namespace services {

// The device that the client runs on, as layouts, input, textures and requests see it. Filled by the start-up and only
// read afterwards; until then it reads as an unknown device.
class Plat {
 public:
  static const Kdevprofile* kdevprofile() { return s_state.kdevprofile; }
  static const Kdistributor* kdistributor() { return s_state.kdistributor; }
  // The profile's number, with which both servers know the device. -1, with a warning, before it is set.
  static int32_t idPlat();

  static bool fDesktop();
  static bool fIpad();
  static bool fPhone() { return fMobile() && !fIpad(); }
  // Counts a phone that is imitated on a desktop, which Kruntime::fMobile() doesn't.
  static bool fMobile();
  static bool fTouchDisplay() { return fMobile(); }
  static bool fStatic() { return fMobile(); }
  static bool fAndroid();
  static bool fiOS();
  static bool fSupportsCodeImport();

  // "png", "dxt", "pvr" or "etc1"; "768", "1080", "1080_square", "1536" or "2160".
  static const std::string& stTextureFormat() { return s_state.stTextureFormat; }
  static const std::string& stTextureResolution() { return s_state.stTextureResolution; }

  // For the start-up only.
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
