#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "core/helpers/Delayer.h"
#include "games/solitaire/lilypond/mavs/MavBoard.h"
#include "games/solitaire/lilypond/model/KmapData.h"

namespace solitaire::lilypond {

struct SretvalGetLevels;
struct SretvalGetPowerupCount;

// The room's model. It leads from the lobby by the map and the offer of power-ups to a board, and from its end to the
// next one.
class MavRoomLilypond : public MavRoom {
 public:
  enum class Screen { Lobby, Map, Offer, Board, Rules, Result };

  MavRoomLilypond(Autocleaner* owner, Room* room);

  PROPERTY(Screen, screen, Screen::Lobby)
  // True while the server is awaited. The screen takes no commands then.
  PROPERTY(bool, fWaiting)
  // The current game, from its deal until the next deal, or the return to the lobby.
  PROPERTY(Ref<MavBoard>, board)
  bool fTutorial() const { return board() && board()->board().layout.id == kLevelTutorial; }

  PROPERTY_RW(int32_t, betCoins)
  PROPERTY_RW(bool, fRandomGameMode)
  PROPERTY(std::string, stCardBack)
  PROPERTY(int32_t, idMap, 1)
  KmapData getCurrentMapInfo() const { return {idMap(), m_cleared}; }
  PROPERTY(int32_t, numPowerupGames)
  bool fReceivedDailyPowerup() const { return m_fReceivedDailyPowerup; }
  // True if the game that was just won has cleared the last map.
  bool fClearedAllMaps() const;

  COMMAND(command_start)
  COMMAND(command_retry)
  COMMAND(command_playMap)
  COMMAND(command_leaveOffer)
  COMMAND(command_openLobby)
  COMMAND(command_showRules)
  COMMAND(command_hideRules)
  void cycleCardBack(int step);
  void showMap(int32_t idMap);
  void buyPowerups(PowerupPackage package);

 private:
  void onDispose() override;
  FString stAtStake();
  void startGame();
  void onLevels(const SretvalGetLevels& sretval);
  void chooseWay();
  void offerOrDeal();
  void onPowerupCount(const SretvalGetPowerupCount& sretval);
  void onBought(const SretvalGetPowerupCount& sretval);
  void onPurchaseLost();
  void chooseBoard();
  void askForLayout(KactionLayout kaction, int32_t idMap = 0, int32_t idLevel = 0);
  void onLayout(const SretvalGetLayout& sretval);
  void onLayoutLost();
  void onDealRefused(Kserror kserror);
  void onStartRefused(Kserror kserror);
  void onStartLost();
  bool fAffordable() const;

  void setBoard(Ref<MavBoard> board);
  void onBoardState();
  void onPowerupUsed();
  void show(Screen screen);

  const Ref<Round> m_round;
  LevelsCleared m_cleared;
  bool m_fLevelsLoaded = false, m_fShowTutorial = true, m_fForceBuyPowerupPopup = true, m_fGameIsRetry = false;
  bool m_fReceivedDailyPowerup = false, m_fIsFirstPowerup = true, m_fPlayingForMap = false;
  bool m_fBoardLeft = false;  // whether the player has given up the board, or closed it after its end
  Timer m_timerResult{this};
};

}  // namespace solitaire::lilypond
