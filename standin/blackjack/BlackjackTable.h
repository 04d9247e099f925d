#pragma once

#include <optional>
#include <set>

#include "platform/clock/Clock.h"
#include "standin/Feature.h"
#include "standin/blackjack/Deal.h"
#include "standin/tables/Table.h"

namespace app {
class Betsize;
class DefGame;
}  // namespace app

namespace standin::twentyone {

// The base of both kinds of tables: who sits where, the residents' company, and all coins. The kinds add their order of
// play and their messages. A table is a state of its room.
class BlackjackTable {
 public:
  virtual ~BlackjackTable() = default;

  // The row for a place with tables of this kind.
  template <class Table>
  static Place place(std::string_view url, bool fSolo) {
    return {.url = url,
            .variant = fSolo ? &roomAlone : &roomByStake,
            .enter = [](Room& room, Player& player) { room.state<Table>().enter(player); },
            .leave = [](Room& room, Player& player) { room.state<Table>().leave(player); },
            .cpersonMost = Table::kCseat};
  }

  void enter(Player& player);
  void leave(Player& player);

 protected:
  BlackjackTable(Room& room, int32_t cseat);

  virtual void sit(Player& player, int32_t iseat) = 0;
  // Called when a player has left. His seats are free already, and his hands gone.
  virtual void onLeft(const Player& player) = 0;
  // Called when the residents have placed their bets, and cards can be dealt.
  virtual void dealCards() = 0;

  int32_t cseat() const { return int32_t(m_rgplayer.size()); }
  // A player's seat, or -1.
  int32_t seatOf(const Player* player) const;
  std::optional<int32_t> freeSeat() const;
  int64_t coinMin() const;
  int64_t coinMax() const;

  // Clears the table, and lets residents come and go.
  void prepareHand();
  // These functions return false, and change nothing, if the rules or the player's coins don't allow the move.
  bool takeBet(int32_t iseat, int64_t coins);
  bool takeInsurance(int32_t iseat);
  bool takeAction(int32_t iseat, Action action);
  void stackAndDeal();
  // Plays the dealer's hand, and pays everybody.
  void settle();

  int64_t betOfResident(Player& resident);
  Action actionOfResident(int32_t iseat);

  // Schedules the table's next step, in place of any other.
  template <class Table>
  void next(double ms, void (Table::*step)()) {
    m_room.cancel(m_timerStep);
    m_secondsStep = platform::clock().seconds() + ms / 1000;
    m_timerStep = m_room.after(
        ms, [](Room& room, void (Table::*step)()) { (room.state<Table>().*step)(); }, step);
  }
  // Schedules the next step earlier, but never later: so nobody is held up by a player who asks again and again.
  template <class Table>
  void hasten(double ms, void (Table::*step)()) {
    if (platform::clock().seconds() + ms / 1000 < m_secondsStep) next(ms, step);
  }

  Room& m_room;
  const app::DefGame* const m_defGame;
  const app::Betsize* const m_betsize;
  const bool m_fSolo;

  std::vector<Player*> m_rgplayer;
  // Persons whose clients have sent something, and so can receive pushes.
  std::set<Player*> m_setplayerListening;
  Deal m_deal;
  bool m_fSettled = false;
  Turn m_turn;

 private:
  void beginMidHand();
  void changeCompany();
  std::vector<Player*> residents() const;
  void pay(int32_t iseat);
  void payLeavers();
  void remark(int32_t iseat);

  // The players who have left, in the order in which the deal has set their hands aside.
  std::vector<Player*> m_rgplayerLeft;
  Timers::Id m_timerStep = 0;
  double m_secondsStep = 0;  // by the platform's clock
};

}  // namespace standin::twentyone
