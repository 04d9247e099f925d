#pragma once

#include <vector>

#include "standin/Room.h"

// What games at shared tables need. A game keeps its chairs and its turn in a state of its room:
//
//   struct Game {
//     Chairs chairs{9};
//     Turn turn;
//   };
//   void enter(Room& room, Player& player) {
//     room.state<Game>().chairs.sit(player);
//     gatherCompany(room, player, 5);  // residents, for whom this function is called too
//   }
//   Place{.url = "poker", .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = 4}
namespace standin {

// Two functions for `Place::variant`: the first gives each game and bet size a room of its own, and the second each
// player.
std::string roomByStake(Player& player, const MessageBody& request);
std::string roomAlone(Player& player, const MessageBody& request);

class Chairs {
 public:
  explicit Chairs(int32_t cseat) : m_rgplayer(cseat) {}

  int32_t cseat() const { return int32_t(m_rgplayer.size()); }
  int32_t cfree() const;
  // The player on a seat; none if it is free, or there is no such seat.
  Player* at(int32_t iseat) const { return iseat >= 0 && iseat < cseat() ? m_rgplayer[iseat] : nullptr; }
  // A player's seat; -1 if they have none.
  int32_t seatOf(const Player& player) const;

  // Seats a player: on the seat that they have, or else on the first free one from `iseatWanted` on. Returns the seat,
  // or -1 if all are taken.
  int32_t sit(Player& player, int32_t iseatWanted = 0);
  void stand(const Player& player);

 private:
  std::vector<Player*> m_rgplayer;
};

// Called when a player enters. With the first person, so many residents come too, or as many as `set company=N` says.
void gatherCompany(Room& room, Player& entered, int32_t cresident);
// Lets one more resident enter, if there is one.
Player* addCompany(Room& room);
// Called when a player leaves. When the last person has gone, the residents go too.
void dismissCompany(Room& room, Player& left);
// Gives a resident coins, so that they have at least so many. Does nothing for a person.
void topUp(Player& player, int64_t coins);

// The turn of a player. It lasts until the game ends it, or begins another. When a person's time has run out, or a
// resident has thought for long enough, the turn ends and the game is called to move for them.
class Turn {
 public:
  struct Rules {
    double msLimit;
    void (*timeOut)(Room& room, Player& player);
    void (*moveOfResident)(Room& room, Player& player);
    double msThinkLeast = 600, msThinkMost = 1500;
  };

  void begin(Room& room, Player& player, const Rules& rules);
  void end(Room& room);

  bool fOf(const Player& player) const { return m_player == &player; }
  Player* player() const { return m_player; }
  // What is left of the time limit. Residents have one too.
  double msLeft() const;

 private:
  Player* m_player = nullptr;
  Timers::Id m_timer = 0;
  double m_secondsEnd = 0;
};

}  // namespace standin
