#pragma once

#include "server/server_objects/player_interface/Player.h"

namespace services {
class Klocale;
}

namespace server {

// Changes settings of the signed-in player:
//
//   Pcache::playerMe()->changeSettings(this, {this, &MavAccount::onSaved}).name(st).kaccessCondo(kaccess).finish();
//
// Only changes are sent. What the server accepts is stored in the player's record, even if the caller is gone by then.
// If no request is needed, the callback is called before `finish` returns.
class BuilderChangePlayerSettings {
  using Builder = BuilderChangePlayerSettings;

 public:
  BuilderChangePlayerSettings(Autocleaner* autocleaner, const Callback<void(FString stError)>& functionCallback)
      : m_autocleaner(autocleaner), m_functionCallback(functionCallback) {}

  // These two may cost gems.
  Builder& name(std::string name) { return set(m_name, name); }
  Builder& kiconName(const KiconName* kiconName) { return set(m_kiconName, kiconName); }

  Builder& kaccessProfile(const Kaccess* kaccess) { return set(m_kaccessProfile, kaccess); }
  Builder& kaccessCondo(const Kaccess* kaccess) { return set(m_kaccessCondo, kaccess); }
  Builder& kaccessInstantFriendInvite(const Kaccess* kaccess) { return set(m_kaccessInstantFriendInvite, kaccess); }
  Builder& fAutoSpinSlotMachine(bool f) { return set(m_fAutoSpinSlotMachine, f); }
  Builder& fPublishBigSlotWins(bool f) { return set(m_fPublishBigSlotWins, f); }
  Builder& fAutoEquipFood(bool f) { return set(m_fAutoEquipFood, f); }
  Builder& fHideMaxBetWarning(bool f) { return set(m_fHideMaxBetWarning, f); }

  Builder& fShowCoinTotalInProfile(bool f) { return set(m_fShowCoinTotalInProfile, f); }
  Builder& fHideOnlineStatusFromFriends(bool f) { return set(m_fHideOnlineStatus, f); }
  // The language is always sent, even if it is the same.
  Builder& klocale(const Klocale* klocale) { return set(m_klocale, klocale); }

  // An empty optional doesn't change the description.
  Builder& stDescription(std::optional<std::string> st) { return set(m_stDescription, st); }
  Builder& colorProfile(int32_t color) { return set(m_colorProfile, color); }
  Builder& countryUserPicked(const Country* country) { return set(m_countryUserPicked, country); }

  // To be called at most once for each kind.
  Builder& setEmailNotify(const Kemailnotify* kemailnotify, bool fEnabled);
  Builder& hotelfloor(const Hotelfloor* hotelfloor) { return set(m_hotelfloor, hotelfloor); }
  // 0 stands for no theme.
  Builder& dbvalueKpartyset(int32_t dbvalue) { return set(m_dbvalueKpartyset, dbvalue); }
  // Makes the achievement's name the player's title.
  Builder& achievementTitle(int32_t achievementid, FString name) {
    return set(m_achievementidTitle, achievementid).set(m_stTitle, name);
  }

  void finish();

 private:
  friend class ChangePlayerSettings;

  template <class Field, class T>
  Builder& set(Field& field, T& value) {
    field = std::move(value);
    return *this;
  }

  Autocleaner* m_autocleaner;
  Callback<void(FString)> m_functionCallback;
  std::optional<std::string> m_name, m_stDescription;
  std::optional<const KiconName*> m_kiconName;
  std::optional<const Kaccess*> m_kaccessProfile, m_kaccessCondo, m_kaccessInstantFriendInvite;
  std::optional<bool> m_fAutoSpinSlotMachine, m_fPublishBigSlotWins, m_fAutoEquipFood, m_fHideMaxBetWarning;
  std::optional<bool> m_fShowCoinTotalInProfile, m_fHideOnlineStatus;
  std::optional<int32_t> m_colorProfile, m_dbvalueKpartyset, m_achievementidTitle;
  std::optional<const Country*> m_countryUserPicked;
  std::vector<std::pair<const Kemailnotify*, bool>> m_rgemailnotify;
  const Klocale* m_klocale = nullptr;
  const Hotelfloor* m_hotelfloor = nullptr;
  FString m_stTitle;
};

}  // namespace server
