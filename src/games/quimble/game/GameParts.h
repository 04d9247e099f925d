#pragma once

#include <span>

#include "games/quimble/game/GameManager.h"

// The parts of which the game room's screens consist. They only show things, and the screens decide.
namespace quimble {

namespace layout {
constexpr Rect kTop{260, 40, 2360, 310};
constexpr Rect kBoard{690, 430, 1500, 1500};
constexpr Rect kLeft{40, 400, 590, 250};  // of the upper one of two panels
constexpr Rect kRight{2250, 400, 590, 1560};
constexpr Rect kBottom{660, 1985, 1560, 150};
}  // namespace layout

class BoardController : public Controller {
 public:
  // `arguments` is the board.
  BoardController(Autocleaner* owner, const Values& arguments);

  static Point middleOf(int32_t icell);

  Event<int32_t> tapped;
  bool fDaubed(int32_t icell) const { return m_daubed[icell]; }
  void daub(int32_t icell);
  // Marks a cell that was tapped wrongly. For a second the board takes no other tap.
  void block(int32_t icell);
  bool fBlocked() const { return bool(m_cross); }
  void lightLine(const PaylineVO& payline);
  // Marks the cell that is chosen by keys.
  void showCursor(int32_t icell);

 private:
  void build() override;

  const Ref<BoardConfig> m_config;
  std::array<bool, kCells> m_daubed{};
  Ref<View> m_lines;
  Ref<ImageX> m_cross;
  Ref<DisplayObject> m_cursor;
};

// The band that carries tiles past, from right to left.
class BandController : public Controller {
 public:
  using Controller::Controller;

  // Adds a tile. One that `fWaits` stops in the middle until it is taken.
  void add(int32_t fruit, int32_t amount, bool fWaits);
  bool fInView(const BoardCellVO& cell) const;
  void take(const BoardCellVO& cell);

 private:
  using Key = std::pair<int32_t, int32_t>;

  void build() override;
  void remove(const Key& key);

  std::map<Key, Ref<View>> m_tiles;
};

// The room's players, with those who are ready, and during a round with the ranking.
class LeaderboardController : public Controller {
 public:
  // Set by developers: the ranking has so many players, and the player this place in it.
  inline static int32_t m_fakePlayersTotal = 0, m_fakeListRank = 1;

  using Controller::Controller;

  void showPlayers(const std::vector<PlayerVO>& players) { show(players, false); }
  void showRanking(std::vector<PlayerVO> players);

 private:
  class Row;

  void build() override;
  static void addFakePlayers(std::vector<PlayerVO>& players, int32_t useridMe);
  void show(std::span<const PlayerVO> players, bool fRanking);

  Ref<Label> m_title;
  std::map<int32_t, Ref<View>> m_rows;  // by user id
};

// The energy meter, and the UFO that comes when it is full.
class PowerUpsController : public Controller {
 public:
  using Controller::Controller;

  static constexpr int32_t kDtickFlight = 450;

  void setEnergy(int32_t energy);
  // Lets the UFO fly to the point. It stays there.
  void flyTo(Point middle);

 private:
  void build() override;

  std::vector<Ref<ImageX>> m_bolts;
  Ref<ImageX> m_parked;
};

// The button that leads back to the lobby, as Escape does.
class ExitController : public ScreenController {
 public:
  using ScreenController::ScreenController;

  // True while a stake would be lost by leaving, so that the player is asked first.
  bool fStaked = false;

 private:
  void build() override;
  void askToExit();
  void exit();
  FString stAtStake();
};

}  // namespace quimble
