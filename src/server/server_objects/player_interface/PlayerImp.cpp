/*
 * Turns server messages into players' records and keeps one live record per id up to date. The
 * four parsers build on each other: each calls the one for the layer before it, then fills its own
 * fields while change events are paused. Flags for the loaded layers decide which fields are read
 * only once and which the client keeps by itself, above all the signed-in player's coins. Smaller
 * updates go through `parsePlayerinfo`, `setOnline` and `updateBlockingFields`, which change an
 * existing record in place.
 */
#include "server/server_objects/player_interface/PlayerImp.h"

#include <algorithm>

#include "base/Error.h"
#include "core/helpers/sortingKey.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/CachePlayerBlocking.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Permissions.h"
#include "server/server_objects/player_interface/zv/Vipinfo.h"
#include "server/server_objects/readChildren.h"
#include "server/server_objects/scratch_cards/Scratchcard.h"
#include "services/game_context/Systeminfo.h"

namespace server {

namespace playerImp_cpp {

// The same value can come under either of two tags. If both are present, `tagA` wins.
Tag chooseField(const MessageBody& msgbody, Tag tagA, Tag tagB) {
  if (msgbody.fHasField(tagA)) return tagA;
  if (msgbody.fHasField(tagB)) return tagB;
  throw Error("Message does not have either tag: ", toDebugString(tagA), " or ", toDebugString(tagB));
}

// A body without this field counts as a player, so only an explicit false makes an NPC.
bool fPlayer(const MessageBody& msgbody) {
  return msgbody.getBoolean(Tag::kTagPlayer, true);
}

// The first word holds the four-bit settings, the second the one-bit ones. `InstantFriendInvite`
// (13), for example, is read from the first at bit 4 * 12 = 48, and `HideMaxBetWarning` (18) from
// the second at bit 1.
BitfieldPermissions permissions(const MessageBody& msgbody) {
  return {msgbody.getLong(Tag::kDBCanDo), msgbody.getLong(Tag::kDBCanDoBinaryValue)};
}

// The order matters when several flags are set: guest goes before platinum, and platinum before
// member.
FString getStatusString(const Player& player) {
  if (player.fGuest()) return LS("qy.subscription_status.guest");
  if (player.fPlatinum()) return LS("qy.subscription_status.platinum");
  return player.fMember() ? LS("qy.subscription_status.member") : LS("qy.subscription_status.normal");
}

}  // namespace playerImp_cpp

// Delays a record's change events until the end of the scope, also after an exception.
class PlayerImp::Paused {
 public:
  explicit Paused(PlayerImp* player) : m_player(player) { player->pausePropertyDispatch(); }
  // Destructors are `noexcept` by default, so without `noexcept(false)` an exception from resuming
  // the events would terminate the program.
  ~Paused() noexcept(false) { m_player->resumePropertyDispatch(); }

