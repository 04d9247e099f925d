#pragma once

#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "features/profile/shared/MavOption.h"
#include "server/server_objects/achievements/Achievement.h"
#include "server/server_objects/player_interface/Kaccess.h"
#include "services/country_data/Country.h"

namespace profile {

using namespace app;

// A copy of the signed-in player's settings, which he edits and saves.
class MavEditProfile : public Mav {
 public:
  explicit MavEditProfile(Autocleaner* owner);

  PROPERTY_RW(std::string, namePlayer)
  PROPERTY_RW(std::string, stDescription)
  // The title to choose. Null leaves it as it is.
  PROPERTY_RW(Ref<Achievement>, achievementTitle)
  // Whether the achievements, and with them `rgmavTitleOptions`, have come.
  PROPERTY(bool, fTitlesLoaded)
  PROPERTY(bool, fShowCoinTotalInProfile)
  PROPERTY(const Kaccess*, kaccessProfile)
  PROPERTY(const Country*, country)
  // The question before a new name is saved, and the price of the change; 0 if it is free.
  PROPERTY(FString, stSaveConfirmation)
  PROPERTY(int32_t, gemConfirmation)
  PROPERTY(bool, fSaveInProgress)
  PROPERTY(FString, stSaveError)
  const Trig trig_saveSuccessful = trigNext();

  const Options& rgmavTitleOptions() const { return m_rgmavTitleOptions; }
  const Options& rgmavKaccessProfile() const { return m_rgmavKaccessProfile; }
  const Options& rgmavCountry() const { return m_rgmavCountry; }
  ACCESSOR(int32_t, gemNameChange)

  COMMAND(command_save)
  COMMAND(command_clearSaveError)
  COMMAND(command_setShowCoinTotalTrue)
  COMMAND(command_setShowCoinTotalFalse)
  COMMAND(command_testChangeDescription)
  COMMAND(command_testRandomName)

 private:
  void addCountries();
  void addCountry(const Country* countryOffered);
  void onAchievements(const std::vector<Ref<Achievement>>& rgachievement);
  std::string stNameNow() const;
  void updateConfirmation();
  void onSaved(FString stError);

  Options m_rgmavTitleOptions, m_rgmavKaccessProfile, m_rgmavCountry;
};

}  // namespace profile
