#pragma once

#include <optional>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Long.h"
#include "server/gameserver/messages/ProtocolTypes.h"
#include "server/server_objects/player_interface/Hotelfloor.h"
#include "server/server_objects/player_interface/Kaccess.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "server/server_objects/player_interface/KiconName.h"
#include "services/country_data/Country.h"

namespace services {
class Tweener;
}

namespace server {

class BuilderChangePlayerSettings;
class Kemailnotify;
class Kreportuser;

// A player's record. There is one object for each id, as long as anybody holds it (by `Ref`). It has four layers, from
// `Player` to `PlayerMe`, with ever more data. `Pcache` returns the type whose layers are loaded; layers are added
// later, but never removed.

// The data that a name tag shows.
class Player : public BroadcastBase {
 public:
  static constexpr int32_t dbvalueModeratorVolunteer = 10, dbvalueModeratorTranslator = 15,
                           dbvalueModeratorModerator = 20, dbvalueModeratorAdministrator = 100;

  int32_t userid() const { return m_userid; }
  // The folder of the player's pictures.
  const std::string& url() const { return m_url; }
  bool fNpc() const { return m_fNpc; }

  // The name in the form in which it is shown.
  PROPERTY(std::string, name)
  const std::string& nameForSorting() const { return m_nameForSorting; }
  PROPERTY(const KiconName*, kiconName)
  PROPERTY(int32_t, versionImage)
  PROPERTY(const Kgender*, kgender)
  PROPERTY(int32_t, level)
  PROPERTY(bool, fOnline)
  // Whether he is in the same room as the signed-in player. Then he counts as online, even if he hides it.
  PROPERTY(bool, fInSameRoom)
  void fInSameRoom_OnlyRoomplayersToCall(bool fInSameRoom);
  PROPERTY(bool, fHideOnlineStatus)
  PROPERTY(bool, fGuest)
  PROPERTY(bool, fChoseName)
  PROPERTY(bool, fMember)
  PROPERTY(bool, fPlatinum)
  PROPERTY(FString, stSubscriptionStatus)
  // Whether one of the following two is true.
  PROPERTY(bool, fBlocked)
  PROPERTY(bool, fBlockedByMe)
  PROPERTY(bool, fBlockingMe)

  bool fModAny() const { return m_dbvalueModerator > 0; }
  bool fModVolunteer() const { return m_dbvalueModerator == dbvalueModeratorVolunteer; }
  bool fModTranslator() const { return m_dbvalueModerator == dbvalueModeratorTranslator; }
  bool fModModerator() const { return m_dbvalueModerator >= dbvalueModeratorModerator; }
  bool fModAdministrator() const { return m_dbvalueModerator >= dbvalueModeratorAdministrator; }
  bool fCanForceDisconnect() const { return fModModerator(); }
  bool fCanAccessPrivateProfiles() const { return fModModerator(); }
  bool fCanBeBootedFromRoom() const { return !fModModerator(); }

  // Actions of the signed-in player against this one. If a report is accepted, the player is also blocked.
  void block();
  void unblock();
  void forceDisconnect();
  void sendReport(Autocleaner* autocleaner, const Kreportuser* kreportuser, std::string_view stAdditionalInformation,
                  const Callback<void(Kserror)>& functionComplete = nullptr);

 protected:
  Player();

  int32_t m_userid = 0, m_dbvalueModerator = 0;
  std::string m_url, m_nameForSorting;
  bool m_fNpc = false;
};

// Adds the data that lists of friends show.
class PlayerFriend : public Player {
 public:
  // Empty while he is online.
  PROPERTY(std::optional<Date>, dateLastLoggedOff)
  // The highest floor that he has unlocked. All floors of a player may be null.
  PROPERTY(const Hotelfloor*, hotelfloorMax)
  PROPERTY(bool, fHideFromHotelList)

 protected:
  PlayerFriend();
};

// Adds the data of the profile.
class PlayerFull : public PlayerFriend {
 public:
  uint32_t dbvalueBodytype() const { return m_dbvalueBodytype; }
  uint32_t dbvalueImagetypes() const { return m_dbvalueImagetypes; }
  Date dateAccountCreation() const { return m_dateAccountCreation; }

