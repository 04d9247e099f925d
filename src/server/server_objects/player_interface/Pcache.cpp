/*
 * Holds the signed-in player's record, fetches other players' records on demand and applies the
 * servers' pushes to them. `init` waits for the hotel floors and then asks for the player's own
 * record; `onMe` stores it, subscribes to the pushes and only then reports completion. The push
 * handlers use `m_playerMe` without a check, which that order allows. `unlockFloors` follows the
 * displayed coin balance.
 */
#include "server/server_objects/player_interface/Pcache.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "server/server_objects/Fetch.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/player_interface/CachePlayerBlocking.h"
#include "server/server_objects/player_interface/PlayerImp.h"
#include "server/server_objects/player_interface/ServerpushPlayer.h"
#include "services/game_context/URLs.h"

namespace server {

namespace pcache_cpp {

struct SretvalMyDetails : Sretval {
  Ref<PlayerImp> playerMe = PlayerImp::parsePlayerMe(msgbody.getChild(0));
};
struct SreqMyDetails : SreqInfo<MsgTag::kTagMessageMyDetails, SretvalMyDetails> {};

// The answer always has whole profiles. The client reads only the part that is needed.
struct SreqCharacterDetails : SreqInfo<MsgTag::kTagMessageCharacterDetails, Sretval> {
  explicit SreqCharacterDetails(const std::vector<int32_t>& rguserid) {
    for (int32_t userid : rguserid) msg.createChild(Tag::kDBCharacters).addInteger(Tag::kTagUser, userid);
  }
};

template <class P>
struct Layer {
  using Value = P;
  using Request = SreqCharacterDetails;
  static constexpr Tag tagChild = Tag::kDBCharacters;
  static constexpr bool fFull = std::is_same_v<P, PlayerFull>;

  // A record that has only the short fields is as good as missing when a `PlayerFull` is wanted,
  // so null is returned for it too.
  static Ref<P> find(int32_t userid) {
    Ref<PlayerImp> player = PlayerImp::getPlayerImp(userid);
    return player && (!fFull || player->fHasFieldsFull()) ? player : nullptr;
  }
  static Ref<P> read(const MessageBody& child) {
    return fFull ? PlayerImp::parsePlayerFull(child) : PlayerImp::parsePlayer(child);
  }
  static int32_t idOf(const P& player) { return player.userid(); }
};

// Removes the marks that the server puts before and after a name, separated by "!".
std::string_view withoutMarks(std::string_view name) {
  // With marks in front, the name is what follows the last "!": "!a!b!Zoe" gives "Zoe".
  if (name.starts_with('!')) return name.substr(name.rfind('!') + 1);
  // With marks behind, it is what precedes the first "!": "Zoe!a!b!" gives "Zoe".
  if (name.ends_with('!')) return name.substr(0, name.find('!'));
  // A mark may also begin with "n" instead of "!". Only the first word is searched, so a "!" later
  // in a name that has spaces is left alone.
  std::size_t ichMark = name.substr(0, name.find_first_of(" \t\n\v\f\r")).rfind('!');
  return name.starts_with('n') && ichMark != name.npos ? name.substr(ichMark + 1) : name;
}

}  // namespace pcache_cpp

void Pcache::init(const Callback<void()>& functionComplete) {
  Pcache* pcache = instance();
  if (pcache->m_playerMe) throw Error("Init should only be called once");
  // A repeated call before the record has come replaces the callback, so only the newest one is
  // told.
  pcache->m_functionComplete = functionComplete;
  // The start-up may call `init` again while the record is missing, but the blocking cache is
  // started just once.
  if (!std::exchange(pcache->m_fInitCalled, true)) CachePlayerBlocking::instance()->init();
  Hotelfloor::waitForInit({pcache, &Pcache::askForMe});
}

// If no answer comes, the timeout of the start-up tells the player.
void Pcache::askForMe() {
  pcache_cpp::SreqMyDetails().send(
      this, {this, [](Pcache* pcache, const pcache_cpp::SretvalMyDetails& sretval) { pcache->onMe(sretval.playerMe); }},
      Sreq::kIgnoreNoAnswer);
}

void Pcache::onMe(PlayerImp* playerMe) {
  if (m_playerMe) return;  // it was asked for again, and has come twice
  // A wrong id is only logged; the record is used all the same.
  if (playerMe->userid() != useridMe()) Output::error(this, "Userid mismatch: ", useridMe(), " ", playerMe->userid());
  // Must come before the subscriptions, whose handlers dereference it.
  m_playerMe = playerMe;
  subscribeServerpush<ServerpushPlayerinfo>({this, &Pcache::onPlayerinfo});
  subscribeServerpush<ServerpushCharacterThumbnail>({this, &Pcache::onThumbnail});
  subscribeServerpush<ServerpushNotification>({this, &Pcache::onNotification});
  auto onName = [](Pcache*, const ServerpushPlayerName& serverpush) {
    // A new name matters only for a player who has a record already; for others the push is
    // dropped.
    if (PlayerImp::getPlayerImp(serverpush.userid)) parsePlayer(serverpush.msgbody);
  };
  subscribeServerpush<ServerpushPlayerName>({this, onName});
  // Some messages tell of Gems, Coins or a membership that have arrived, such as a friend's gift.
  subscribeServerpush<ServerpushNewMail>({Ledger::instance(), &Ledger::askAtRest});
  subscribe(playerMe, playerMe->prop_coinBalanceDisplay, {this, &Pcache::unlockFloors});
  // Comes last, so that whoever is told finds the record in place and the pushes subscribed.
  m_functionComplete.callOnce();
}

void Pcache::refreshMe(const Callback<void()>& functionComplete) {
  using Reply = CancellableCallback<>;
  auto reply = make<Reply>(instance(), functionComplete);
  auto onRecord = [](Reply* reply, int32_t calmWhenAsked) {
    Ledger::onRecord(calmWhenAsked);
    reply->doCallback();
  };
  // `calm()` is read now, when the request leaves, and reaches `onRecord` with the answer. If the
  // request fails, 0 is passed instead. Both ways end in `doCallback`, so the caller hears in any
  // case.
  pcache_cpp::SreqMyDetails().send(nullptr, {reply.get(), onRecord, Ledger::calm()}, {reply.get(), onRecord, 0});
}

PlayerMe* Pcache::playerMe() {
  return instance()->m_playerMe;
}

int32_t Pcache::useridMe() {
  return URLs::userid();
}

Ref<Cancellable> Pcache::getPlayer(Autocleaner* autocleaner, int32_t userid,
                                   const Callback<void(Player*)>& functionCallback, bool fForceLatestFromServer) {
  return Fetch<pcache_cpp::Layer<Player>>::one(autocleaner, userid, functionCallback, fForceLatestFromServer);
}

Ref<Cancellable> Pcache::getPlayerFull(Autocleaner* autocleaner, int32_t userid,
                                       const Callback<void(PlayerFull*)>& functionCallback,
                                       bool fForceLatestFromServer) {
  return Fetch<pcache_cpp::Layer<PlayerFull>>::one(autocleaner, userid, functionCallback, fForceLatestFromServer);
}

void Pcache::getPlayers(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                        const GotPlayers<Player>& functionCallback, bool fForceLatestFromServer) {
  Fetch<pcache_cpp::Layer<Player>>::many(autocleaner, rguserid, functionCallback, fForceLatestFromServer);
}

void Pcache::getPlayersFull(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                            const GotPlayers<PlayerFull>& functionCallback, bool fForceLatestFromServer) {
  Fetch<pcache_cpp::Layer<PlayerFull>>::many(autocleaner, rguserid, functionCallback, fForceLatestFromServer);
}

// A guest who never chose a name is shown by the end of the name he was given; all others keep
// theirs, without marks.
std::string Pcache::formatPlayerName(std::string_view name, int32_t userid, bool fGuest, bool fChoseName) {
  name = pcache_cpp::withoutMarks(name);
  if (!fGuest || fChoseName) return std::string(name);
  std::size_t cchar = countCodeUnits(name);
  // Keeps the last three code units, but drops at least the first five, the length of "Guest".
  // "Guest711" has 8, so 5 go and "711" stays; a name of 10 loses 7.
  name.remove_prefix(firstCodeUnits(name, std::max<std::size_t>(cchar, 8) - 3).size());
  std::string stGuest = text(LS("qy.shell.guest").toString(), name);
  return userid == useridMe() ? LS("qy.shell.guest.you", stGuest).toString() : stGuest;
}

Ref<Player> Pcache::parsePlayer(const MessageBody& msgbody, int32_t useridOverride) {
  return PlayerImp::parsePlayer(msgbody, useridOverride);
}

Ref<PlayerFriend> Pcache::parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride) {
  return PlayerImp::parsePlayerFriend(msgbody, useridOverride);
}

