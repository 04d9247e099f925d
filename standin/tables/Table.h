#pragma once

#include <vector>

#include "standin/Room.h"

// What games at a shared table have in common. The game's own state of the room holds its chairs and its turn:
//
//   struct Game {
//     Chairs chairs{9};
//     Turn turn;
//   };
//   void enter(Room& room, Player& player) {
//     room.state<Game>().chairs.sit(player);
//     gatherCompany(room, player, 5);  // who come through here too
//   }
//   Place{.url = "poker", .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = 4}
namespace standin {

// For `Place::variant`: a room for each game and bet size, and the same for each player alone.
std::string roomByStake(Player& player, const MessageBody& request);
std::string roomAlone(Player& player, const MessageBody& request);

class Chairs {
 public:
  explicit Chairs(int32_t cseat) : m_rgplayer(cseat) {}

  int32_t cseat() const { return int32_t(m_rgplayer.size()); }
  int32_t cfree() const;
  // None for a free seat, and for one that there isn't.
  Player* at(int32_t iseat) const { return iseat >= 0 && iseat < cseat() ? m_rgplayer[iseat] : nullptr; }
  // -1 for who stands.
  int32_t seatOf(const Player& player) const;

  // On the seat that they have, else on the first free one from that on. Gives the seat, or -1 when all are taken.
  int32_t sit(Player& player, int32_t iseatWanted = 0);
  void stand(const Player& player);

 private:
  std::vector<Player*> m_rgplayer;
};

// When the first person has come, so many residents come too, or as many as `set company=N` says.
void gatherCompany(Room& room, Player& entered, int32_t cresident);
// One more, if anybody is to be had.
Player* addCompany(Room& room);
// When the last person has gone, they go too.
void dismissCompany(Room& room, Player& left);
// A resident never runs dry: has at least so many coins after this. A person stays as they are.
void topUp(Player& player, int64_t coins);

// Whose move it is. It lasts until the game ends it or begins another; if a person lets the time pass, or a resident
// has thought, the game is called to move for them, and the turn has ended by then.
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
  // Of the limit, also for a resident.
  double msLeft() const;

 private:
  Player* m_player = nullptr;
  Timers::Id m_timer = 0;
  double m_secondsEnd = 0;
};

}  // namespace standin