 private:
  // The `Ref` keeps the record alive until its events have been resumed.
  const Ref<PlayerImp> m_player;
};

PlayerImp::PlayerImp(int32_t userid, const MessageBody& msgbody) {
  m_userid = userid;
  m_url = msgbody.getString(Tag::kDBThumbnailURL);
  // The parsers below don't read the picture folder, the moderator value or the NPC flag again, so
  // a record keeps those of the message that created it.
  m_dbvalueModerator = msgbody.getInteger(Tag::kDBModerator);
  m_fNpc = !playerImp_cpp::fPlayer(msgbody);
  updateBlockingFields();
}

Ref<PlayerImp> PlayerImp::getPlayerImp(int32_t userid) {
  return Live<int32_t, PlayerImp>::find(userid);
}

Ref<PlayerImp> PlayerImp::parsePlayer(const MessageBody& msgbody, int32_t useridOverride) {
  using playerImp_cpp::chooseField;
  int32_t userid =
      useridOverride > 0 ? useridOverride : msgbody.getInteger(chooseField(msgbody, Tag::kDBUserId, Tag::kTagUser));
  // The id is the key, and the remaining arguments are for the constructor, which runs only if
  // there is no record yet.
  Ref<PlayerImp> player = Live<int32_t, PlayerImp>::findOrMake(userid, userid, msgbody);

  Paused paused(player);
  if (playerImp_cpp::fPlayer(msgbody)) player->versionImage_(msgbody.getInteger(Tag::kDBImageVersion));
  // This has to come before `setOnline`, which reads `fHideOnlineStatus`.
  player->parseMiscFlags(msgbody);
  bool fMale = msgbody.getBoolean(chooseField(msgbody, Tag::kTagMale, Tag::kDBMale));
  player->kgender_(fMale ? Kgender::Male : Kgender::Female);
  player->level_(msgbody.getInteger(chooseField(msgbody, Tag::kTagLevel, Tag::kDBLevel)));
  player->setOnline(msgbody.getBoolean(Tag::kDBOnline));
  player->fGuest_(msgbody.getBoolean(Tag::kDBIsGuest));
  player->fChoseName_(msgbody.getBoolean(Tag::kDBChoseName));
  // The name is formatted with the guest and chosen-name flags, so both must already be set from
  // this message.
  player->setName(Pcache::formatPlayerName(msgbody.getString(chooseField(msgbody, Tag::kTagName, Tag::kDBName)), userid,
                                           player->fGuest(), player->fChoseName()));
  player->kiconName_(KiconName::fromDbvalue(msgbody.getInteger(Tag::kDBIcon)));
  player->fMember_(msgbody.getBoolean(Tag::kDBMemberIsCurrent));
  player->fPlatinum_(msgbody.getBoolean(Tag::kDBIsPlatinumResident));
  // The text is derived from the guest, platinum and member flags, and so has to follow all three.
  player->stSubscriptionStatus_(playerImp_cpp::getStatusString(*player));
  return player;
}

Ref<PlayerImp> PlayerImp::parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride) {
  Ref<PlayerImp> player = parsePlayer(msgbody, useridOverride);
  // Set only after `parsePlayer`, so on the first load `setOnline` leaves the log-off date alone.
  // On later loads it may enter the current date, which the server's date below then replaces.
  player->m_fHasFieldsFriend = true;

  Paused paused(player);
  // This uses the record's own status, not the message's field. A hidden player in the same room
  // counts as online and so gets no date.
  player->dateLastLoggedOff_(player->fOnline() ? std::nullopt : std::optional(msgbody.getDate(Tag::kDBLast)));
  player->parseHotelfloorMax(msgbody);
  player->fHideFromHotelList_(msgbody.getInteger(Tag::kDBHide) == 1);
  return player;
}

Ref<PlayerImp> PlayerImp::parsePlayerFull(const MessageBody& msgbody) {
  Ref<PlayerImp> player = parsePlayerFriend(msgbody);

  Paused paused(player);
  if (!player->m_fHasFieldsFull) {
    player->m_dbvalueBodytype = uint32_t(msgbody.getInteger(Tag::kDBBodyType));
    player->m_dbvalueImagetypes = uint32_t(msgbody.getInteger(Tag::kDBImageTypes));
    player->m_dateAccountCreation = msgbody.getDate(Tag::kDBCreated);
  }
  // Once the signed-in player's layer is loaded, the client's own coin balance stands. If it is
  // 500 and a message says 450, it stays 500, and only `coinBalanceServer` becomes 450.
  if (!player->m_fHasFieldsMe) {
    player->coinBalance_(msgbody.getLong(Tag::kDBMoney).toNumber());
    player->coinBalanceDisplay_(player->coinBalance());
  }
  std::string stkeyTitle = msgbody.getString(Tag::kDBTitleName);
  player->stTitle_(stkeyTitle.empty() ? FString::Empty : FString(LS(stkeyTitle)));
  player->hotelfloorCurrent_(Hotelfloor::fromDbvalue(msgbody.getInteger(Tag::kDBHotelCurrent)));
  player->dbvalueKpartyset_(msgbody.getInteger(Tag::kDBPartyTheme));
  player->stDescription_(msgbody.getString(Tag::kDBDescription));
  player->kaccessProfile_(Kaccess::fromDbvalue(msgbody.getInteger(Tag::kDBCanViewProfile)));
  player->kaccessCondo_(Kaccess::fromDbvalue(msgbody.getInteger(Tag::kDBCanEnterCondo)));
  player->colorProfile_(msgbody.getInteger(Tag::kDBProfileColor));
  int32_t countrycode = msgbody.getInteger(Tag::kDBCountry);
  const Country* country = countrycode > 0 ? Country::countryFromCodeInt(countrycode) : nullptr;
  // A code of zero or less and a code without a country both end up at the default country.
  player->countryUserPicked_(country ? country : Country::countryDefault());
  player->percentAvatarZoom_(msgbody.getInteger(Tag::kDBAvatarZoom));
  // The whole word is kept, not just the one bit used here, because the client sends it back
  // whole.
  player->m_bitfieldUI = uint32_t(msgbody.getInteger(Tag::kDBUIVisible));
  player->fShowCoinTotalInProfile_(fEnabled(player->m_bitfieldUI, Kuiflag::ShowCoinsInProfile));
  player->kaccessInstantFriendInvite_(
      Kaccess::fromDbvalue(playerImp_cpp::permissions(msgbody).get(Kuserright::InstantFriendInvite)));
  // This comes last, so that a record that an exception has left incomplete is loaded again.
  player->m_fHasFieldsFull = true;
  return player;
}

