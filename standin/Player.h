#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Message.h"
#include "standin/Hook.h"
#include "standin/Store.h"
#include "standin/Timers.h"

namespace standin {

using namespace server;

class Room;
class World;

// Something that a player owns: a piece of clothing, a charm, a gift, a stack of emoticons.
struct OwnedItem {
  int32_t itemid = 0;
  int32_t rank = 0;          // distinguishes it from everything else that its owner has ever had
  std::string status = "c";  // "c" carried, "w" worn, "l" in the pool's locker
  int32_t count = 1;
  int32_t useridGiver = 0;
  Date dateAdded;
  STORED(itemid, rank, status, count, useridGiver, dateAdded)
};

// Somebody with an account: a person who uses a client, or a simulated player, who only differs in having no
// connection. Players exist as long as the world.
class Player : public HasStates<Player>, public HasTimers<Player> {
 public:
  World& world;
  const int32_t userid;
  const bool fSimulated;

  // A person is online while an Info connection lasts, and a moment longer. A simulated one who goes leaves the room.
  bool fOnline() const { return m_fOnline; }
  void setOnline(bool fOnline);
  // Whether a push reaches him. It doesn't while a person who is online has no connection.
  bool fReachable() const { return m_fOnline && !fAway; }
  bool fAway = false;

  // The room where they are, or none; and the fields of the request that took them there, with details and party.
  Room* room() const { return m_room; }
  const MessageBody& requestRoom() const { return m_requestRoom; }
  // Enters a room, after leaving the present one. That may be the same room.
  void enter(Room& room, const MessageBody& request = {});
  void leave();

  // Sends a push, after the answer that is being written. If the player isn't connected, it is dropped.
  void push(const Message& msg, Ksocket ksocket = Ksocket::Info);

  // The balance. Each change of the coins is followed by a PlayerInfo push. There is no push for gems, which the client
  // books itself.
  int64_t coins();
  int32_t gems();
  void setCoins(int64_t coins);
  void setGems(int32_t gems);
  void earn(int64_t coins, int32_t gems = 0);
  // Takes coins and gems. If they haven't got so much, or an amount is negative, returns false and takes nothing.
  [[nodiscard]] bool pay(int64_t coins, int32_t gems = 0);
  // These two functions book a stake and a win. All games use them, since other features listen to them.
  [[nodiscard]] bool bet(int32_t gameid, int64_t coins);
  void win(int32_t gameid, int64_t coins);
  // Pushes a PlayerInfo, after a change of anything else that it contains.
  void pushInfo();

  // What they own, the oldest first. Pointers into the list are valid until the next item is given or taken.
  std::vector<OwnedItem>& items();
  OwnedItem& give(int32_t itemid, int32_t useridGiver = 0);
  // Finds an item; with rank 0 the oldest of its kind.
  OwnedItem* findItem(int32_t itemid, int32_t rank = 0);
  bool take(int32_t itemid, int32_t rank = 0);

 private:
  friend class World;
  Player(World& world, int32_t userid, bool fSimulated);
  Message info();

  bool m_fOnline = false;
  Room* m_room = nullptr;
  MessageBody m_requestRoom;
};

// Fired once for each new account, also that of a simulated player.
inline Hook<Player&> onNewPlayer;
// Fired after `onNewPlayer` for somebody who has signed up, or begun as a guest, but not for accounts that tests make.
inline Hook<Player&> onSignUp;
// Fired when `fOnline()` has changed.
inline Hook<Player&> onOnline, onOffline;
// Fired with the game's id and the coins, when they have been booked. A win that is undone is fired again, with its
// coins below zero.
inline Hook<Player&, int32_t, int64_t> onBet, onWin;
// Fired before a PlayerInfo is sent, to add fields to it.
inline Hook<Player&, MessageBody&> onPlayerInfo;

}  // namespace standin
