#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

class MessageBody;
class PlayerImp;
struct ServerpushCharacterThumbnail;
struct ServerpushNotification;
struct ServerpushPlayerinfo;

// The cache of all players' records.
//
//   Pcache::playerMe()->adjustCoinBalance("Slots bet", -coinBet);
//   Pcache::getPlayer(this, userid, {this, &MavCard::onPlayer});      void onPlayer(Player* player)
//
// The callback gets null for a player whom the server doesn't know. Several players are loaded in one request, and come
// in the order of their ids.
class Pcache : public Cache<Pcache> {
 public:
  template <class P>
  using GotPlayers = Callback<void(const std::vector<Ref<P>>& rgplayer)>;

  // Only the start-up calls this, until `playerMe` is loaded; then it calls back. That also needs the hotel floors.
  static void init(const Callback<void()>& functionComplete);
  static PlayerMe* playerMe();
  // Loads the signed-in player's whole record again, with the server's balance of gems and coins. Calls back in any
  // case.
  static void refreshMe(const Callback<void()>& functionComplete = nullptr);
  // The signed-in player's id, known after the sign-in.
  static int32_t useridMe();

  static Ref<Cancellable> getPlayer(Autocleaner* autocleaner, int32_t userid,
                                    const Callback<void(Player*)>& functionCallback,
                                    bool fForceLatestFromServer = false);
  static Ref<Cancellable> getPlayerFull(Autocleaner* autocleaner, int32_t userid,
                                        const Callback<void(PlayerFull*)>& functionCallback,
                                        bool fForceLatestFromServer = false);
  static void getPlayers(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                         const GotPlayers<Player>& functionCallback, bool fForceLatestFromServer = false);
  static void getPlayersFull(Autocleaner* autocleaner, const std::vector<int32_t>& rguserid,
                             const GotPlayers<PlayerFull>& functionCallback, bool fForceLatestFromServer = false);

  // The name without the server's marks. A guest without a name is "Guest711", or "You (Guest711)" for the player
  // himself.
  static std::string formatPlayerName(std::string_view name, int32_t userid, bool fGuest, bool fChoseName);

  // For code that reads messages with players in them. These throw if the body has no player.
  static Ref<Player> parsePlayer(const MessageBody& msgbody, int32_t useridOverride = -1);
  static Ref<PlayerFriend> parsePlayerFriend(const MessageBody& msgbody, int32_t useridOverride = -1);
  static void setOnlineStatus(Player* player, bool fOnline);
  static void updateServeridForMe(int32_t serverid);

 private:
  void askForMe();
  void onMe(PlayerImp* playerMe);
  void onPlayerinfo(const ServerpushPlayerinfo& serverpush);
  void onThumbnail(const ServerpushCharacterThumbnail& serverpush);
  void onNotification(const ServerpushNotification& serverpush);
  void unlockFloors();

  bool m_fInitCalled = false;
  KeptCallback<void()> m_functionComplete;
  Ref<PlayerImp> m_playerMe;
};

}  // namespace server
