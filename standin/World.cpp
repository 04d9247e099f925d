/*
 * Holds the players, their sessions and the rooms, hands out random generators and groups changes
 * into turns. Pushes wait in m_rgpush until the outermost turn ends; endTurn() then adds the
 * PlayerInfos that are due, commits the store and sends the frames. What must outlast the program,
 * such as the roster and the draw counters, is kept in small structs fetched through state(),
 * which also marks them for the next commit. The constructor rebuilds the players from the roster
 * before it fires the hooks.
 */
#include "standin/World.h"

#include <algorithm>
#include <charconv>
#include <random>

#include "platform/clock/Clock.h"
#include "platform/formats/Digest.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "standin/Feature.h"

namespace standin {
namespace world_cpp {

constexpr int32_t kUseridFirst = 1001;

struct Roster {
  std::map<int32_t, bool> mp_userid_fSimulated;
  STORED_AS("world roster", mp_userid_fSimulated)
};

struct Draws {
  std::map<int32_t, int32_t> mp_gameid_cdraw;
  STORED_AS("world draws", mp_gameid_cdraw)
};

// The key of all random numbers. It is stored, so that ending the program doesn't change what comes next.
struct Secret {
  std::string key = Random::newKey();
  STORED_AS("world secret", key)
};

// A generator whose seed is mixed from these parts. Every bit of each part affects every bit of the seed. It is never
// 0, at which the generator would stay.
Random seeded(std::initializer_list<int32_t> parts) {
  uint64_t hash = 0;
  for (int32_t part : parts) {
    hash += 0x9E3779B97F4A7C15 + uint32_t(part);
    hash = (hash ^ hash >> 30) * 0xBF58476D1CE4E5B9;
    hash = (hash ^ hash >> 27) * 0x94D049BB133111EB;
    hash ^= hash >> 31;
  }
  // The test is on the low 32 bits, since a hash that isn't 0 can still have a low half of 0.
  return Random(int32_t(hash) ? int32_t(hash) : 1);
}

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::vector<Lively>& rglively() {
  static std::vector<Lively> rglively;
  return rglively;
}

void repeat(World& world, const Lively& lively) {
  // The next call is scheduled first, so an exception in the function doesn't end the series. It
  // is scheduled even while the world isn't lively, so that the setting can be switched on later.
  world.after(lively.ms, &repeat, lively);
  if (world.fLively()) lively.function(world);
}

const Feature feature{setting("lively", "on|off", "simulated players act by themselves (off)")};

constexpr std::size_t kCsessionMost = 20;

struct Sessions {
  std::vector<std::string> digests;  // the oldest first
  STORED_AS("world sessions", digests)
};

}  // namespace world_cpp

void Lively::add() const {
  world_cpp::rglively().push_back(*this);
}

World::World(const Options& options)
    : Ground{Store(options.stFolderData)},
      HasStates(&store, "world "),
      HasTimers(timers),
      m_seed(options.seed),
      m_fPlainSessions(options.fPlainSessions),
      m_dateStart(options.dateStart),
      m_random(m_seed ? world_cpp::seeded({*m_seed}) : Random(Random::newKey(), {})) {
  Turn turn(*this);
  for (auto [userid, fSimulated] : state<world_cpp::Roster>().mp_userid_fSimulated) {
    m_mp_userid_player[userid].reset(new Player(*this, userid, fSimulated));
  }
  onPopulate.fire(*this);
  onStart.fire(*this);
  for (const std::string& stSetting : options.rgsetting) set(stSetting);
  for (const Lively& lively : world_cpp::rglively()) after(lively.ms, &world_cpp::repeat, lively);
}

Date World::date() const {
  return m_dateStart ? Date{m_dateStart->milliseconds + platform::clock().seconds() * 1000} : Date::now();
}

Player& World::add(int32_t userid, bool fSimulated) {
  // An existing player is returned unchanged and `fSimulated` is ignored, so player() can return a
  // simulated one.
  if (Player* player = find(userid)) return *player;
  Turn turn(*this);
  Player* player = new Player(*this, userid, fSimulated);
  m_mp_userid_player[userid].reset(player);
  state<world_cpp::Roster>().mp_userid_fSimulated[userid] = fSimulated;
  onNewPlayer.fire(*player);
  if (!fSimulated) {
    for (const auto& [row, value] : m_rgsettingPersons) row->applyToPerson(*player, value);
  }
  // No PlayerInfo is sent, since a new player's client will ask for everything.
  m_useridsInfo.erase(userid);
  return *player;
}

Player& World::player(int32_t userid) {
  return add(userid, false);
}

Player& World::simulated(int32_t userid) {
  return add(userid, true);
}

Player* World::find(int32_t userid) {
  auto found = m_mp_userid_player.find(userid);
  return found == m_mp_userid_player.end() ? nullptr : found->second.get();
}

Player& World::newPlayer() {
  int32_t userid = world_cpp::kUseridFirst;
  while (find(userid)) ++userid;
  // This outer turn keeps the one in add() from ending on its own: the account and what onSignUp
  // does to it are stored together.
  Turn turn(*this);
  onSignUp.fire(player(userid));
  return player(userid);
}

// A session id consists of "s", the user's id, and a secret.
std::string World::openSession(Player& player) {
  std::random_device device;
  std::string sessionid =
      text("s", player.userid, "_", hexadecimal(device()), hexadecimal(device()), hexadecimal(device()));
  std::vector<std::string>& digests = player.state<world_cpp::Sessions>().digests;
  if (digests.size() == world_cpp::kCsessionMost) digests.erase(digests.begin());
  digests.push_back(platform::sha1(sessionid));
  return sessionid;
}

void World::closeSession(std::string_view sessionid) {
  // A plain session has no digest to remove, so closing it changes nothing and it still signs in.
  if (Player* player = playerOfSession(sessionid))
    std::erase(player->state<world_cpp::Sessions>().digests, platform::sha1(sessionid));
}

Player* World::playerOfSession(std::string_view sessionid) {
  int32_t userid = 0;
  if (sessionid.starts_with("s")) std::from_chars(sessionid.data() + 1, sessionid.data() + sessionid.size(), userid);
  // With the option set, "s1001" needs no digest, but "s1001_3f" does, since more follows the
  // number. Plain ids without a number stand for player 1001.
  bool fPlain = m_fPlainSessions && sessionid != "wiicf" && (!userid || sessionid == text("s", userid));
  Player* found = fPlain ? &player(userid > 0 ? userid : world_cpp::kUseridFirst) : find(userid);
  if (!found || found->fSimulated) return nullptr;
  return fPlain || std::ranges::count(found->state<world_cpp::Sessions>().digests, platform::sha1(sessionid)) ? found
                                                                                                              : nullptr;
}

std::vector<Player*> World::players() {
  std::vector<Player*> rgplayer;
  for (const auto& [userid, player] : m_mp_userid_player) rgplayer.push_back(player.get());
  return rgplayer;
}

std::vector<Player*> World::persons() {
  std::vector<Player*> rgplayer = players();
  std::erase_if(rgplayer, [](Player* player) { return player->fSimulated; });
  return rgplayer;
}

Room& World::room(std::string_view place, int32_t useridOwner, std::string_view variant, int32_t number) {
  std::unique_ptr<Room>& room = m_rooms[{std::string(place), useridOwner, std::string(variant), number}];
  if (!room) room.reset(new Room(*this, std::string(place), useridOwner, std::string(variant)));
  return *room;
}

void World::push(int32_t userid, const Message& msg, Ksocket ksocket) {
  Turn turn(*this);
  m_rgpush.push_back({userid, ksocket, writeFrame(msg)});
}

Random World::random(Player& player, int32_t gameid) {
  // The count goes up with each call: with seed 1, the first two draws of player 1001 in game 5
  // are seeded from {1, 1001, 5, 0} and {1, 1001, 5, 1}.
  int32_t idraw = player.state<world_cpp::Draws>().mp_gameid_cdraw[gameid]++;
  return m_seed ? world_cpp::seeded({*m_seed, player.userid, gameid, idraw})
                : random(text("draw ", player.userid, " ", gameid, " ", idraw));
}

Random World::random(std::string_view name) {
  return m_seed ? world_cpp::seeded({*m_seed, int32_t(std::hash<std::string_view>()(name))})
                : Random(state<world_cpp::Secret>().key, name);
}

Random World::random() {
  // With a seed, this and pick() advance the same m_random, so an additional call of either shifts
  // what later ones return.
  return m_seed ? Random(pick(1 << 30)) : Random(Random::newKey(), {});
}

int32_t World::pick(std::size_t count) {
  return m_random.nextIntRange(int32_t(count));
}

void World::commit() {
  bool fCommitted = store.commit();
  // Reports just the first of several failures in a row: for the results true, false, false, true,
  // false, the second and the last are reported.
  if (std::exchange(m_fCommitted, fCommitted) && !fCommitted) report("The disk refuses to keep what has changed");
}

World::Turn::~Turn() {
  // The count is still 1 during endTurn(), so the turns that run() opens there are nested and
  // don't call endTurn() again.
  if (m_world.m_cturn == 1) m_world.endTurn();
  --m_world.m_cturn;
}

void World::endTurn() {
  // PlayerInfo is sent before the other pushes, since those may be about the new balance.
  std::vector<Push> rgpush = std::exchange(m_rgpush, {});
  // The ids form a set and info() is called only now, so several changes in a turn lead to one
  // PlayerInfo with the final values.
  for (int32_t userid : std::exchange(m_useridsInfo, {})) {
    run("PlayerInfo", {find(userid), [](Player* player) { player->push(player->info()); }});
  }
  commit();
  rgpush.insert(rgpush.begin(), m_rgpush.begin(), m_rgpush.end());
  m_rgpush.clear();
  for (const Push& push : rgpush) functionSend(push.userid, push.ksocket, push.frame);
  std::erase_if(m_rooms, [](const auto& entry) { return entry.second->m_rgplayer.empty(); });
}

void World::run(std::string_view stWhat, const Callback<void()>& function) {
  // The turn is outside the try block and ends after the catch, so changes and pushes made before
  // an exception are still stored and sent.
  Turn turn(*this);
  try {
    function();
  } catch (const std::exception& error) {
    report(text(stWhat, " failed: ", error.what()));
  }
}

void World::runTimers() {
  // Read once, so a timer added by a running one waits for the next call. Otherwise a timer of 0
  // ms that renews itself would keep the loop going.
  Timers::Id idLast = timers.idLast();
  while (Callback<void()> function = timers.takeDue(idLast)) run("A timer", function);
}

}  // namespace standin
