#include "games/quimble/game/GameManager.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/quimble/framework/AnimationFactory.h"
#include "games/quimble/game/InGameController.h"
#include "games/quimble/game/PostGameController.h"
#include "games/quimble/game/PreGameController.h"
#include "games/quimble/server/VisitQuimble.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/MainBase.h"
#include "games/quimble/shared/WCIHandler.h"
#include "platform/glaze/Touch.h"

namespace quimble {
namespace gameManager_cpp {

constexpr const char* kTypes[] = {"ChangeState", "PostGameCharmsReady", "Board"};
constexpr int32_t kDtickFadeIn = 100, kDtickStop = 1000, kDtickSwitch = 500;

}  // namespace gameManager_cpp

AchievementUnlockedListener::AchievementUnlockedListener(Autocleaner* owner) : ScreenController(owner) {
  listen("AchievementUnlocked", {this, [](AchievementUnlockedListener*, const MultiplayerMessage& message) {
                                   quimbleLog(message.toString());
                                 }});
}

void GameTutorialsManager::explain(const FString& st) {
  if (active) TutorialManager::current->show(st);
}

GameManager::GameManager(Autocleaner* owner) : FObject(owner) {}

GameManager::~GameManager() = default;

void GameManager::onDispose() {
  leaveState();
  FObject::onDispose();
}

void GameManager::start() {
  using namespace gameManager_cpp;
  AnalyticProviderImpl::instance().logOnJoinRoom(AnalyticProviderImpl::INGAME_AREA, currentIsland);
  visit = make<VisitQuimble>();
  scenery = make<Scenery>(this, tx(text("island_", currentIsland, "/backdrop")));
  layers()->addComponent("background", scenery.get());
  playSfx(GameConstants::SFX_WELCOME);

  for (const char* type : kTypes) MessageManager::current->addListener(type, this);
  setState(STATE_PREGAME);
  AnimationFactory::current->createTween(m_controller->view.get(), kDtickFadeIn)->tweenFromTo("alpha", 0, 1)->start();
  m_achievementListener = make<AchievementUnlockedListener>(this);
}

void GameManager::stop(const Callback<void()>& callback) {
  if (!m_controller || m_timerStop.fPending()) return;
  // The server is told first, so that it takes no further stake.
  MessageManager::current->send({"Leave"});
  MainBase::i->parentContainer->setTouchable(false);
  m_controller->view->fadeOut(m_controller->view.get(), gameManager_cpp::kDtickStop);
  m_timerStop.start(gameManager_cpp::kDtickStop, {this, &GameManager::finishStop, callback});
}

void GameManager::finishStop(const Callback<void()>& callback) {
  for (const char* type : gameManager_cpp::kTypes) MessageManager::current->removeListener(type, this);
  setState(STATE_IDLE);
  callback();
}

void GameManager::jumpToIsland(int32_t islandId) {
  MainBase::i->nofityRoomDone();
  stop({this, &GameManager::onStopped, islandId});
}

void GameManager::jumpToLobby() {
  jumpToIsland(WCIHandler::kLobby);
}

void GameManager::onStopped(int32_t islandId) {
  LayerManagerController::current->stop();
  after(this, gameManager_cpp::kDtickSwitch, {&WCIHandler::i(), &WCIHandler::switchPlace, islandId});
}

void GameManager::giveUp() {
  AnalyticProviderImpl::instance().logCloseSlowRoom(AnalyticProviderImpl::INGAME_AREA, currentIsland);
  PopupManager::current->notice(LS("qy.quimble.failed.title"), LS("qy.quimble.silent"),
                                {this, &GameManager::jumpToLobby});
}

void GameManager::onMessageReceived(const MultiplayerMessage& message) {
  if (message.type == "PostGameCharmsReady") callUpdateTotems();
  if (message.type == "ChangeState") processState(message);
  if (message.type == "Board") processBoard(message);
}

void GameManager::callUpdateTotems() {
  Linkshell::instance().doCharmPayouts();
}

void GameManager::openPopup(std::string_view type) {
  auto* preGame = dynamic_cast<PreGameController*>(m_controller.get());
  if (type == "noplayers" && preGame) preGame->showNotEnoughPlayers();
}

bool GameManager::fIslandFruit(int32_t fruit) const {
  return std::ranges::count(m_islandFruits, fruit) > 0;
}

void GameManager::processState(const MultiplayerMessage& message) {
  using K = GameConstants;
  KeyValues keys = MessageManager::convertMsgStringToMsgObject(message.getString(0));
  quimbleLog("------------ ON GAME STATE CHANGE: " + message.toString());
  std::string_view state = keys["State"];
  if (state == K::SERVER_STATE_WAITING || state == K::SERVER_STATE_INITIAL_LOBBY || state == K::SERVER_STATE_LOBBY) {
    setState(STATE_PREGAME);
  } else if (state == K::SERVER_STATE_PLAYING) {
    if (m_boardConfig->fEmpty()) return Output::warn(this, "A round has begun without a board");
    setState(STATE_INGAME);
  }
}

void GameManager::processBoard(const MultiplayerMessage& message) {
  std::optional<BoardMessage> board = BoardMessage::read(message);
  if (!board || !std::ranges::all_of(board->fruits, [&](auto& fruit) { return fIslandFruit(fruit.fruitID); })) {
    return Output::warn(this, "Unreadable board: ", message.toString());
  }
  for (const PreGameCardSelectorFruitVO& fruit : board->fruits) {
    quimbleLog(text("FRUIT ID: ", fruit.fruitID, " Amount: ", fruit.fruitAmount));
  }
  setBoardPaylines(board->paylines);
  m_currentCardIndex = board->cardIndex;
  setBoardFruits(board->fruits);
  if (auto* preGame = dynamic_cast<PreGameController*>(m_controller.get())) {
    preGame->processBoard(m_currentCardIndex, board->fruits);
  }
}

void GameManager::setState(std::string_view state) {
  if (state == m_state) return;
  leaveState();
  m_state = state;
  enterState();
}

// Ends the screen, with its tweens and delayed calls. Those of the casino go on.
void GameManager::leaveState() {
  Ref<Controller> controller = std::exchange(m_controller, nullptr);
  if (!controller) return;
  if (m_state == STATE_INGAME) std::exchange(m_boardConfig, make<BoardConfig>())->dispose();
  TutorialManager::current->hide();
  layers()->removeComponent("foreground", controller->view.get());
  controller->dispose();
}

void GameManager::enterState() {
  MVCManager& mvc = *MVCManager::current;
  if (m_state == STATE_PREGAME) {
    m_controller = mvc.getControllerById<PreGameController>("PreGameController", "PreGameScreen");
  } else if (m_state == STATE_INGAME) {
    m_controller =
        mvc.getControllerById<InGameController>("InGameController", "GameScreen", {{"config", m_boardConfig}});
  } else if (m_state == STATE_POSTGAME) {
    auto postGame = mvc.getControllerById<PostGameController>("PostGameController", "PostGameScreen");
    postGame->onMessageReceived(std::exchange(postGameMessage, MultiplayerMessage()));
    m_controller = postGame;
  }
  if (!m_controller) return;
  View* view = m_controller->view;
  layers()->addComponent("foreground", view);
  // The player may still be tapping fruits, which mustn't press a button of the new screen.
  if (m_state == STATE_POSTGAME) glaze::TouchProcessor::surprise(view);
}

}  // namespace quimble
