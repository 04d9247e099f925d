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

// A player, as the client knows him: one record an id, for as long as anybody holds it (hold it by Ref). `Pcache` hands
// it out as the deepest of four layers that is sure to be filled; it only ever deepens.

// What a name tag shows.
class Player : public BroadcastBase {
 public:
  static constexpr int32_t dbvalueModeratorVolunteer = 10, dbvalueModeratorTranslator = 15,
                           dbvalueModeratorModerator = 20, dbvalueModeratorAdministrator = 100;

  int32_t userid() const { return m_userid; }
  // The player's folder of pictures.
  const std::string& url() const { return m_url; }
  bool fNpc() const { return m_fNpc; }

  // As it is shown.
  PROPERTY(std::string, name)
  const std::string& nameForSorting() const { return m_nameForSorting; }
  PROPERTY(const KiconName*, kiconName)
  PROPERTY(int32_t, versionImage)
  PROPERTY(const Kgender*, kgender)
  PROPERTY(int32_t, level)
  PROPERTY(bool, fOnline)
  // As the signed-in player. Who is, is online, even if he hides it.
  PROPERTY(bool, fInSameRoom)
  void fInSameRoom_OnlyRoomplayersToCall(bool fInSameRoom);
  PROPERTY(bool, fHideOnlineStatus)
  PROPERTY(bool, fGuest)
  PROPERTY(bool, fChoseName)
  PROPERTY(bool, fMember)
  PROPERTY(bool, fPlatinum)
  PROPERTY(FString, stSubscriptionStatus)
  // One of the following two.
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

  // What the signed-in player can do to this one. A report that is accepted blocks him too.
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

// What lists of friends show too.
class PlayerFriend : public Player {
 public:
  // None while he is online.
  PROPERTY(std::optional<Date>, dateLastLoggedOff)
  // Like every floor of a player, it may be none.
  PROPERTY(const Hotelfloor*, hotelfloorMax)
  PROPERTY(bool, fHideFromHotelList)

 protected:
  PlayerFriend();
};

// The profile.
class PlayerFull : public PlayerFriend {
 public:
  uint32_t dbvalueBodytype() const { return m_dbvalueBodytype; }
  uint32_t dbvalueImagetypes() const { return m_dbvalueImagetypes; }
  Date dateAccountCreation() const { return m_dateAccountCreation; }

  PROPERTY(double, coinBalance)
  // What counters show. The signed-in player's slides after his balance.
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
// The client keeps its own count of coins and gems: whoever spends or pays out adjusts it at the moment at which the
// player shall see that. The server tells its count of coins whenever it has booked something; of gems it tells
// nothing.
class PlayerMe : public PlayerFull {
 public:
  static constexpr int32_t gemNameChange = 20, gemIconChange = 20;

  PROPERTY(int32_t, serverid)
  PROPERTY(int32_t, gemBalance)
  PROPERTY(int32_t, gemBalanceDisplay)
  // Promised to charm parties, and so not to be spent.
  PROPERTY_RW(int32_t, gemCharmPartyCommitment)
  PROPERTY(double, coinBalanceServer)
  PROPERTY(bool, fPublishBigSlotWins)
  PROPERTY(bool, fAutoEquipFood)
  PROPERTY(bool, fHideMaxBetWarning)
  PROPERTY(bool, fAutoSpinSlotMachine)
  // Levels whose reward hasn't been claimed.
  PROPERTY(int32_t, dlevelEarned)
  PROPERTY(int32_t, experienceLifetime)
  // From 0 to 1.
  PROPERTY(double, pctToNextLevel)
  PROPERTY(int32_t, countFreeNameChange)

  // As they were at the sign-in.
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

  // The balance changes at once, what is shown in so many milliseconds (at most a minute; with 0 on the next frame).
  // The description names the cause, should the server's count stay another.
  void adjustCoinBalance(std::string_view stDescription, double dcoin, int32_t dtickTween = 0);
  void adjustGemBalance(double dgem, int32_t dtickTween = 0);
  // Tells the log and the server when the two counts differ.
  void verifyCoinBalanceInSync(std::string_view stComponent) const;
  // One earned level has been claimed.
  void notifyLevelUp();

  // See BuilderChangePlayerSettings.h. The callback is told the error of what failed last, or a text that is false.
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
