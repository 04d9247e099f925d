#include "server/server_objects/player_interface/Pcache.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/CachePlayerBlocking.h"
#include "server/server_objects/player_interface/PlayerImp.h"
#include "server/server_objects/player_interface/ServerpushPlayer.h"
#include "services/game_context/URLs.h"
#include "services/session/HelperLogin.h"

namespace server {

namespace pcache_cpp {

struct SretvalMyDetails : Sretval {
  Ref<PlayerImp> playerMe = PlayerImp::parsePlayerMe(msgbody.getChild(0));
};
struct SreqMyDetails : SreqInfo<MsgTag::kTagMessageMyDetails, SretvalMyDetails> {};

// The answer holds whole profiles; the client reads as much of them as was wanted.
struct SreqCharacterDetails : SreqInfo<MsgTag::kTagMessageCharacterDetails, Sretval> {
  explicit SreqCharacterDetails(const std::vector<int32_t>& rguserid) {
    for (int32_t userid : rguserid) msg.createChild(Tag::kDBCharacters).addInteger(Tag::kTagUser, userid);
  }
};

// One call for players of the layer P. It holds those that it has found until it has called back.
template <class P>
class Fetch : public CancellableForAutoclean {
 public:
  Fetch(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid, const Pcache::GotPlayers<P>& functionCallback,
        bool fForce)
      : CancellableForAutoclean(autocleaner), m_rguserid(rguserid), m_functionCallback(functionCallback) {
    std::vector<int32_t> rguseridMissing;
    for (int32_t userid : rguserid) {
      Ref<PlayerImp> player = fForce ? nullptr : PlayerImp::getPlayerImp(userid);
      if (player && fFullFields && !player->fHasFieldsFull()) player = nullptr;
      if (!player && !std::ranges::count(rguseridMissing, userid)) rguseridMissing.push_back(userid);
      m_rgplayer.push_back(player);
    }
    if (rguseridMissing.empty()) {
      Delayer::nextFrame({this, &Fetch::finish});
    } else {
      SreqCharacterDetails(rguseridMissing).send(nullptr, {this, &Fetch::onAnswer}, {this, &Fetch::finish});
    }
  }

 private:
  static constexpr bool fFullFields = std::is_same_v<P, PlayerFull>;

  void onAnswer(const Sretval& sretval) {
    for (const MessageBody& msgbody : sretval.msgbody.getChildren(Tag::kDBCharacters)) {
      Guard::run(this, "Exception building Sretval: ", [&] {
        Ref<PlayerImp> player = fFullFields ? PlayerImp::parsePlayerFull(msgbody) : PlayerImp::parsePlayer(msgbody);
        for (std::size_t i = 0; i < m_rguserid.size(); ++i) {
          if (m_rguserid[i] == player->userid()) m_rgplayer[i] = player;
        }
      });
    }
    finish();
  }

  void finish() {
    leaveOwner();
    if (!fCancelled()) m_functionCallback.callOnce(m_rgplayer);
    m_rgplayer.clear();
  }