  PROPERTY(double, coinBalance)
  // The balance that is displayed. The signed-in player's moves gradually towards `coinBalance`.
  PROPERTY(double, coinBalanceDisplay)
  PROPERTY(const Hotelfloor*, hotelfloorCurrent)
  PROPERTY(int32_t, dbvalueKpartyset)
  PROPERTY(std::string, stDescription)
  PROPERTY(const Kaccess*, kaccessProfile)
  PROPERTY(const Kaccess*, kaccessCondo)
  PROPERTY(const Kaccess*, kaccessInstantFriendInvite)
  PROPERTY(bool, fShowCoinTotalInProfile)
  PROPERTY(int32_t, colorProfile, -1)
  PROPERTY(const Country*, countryUserPicked)
  PROPERTY(int32_t, percentAvatarZoom, -1)
  PROPERTY(FString, stTitle)

 protected:
  PlayerFull();

  uint32_t m_dbvalueBodytype = 0, m_dbvalueImagetypes = 0;
  Date m_dateAccountCreation;
};

// The signed-in player's own account.
//
// The client keeps balances of its own for coins and gems. Whoever spends or pays out adjusts them at the moment when
// the player should see it. The server sends its balance of coins whenever it has booked something, but never that of
// gems.
class PlayerMe : public PlayerFull {
 public:
  static constexpr int32_t gemNameChange = 20, gemIconChange = 20;

  PROPERTY(int32_t, serverid)
  PROPERTY(int32_t, gemBalance)
  PROPERTY(int32_t, gemBalanceDisplay)
  // Gems that are promised to charm parties, and so can't be spent.
  PROPERTY_RW(int32_t, gemCharmPartyCommitment)
  PROPERTY(double, coinBalanceServer)
  PROPERTY(bool, fPublishBigSlotWins)
  PROPERTY(bool, fAutoEquipFood)
  PROPERTY(bool, fHideMaxBetWarning)
  PROPERTY(bool, fAutoSpinSlotMachine)
  // The number of new levels whose reward hasn't been claimed.
  PROPERTY(int32_t, dlevelEarned)
  PROPERTY(int32_t, experienceLifetime)
  // The progress to the next level, from 0 to 1.
  PROPERTY(double, pctToNextLevel)
  PROPERTY(int32_t, countFreeNameChange)

  // The following don't change after the sign-in.
  const std::string& stEmail() const { return m_stEmail; }
  bool fEmailVerified() const { return m_fEmailVerified; }
  Date dateMembershipStart() const { return m_dateMembershipStart; }
  Date dateMembershipExpire() const { return m_dateMembershipExpire; }
  Date datePlatinumExpire() const { return m_datePlatinumExpire; }
  bool fHasRecurringSubscription() const { return m_fHasRecurringSubscription; }
  bool fHasRecurringSubscriptionPlatinum() const { return m_fHasRecurringSubscriptionPlatinum; }
  bool fCharmStackingEnabled() const { return m_fCharmStackingEnabled; }
  bool fOfferVellum9() const { return m_fOfferVellum9; }
  int32_t gameorder() const { return m_gameorder; }
  bool fRandomGameMenuSort() const { return m_fRandomGameMenuSort; }

  bool getEmailNotify(const Kemailnotify* kemailnotify) const;

  // The balance changes at once, the displayed one within `dtickTween` milliseconds (at most a minute; 0 means in the
  // next frame). The description names the reason in case the server's balance differs later.
  void adjustCoinBalance(std::string_view stDescription, double dcoin, int32_t dtickTween = 0);
  void adjustGemBalance(double dgem, int32_t dtickTween = 0);
  // Logs and reports to the server if the two balances differ.
  void verifyCoinBalanceInSync(std::string_view stComponent) const;
  // To be called when the reward of one new level was claimed.
  void notifyLevelUp();

  // See BuilderChangePlayerSettings.h. The callback gets the last error, or an empty FString.
  BuilderChangePlayerSettings changeSettings(Autocleaner* autocleaner,
                                             const Callback<void(FString stError)>& functionCallback = nullptr);

 protected:
  PlayerMe();

  std::string m_stEmail;
  Date m_dateMembershipStart, m_dateMembershipExpire, m_datePlatinumExpire;
  Long m_bitfieldKemailnotify;
  int32_t m_gameorder = 0;
  bool m_fEmailVerified = false, m_fHasRecurringSubscription = false, m_fHasRecurringSubscriptionPlatinum = false;
  bool m_fCharmStackingEnabled = false, m_fOfferVellum9 = false, m_fRandomGameMenuSort = false;

 private:
  void slide(Weak<Tweener>& tweener, std::string_view fieldname, double valueEnd, int32_t dtickTween);

  Weak<Tweener> m_tweenerCoinBalanceDisplay, m_tweenerGemBalanceDisplay;
};

using MvectorPlayer = MvectorOf<Player>;
using MvectorPlayer_RO = MvectorOf_RO<Player>;

}  // namespace server
