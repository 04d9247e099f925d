#include "games/quimble/game/GameMain.h"

#include "games/quimble/game/GameConsoleCheats.h"
#include "games/quimble/game/InGameController.h"
#include "games/quimble/game/PostGameController.h"
#include "games/quimble/game/PreGameController.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/AudioManager.h"
#include "games/quimble/shared/ObjectMaps.h"

namespace quimble {

void GameMain::includeCustomClasses(IOCManager& container) {
  container.define<GameManager>("GameManager");
  container.define<GameTutorialsManager>("GameTutorialsManager");
  container.define<PreGameController>("PreGameController");
  container.define<InGameController>("InGameController");
  container.define<BoardController>("BoardController");
  container.define<BandController>("BandController");
  container.define<LeaderboardController>("LeaderboardController");
  container.define<PowerUpsController>("PowerUpsController");
  container.define<PostGameController>("PostGameController");
  container.define<PostGameIslandUnlockedController>("PostGameIslandUnlockedController");
  container.define<ExitController>("ExitController");

  // Classes that the maps name, but nothing requests: the controllers above show everything that the game has.
  container.define<FObject>("ActionsHelper");
  for (const char* name : {"PreGamePopupContent",
                           "PreGamePlayersPanel",
                           "PreGameReady",
                           "PreGameFlyingBet",
                           "PreGameCardSelector",
                           "PreGameNoPowerUps",
                           "PreGameBetsPanel",
                           "PreGameNotEnoughPlayers",
                           "PreGamePowerUps",
                           "PowerUpsInventory",
                           "BoardFruit",
                           "BoardEnergy",
                           "BoardCell",
                           "BoardFlyingScore",
                           "Paylines",
                           "PaylineButton",
                           "PaylinesToggleAll",
                           "PaylinePath",
                           "BandFruit",
                           "AchievementUnlocked",
                           "PostGamePopupContent",
                           "PostGameFlyingBet",
                           "CloseRoom"}) {
    container.define<Controller>(text(name, "Controller"));
  }
}

std::string_view GameMain::getCustomIOCClass() const {
  return game_ioc_xml;
}

void GameMain::loadAssets() {
  quimbleLog("Game requestTypeOfGame()");
  MessageManager::current->addListener("TypeOfGame", this);
  MessageManager::current->send({"CheckForTypeOfGame"});
  m_timerSilence.start(kDtickSilence, {this, &GameMain::onNoTypeOfGame});
}

void GameMain::onNoTypeOfGame() {
  MessageManager::current->removeListener("TypeOfGame", this);
  fail();
}

void GameMain::onMessageReceived(const MultiplayerMessage& message) {
  quimbleLog("GameMainMessage: " + message.type);
  if (message.type == "TypeOfGame") processTypeOfGame(message);
}

void GameMain::processTypeOfGame(const MultiplayerMessage& message) {
  quimbleLog("Game processTypeOfGame()");
  KeyValues keys = MessageManager::convertMsgStringToMsgObject(message.getString(0));
  quimbleLog(text("Type of game: ", keys["Type"]));
  m_islandNumber = keys.whole("Type", 1, INT32_MAX, 1);
  quimbleLog(text("Island number: ", m_islandNumber));
  GameTutorialsManager::current->active = keys["Tutorial"] == "1";
  MessageManager::current->removeListener("TypeOfGame", this);
  m_timerSilence.cancel();

  AssetRequestList requests;
  requests.push(text("islands/1_", m_islandNumber, ".xml"));
  load(requests, AssetsManager::QUIMBLE, {this, &GameMain::onIslandFile});
}

void GameMain::onIslandFile(const Resources& resources) {
  std::vector<int32_t> fruits = wholesOf(resources[0]->XMLData["fc"].attribute("c"));
  if (fruits.empty()) return fail();
  GameManager::current->setIslandFruits(fruits);
  MainBase::loadAssets();
}

void GameMain::addAssetsToLoad(AssetRequestList& requests) {
  AnalyticProviderImpl::instance().logBeginLoadAssets(AnalyticProviderImpl::INGAME_AREA, m_islandNumber);
  requests.pushPackage("game_common");
  requests.pushPackage(text("islands/game_island_", m_islandNumber));
  for (int32_t fruit : GameManager::current->getIslandFruits()) requests.pushPackage(text("fruits/F", fruit));
  requests.push("music/" + musicId() + ".mp3", AssetsManager::QUIMBLE_MOBILE);
  for (const char* id : GameConstants::kSounds) requests.push(text("sfx/", id, ".mp3"));
  for (int32_t island : {0, m_islandNumber}) requests.pushPackage(text("achievements/achivementImages_island", island));
}

void GameMain::onAssetsLoaded(const Resources&) {
  quimbleLog("Game onAssetsLoaded()");
  loadMascot(GameData::i->island(m_islandNumber).mascot);
  AnalyticProviderImpl::instance().logEndLoadAssets(AnalyticProviderImpl::INGAME_AREA, m_islandNumber);
}

void GameMain::onStartupCompleted() {
  quimbleLog("Game onStartupCompleted()");
  if (GameData::i->island(m_islandNumber).bets.empty()) return fail();
  AudioManager::current->playMusic(musicId(), AssetsManager::QUIMBLE_MOBILE);
  GameManager::current->currentIsland = m_islandNumber;
  GameManager::current->start();
  GameConsoleCheats::init(this);
  onLoadingDone();
}

void GameMain::destroy() {
  endSingleton(GameManager::current);
  MainBase::destroy();
}

std::string GameMain::musicId() const {
  return text(GameConstants::MUSIC_ID_PREFIX, m_islandNumber);
}

}  // namespace quimble
