#pragma once

#include "core/data_structures/Kenum.h"

namespace testing {
class GameContext;
}

namespace services {

// In what the environments differ. Most have these values.
struct KenvSwitches {
  bool fAllowSignIn = true;
  bool fAllowGuestSignUp = true;
  bool fAllowFacebook = true;
  // The product's folder among the texture manifests.
  std::string_view stAssetVariationCode = "zv";
  bool fOnFacebook = false;
  bool fFeaturesOffers = true;
  // The site has signed the player in; there is no signing out.
  bool fPartnerLogin = false;
  int32_t placeidStartingRoom = 170;
  bool fAllowDeeplinkToPlace = true;
};

// The site or product that the client is delivered for. The start-up settings name it; it is only read afterwards.
class Kenv : public TableRow<Kenv>, public KenvSwitches {
 public:
  static const Kenv Home, CasinoZone, Pellory, Halvane, HalvaneFacebook, Facebook, Portal1, Affiliate, Portal2, Portal3,
      Portal4, Portal5, Google, Portal6, Tallowmere, Brannock;

  // Sent to the servers as "env".
  std::string_view stUrl() const { return valueBase(); }
  const std::string_view stDisplayName;

  // None, with a warning, for an unknown URL name.
  static const Kenv* forName(std::string_view name);

  static const Kenv* current() { return s_current; }
  static bool fDefault() { return s_current == Home; }
  static bool fBrannock() { return s_current == Brannock; }

  // For the start-up only. None stands for Home.
  static void init(const Kenv* kenv);

 private:
  friend class testing::GameContext;
  Kenv(std::string_view stUrl, std::string_view stDisplayName, const KenvSwitches& switches = {})
      : TableRow(stUrl), KenvSwitches(switches), stDisplayName(stDisplayName) {}

  inline static const Kenv* s_current = nullptr;
};

}  // namespace services
