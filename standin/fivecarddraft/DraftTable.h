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

// What is stored about a person.
struct Student {
  bool fTutorialDone = false;
  STORED_AS("draft student", fTutorialDone)
};
// How a person finds the next table, chosen by `set draft=…`.
struct Arrival {
  bool fRunning = false, fAlone = false;
};

// A player with a seat.
struct Guest {
  Player* player;
  int32_t iseat;
  int64_t coinsWonHere = 0;

  // The player's score in the series.
  int32_t scoreTotal = 0, cextraTrade = 1;

  // The player's part in the running game. One who waits for the next has no lineup.
  struct Game {
    std::optional<Lineup> lineup;
    int32_t ctradeMost = kTrades, score = 0;
    Prize prize{};
    bool fSpins = false;
    int64_t coinsJackpot = 0;
    // True if the table waits for the player, who is watching the results.
    bool fWatches = false;
    std::set<MsgTag> told;
  } game;
};

// The table of a room. One timer leads from phase to phase. When clients are waited for, the last one to be ready ends
// the phase early:
//
//   fill → start → draft → grace → MVP → results → jackpot → recap → ready → fill
//
// A tutorial has no clock, and ends with its recap.
class DraftTable {
 public:
  explicit DraftTable(Room& room);

  // Gives a person a seat, once their client is listening.
  void join(Player& person);
  void leave(Player& player);
  // A player's seat; none if they have none.
  Guest* find(const Player& player);

  // Trades a card. Returns false if that isn't allowed now.
  bool trade(Guest& guest, int32_t icard, bool fTake);
  bool pickMVP(Guest& guest, int32_t icard);
  bool useExtraTrade(Guest& guest);
  bool advanceTutorial();
  bool resetTutorial();
  // Handles a message by which a client says how far it has come.
  void hear(Guest& guest, MsgTag msgtag);

 private:
  using Step = void (DraftTable::*)();
  // The result that `set next=…` has chosen for a game.
  enum class Rigging { None, First, Last, Tie, Jackpot, NoJackpot };

  void next(double ms, Step step);
  void await(MsgTag msgtag, double ms, Step step);
  void goOnIfAllTold();
  void beginTurn(Kstate iState, double ms);
  void watchTurn();

  Guest& sit(Player& player);
  void stand(Guest& guest);
  void kick(Guest& guest, bool fNotReady);
  bool addResident();
  Guest* firstPerson();
  bool fInPlay() const;
  // True if a player can't pay for the next game.
  bool fBroke(const Guest& guest) const;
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

  // The following functions are defined in Pushes.cpp.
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
  // Players who have left during the game, but keep their places in its results until they have been paid.
  struct Leaver {
    Player* player;
    int32_t score;
  };
  std::vector<Leaver> m_leavers;

  Kstate m_iState = fivecarddraft::cStateWaitingForMorePlayers;
  std::optional<Deal> m_deal;
  Rigging m_rigging = Rigging::None;
  int32_t m_round = 0, m_cgame = 0, m_season = 0;
  Date m_dateTurn;
  double m_msTurn = 0;

  Timers::Id m_timer = 0;
  Step m_step = nullptr;  // the step that follows when the timer ends
  std::optional<MsgTag> m_awaited;
};

// The lengths of the phases. The draft's includes ten seconds for turning the cards.
constexpr double kMsDraft = 35'000, kMsNewSeries = 3500, kMsGrace = 5000, kMsMVP = 12'000, kMsReady = 15'000;
// The pause after the MVP round, in which the players see their picks.
constexpr double kMsStandBy = 1500;

}  // namespace standin::draft
