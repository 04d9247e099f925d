/*
 * Defines the table of environments, a static row for each, and keeps the choice of the current
 * one. A row names just the switches in which it differs, and the others keep the defaults of
 * `KenvSwitches`. `forName()` turns a name into a row, and its result, even null, can go straight
 * to `init()`, which stores the row that `current()` then returns.
 */
#include "services/game_context/Kenv.h"

#include "core/debugging/Output.h"

namespace services {

namespace kenv_cpp {

// For sites that sign the player in themselves. Offers stay on, since `fFeaturesOffers` isn't
// named here and defaults to true.
constexpr KenvSwitches kNoAccountsOfOurOwn{
    .fAllowSignIn = false, .fAllowGuestSignUp = false, .fAllowFacebook = false, .fPartnerLogin = true};
// Designated initializers must keep the order in which `KenvSwitches` declares its members, or
// this doesn't compile.
constexpr KenvSwitches kNeitherAccountsNorOffers{.fAllowSignIn = false,
                                                 .fAllowGuestSignUp = false,
                                                 .fAllowFacebook = false,
                                                 .fFeaturesOffers = false,
                                                 .fPartnerLogin = true};

}  // namespace kenv_cpp

const Kenv Kenv::Home{"qyhome", "Home"};
const Kenv Kenv::CasinoZone{
    "casinozone", "Casino Zone", {.fAllowFacebook = false, .stAssetVariationCode = "cz", .fFeaturesOffers = false}};
const Kenv Kenv::Pellory{"pellory", "Pellory", {.stAssetVariationCode = "pv", .fFeaturesOffers = false}};
const Kenv Kenv::Halvane{"halvaneweb", "Halvane", {.stAssetVariationCode = "hv", .fFeaturesOffers = false}};
// Shares the display name and the asset code "hv" with `Halvane`. The two are told apart by their
// keys: "halvane" finds this row, "halvaneweb" the other.
const Kenv Kenv::HalvaneFacebook{"halvane",
                                 "Halvane",
                                 {.fAllowGuestSignUp = false,
                                  .fAllowFacebook = false,
                                  .stAssetVariationCode = "hv",
                                  .fOnFacebook = true,
                                  .fPartnerLogin = true}};
const Kenv Kenv::Facebook{"facebook",
                          "Facebook",
                          {.fAllowGuestSignUp = false,
                           .fAllowFacebook = false,
                           .fOnFacebook = true,
                           .fFeaturesOffers = false,
                           .fPartnerLogin = true}};
const Kenv Kenv::Portal1{"portal1", "Portal 1"};
const Kenv Kenv::Affiliate{"affiliate", "affiliate"};
const Kenv Kenv::Portal2{"portal2", "Portal 2", kenv_cpp::kNoAccountsOfOurOwn};
const Kenv Kenv::Portal3{"portal3", "Portal 3", {.fPartnerLogin = true}};
const Kenv Kenv::Portal4{"portal4", "Portal 4", kenv_cpp::kNeitherAccountsNorOffers};
const Kenv Kenv::Portal5{"portal5", "Portal 5"};
const Kenv Kenv::Google{"google", "Google"};
const Kenv Kenv::Portal6{"portal6", "Portal 6", kenv_cpp::kNeitherAccountsNorOffers};
const Kenv Kenv::Tallowmere{"tallowmere", "Tallowmere", kenv_cpp::kNoAccountsOfOurOwn};
// The one row with a starting room of its own, 217 instead of 170, and the one that refuses deep
// links to a place.
const Kenv Kenv::Brannock{"brannock",
                          "Brannock",
                          {.fAllowFacebook = false,
                           .stAssetVariationCode = "bq",
                           .placeidStartingRoom = 217,
                           .fAllowDeeplinkToPlace = false}};

const Kenv* Kenv::forName(std::string_view name) {
  const Kenv* kenv = find(name);
  if (!kenv) Output::warn("Kenv", "unknown env named: ", name);
  return kenv;
}

void Kenv::init(const Kenv* kenv) {
  if (!kenv) {
    Output::warn("Kenv", "Illegal env value of null, defaulting to qyhome");
    // Must come before the trace below, which dereferences the pointer.
    kenv = Home;
  }
  if (s_current) Output::error("Kenv", "Cannot set env twice");
  Output::trace("Kenv", "Setting env to: ", kenv->stUrl());
  s_current = kenv;
}

}  // namespace services
