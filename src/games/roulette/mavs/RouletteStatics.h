#pragma once

#include "core/helpers/Delayer.h"
#include "games/roulette/mavs/MavRoomRoulette.h"

namespace roulette {

// What lies on the table: everybody's chips and their colours. The player's own move his balance at once; the server
// hears of them four times a second, and has the last word.
class RouletteStatics : public Mav {
 public:
  RouletteStatics(Autocleaner* owner, MavRoomRoulette* mavRoom);

  static constexpr int32_t kChipTypes = 10;
  const int32_t myUserID;
  int64_t maxBet = 0;
  PROPERTY(int32_t, myChipValue)
  // Chips may be placed and taken back.
  PROPERTY(bool, fBetting)
  // Somebody's chips have changed; the server has taken fewer of the player's than he had placed.
  const Trig trig_betsChanged = trigNext(), trig_refused = trigNext();

  const std::map<int32_t, Bets>& dictBets() const { return m_dictBets; }
  const Bets& myBets() const { return m_dictBets.at(myUserID); }
  int64_t myBetTotal() const { return myBets().total(); }
  bool fCanUndo() const { return fBetting() && !m_rgActions.empty(); }
  bool fCanRepeat() const { return fBetting() && !m_rgLastBet.empty(); }
  // From 1; -1 while all colours are held.
  int32_t getChipType(int32_t userID) const;

  // What the player does while betting is open. Coins and limit are the caller's to check.
  void addChip(const Pocket* pocket);
  void undoAction();
  int64_t costOfLastBet() const;
  void betLastBet();
  // His chips come back to him.
  void updateChipValue(int32_t chipValue);

  // What the rounds do.
  void enableBetting(bool fEnable);
  void clearBets();
  void updateBetsFromState(const GameState& gameState);
  // For the spin: what hasn't reached the server by now is handed back.
  void closeBets(const GameState& gameState);

 private:
  // Sends the changes, and tells what the server has made of them once it has answered all.
  class PlayerBetBufferer;

  Bets& mine() { return m_dictBets[myUserID]; }
  void addPlayer(int32_t userID);
  void moveChips(const Pocket* pocket, int32_t dchip);
  void withdraw(std::string_view stDescription);
  Bets takeMyUnsentBets();
  void adopt(const Bets& accepted);

  const Ref<MavRoomRoulette> m_mavRoom;
  Ref<PlayerBetBufferer> m_bufferer;
  std::map<int32_t, Bets> m_dictBets;
  std::map<int32_t, int32_t> m_dictChips;
  std::vector<const Pocket*> m_rgActions;  // a chip each, the newest last
  Bets m_rgLastBet;
  bool m_fClosed = true;
};

}  // namespace roulette
