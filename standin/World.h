#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "standin/Player.h"
#include "standin/Random.h"
#include "standin/Room.h"
#include "standin/Settings.h"

namespace standin {

struct Options {
  int portWeb = 0, portGame = 0;    // 0 for any free port
  std::optional<int32_t> seed = 1;  // without a seed, nobody can predict what comes by chance
  std::optional<Date> dateStart;
  std::vector<std::string> rgfault;
  std::vector<std::string> rgsetting;  // "coins=500"
  std::string stFolderData;            // empty if nothing is to be kept after the run
  // Set for tests and walks: the session "s1001" signs player 1001 in, and so does any session without a name.
  bool fPlainSessions = false;
};

// The store and the timers, which must exist before the states that use them.
struct Ground {
  Store store;
  Timers timers;
};

// Everything that the stand-in knows. With a seed, the same requests get the same answers in every run.
//
// Everything happens in turns. A turn is a request, a call of a servlet, or a timer. Its changes are stored first, as a
// whole; then its answer is sent, and then its pushes. So whatever a client has been told is kept, however the program
// ends.
class World : public Ground, public HasStates<World>, public HasTimers<World> {
 public:
  explicit World(const Options& options = {});

  Date date() const;
  // The address of the content server, for answers that say where a file is.
  std::string urlWeb;

  // The player with this id. If there is none, a person's account is made.
  Player& player(int32_t userid);
  // Finds a player by an id that a client names; none if there is no such account.
  Player* find(int32_t userid);
  // Makes an account for somebody who signs up. Ids begin with 1001.
  Player& newPlayer();
  // The simulated player with this id. At the start of each run they are offline and in no room.
  Player& simulated(int32_t userid);
  std::string openSession(Player& player);
  void closeSession(std::string_view sessionid);
  // The player whom a session signs in, or none.
  Player* playerOfSession(std::string_view sessionid);
  // All players, and all who aren't simulated, by their ids.
  std::vector<Player*> players();
  std::vector<Player*> persons();

  // The room with these values. It must be entered in this turn, since an empty room ends with it. `number`
  // distinguishes rooms that are otherwise equal.
  Room& room(std::string_view place, int32_t useridOwner = 0, std::string_view variant = {}, int32_t number = 0);

  void push(int32_t userid, const Message& msg, Ksocket ksocket = Ksocket::Info);

  // Random numbers for a game. With a seed, what a player is dealt depends on how often they have played it, not on
  // when.
  Random random(Player& player, int32_t gameid);
  // Random numbers that are the same whenever they are requested, but only in this world.
  Random random(std::string_view name);
  // Random numbers for everything else.
  Random random();
  // A random number from 0 to count - 1.
  int32_t pick(std::size_t count);
  bool fSeeded() const { return m_seed.has_value(); }

  // Changes a setting, "key=value", at any time. Throws for a value that no table allows (Settings.h).
  void set(std::string_view stSetting);
  Setting setting(std::string_view key) const;
  // Returns whether a setting has this value, and removes it then. So the setting counts only once.
  bool takeSetting(std::string_view key, std::string_view value);
  // True if simulated players act by themselves, and not only in response to a person.
  bool fLively() const { return setting("lively").fOn(); }

  // Reports a request that has no answer yet, a breach of the rules or an error. It makes a test fail.
  void report(std::string st) { rgreport.push_back(std::move(st)); }
  std::vector<std::string> rgreport;

  // The following members are for the `StandIn` that runs the world.

  // A turn, during which pushes wait. Turns may be nested; the outermost one sends them.
  class Turn {
   public:
    explicit Turn(World& world) : m_world(world) { ++m_world.m_cturn; }
    ~Turn();
    Turn(const Turn&) = delete;

   private:
    World& m_world;
  };

  // Stores what has changed. Called before an answer is sent.
  void commit();
  // Calls a function in a turn of its own. An exception is reported.
  void run(std::string_view stWhat, const Callback<void()>& function);
  void runTimers();
  Callback<void(int32_t userid, Ksocket ksocket, const std::string& frame)> functionSend;

 private:
  friend class Player;
  struct Push {
    int32_t userid;
    Ksocket ksocket;
    std::string frame;
  };

  Player& add(int32_t userid, bool fSimulated);
  void endTurn();

  const std::optional<int32_t> m_seed;
  const bool m_fPlainSessions;
  const std::optional<Date> m_dateStart;
  Random m_random;
  std::map<int32_t, std::unique_ptr<Player>> m_mp_userid_player;
  std::map<std::tuple<std::string, int32_t, std::string, int32_t>, std::unique_ptr<Room>> m_rooms;
  std::map<std::string, Setting, std::less<>> m_mp_key_setting;
  std::vector<std::pair<const SettingRow*, Setting>> m_rgsettingPersons;
  int m_cturn = 0;
  std::vector<Push> m_rgpush;
  std::set<int32_t> m_useridsInfo;  // users who have to be sent a PlayerInfo
  bool m_fCommitted = true;
};

// Fired at the start of each run: `onPopulate` to make the simulated players, and `onStart` for whatever needs them.
inline Hook<World&> onPopulate, onStart;

// A row for something that simulated players do by themselves at intervals, while the world is lively.
struct Lively {
  double ms;
  void (*function)(World& world);
  void add() const;
};

}  // namespace standin
