#pragma once

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "core/broadcasting/Mvector.h"
#include "server/server_objects/outfit_interface/Outfit.h"

namespace profile {

using namespace app;

class MavOutfits;
class MavProfilePage;

class MavOutfit : public MavSelectable, public Keyable {
 public:
  MavOutfit(MavOutfits* mavOutfits, Outfit* outfit);

  const Ref<Outfit> outfit;
  Value key() const override;
  // Selects the outfit and puts it on.
  COMMAND(command_wear)
  COMMAND(command_delete)

 private:
  MavOutfits* const m_mavOutfits;
};

// Asks before an outfit is deleted, and sends the request.
class MavDeleteOutfit : public Mav {
 public:
  MavDeleteOutfit(MavOutfits* mavOutfits, Outfit* outfit);

  const Ref<Outfit> outfit;
  PROPERTY(bool, fDeleting)
  COMMAND(command_confirm)
  COMMAND(command_cancel)

 private:
  void onAnswer();

  MavOutfits* const m_mavOutfits;
};

// The signed-in player's outfits, which are loaded when the tab is first selected.
class MavOutfits : public MavTab {
 public:
  explicit MavOutfits(MavProfilePage* page);

  MavProfilePage* const page;
  // Null until they have come.
  PROPERTY(Ref<MvectorOf<MavOutfit>>, rgmavOutfit)
  PROPERTY(Ref<MavDeleteOutfit>, mavDeleteOutfit)

 private:
  friend class MavOutfit;
  friend class MavDeleteOutfit;

  void onSelected();
  void onOutfits(MvectorOutfit_RO* rgoutfit);
  void deleteOutfit(Outfit* outfit);
  void outfitDeleteFinished();

  bool m_fRequested = false;
};

}  // namespace profile