void Pcache::setOnlineStatus(Player* player, bool fOnline) {
  // The cast is unchecked, so `player` has to be a `PlayerImp`.
  static_cast<PlayerImp*>(player)->setOnline(fOnline);
}

void Pcache::updateServeridForMe(int32_t serverid) {
  // Before the record is loaded the id is dropped.
  if (PlayerImp* playerMe = instance()->m_playerMe) playerMe->serverid_(serverid);
}

void Pcache::onPlayerinfo(const ServerpushPlayerinfo& serverpush) {
  m_playerMe->parsePlayerinfo(serverpush.msgbody);
}

void Pcache::onThumbnail(const ServerpushCharacterThumbnail& serverpush) {
  if (fSuccess(serverpush.kserror)) m_playerMe->versionImage_(serverpush.versionImage);
}

void Pcache::onNotification(const ServerpushNotification& serverpush) {
  Ref<PlayerImp> player = PlayerImp::getPlayerImp(serverpush.userid);
  // Of the player's own notifications only earned levels count. For another player who has a
  // record, flags in the message are read, and he is taken to be online.
  if (player == m_playerMe) {
    if (serverpush.fLevelsEarned) player->dlevelEarned_(serverpush.dlevelEarned);
  } else if (player && serverpush.msgbody.fHasField(Tag::kDBFlags)) {
    player->parseMiscFlags(serverpush.msgbody);
    player->setOnline(true);
  }
}

// Floors are unlocked when the displayed balance passes their price, so that the player sees why. The real balance
// decides up to which floor. It may have fallen again meanwhile, but no floor is taken away.
void Pcache::unlockFloors() {
  const Hotelfloor* next = Hotelfloor::getNextUnlockedHotelfloor(m_playerMe->hotelfloorMax());
  // There is no next floor at the top. The price must be exceeded, not just reached, as in
  // `getHighestFloorForCoin`.
  if (!next || m_playerMe->coinBalanceDisplay() <= next->coinRequired) return;
  const Hotelfloor* highest = Hotelfloor::getHighestFloorForCoin(m_playerMe->coinBalance());
  // Several floors can open at once. If the next ones cost 2,000,000 and 5,000,000, a displayed
  // 2,100,000 with a real 6,000,000 opens both. With a real balance of 1,000 `highest` lies below
  // `next`, and nothing changes.
  if (highest && highest->level >= next->level) m_playerMe->hotelfloorMax_(highest);
}

}  // namespace server
