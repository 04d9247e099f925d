#pragma once

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "features/gem_central/KGemProvider.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"

namespace gem_central {

using namespace app;

class MavGemCentral;

class MavGemProvider : public Mav {
 public:
  MavGemProvider(MavGemCentral* mavCentral, const KGemProvider* kgemprovider);

  const KGemProvider* const kgemprovider;

  COMMAND(command_showOfferWall)

 private:
  void trackOfferWallUse();
  void showPage();
  void askForThirdPartyId();
  void onNoThirdPartyId(const platform::Json& fail);

  MavGemCentral* const m_mavCentral;
};

// The offer walls that suit this device.
class MavGemCentral : public Mav {
 public:
  explicit MavGemCentral(Autocleaner* owner);

  MvectorOf_RO<MavGemProvider>* rgmavGemProvider() const { return m_rgmavProvider; }
  // Whether the list is final. After a failure it is empty.
  PROPERTY(bool, fLoaded)
  // Fires when the wall that was chosen can't be shown.
  const Trig trig_unavailable = trigNext();

  COMMAND(command_buyGems)
  // Closes the dialog, and loads the player's record with the gems that the services have credited meanwhile.
  COMMAND(command_close)

 private:
  friend class MavGemProvider;

  void onProperties(const platform::Xml& xml);
  void chooseWalls();

  VellumProperties m_properties;
  const Ref<MvectorOf<MavGemProvider>> m_rgmavProvider = make<MvectorOf<MavGemProvider>>(true);
  bool m_fWallShown = false;
};

}  // namespace gem_central
