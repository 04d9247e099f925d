/*
 * Runs the screen of a round, where the server decides and the screen only shows. A tap or key is
 * checked against the daubed cells and the tiles in view, goes out as "Daub", and changes the
 * board only when "Daubed" comes back. Messages for tiles, the UFO, lines and the ranking each
 * update their own part. One timer watches for a silent server and another marks a UFO in flight,
 * which holds back completed lines. "Result" ends the round by handing its message to the manager
 * and changing the state.
 */
#include "games/quimble/game/InGameController.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "platform/window/Input.h"

namespace quimble {
namespace inGameController_cpp {

using K = GameConstants;
using Analytics = AnalyticProviderImpl;

// With fewer tiles than this still to come, so from 4 down to 0, a moving tile gets the sound for
// the last fruits.
constexpr int32_t kLastFruits = 5;
// The sounds for the first completed line, the second, and so on.
constexpr const char* kSoundsOfLines[] = {K::SFX_QUIMBLESINGLE, K::SFX_QUIMBLEDOUBLE, K::SFX_QUIMBLETRIPLE,
                                          K::SFX_QUIMBLEMEGA};

// Callers take a negative result as a message without a usable cell, and have to check for it
// before they index the board.
int32_t cellOf(const MultiplayerMessage& message) {
  return message.keys().whole("Cell", 0, kCells - 1);
}

}  // namespace inGameController_cpp

// The first argument has to hold exactly a Ref<BoardConfig>, since any_cast throws on any other
// type.
InGameController::InGameController(Autocleaner* owner, const Values& arguments)
    : ScreenController(owner), m_config(std::any_cast<Ref<BoardConfig>>(arguments.at(0))) {}

void InGameController::build() {
  using namespace inGameController_cpp;
  GameManager& manager = *GameManager::current;
  // The second left panel starts 250 + 25 below the first, so at y 675.
  Rect rc = layout::kLeft.moved(0, layout::kLeft.height + 25);
  view->addFrame(tx("common/panel"), rc);
  m_labelLines = view->addText(FS(""), {rc.x, rc.y + 25, rc.width, 110}, {84, kColorGold});
  m_labelWon = view->addParagraph(FS(""), {rc.x, rc.y + 150, rc.width, 80}, 48);
  view->addFrame(tx("common/panel"), layout::kBottom);
  m_labelLeft = view->addText(LS("qy.quimble.here_they_come"), layout::kBottom, {72});
  m_band = addPart<BandController>("Band");
  m_leaderboard = addPart<LeaderboardController>("Leaderboard");
  m_board = addPart<BoardController>("Board", {{"config", m_config}});
  m_board->tapped.add({this, &InGameController::tap});
  m_powerUps = addPart<PowerUpsController>("PowerUps");
  addPart<ExitController>("Exit")->fStaked = manager.bet > 0;
  addPart<HelpController>("Help");
  // Fills the two labels that were made empty above, here with no line complete yet.
  showLines();

  listenToKeys();
  listen("Fruit", {this, &InGameController::onFruit});
  listen("Daubed", {this, &InGameController::onDaubed});
  listen(K::SERVER_MESSAGE_BEGIN_UFO_POWERUP, {this, &InGameController::onUfo});
  listen("Line", {this, &InGameController::onLine});
  listen("Ranking", {this, &InGameController::onRanking});
  listen("Refused", {this, &InGameController::onRefused});
  listen("Result", {this, &InGameController::onResult});
  // The wait starts with the screen, so a server that never sends a first tile is noticed too.
  awaitServer();

  playSfx(K::SFX_GAMESTART);
  Analytics::instance().logInitGame(Analytics::INGAME_AREA, manager.currentIsland);
  if (manager.bet) {
    Analytics::instance().logSpentCoins(Analytics::BY_BET, manager.bet, Analytics::INGAME_AREA, manager.currentIsland);
  }
}

// Gives the game up through the manager unless the timer is started again or cancelled within
// kDtickSilence.
void InGameController::awaitServer() {
  m_timerSilence.start(kDtickSilence, {GameManager::current.get(), &GameManager::giveUp});
}

// The arrows move a frame over the board, which goes on at the opposite edge. Space and Enter tap the cell in the
// frame.
void InGameController::onKey(int code) {
  namespace key = platform::key;
  // Each comparison counts as 0 or 1, so Right gives a dcol of 1, Left -1 and any other key 0.
  int32_t dcol = (code == key::Right) - (code == key::Left), drow = (code == key::Down) - (code == key::Up);
  bool fTap = code == key::Space || code == key::Enter;
  if (!dcol && !drow && !fTap) return;
  const BoardCellVO& cell = m_config->cells[m_icellCursor];
  // Adding kSide keeps the left operand of % from going negative: from column 0, Left gives (0 - 1
  // + kSide) % kSide, the last column. The index relies on the cells being stored row by row. For
  // Space and Enter both steps are 0, so the frame stays where it is.
  m_icellCursor = (cell.row + drow + kSide) % kSide * kSide + (cell.col + dcol + kSide) % kSide;
  m_board->showCursor(m_icellCursor);
  if (fTap) tap(m_icellCursor);
}

// Nothing is daubed here. A tap on a daubed cell or a blocked board is dropped, and one on a cell
// whose tile isn't in view is marked wrong without asking the server.
void InGameController::tap(int32_t icell) {
  if (m_board->fBlocked() || m_board->fDaubed(icell)) return;
  if (!m_band->fInView(m_config->cells[icell])) return showWrong(icell);
  MessageManager::current->send({"Daub", {text("Cell:", icell)}});
  awaitServer();
}

// Serves both the taps turned down by tap() and those refused by the server, so they look the same
// to the player.
void InGameController::showWrong(int32_t icell) {
  playSfx(GameConstants::SFX_FAILEDCLICK);
  m_board->block(icell);
}

void InGameController::onFruit(const MultiplayerMessage& message) {
  using namespace inGameController_cpp;
  KeyValues keys = message.keys();
  int32_t fruit = keys.whole("Fruit"), amount = keys.whole("Amount", 1, kAmountMost);
  int32_t cleft = keys.whole("Left", 0, K::MAX_LOOP_ITERATIONS);
  // Checked before the timer, the band or the labels are touched, so a bad message leaves the
  // screen as it was.
  if (!GameManager::current->fIslandFruit(fruit) || amount < 0 || cleft < 0) return reject(message);

  bool fWaits = keys["Waits"] == "1";
  // A waiting tile stays until it is taken, and the player may take any time over it, so silence
  // means nothing then. The next tap starts the timer again.
  fWaits ? m_timerSilence.cancel() : awaitServer();
  m_band->add(fruit, amount, fWaits);
  m_labelLeft->setSt(cleft ? LS("qy.quimble.fruits_left", cleft) : LS("qy.quimble.last_fruit"));
  playSfx(cleft < kLastFruits && !fWaits ? K::SFX_LASTFRUITS : K::SFX_FRUITMOVEMENT);
  // The tile is counted in this condition, and the next line compares the count already raised.
  // Only the first two tiles bring an explanation.
  if (++m_ctile == 1) GameTutorialsManager::current->explain(LS("qy.quimble.tutorial.daub"));
  if (m_ctile == 2) GameTutorialsManager::current->explain(LS("qy.quimble.tutorial.energy"));
}

void InGameController::onDaubed(const MultiplayerMessage& message) {
  using namespace inGameController_cpp;
  int32_t icell = cellOf(message);
  if (icell < 0) return reject(message);
  playSfx(m_config->cells[icell].energy ? K::SFX_ENERGYCLICK : K::SFX_DAUB);
  m_board->daub(icell);
  m_band->take(m_config->cells[icell]);
  // The meter is set to the server's total instead of being added up here, so it can't drift from
  // the server's count.
  m_powerUps->setEnergy(message.keys().whole("Energy"));
}

void InGameController::onUfo(const MultiplayerMessage& message) {
  using namespace inGameController_cpp;
  int32_t icell = cellOf(message);
  if (icell < 0) return reject(message);
  playSfx(K::SFX_POWERUP_UFO);
  m_powerUps->flyTo(BoardController::middleOf(icell));
  // The cell is daubed only when the flight ends. While this timer is pending, onLine puts off its
  // work.
  m_timerUfo.start(PowerUpsController::kDtickFlight, {this, &InGameController::onUfoArrived, icell});
  Analytics::instance().logPowerupSpent(GameManager::current->currentIsland, message.keys().whole("Power"));
}

void InGameController::onUfoArrived(int32_t icell) {
  playSfx(GameConstants::SFX_POWERUP_UFO_ABDUCT);
  m_board->daub(icell);
}

void InGameController::onLine(const MultiplayerMessage& message) {
  using namespace inGameController_cpp;
  // The line may have been completed by the UFO, so it is shown after the UFO's flight.
  if (m_timerUfo.fPending()) {
    // The full flight time is counted from now, which outlasts what remains of the flight: a line
    // that comes 100 ms into the 450 is shown at 550.
    after(this, PowerUpsController::kDtickFlight, {this, &InGameController::onLine, message});
    return;
  }
  int32_t index = message.keys().whole("Index", 0, int32_t(m_config->paylines.size()) - 1);
  // The insertion fails for a line that is already in the set, so a repeated message is rejected
  // and can't raise the winnings twice.
  if (index < 0 || !m_linesFull.insert(index).second) return reject(message);
  m_board->lightLine(m_config->paylines[index]);
  showLines();
  playSfx(K::SFX_PAYLINE_WON);
  // The set holds at least one line here, so the index starts at 0. The fourth line and all later
  // ones get the last sound: for six lines, min(6, 4) - 1 is 3.
  playSfx(kSoundsOfLines[std::min(m_linesFull.size(), std::size(kSoundsOfLines)) - 1]);
  GameManager::current->scenery->act("cheer");
}

// A bet of 0 shows the practice text however many lines are full. Otherwise each line pays the bet
// once, so a bet of 50 with 3 lines shows 150.
void InGameController::showLines() {
  double bet = GameManager::current->bet, cline = double(m_linesFull.size());
  m_labelLines->setSt(LS("qy.quimble.lines", int32_t(cline)));
  m_labelWon->setSt(bet == 0     ? LS("qy.quimble.practice")
                    : cline == 0 ? LS("qy.quimble.line_pays", HelperNumber::format(bet))
                                 : LS("qy.quimble.won_so_far", HelperNumber::format(bet * cline)));
}

void InGameController::onRanking(const MultiplayerMessage& message) {
  GameManager::current->setPlayers(playersOf(message));
  m_leaderboard->showRanking(GameManager::current->getPlayers());
}

// Unlike the other handlers, this one passes over a message without a usable cell and doesn't
// reject it.
void InGameController::onRefused(const MultiplayerMessage& message) {
  if (int32_t icell = inGameController_cpp::cellOf(message); icell >= 0) showWrong(icell);
}

void InGameController::onResult(const MultiplayerMessage& message) {
  using namespace inGameController_cpp;
  GameManager& manager = *GameManager::current;
  playSfx(K::SFX_ROUNDOVER);
  PopupManager::current->close();
  Analytics::instance().logEndGame(Analytics::INGAME_AREA, manager.currentIsland);
  // Stored before the state changes, so that the result is already there for the post-game state.
  manager.postGameMessage = message;
  manager.setState(GameManager::STATE_POSTGAME);
}

}  // namespace quimble
