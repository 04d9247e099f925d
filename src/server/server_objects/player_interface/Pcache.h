#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

class MessageBody;
class PlayerImp;
struct ServerpushCharacterThumbnail;
struct ServerpushNotification;
struct ServerpushPlayerinfo;

// The way to every player's record.
//
//   Pcache::playerMe()->adjustCoinBalance("Slots bet", -coinBet);
//   Pcache::getPlayer(this, userid, {this, &MavCard::onPlayer});      void onPlayer(Player* player)
//
// A player whom the server doesn't name is handed over as none. Several are asked for in one request, and come in the
// places of their ids.
class Pcache : public Cache<Pcache> {
 public:
  template <class P>
  using GotPlayers = Callback<void(const std::vector<Ref<P>>& rgplayer)>;

  // For the start-up, once. Calls back when `playerMe` is there, for which the hotel floors must come too.
  static void init(const Callback<void()>& functionComplete);
  static PlayerMe* playerMe();
  // Reads the whole own record anew, with the gems and the server's count of coins. Calls back in any case.
  static void refreshMe(const Callback<void()>& functionComplete = nullptr);
  // Known from the sign-in on.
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

  // Without the server's marks; a guest who has chosen no name is "Guest711", or "You (Guest711)".
  static std::string formatPlayerName(std::string_view name, int32_t userid, bool fGuest, bool fChoseName);

  // For those who read messages that carry players. They throw for a body that names none.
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
