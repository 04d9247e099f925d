#pragma once

#include "core/helpers/Delayer.h"
#include "games/roulette/mavs/MavRoomRoulette.h"

namespace roulette {

// The chips on the table: everybody's, with their colours. The player's own chips change his balance at once. The
// server is told of them four times a second, and has the last word.
class RouletteStatics : public Mav {
 public:
  RouletteStatics(Autocleaner* owner, MavRoomRoulette* mavRoom);

  static constexpr int32_t kChipTypes = 10;
  const int32_t myUserID;
  int64_t maxBet = 0;
  PROPERTY(int32_t, myChipValue)
  // True while chips can be placed and taken back.
  PROPERTY(bool, fBetting)
  // Fired when anybody's chips have changed; and when the server has accepted fewer of the player's chips than he had
  // placed.
  const Trig trig_betsChanged = trigNext(), trig_refused = trigNext();

  const std::map<int32_t, Bets>& dictBets() const { return m_dictBets; }
  const Bets& myBets() const { return m_dictBets.at(myUserID); }
  int64_t myBetTotal() const { return myBets().total(); }
  bool fCanUndo() const { return fBetting() && !m_rgActions.empty(); }
  bool fCanRepeat() const { return fBetting() && !m_rgLastBet.empty(); }
  // The colour of a player's chips, from 1; -1 if all colours are taken.
  int32_t getChipType(int32_t userID) const;

  // Moves of the player while betting is open. The caller checks coins and limit.
  void addChip(const Pocket* pocket);
  void undoAction();
  int64_t costOfLastBet() const;
  void betLastBet();
  // Changes the value of the player's chips. Those on the table are returned to him.
  void updateChipValue(int32_t chipValue);

  // Called by the rounds of the game.
  void enableBetting(bool fEnable);
  void clearBets();
  void updateBetsFromState(const GameState& gameState);
  // Closes the betting for the spin. Chips that haven't reached the server by now are returned.
  void closeBets(const GameState& gameState);

 private:
  // Sends the player's changes, and reports what the server has accepted, once it has answered all of them.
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
  std::vector<const Pocket*> m_rgActions;  // one entry for each chip, the newest last
  Bets m_rgLastBet;
  bool m_fClosed = true;
};

}  // namespace roulette