Ref<PlayerImp> PlayerImp::parsePlayerMe(const MessageBody& msgbody) {
  Ref<PlayerImp> player = parsePlayerFull(msgbody);
  // `exchange` returns the old flag, so `fFirst` is true just once per record. The flag must still
  // be false during `parsePlayerFull`, or the first coin balance would not be taken over.
  bool fFirst = !std::exchange(player->m_fHasFieldsMe, true);
  if (fFirst) player->parseAccount(msgbody);
  // A guest gets an e-mail address when he saves his account.
  player->m_stEmail = msgbody.getString(Tag::kDBVerifiedEmail);
  player->m_fEmailVerified = msgbody.getBoolean(Tag::kDBEmailVerified);
  player->parseMembership(msgbody);

  Paused paused(player);
  player->serverid_(msgbody.getInteger(Tag::kDBServerID));
  // The server's balance includes gems that a game has booked, but not shown yet.
  int32_t gem = msgbody.getInteger(Tag::kDBGemsBuyPrice) - Ledger::gemsOwed();
  // Setting the same balance would stop a counter that is still moving.
  if (fFirst) {
    player->gemBalance_(gem);
    player->gemBalanceDisplay_(gem);
  } else if (gem != player->gemBalance()) {
    // If the message has 120 gems, 30 are owed and the client has 70, then `gem` is 90. The
    // balance rises by 20 at once and the display follows within a second.
    player->adjustGemBalance(double(gem) - player->gemBalance(), 1000);
  }
  player->coinBalanceServer_(msgbody.getLong(Tag::kDBMoney).toNumber());

  BitfieldPermissions permissions = playerImp_cpp::permissions(msgbody);
  player->fAutoSpinSlotMachine_(permissions.get(Kuserright::AutoSpinSlotMachine) == 1);
  // This setting is on unless the value is exactly 2, so 0 means on. The settings around it are on
  // only for one particular value.
  player->fAutoEquipFood_(permissions.get(Kuserright::AutoEquipFood) != 2);
  player->fPublishBigSlotWins_(permissions.get(Kuserright::PublishBigSlotWins) == 5);
  player->fHideMaxBetWarning_(permissions.get(Kuserright::HideMaxBetWarning) == 1);

  // Without this child, the pending coins keep their former value.
  if (MessageBody accounts = msgbody.getChildByTag(Tag::kDBCoinAccounts)) {
    Vipinfo::instance()->coinPendingResident = accounts.getInteger(Tag::kDBResident);
  }
  std::vector<Ref<Scratchcard>> rgscratchcard = readChildren(msgbody, Tag::kDBGift, &Scratchcard::fromMessage);
  std::ranges::reverse(rgscratchcard);
  // A message without cards leaves the present list as it is, rather than clearing it.
  if (!rgscratchcard.empty()) Scratchcard::rgscratchardMeWriteable()->replaceAll(rgscratchcard, true);

  player->m_bitfieldKemailnotify = msgbody.getLong(Tag::kDBNotify);
  player->dlevelEarned_(msgbody.getInteger(Tag::kDBLevelsEarned));
  player->experienceLifetime_(msgbody.getInteger(Tag::kDBLifetimeExp));
  player->countFreeNameChange_(msgbody.getInteger(Tag::kDBFreeName));
  player->parseExperience(msgbody);
  return player;
}

// Called only for the first message, so later ones don't change these fields.
void PlayerImp::parseAccount(const MessageBody& msgbody) {
  m_fCharmStackingEnabled = msgbody.getBoolean(Tag::kDBGroups);
  MessageBody version = msgbody.getChildByTag(Tag::kTagVersion);
  m_fOfferVellum9 = version && version.getBoolean(Tag::kDBOld);
  m_gameorder = msgbody.getInteger(Tag::kDBGameOrder);
  m_fRandomGameMenuSort = msgbody.getInteger(Tag::kDBUnlockMethod) == 0;
}

