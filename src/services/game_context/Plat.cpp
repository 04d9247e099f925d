/*
 * Answers questions about the device from the stored profile and from `Kruntime`. Questions that
 * need the profile go through `profile()`, which puts `Kdevprofile::Unknown` in place of a missing
 * one, so they also work before `initDeviceValues()`. The operating system is asked of `Kruntime`
 * alone.
 */
#include "services/game_context/Plat.h"

#include "core/debugging/Output.h"
#include "services/game_context/Kruntime.h"

namespace services {

namespace plat_cpp {

const Kdevprofile& profile() {
  return Plat::kdevprofile() ? *Plat::kdevprofile() : Kdevprofile::Unknown;
}

}  // namespace plat_cpp

Plat::State Plat::s_state;

int32_t Plat::idPlat() {
  if (!kdevprofile()) Output::warn("Plat", "Calling idPlat() before it's set");
  return plat_cpp::profile().id();
}

bool Plat::fDesktop() {
  const Kdevprofile& kdevprofile = plat_cpp::profile();
  // Browsers such as Safari (703) fall in the range, but `UnknownDesktopBrowser` has the number 7
  // and must be named.
  return kdevprofile == Kdevprofile::Deprecated__DesktopWebBrowser ||
         kdevprofile == Kdevprofile::UnknownDesktopBrowser || (kdevprofile.id() >= 700 && kdevprofile.id() <= 799);
}

// True for the numbered models only: the generic iPad counts as a phone.
bool Plat::fIpad() {
  int32_t id = plat_cpp::profile().id();
  return id >= 100 && id <= 199;
}

bool Plat::fMobile() {
  // In a `FakedDesktopMobile` run this holds for every profile, so with a browser's profile
  // `fDesktop()` is true as well.
  return plat_cpp::profile().kdevplatform.fMobile || Kruntime::fFakeMobile();
}

bool Plat::fAndroid() {
  return Kruntime::fAndroid();
}

bool Plat::fiOS() {
  return Kruntime::fiOS();
}

bool Plat::fSupportsCodeImport() {
  return plat_cpp::profile().kdevplatform.fSupportsCodeImport;
}

void Plat::initDeviceValues(const Kdevprofile* kdevprofile, const Kdistributor* kdistributor) {
  if (!kdevprofile || kdevprofile == Kdevprofile::Deprecated__DesktopWebBrowser ||
      kdevprofile == Kdevprofile::Unknown) {
    // This only warns; the profile is stored as it is, even if null.
    Output::warn("Plat", "The device profile is degenerate: ", kdevprofile ? kdevprofile->toString() : "none");
  }
  s_state.kdevprofile = kdevprofile;
  s_state.kdistributor = kdistributor;
}

void Plat::initTextureValues(std::string_view stFormat, std::string_view stRes) {
  s_state.stTextureFormat = stFormat;
  s_state.stTextureResolution = stRes;
}

}  // namespace services
