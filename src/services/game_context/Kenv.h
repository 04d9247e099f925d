#pragma once

#include "core/data_structures/Kenum.h"

namespace testing {
class GameContext;
}

namespace services {

// The properties in which environments differ, with the values that most of them have.
struct KenvSwitches {
  bool fAllowSignIn = true;
  bool fAllowGuestSignUp = true;
  bool fAllowFacebook = true;
  // The product's name in the texture manifests.
  std::string_view stAssetVariationCode = "zv";
  bool fOnFacebook = false;
  bool fFeaturesOffers = true;
  // Whether the hosting site signs the player in. There is no signing out then.
  bool fPartnerLogin = false;
  int32_t placeidStartingRoom = 170;
  bool fAllowDeeplinkToPlace = true;
};

// The environment: the site or product for which the client is delivered. The start-up settings name it, and after that
// it never changes.
class Kenv : public TableRow<Kenv>, public KenvSwitches {
 public:
  static const Kenv Home, CasinoZone, Pellory, Halvane, HalvaneFacebook, Facebook, Portal1, Affiliate, Portal2, Portal3,
      Portal4, Portal5, Google, Portal6, Tallowmere, Brannock;

  // The name that is sent to the servers as "env".
  std::string_view stUrl() const { return valueBase(); }
  const std::string_view stDisplayName;

  // Logs a warning and returns null for an unknown name.
  static const Kenv* forName(std::string_view name);

  static const Kenv* current() { return s_current; }
  static bool fDefault() { return s_current == Home; }
  static bool fBrannock() { return s_current == Brannock; }

  // Only the start-up calls this. Null stands for `Home`.
  static void init(const Kenv* kenv);

 private:
  friend class testing::GameContext;
  Kenv(std::string_view stUrl, std::string_view stDisplayName, const KenvSwitches& switches = {})
      : TableRow(stUrl), KenvSwitches(switches), stDisplayName(stDisplayName) {}

  inline static const Kenv* s_current = nullptr;
};

}  // namespace services
