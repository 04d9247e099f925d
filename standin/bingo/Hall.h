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

// A player with cards. They are only reserved until a round begins that he plays.
struct Entrant {
  Card* find(int32_t cardid);

  std::vector<Card> cards;
  bool fPlaying = false;

  int32_t powerLevel = 0;
  std::vector<Kpowerups> queue;
  // The squares on which power-ups of the queue have landed, for each that was used.
  std::vector<std::vector<Cardslot>> used;
  // How many more power-ups can be used without a full meter.
  int32_t cuseFree = 0;
  // Squares whose bonus has been paid, with their cards.
  std::set<std::pair<int32_t, int32_t>> collected;
};

// A room of either hall. It waits, plays a round, ends it, and waits again.
struct Hall {
  // A player's cards in the running round; none if he isn't playing.
  Entrant* playing(const Player& player);
  bool fCalled(const Cardslot& cardslot) const;

  int32_t gameid = 0;
  int64_t coinsPerCard = 0;
  ::bingo::hall::GameState state;
  double secondsStart = 0;  // by the platform's clock
  std::map<int32_t, Entrant> mp_userid_entrant;
  std::vector<Bingval> balls;
  // A resident whose card has won, and who hasn't called bingo yet.
  struct Silent {
    Player* player;
    int32_t cardid;
    std::size_t cball;
  };
  std::vector<Silent> silent;
  int32_t cround = 0, cardidLast = 0;
  Timers::Id timer = 0;
};

void pushState(Room& room, MsgTag msgtag = KmsgtagBingo::GameState);
// Draws a player's power-ups for a round, from his stock.
std::vector<Kpowerups> drawPowerupQueue(Player& player, const Hall& hall);

// Adds a row to both halls.
struct InHalls {
  Answer answer;
  void add() const {
    for (std::string_view place : {kPlaceClassic, kPlaceMedieval}) answer.in(place).add();
  }
};

}  // namespace standin::bingo
