#include "games/solitaire/lilypond/mavs/MavRoomLilypond.h"

#include <algorithm>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "games/solitaire/lilypond/server/SreqLilypond.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/storage/HelperSharedObject.h"

namespace solitaire::lilypond {
namespace mavRoomLilypond_cpp {

constexpr std::string_view kCardBacks[] = {"games/solitaire/lilypond/back_frog", "games/solitaire/shared/cards/back_1",
                                           "games/solitaire/shared/cards/back_2", "games/solitaire/shared/cards/back_3",
                                           "games/solitaire/shared/cards/back_4"};
constexpr int kCardBackCount = std::size(kCardBacks);
constexpr int32_t kDtickAfterLoss = 1000, kDtickAfterWin = 2500;

// The choices that the player has made in the lobby, which are kept from visit to visit.
struct LilypondStatics {
  inline static int32_t betCoins = BET_AMOUNTS[0];
  inline static bool fRandomGameMode = false;
};

// The index of a card back; 0 for an unknown name.
int indexOfCardBack(std::string_view name) {
  return int(std::ranges::find(kCardBacks, name) - kCardBacks) % kCardBackCount;
}

}  // namespace mavRoomLilypond_cpp

MavRoomLilypond::MavRoomLilypond(Autocleaner* owner, Room* room)
    : MavRoom(owner, room), m_round(make<Round>(this, "Lilypond bet")) {
  using namespace mavRoomLilypond_cpp;
  betCoins(LilypondStatics::betCoins);
  fRandomGameMode(LilypondStatics::fRandomGameMode);
  stCardBack_(
      std::string(kCardBacks[indexOfCardBack(HelperSharedObject::readString(KstorageKey::LilypondStCardBack))]));
  room->functionAtStake = {this, &MavRoomLilypond::stAtStake};
}

FString MavRoomLilypond::stAtStake() {
  return board() && board()->state() < MavBoard::State::Won ? Room::stGameOpen() : FString();
}

void MavRoomLilypond::onDispose() {
  mavRoomLilypond_cpp::LilypondStatics::betCoins = betCoins();
  mavRoomLilypond_cpp::LilypondStatics::fRandomGameMode = fRandomGameMode();
  MavRoom::onDispose();
}

void MavRoomLilypond::show(Screen screenNew) {
  fWaiting_(false);
  screen_(screenNew);
}

// The lobby

void MavRoomLilypond::command_openLobby() {
  m_fForceBuyPowerupPopup = true;
  m_fBoardLeft |= board() != nullptr;
  setBoard(nullptr);
  show(Screen::Lobby);
}

void MavRoomLilypond::cycleCardBack(int step) {
  using namespace mavRoomLilypond_cpp;
  stCardBack_(std::string(kCardBacks[(indexOfCardBack(stCardBack()) + step + kCardBackCount) % kCardBackCount]));
  HelperSharedObject::write(KstorageKey::LilypondStCardBack, stCardBack());
}

// Towards a board

void MavRoomLilypond::command_start() {
  if (fWaiting() || (screen() != Screen::Lobby && screen() != Screen::Result)) return;
  m_fGameIsRetry = false;
  startGame();
}

void MavRoomLilypond::command_retry() {
  if (fWaiting() || screen() != Screen::Result) return;
  m_fGameIsRetry = true;
  startGame();
}

bool MavRoomLilypond::fAffordable() const {
  return Pcache::playerMe()->coinBalance() >= betCoins();
}

void MavRoomLilypond::startGame() {
  if (!fAffordable()) {
    command_openLobby();
    return Linkshell::instance().showNoticeCoins();
  }
  if (m_fLevelsLoaded) return chooseWay();
  fWaiting_(true);
  SreqGetLevels().send(this, {this, &MavRoomLilypond::onLevels}, {this, &MavRoomLilypond::onStartLost});
}

void MavRoomLilypond::onLevels(const SretvalGetLevels& sretval) {
  if (!fSuccess(sretval.kserror)) return onStartRefused(sretval.kserror);
  m_fLevelsLoaded = true;
  m_cleared = sretval.cleared;
  idMap_(KmapData::getFurthest(m_cleared).id);
  chooseWay();
}

void MavRoomLilypond::chooseWay() {
  if (m_fShowTutorial && !m_cleared[kLevelTutorial]) return askForLayout(KactionLayout::kActionTutorial);
  if (fRandomGameMode()) return offerOrDeal();
  show(Screen::Map);
}

void MavRoomLilypond::showMap(int32_t idMapNew) {
  if (fWaiting() || !KmapData{idMapNew, m_cleared}.fUnlocked()) return;
  m_fGameIsRetry = false;
  idMap_(idMapNew);
}

void MavRoomLilypond::command_playMap() {
  if (!fWaiting() && screen() == Screen::Map) offerOrDeal();
}

void MavRoomLilypond::offerOrDeal() {
  if (!fAffordable()) return command_openLobby();
  bool fOffer = std::exchange(m_fForceBuyPowerupPopup, false) || numPowerupGames() == 0;
  if (!fOffer || betCoins() > kBetPowerupsMost) return chooseBoard();
  fWaiting_(true);
  SreqGetPowerupCount().send(this, {this, &MavRoomLilypond::onPowerupCount}, {this, &MavRoomLilypond::onStartLost});
}

void MavRoomLilypond::onPowerupCount(const SretvalGetPowerupCount& sretval) {
  if (!fSuccess(sretval.kserror)) return onStartRefused(sretval.kserror);
  m_fReceivedDailyPowerup = sretval.fReceivedDailyPowerup;
  numPowerupGames_(std::max(0, sretval.cPowerups));
  show(Screen::Offer);
}

void MavRoomLilypond::buyPowerups(PowerupPackage package) {
  if (fWaiting()) return;
  if (Pcache::playerMe()->gemBalance() < package.gems) return Linkshell::instance().showNoticeGems();
  fWaiting_(true);
  m_round->bet({.gems = package.gems}, SreqBuyPowerups(package), {this, &MavRoomLilypond::onBought},
               {this, &MavRoomLilypond::onPurchaseLost});
}

void MavRoomLilypond::onBought(const SretvalGetPowerupCount& sretval) {
  if (fSuccess(sretval.kserror)) return onPowerupCount(sretval);
  showRefusal(this, sretval.kserror);
  fWaiting_(false);
}

void MavRoomLilypond::onPurchaseLost() {
  SreqGetPowerupCount().send(this, {this, &MavRoomLilypond::onPowerupCount}, {this, &MavRoomLilypond::onStartLost});
}

void MavRoomLilypond::command_leaveOffer() {
  if (!fWaiting() && screen() == Screen::Offer) chooseBoard();
}

void MavRoomLilypond::chooseBoard() {
  using enum KactionLayout;
  if (m_fGameIsRetry) return askForLayout(kActionRetry);
  m_fShowTutorial = false;
  KmapData map = fRandomGameMode() ? KmapData::getRandomUnlockedMapInfo(m_cleared) : getCurrentMapInfo();
  m_fPlayingForMap = !fRandomGameMode() && !map.fCleared();
  if (map.fCleared()) return askForLayout(kActionRandomFromMap, map.id);
  askForLayout(kActionFromMap, map.id, fRandomGameMode() ? map.getRandomUnclearedLevelID() : map.idLevelCurrent());
}

void MavRoomLilypond::askForLayout(KactionLayout kaction, int32_t idMapAsked, int32_t idLevel) {
  fWaiting_(true);
  int32_t bet = betCoins();
  m_round->bet({.coins = double(bet)}, SreqGetLayout(kaction, bet, idMapAsked, idLevel),
               {this, &MavRoomLilypond::onLayout}, {this, &MavRoomLilypond::onLayoutLost});
  betCoins(bet);  // the chosen bet may have been lowered with the balance
}

void MavRoomLilypond::onLayout(const SretvalGetLayout& sretval) {
  if (sretval.kserror == Kserror::AlreadyHas && std::exchange(m_fShowTutorial, false)) return chooseWay();
  if (!fSuccess(sretval.kserror)) return onDealRefused(sretval.kserror);
  m_fShowTutorial = false;
  m_fIsFirstPowerup = true;
  // If the player has left the last board, the server has played it to its end, and its winnings are waiting.
  if (std::exchange(m_fBoardLeft, false)) PlaceController::doCoinRefund();
  setBoard(make<MavBoard>(this, sretval, numPowerupGames() > 0 && betCoins() <= kBetPowerupsMost));
  show(Screen::Board);
}

// Asks for the board again after a lost answer: the server has probably dealt, and taken the bet.
void MavRoomLilypond::onLayoutLost() {
  SreqGetLayout(KactionLayout::kActionUnplayed, betCoins())
      .send(this, {this, &MavRoomLilypond::onLayout}, {this, &MavRoomLilypond::onStartLost});
}

// A player who gets no board has to leave the room.
void MavRoomLilypond::onDealRefused(Kserror kserror) {
  command_openLobby();
  showRefusal(PlaceController::instance(), kserror);
  PlaceController::switchPlace(KplaceCorvella::Casino);
}

void MavRoomLilypond::onStartRefused(Kserror kserror) {
  command_openLobby();
  showRefusal(this, kserror);
}

void MavRoomLilypond::onStartLost() {
  command_openLobby();
  showNoAnswer(this);
}

// During a game

void MavRoomLilypond::setBoard(Ref<MavBoard> boardNew) {
  m_timerResult.cancel();
  Ref<MavBoard> boardOld = board();
  board_(boardNew);
  if (boardOld) boardOld->dispose();
  if (!boardNew) return;
  subscribe(boardNew, boardNew->prop_state, {this, &MavRoomLilypond::onBoardState});
  subscribeTrig(boardNew, boardNew->trig_powerupUsed, {this, &MavRoomLilypond::onPowerupUsed});
}

void MavRoomLilypond::onPowerupUsed() {
  if (std::exchange(m_fIsFirstPowerup, false)) numPowerupGames_(numPowerupGames() - 1);
}

void MavRoomLilypond::onBoardState() {
  using namespace mavRoomLilypond_cpp;
  MavBoard::State state = board()->state();
  if (state == MavBoard::State::Refused) m_timerResult.cancel();
  if (state == MavBoard::State::Lost)
    m_timerResult.start(kDtickAfterLoss, {this, &MavRoomLilypond::show, Screen::Result});
  if (state != MavBoard::State::Won) return;
  m_cleared.set(board()->board().layout.id);
  if (m_fPlayingForMap) idMap_(KmapData::getFurthest(m_cleared).id);
  m_timerResult.start(kDtickAfterWin, {this, &MavRoomLilypond::show, Screen::Result});
}

bool MavRoomLilypond::fClearedAllMaps() const {
  return m_fPlayingForMap && KmapData::hasClearedAllMaps(m_cleared);
}

void MavRoomLilypond::command_showRules() {
  if (board()) board()->command_cancelPick();
  show(Screen::Rules);
}

void MavRoomLilypond::command_hideRules() {
  show(board() ? Screen::Board : Screen::Lobby);
}

}  // namespace solitaire::lilypond