void PlayerImp::parseMembership(const MessageBody& msgbody) {
  m_dateMembershipStart = msgbody.getDate(Tag::kDBStartMembership);
  m_dateMembershipExpire = msgbody.getDate(Tag::kDBMembershipExpireDate);
  m_datePlatinumExpire = msgbody.getDate(Tag::kDBPlatinumExpiration);
  m_fHasRecurringSubscription = msgbody.getBoolean(Tag::kDBHasRecurringSubscription);
  m_fHasRecurringSubscriptionPlatinum = msgbody.getBoolean(Tag::kDBHasRecurringPlatinumSubscription);
}

void PlayerImp::parsePlayerinfo(const MessageBody& msgbody) {
  // A message about another player is ignored. Unlike in the parsers, a missing field here leaves
  // the old value, and changes are not paused, so they fire one by one.
  if (msgbody.getInteger(Tag::kTagUser) != userid()) return;
  if (msgbody.fHasField(Tag::kTagLevel)) level_(msgbody.getInteger(Tag::kTagLevel));
  if (msgbody.fHasField(Tag::kTagMoney)) {
    // Only the server's balance is updated, and before the ledger is told. The client's own
    // balance is not touched here.
    coinBalanceServer_(msgbody.getLong(Tag::kTagMoney).toNumber());
    Ledger::onPush();
  }
  parseHotelfloorMax(msgbody);
  if (msgbody.fHasField(Tag::kDBLifetimeExp)) experienceLifetime_(msgbody.getInteger(Tag::kDBLifetimeExp));
  parseExperience(msgbody);
}

void PlayerImp::parseMiscFlags(const MessageBody& msgbody) {
  // Only the lower 32 bits are kept. A changed flag does not alter `fOnline` by itself; that takes
  // a call of `setOnline` afterwards.
  m_bitfieldMisc = msgbody.getLong(Tag::kDBFlags).getLower();
  fHideOnlineStatus_(fEnabled(m_bitfieldMisc, Kmiscflag::HideOnlineStatusFromFriends));
}

// The signed-in player's highest floor is read only once. After that, it follows the coins that he is shown.
void PlayerImp::parseHotelfloorMax(const MessageBody& msgbody) {
  if ((m_fHasFieldsMe && hotelfloorMax()) || !msgbody.fHasField(Tag::kDBHotelMax)) return;
  hotelfloorMax_(Hotelfloor::fromDbvalue(msgbody.getInteger(Tag::kDBHotelMax)));
}

void PlayerImp::parseExperience(const MessageBody& msgbody) {
  // The first pair of tags that is complete is used. If neither is, the progress stays as it was.
  for (auto [tagLeft, tagTotal] : {std::pair(Tag::kTagExpToNextLevel, Tag::kTagTotalExpToLevel),
                                   std::pair(Tag::kDBExpToNextLevel, Tag::kDBRequiredToNextLevel)}) {
    if (!msgbody.fHasField(tagLeft) || !msgbody.fHasField(tagTotal)) continue;
    double total = msgbody.getInteger(tagTotal);
    // With 250 of 1000 points left, this gives 1 - 0.25 = 0.75. `total` is a double, so the
    // division keeps its fraction, and a total of 0 counts as full progress.
    return pctToNextLevel_(total == 0 ? 1 : 1 - msgbody.getInteger(tagLeft) / total);
  }
}

void PlayerImp::setName(std::string name) {
  // The key is made before `name` is moved away, and before the change of name is announced, so
  // that listeners who sort find the new key.
  m_nameForSorting = sortingKey(name);
  name_(std::move(name));
}

void PlayerImp::setOnline(bool fGiven) {
  // The signed-in player always sees his own real status, even if he hides it from others.
  bool fHidden = fHideOnlineStatus() && userid() != Pcache::useridMe();
  bool fNow = fInSameRoom() || (fGiven && !fHidden);
  // Without a change, the log-off date stays too, so repeated offline notices don't move it
  // forward.
  if (fNow == fOnline()) return;
  Paused paused(this);
  fOnline_(fNow);
  // The date belongs to the friend layer and is left alone until that is loaded. The pause lets it
  // change together with the status.
  if (m_fHasFieldsFriend)
    dateLastLoggedOff_(fNow ? std::nullopt : std::optional(Systeminfo::instance()->dateCurrent()));
}

void PlayerImp::updateBlockingFields() {
  CachePlayerBlocking* blocking = CachePlayerBlocking::instance();
  // `fBlocked` is derived from the other two, so the pause keeps listeners from seeing the three
  // disagree.
  Paused paused(this);
  fBlocked_(blocking->fBlockedByMe(userid()) || blocking->fBlockingMe(userid()));
  fBlockedByMe_(blocking->fBlockedByMe(userid()));
  fBlockingMe_(blocking->fBlockingMe(userid()));
}

}  // namespace server
