#pragma once

#include <list>
#include <optional>
#include <set>

#include "standin/Room.h"
#include "standin/fivecarddraft/Deal.h"

namespace standin::draft {

using fivecarddraft::Kaction;
using fivecarddraft::KHUDState;
using fivecarddraft::Kstate;

constexpr int32_t kGameid = 540;
constexpr std::string_view kPlace = "ferrowick_poker", kEndOfTutorialRoom = "/tutorial";

// Of a person.
struct Student {
  bool fTutorialDone = false;
  STORED(fTutorialDone)
};
// How `set draft=…` has them find their next table.
struct Arrival {
  bool fRunning = false, fAlone = false;
};

// Somebody who has a seat.
struct Guest {
  Player* player;
  int32_t iseat;
  int64_t coinsWonHere = 0;

  // Of the series.
  int32_t scoreTotal = 0, cextraTrade = 1;

  // Of the game. Who waits for the next has no lineup.
  struct Game {
    std::optional<Lineup> lineup;
    int32_t ctradeMost = kTrades, score = 0;
    Prize prize{};
    bool fSpins = false;
    int64_t coinsJackpot = 0;
    // He was sent the results, and is waited for.
    bool fWatches = false;
    std::set<MsgTag> told;
  } game;
};

// A room's table. One timer leads from phase to phase; where clients are waited for, the last of them cuts it short:
//
//   fill → start → draft → grace → MVP → results → jackpot → recap → ready → fill
//
// A tutorial has no clock, and ends with its recap.
class DraftTable {
 public:
  explicit DraftTable(Room& room);

  // A person is seated once their client listens.
  void join(Player& person);
  void leave(Player& player);
  // None for who has no seat.
  Guest* find(const Player& player);

  // False for what isn't allowed now.
  bool trade(Guest& guest, int32_t icard, bool fTake);
  bool pickMVP(Guest& guest, int32_t icard);
  bool useExtraTrade(Guest& guest);
  bool advanceTutorial();
  bool resetTutorial();
  // One of the messages by which a client tells how far it has come.
  void hear(Guest& guest, MsgTag msgtag);

 private:
  using Step = void (DraftTable::*)();
  // What `set next=…` has asked of a game.
  enum class Rigging { None, First, Last, Tie, Jackpot, NoJackpot };

  void next(double ms, Step step);
  void await(MsgTag msgtag, double ms, Step step);
  void goOnIfAllTold();
  void beginTurn(Kstate iState, double ms);

  Guest& sit(Player& player);
  void stand(Guest& guest);
  void kick(Guest& guest, bool fNotReady);
  bool addResident();
  Guest* firstPerson();
  bool fInPlay() const;
  void fill();

  void startGame();
  void dealTo(Guest& guest);
  void startMVPRound();
  void endGrace();
  std::vector<int32_t> scores() const;
  void payLeavers(const std::vector<int32_t>& scores);
  void endGame();
  void spinForJackpot();
  int64_t& coinsJackpot() const;
  void awaitJackpot();
  void startRecap();
  void askReady();
  void endReady();

  // Pushes.cpp
  void pushAll(const Message& msg);
  void pushSync(Kaction action);
  void pushJoined();
  void pushAboutToStart(bool fAboutToStart);
  void pushReady(const Guest& guest);
  Message syncFor(const Guest& guest, Kaction action) const;
  void writeTable(MessageBody& msg, const Guest& guest) const;
  void writeResults(MessageBody& action) const;
  bool fActive(const Guest& guest) const;

  Room& m_room;
  const bool m_fTutorial;
  const int64_t m_coinsStake;
  std::list<Guest> m_guests;
  // They keep their places in the running game. Who has been paid is none any more.
  struct Leaver {
    Player* player;
    int32_t score;
  };
  std::vector<Leaver> m_leavers;

  Kstate m_iState = fivecarddraft::cStateWaitingForMorePlayers;
  std::optional<Deal> m_deal;
  Rigging m_rigging = Rigging::None;
  int32_t m_round = 0, m_cgame = 0;
  Date m_dateTurn;
  double m_msTurn = 0;

  Timers::Id m_timer = 0;
  Step m_step = nullptr;  // that the timer leads to
  std::optional<MsgTag> m_awaited;
};

// Of the phases. The draft's time holds the ten seconds in which the cards are turned.
constexpr double kMsDraft = 35'000, kMsNewSeries = 3500, kMsGrace = 5000, kMsMVP = 12'000, kMsReady = 15'000;
// Between the MVP round and the results, for the players to see their picks.
constexpr double kMsStandBy = 1500;

}  // namespace standin::draft
