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
  int portWeb = 0, portGame = 0;    // 0: any free one
  std::optional<int32_t> seed = 1;  // none: nobody can foretell what comes by chance
  std::optional<Date> dateStart;
  std::vector<std::string> rgfault;
  std::vector<std::string> rgsetting;  // "coins=500"
  std::string stFolderData;            // empty: all is gone when the run ends
  // For tests and walks: "s1001" signs that player in, and so does any session that names nobody.
  bool fPlainSessions = false;
};

// What the world's states and timers, its own among them, stand on.
struct Ground {
  Store store;
  Timers timers;
};

// All that the stand-in knows. With a seed, the same requests get the same answers in every run.
//
// Things happen in turns: a request, a servlet's call, a timer. What a turn has changed is stored first, as a whole;
// then its answer is sent, and then its pushes. So whatever a client has heard of outlives any end of the program.
class World : public Ground, public HasStates<World>, public HasTimers<World> {
 public:
  explicit World(const Options& options = {});

  Date date() const;
  // The content server, for answers that tell where a file lies.
  std::string urlWeb;

  // Made as a person's if there is none.
  Player& player(int32_t userid);
  // For ids that a client names: none when there is no such account.
  Player* find(int32_t userid);
  // For who signs up, with the next id from 1001.
  Player& newPlayer();
  // Offline and in no room at the start of each run.
  Player& simulated(int32_t userid);
  std::string openSession(Player& player);
  void closeSession(std::string_view sessionid);
  // Whom a session signs in, or none.
  Player* playerOfSession(std::string_view sessionid);
  // In the order of their ids: all, and those who aren't simulated.
  std::vector<Player*> players();
  std::vector<Player*> persons();

  // To be entered in this turn: an empty room ends with it. The number tells apart rooms that are otherwise the same.
  Room& room(std::string_view place, int32_t useridOwner = 0, std::string_view variant = {}, int32_t number = 0);

  void push(int32_t userid, const Message& msg, Ksocket ksocket = Ksocket::Info);

  // Chance in a game: what a player is dealt depends on how often they played it, not on when.
  Random random(Player& player, int32_t gameid);
  // The same whenever it is asked for, in this world and no other.
  Random random(std::string_view name);
  // Any other chance.
  Random random();
  // From 0 to count - 1.
  int32_t pick(std::size_t count);
  bool fSeeded() const { return m_seed.has_value(); }

  // "key=value", at any time. Throws for what no table allows (Settings.h).
  void set(std::string_view stSetting);
  Setting setting(std::string_view key) const;
  // For what is to happen once: whether the setting has that value, which it then loses.
  bool takeSetting(std::string_view key, std::string_view value);
  // Simulated players act by themselves, not only in answer to a person.
  bool fLively() const { return setting("lively").fOn(); }

  // What was asked for and isn't written yet, is against the rules, or went wrong. It fails a test.
  void report(std::string st) { rgreport.push_back(std::move(st)); }
  std::vector<std::string> rgreport;

  // The rest is for who runs the world.

  // While one lives, pushes wait. The outermost ends the turn.
  class Turn {
   public:
    explicit Turn(World& world) : m_world(world) { ++m_world.m_cturn; }
    ~Turn();
    Turn(const Turn&) = delete;

   private:
    World& m_world;
  };

  // Before an answer is sent.
  void commit();
  // A turn of its own, in which an exception becomes a report.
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
  std::set<int32_t> m_useridsInfo;  // who is owed a PlayerInfo
  bool m_fCommitted = true;
};

// At the start of each run: first to make the simulated players, then for what needs them.
inline Hook<World&> onPopulate, onStart;

// A row for what simulated players do by themselves, every so often while the world is lively.
struct Lively {
  double ms;
  void (*function)(World& world);
  void add() const;
};

}  // namespace standin
