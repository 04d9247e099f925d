/*
 * Holds an editable copy of the signed-in player's settings and saves it as one change. The
 * constructor fills the properties from the player and builds the options, whose callbacks write a
 * choice back into the matching property; the titles follow when the achievements arrive. Edits of
 * the name recompute the question and the price. Saving reads the properties again, and its result
 * is either an error text or `trig_saveSuccessful`.
 */
#include "features/profile/about/mavs/MavEditProfile.h"

#include <map>

#include "core/helpers/sortingKey.h"
#include "display/helper/DialogHelper.h"
#include "server/server_objects/achievements/CacheAchievement.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/player_interface/model/NameRules.h"

namespace profile {

MavEditProfile::MavEditProfile(Autocleaner* owner) : Mav(owner) {
  const PlayerMe* me = Pcache::playerMe();
  // The properties are set before the options are made, because an option is marked as chosen by
  // comparing its value with the property.
  namePlayer(stNameNow());
  stDescription(me->stDescription());
  fShowCoinTotalInProfile_(me->fShowCoinTotalInProfile());
  kaccessProfile_(me->kaccessProfile());
  country_(me->countryUserPicked());

  for (const Kaccess* kaccess : {&Kaccess::Everybody, &Kaccess::Friends, &Kaccess::None}) {
    Callback<void()> choose{this, &MavEditProfile::kaccessProfile_, kaccess};
    m_rgmavKaccessProfile.push_back(make<MavOption>(this, kaccess->nameUI(), kaccess == kaccessProfile(), choose));
  }
  addCountries();
  CacheAchievement::instance()->getAchievements(this, {this, &MavEditProfile::onAchievements});
  // Subscribed after `namePlayer` got its first value above, so the question is worked out from
  // the first edit on.
  subscribe(this, prop_namePlayer, {this, &MavEditProfile::updateConfirmation});
}

// Two stand on top, the others by their names in the player's language.
void MavEditProfile::addCountries() {
  const Country *first = Country::countryFromCode("US"), *second = Country::countryDefault();
  // In a multimap, two countries with the same sorting key both stay in the list.
  std::multimap<std::string, const Country*> others;
  for (const Country& each : Country::rgcountry()) {
    if (&each != first && &each != second) others.emplace(sortingKey(each.nameUI().toString()), &each);
  }
  addCountry(first);
  addCountry(second);
  for (const auto& [key, countryOffered] : others) addCountry(countryOffered);
}

void MavEditProfile::addCountry(const Country* countryOffered) {
  Callback<void()> choose{this, &MavEditProfile::country_, countryOffered};
  m_rgmavCountry.push_back(make<MavOption>(this, countryOffered->nameUI(), countryOffered == country(), choose));
}

void MavEditProfile::onAchievements(const std::vector<Ref<Achievement>>& rgachievement) {
  for (Achievement* achievement : rgachievement) {
    if (!achievement->fCompleted()) continue;
    Callback<void()> choose{this, &MavEditProfile::achievementTitle_, achievement};
    m_rgmavTitleOptions.push_back(make<MavOption>(this, achievement->name, achievement->fSelectedTitle(), choose));
    // Puts the present title into `achievementTitle` as if it had been picked, so a save sends it
    // again unless another is chosen.
    if (achievement->fSelectedTitle()) choose();
  }
  fTitlesLoaded_(true);
}

int32_t MavEditProfile::gemNameChange() const {
  // With one free change left the price is 0; with none left it is `PlayerMe::gemNameChange`.
  return Pcache::playerMe()->countFreeNameChange() > 0 ? 0 : PlayerMe::gemNameChange;
}

// The present name. Empty for a guest who hasn't chosen any.
std::string MavEditProfile::stNameNow() const {
  const PlayerMe* me = Pcache::playerMe();
  return me->fGuest() && !me->fChoseName() ? "" : me->name();
}

void MavEditProfile::updateConfirmation() {
  const std::string &nameNow = Pcache::playerMe()->name(), name = NameRules::clean(namePlayer());
  // An invalid name is refused when it is saved, so no question is asked about it.
  bool fAsk = name != stNameNow() && NameRules::stkeyFault(name).empty();
  // Set before the text, which reads `gemConfirmation()` to choose its wording. A valid new name
  // with one free change left gives 0, and so the wording without a price.
  gemConfirmation_(fAsk ? gemNameChange() : 0);
  if (!fAsk) return stSaveConfirmation_({});
  stSaveConfirmation_(gemConfirmation() > 0
                          ? LS("qy.profile.edit.name_change_confirmation", nameNow, name, gemConfirmation())
                          : LS("qy.profile.edit.name_change_confirmation.free", nameNow, name));
}

void MavEditProfile::command_save() {
  if (fSaveInProgress()) return;
  fSaveInProgress_(true);
  PlayerMe* me = Pcache::playerMe();
  BuilderChangePlayerSettings change = me->changeSettings(this, {this, &MavEditProfile::onSaved});
  // An untouched name or description is left out, while access, coin total and country are sent
  // even if unchanged.
  if (namePlayer() != stNameNow()) change.name(namePlayer());
  change.kaccessProfile(kaccessProfile())
      .fShowCoinTotalInProfile(fShowCoinTotalInProfile())
      .countryUserPicked(country());
  if (stDescription() != me->stDescription()) change.stDescription(stDescription());
  if (achievementTitle()) change.achievementTitle(achievementTitle()->achievementid, achievementTitle()->name);
  change.finish();
}

void MavEditProfile::onSaved(FString stError) {
  // The name may have been changed even if saving something else has failed.
  updateConfirmation();
  stError ? stSaveError_(stError) : fire(trig_saveSuccessful);
  // Lowered after both outcomes, since `command_save()` ignores calls while it is set.
  fSaveInProgress_(false);
}

void MavEditProfile::command_clearSaveError() {
  stSaveError_({});
}

void MavEditProfile::command_setShowCoinTotalTrue() {
  fShowCoinTotalInProfile_(true);
}

void MavEditProfile::command_setShowCoinTotalFalse() {
  fShowCoinTotalInProfile_(false);
}

void MavEditProfile::command_testChangeDescription() {
  stDescription(stDescription() + " Hey!");
}

// If 42 is drawn, the name becomes "Random42". Set through the property, it updates the question
// like a typed name.
void MavEditProfile::command_testRandomName() {
  namePlayer(text("Random", DialogHelper::randomInt(0, 999)));
}

}  // namespace profile
