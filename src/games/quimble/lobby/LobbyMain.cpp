/*
 * Starts the lobby, first finding out from the server whether the player belongs in the tutorial.
 * The initializer repeats its request until a push answers, then either switches to place 0 or has
 * the content created. The rest names the lobby's classes and assets for the shared startup, and
 * sets the manager going once that is complete.
 */
#include "games/quimble/lobby/LobbyMain.h"

#include "games/quimble/lobby/LobbyManager.h"
#include "games/quimble/server/SreqQuimble.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/ObjectMaps.h"
#include "games/quimble/shared/WCIHandler.h"

namespace quimble {

LobbyInitializer::LobbyInitializer(Autocleaner* owner, const Callback<void()>& functionCreateContent)
    : SubscriberBase(owner), m_functionCreateContent(functionCreateContent) {
  // Subscribed before the first request goes out, so that its answer can't be missed.
  subscribeServerpush<ServerpushQuimble>({this, &LobbyInitializer::onPush});
  requestTutorial();
}

void LobbyInitializer::requestTutorial() {
  // Schedules the next request before sending this one, so it repeats every 5 seconds in case a
  // request or its answer is lost. onPush ends this by disposing of the initializer.
  after(this, 5000, {this, &LobbyInitializer::requestTutorial});
  SreqQuimble(kTextRequestTutorial).send();
}

void LobbyInitializer::onPush(const ServerpushQuimble& serverpush) {
  // Comes first, so that neither another push nor another request can follow and the content isn't
  // created twice.
  dispose();
  // The text may stand anywhere in the message. In that case the lobby's content isn't created at
  // all.
  if (serverpush.stMessage.find("TutorialIngame:0") != std::string::npos) return WCIHandler::i().switchPlace(0);
  m_functionCreateContent();
}

void LobbyMain::includeCustomClasses(IOCManager& container) {
  container.define<LobbyManager>("LobbyManager");
  container.define<LobbyTutorialsManager>("LobbyTutorialsManager");
  container.define<LobbyController>("LobbyController");
  container.define<IslandInfoController>("IslandInfoController");
  // Classes that the maps name, but that are never opened.
  for (const char* name :
       {"ProfileLauncherController", "DailyRewardController", "TimerRewardController", "NewsController",
        "AchievementsCompletedController", "SeasonalPostcardController", "SeasonalIslandController"}) {
    // A plain Controller is enough for these names to be resolved.
    container.define<Controller>(name);
  }
}

std::string_view LobbyMain::getCustomIOCClass() const {
  return lobby_ioc_xml;
}

void LobbyMain::addAssetsToLoad(AssetRequestList& requests) {
  AnalyticProviderImpl::instance().logBeginLoadAssets(AnalyticProviderImpl::LOBBY_AREA);
  requests.pushPackage("lobby");
  requests.push("music/music_menu.mp3");
  for (const char* id : {"close",          "clickLockedIsland", "clouds",
                         "creditRewards",  "failedClick",       "helpBtn",
                         "homeBtn",        "newIslandUnlocked", "notEnoughMoney",
                         "openChest",      "overBtn",           "payline_activation",
                         "payLineOn",      "playIslandBtn",     "clickLockedIsland",
                         "puArrow",        "purchasePU",        "puTooltip",
                         "tooltipAppears", "automaticScroll"}) {
    // Gives paths such as "sfx/close.mp3".
    requests.push(text("sfx/", id, ".mp3"));
  }
}

void LobbyMain::onAssetsLoaded(const Resources& resources) {
  quimbleLog("Lobby onAssetsLoaded()");
  // Closes the measurement begun in addAssetsToLoad, before the base class goes on with the
  // startup.
  AnalyticProviderImpl::instance().logEndLoadAssets(AnalyticProviderImpl::LOBBY_AREA);
  MainBase::onAssetsLoaded(resources);
}

void LobbyMain::onStartupCompleted() {
  quimbleLog("Lobby onStartupCompleted()");
  LobbyManager::current->start();
}

void LobbyMain::destroy() {
  MainBase::destroy();
  // The tutorials manager is ended only after the base class has taken down the rest.
  endSingleton(LobbyTutorialsManager::current);
}

}  // namespace quimble
