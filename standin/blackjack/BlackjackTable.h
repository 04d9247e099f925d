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

// What the two kinds of table share: who sits where, the residents' company, and all coins. Each kind adds its order of
// play and its wire. A table is a state of its room.
class BlackjackTable {
 public:
  virtual ~BlackjackTable() = default;

  // For the row of its places.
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
  // His seats are free already, and his hands gone.
  virtual void onLeft(const Player& player) = 0;
  // The residents have placed their bets, and wait for cards.
  virtual void dealCards() = 0;

  int32_t cseat() const { return int32_t(m_rgplayer.size()); }
  // -1 if there is none.
  int32_t seatOf(const Player* player) const;
  std::optional<int32_t> freeSeat() const;
  int64_t coinMin() const;
  int64_t coinMax() const;

  // Residents come and go, and the table is cleared.
  void prepareHand();
  // Each is false, and changes nothing, if the rules or the player's coins don't allow it.
  bool takeBet(int32_t iseat, int64_t coins);
  bool takeInsurance(int32_t iseat);
  bool takeAction(int32_t iseat, Action action);
  void stackAndDeal();
  // The dealer plays, and everybody is paid.
  void settle();

  int64_t betOfResident(Player& resident);
  Action actionOfResident(int32_t iseat);

  // A table has one step to come; another takes its place.
  template <class Table>
  void next(double ms, void (Table::*step)()) {
    m_room.cancel(m_timerStep);
    m_secondsStep = platform::clock().seconds() + ms / 1000;
    m_timerStep = m_room.after(
        ms, [](Room& room, void (Table::*step)()) { (room.state<Table>().*step)(); }, step);
  }
  // The step that is to come comes sooner, but never later: whoever asks again and again holds nobody up.
  template <class Table>
  void hasten(double ms, void (Table::*step)()) {
    if (platform::clock().seconds() + ms / 1000 < m_secondsStep) next(ms, step);
  }

  Room& m_room;
  const app::DefGame* const m_defGame;
  const app::Betsize* const m_betsize;
  const bool m_fSolo;

  std::vector<Player*> m_rgplayer;
  // The persons whose clients have spoken, and so can hear.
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

  // Whose hands the deal has set aside, in their order.
  std::vector<Player*> m_rgplayerLeft;
  Timers::Id m_timerStep = 0;
  double m_secondsStep = 0;  // by the clock
};

}  // namespace standin::twentyone