  const std::vector<int32_t> m_rguserid;
  std::vector<Ref<P>> m_rgplayer;
  KeptCallback<void(const std::vector<Ref<P>>&)> m_functionCallback;
};

template <class P>
Ref<Cancellable> fetchOne(Autocleaner* autocleaner, int32_t userid, const Callback<void(P*)>& functionCallback,
                          bool fForce) {
  using Reply = CancellableCallback<P*>;
  auto reply = make<Reply>(autocleaner, functionCallback);
  Pcache::GotPlayers<P> got{reply.get(),
                            [](Reply* reply, const std::vector<Ref<P>>& rgplayer) { reply->doCallback(rgplayer[0]); }};
  make<Fetch<P>>(nullptr, std::vector{userid}, got, fForce);
  return reply;
}

// The server sets marks before and after a name apart by "!".
std::string_view withoutMarks(std::string_view name) {
  if (name.starts_with('!')) return name.substr(name.rfind('!') + 1);
  if (name.ends_with('!')) return name.substr(0, name.find('!'));
  std::size_t ichMark = name.substr(0, name.find_first_of(" \t\n\v\f\r")).rfind('!');
  return name.starts_with('n') && ichMark != name.npos ? name.substr(ichMark + 1) : name;
}

}  // namespace pcache_cpp

void Pcache::init(const Callback<void()>& functionComplete) {
  Pcache* pcache = instance();
  if (std::exchange(pcache->m_fInitCalled, true)) throw Error("Init should only be called once");
  pcache->m_functionComplete = functionComplete;
  CachePlayerBlocking::instance()->init();
  Hotelfloor::waitForInit({pcache, &Pcache::askForMe});
}

// Without an answer the start-up's time runs out, and it tells the player.
void Pcache::askForMe() {
  pcache_cpp::SreqMyDetails().send(
      this, {this, [](Pcache* pcache, const pcache_cpp::SretvalMyDetails& sretval) { pcache->onMe(sretval.playerMe); }},
      Sreq::kIgnoreNoAnswer);
}

void Pcache::onMe(PlayerImp* playerMe) {
  if (playerMe->userid() != useridMe()) Output::error(this, "Userid mismatch: ", useridMe(), " ", playerMe->userid());
  m_playerMe = playerMe;
  subscribeServerpush<ServerpushPlayerinfo>({this, &Pcache::onPlayerinfo});
  subscribeServerpush<ServerpushCharacterThumbnail>({this, &Pcache::onThumbnail});
  subscribeServerpush<ServerpushForceDisconnect>({this, &Pcache::onForceDisconnect});
  subscribeServerpush<ServerpushNotification>({this, &Pcache::onNotification});
  subscribe(playerMe, playerMe->prop_coinBalanceDisplay, {this, &Pcache::unlockFloors});
  m_functionComplete.callOnce();
}

PlayerMe* Pcache::playerMe() {
  return instance()->m_playerMe;
}

int32_t Pcache::useridMe() {
  return URLs::userid();
}

Ref<Cancellable> Pcache::getPlayer(Autocleaner* autocleaner, int32_t userid,
                                   const Callback<void(Player*)>& functionCallback, bool fForceLatestFromServer) {
  return pcache_cpp::fetchOne(autocleaner, userid, functionCallback, fForceLatestFromServer);
}

Ref<Cancellable> Pcache::getPlayerFull(Autocleaner* autocleaner, int32_t userid,
                                       const Callback<void(PlayerFull*)>& functionCallback,
                                       bool fForceLatestFromServer) {
  return pcache_cpp::fetchOne(autocleaner, userid, functionCallback, fForceLatestFromServer);
}

void Pcache::getPlayers(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                        const GotPlayers<Player>& functionCallback, bool fForceLatestFromServer) {
  make<pcache_cpp::Fetch<Player>>(autocleaner, rguserid, functionCallback, fForceLatestFromServer);
}

void Pcache::getPlayersFull(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                            const GotPlayers<PlayerFull>& functionCallback, bool fForceLatestFromServer) {
  make<pcache_cpp::Fetch<PlayerFull>>(autocleaner, rguserid, functionCallback, fForceLatestFromServer);
}

std::string Pcache::formatPlayerName(std::string_view name, int32_t userid, bool fGuest, bool fChoseName) {
  name = pcache_cpp::withoutMarks(name);
  if (!fGuest || fChoseName) return std::string(name);
  std::size_t cchar = countCodeUnits(name);
  name.remove_prefix(firstCodeUnits(name, std::max<std::size_t>(cchar, 8) - 3).size());
  std::string stGuest = text(LS("qy.shell.guest").toString(), name);
  return userid == useridMe() ? text("You (", stGuest, ")") : stGuest;
}

Ref<Player> Pcache::parsePlayer(const MessageBody& msgbody, int32_t useridOverride) {
  return PlayerImp::parsePlayer(msgbody, useridOverride);
}

Ref<PlayerFriend> Pcache::parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride) {
  return PlayerImp::parsePlayerFriend(msgbody, useridOverride);
}

void Pcache::setOnlineStatus(Player* player, bool fOnline) {
  static_cast<PlayerImp*>(player)->setOnline(fOnline);
}

void Pcache::updateServeridForMe(int32_t serverid) {
  if (PlayerImp* playerMe = instance()->m_playerMe) playerMe->serverid_(serverid);
}

void Pcache::onPlayerinfo(const ServerpushPlayerinfo& serverpush) {
  m_playerMe->parsePlayerinfo(serverpush.msgbody);
}

void Pcache::onThumbnail(const ServerpushCharacterThumbnail& serverpush) {
  if (fSuccess(serverpush.kserror)) m_playerMe->versionImage_(serverpush.versionImage);
}

void Pcache::onForceDisconnect(const ServerpushForceDisconnect& serverpush) {
  if (serverpush.userid == useridMe()) HelperLogin::logout();
}

void Pcache::onNotification(const ServerpushNotification& serverpush) {
  Ref<PlayerImp> player = PlayerImp::getPlayerImp(serverpush.userid);
  if (player == m_playerMe) {
    if (serverpush.fLevelsEarned) player->dlevelEarned_(serverpush.dlevelEarned);
  } else if (player && serverpush.msgbody.fHasField(Tag::kDBFlags)) {
    player->parseMiscFlags(serverpush.msgbody);
    player->setOnline(true);
  }
}

// A floor opens while the counter slides past its price; which one, the real balance decides. That may have fallen
// again meanwhile, and takes no floor away.
void Pcache::unlockFloors() {
  const Hotelfloor* next = Hotelfloor::getNextUnlockedHotelfloor(m_playerMe->hotelfloorMax());
  if (!next || m_playerMe->coinBalanceDisplay() <= next->coinRequired) return;
  const Hotelfloor* highest = Hotelfloor::getHighestFloorForCoin(m_playerMe->coinBalance());
  if (highest && highest->level >= next->level) m_playerMe->hotelfloorMax_(highest);
}

}  // namespace server
