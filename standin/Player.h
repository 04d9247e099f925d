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
  int32_t rank = 0;          // tells it from all else that its owner ever had
  std::string status = "c";  // "c" carried, "w" worn
  int32_t count = 1;
  int32_t useridGiver = 0;
  Date dateAdded;
  STORED(itemid, rank, status, count, useridGiver, dateAdded)
};

// Somebody with an account: a person behind a client, or a simulated one, who differs only in having no connection.
// Players last as long as the world does.
class Player : public HasStates<Player>, public HasTimers<Player> {
 public:
  World& world;
  const int32_t userid;
  const bool fSimulated;

  // A person is online while they have an Info connection. A simulated player who goes offline leaves their room.
  bool fOnline() const { return m_fOnline; }
  void setOnline(bool fOnline);

  // Where they are, or none; and the fields with which they asked to be taken there, details and party among them.
  Room* room() const { return m_room; }
  const MessageBody& requestRoom() const { return m_requestRoom; }
  // Out of the room that they are in, which may be the same.
  void enter(Room& room, const MessageBody& request = {});
  void leave();

  // Sent behind the answer that is being written. Nothing is kept for who isn't connected.
  void push(const Message& msg, Ksocket ksocket = Ksocket::Info);

  // Each change of the coins is told by one PlayerInfo behind the answer. No push carries gems: the client books them
  // itself.
  int64_t coins();
  int32_t gems();
  void setCoins(int64_t coins);
  void setGems(int32_t gems);
  void earn(int64_t coins, int32_t gems = 0);
  // False, and nothing is taken, when they haven't so much or an amount is negative.
  [[nodiscard]] bool pay(int64_t coins, int32_t gems = 0);
  // The same for every game's stakes and winnings, of which other features hear.
  [[nodiscard]] bool bet(int32_t gameid, int64_t coins);
  void win(int32_t gameid, int64_t coins);
  // For a change of something else that PlayerInfo carries.
  void pushInfo();

  // Oldest first. What points into the list is good until the next is given or taken.
  std::vector<OwnedItem>& items();
  OwnedItem& give(int32_t itemid, int32_t useridGiver = 0);
  // With rank 0, the oldest of that kind.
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

// Once in an account's life, also a simulated one's.
inline Hook<Player&> onNewPlayer;
// After that, for the account of somebody who has just signed up or begun as a guest: not for those that tests make.
inline Hook<Player&> onSignUp;
// Once `fOnline()` has changed.
inline Hook<Player&> onOnline, onOffline;
// With the game's id and the coins, once they are booked.
inline Hook<Player&, int32_t, int64_t> onBet, onWin;
// To add fields to a PlayerInfo that is about to be sent.
inline Hook<Player&, MessageBody&> onPlayerInfo;

}  // namespace standin
