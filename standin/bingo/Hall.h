#pragma once

#include <set>

#include "games/bingo/hall/model/GameState.h"
#include "games/bingo/hall/model/KmsgtagBingo.h"
#include "standin/Feature.h"
#include "standin/bingo/Drum.h"

namespace standin::bingo {

using ::bingo::hall::Card, ::bingo::hall::Cardslot, ::bingo::hall::KgameState, ::bingo::hall::KmsgtagBingo;
using ::bingo::hall::Kpowerups, ::bingo::hall::PowerupInventory;

constexpr std::string_view kPlaceClassic = "bingo2_game_gpu", kPlaceMedieval = "bingo2_game_gpu/bingo_mega";
constexpr int64_t kCoinsPerCardLeast = 1000;

// Somebody who has cards: reserved ones, until he plays.
struct Entrant {
  Card* find(int32_t cardid);

  std::vector<Card> cards;
  bool fPlaying = false;

  int32_t powerLevel = 0;
  std::vector<Kpowerups> queue;
  // The squares of each of the queue that has been used.
  std::vector<std::vector<Cardslot>> used;
  // So many more need no full meter.
  int32_t cuseFree = 0;
  // Cards and their squares whose bonus is paid.
  std::set<std::pair<int32_t, int32_t>> collected;
};

// A room of either hall: it waits, plays a round, finishes it, and waits again.
struct Hall {
  // None for who doesn't play in a running round.
  Entrant* playing(const Player& player);
  bool fCalled(const Cardslot& cardslot) const;

  int32_t gameid = 0;
  int64_t coinsPerCard = 0;
  ::bingo::hall::GameState state;
  double secondsStart = 0;  // by the clock
  std::map<int32_t, Entrant> mp_userid_entrant;
  std::vector<Bingval> balls;
  // Residents whose cards have won, and who haven't called it yet.
  struct Silent {
    Player* player;
    int32_t cardid;
    std::size_t cball;
  };
  std::vector<Silent> silent;
  // The cards that somebody may still buy for a running round follow from this.
  int32_t seedLateCards = 0;
  int32_t cround = 0, cardidLast = 0;
  Timers::Id timer = 0;
};

void pushState(Room& room, MsgTag msgtag = KmsgtagBingo::GameState);
// At the beginning of a round, out of his stock.
std::vector<Kpowerups> drawPowerupQueue(Player& player, const Hall& hall);

// The same row for both halls.
struct InHalls {
  Answer answer;
  void add() const {
    for (std::string_view place : {kPlaceClassic, kPlaceMedieval}) answer.in(place).add();
  }
};

}  // namespace standin::bingo
