/*
 * Runs the lobby: it lays out the map, asks the server for the islands and builds a sign for each
 * one it accepts. LobbyManager::start puts the LobbyController's view over the map, and that
 * controller sends "Islands" and waits. The "IslandList" that answers creates the island
 * controllers, greets a newcomer and ends the loading. Clicks on an island and keys both lead to
 * IslandInfoController::play, which either enters the island or explains why it is still closed.
 */
#include "games/quimble/lobby/LobbyManager.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/StyleButton.h"
#include "games/quimble/shared/AnalyticProviderImpl.h"
#include "games/quimble/shared/AudioManager.h"
#include "games/quimble/shared/MainBase.h"
#include "games/quimble/shared/WCIHandler.h"
#include "platform/window/Input.h"

namespace quimble {
namespace lobbyManager_cpp {

constexpr Rect kRcLogo{840, 50, 1200, 288};
// The points of islands 1 to 3, in that order. The length of this list also caps how many islands
// onIslandList builds, so a fourth island needs a point here.
constexpr Point kIslands[] = {{1010, 1400}, {1720, 900}, {2450, 1400}};
// Places of an island's parts, relative to its point on the map.
constexpr Point kPicture{-360, -540};
// Each of these is centred on the island's point: the left edge is minus half the width, as in
// -320 for a width of 640. kRcPlay and kRcLocked overlap, which works because show() uses only one
// of them.
constexpr Rect kRcLock{-75, -135, 150, 150}, kRcSign{-320, 20, 640, 440}, kRcName{-300, 45, 600, 110},
    kRcBets{-300, 160, 600, 80}, kRcPlay{-220, 270, 440, 150}, kRcLocked{-290, 280, 580, 150};

}  // namespace lobbyManager_cpp

void LobbyManager::start() {
  AnalyticProviderImpl::instance().logOnJoinRoom(AnalyticProviderImpl::LOBBY_AREA);
  AudioManager::current->playMusic("music_menu", AssetsManager::QUIMBLE_MOBILE);
  layers()->addComponent("background", make<Scenery>(this, tx("lobby/map")).get());
  auto lobby = MVCManager::current->getControllerById<LobbyController>("LobbyController", "LobbyScreen");
  layers()->addComponent("foreground", lobby->view.get());
}

// Only an exact 0 counts as new. onIslandList passes -1 if the number is missing or unreadable,
// and then there is no greeting.
void LobbyTutorialsManager::greet(int32_t croundPlayed) {
  if (croundPlayed == 0) TutorialManager::current->show(LS("qy.quimble.tutorial.lobby"));
}

void IslandInfoController::show(int32_t island, int32_t croundToUnlock) {
  using namespace lobbyManager_cpp;
  m_island = island;
  m_croundToUnlock = croundToUnlock;
  Ref<StyleButton> style =
      StyleButtonTx::build().txnameUp(tx(text("lobby/island_", island))).pctMouseZoom(0.05).finish();
  // The picture is a button on a locked island too, so that a click there reaches play() and gets
  // the explanation.
  view->addAt(view->mkButton(style, nullptr, -1, -1, {this, &IslandInfoController::play}), kPicture);
  view->addFrame(tx("common/panel"), kRcSign);
  view->addText(nameOfIsland(island), kRcName, {84, kColorGold});
  // The text gets the first and the last bet, which are the same number if there is just one.
  if (std::vector<int32_t> bets = GameData::i->island(island).bets; !bets.empty()) {
    view->addParagraph(LS("qy.quimble.lobby.bets", HelperInt::format(bets.front()), HelperInt::format(bets.back())),
                       kRcBets, 48);
  }
  if (fOpen()) {
    view->addButton(buildButton("primary").finish(), LS("qy.quimble.lobby.play"), kRcPlay,
                    {this, &IslandInfoController::play});
    return;
  }
  view->addImage(tx("lobby/lock"), kRcLock);
  FString before = nameOfIsland(island - 1);
  view->addParagraph(croundToUnlock == 1 ? LS("qy.quimble.lobby.locked.one", before)
                                         : LS("qy.quimble.lobby.locked", croundToUnlock, before),
                     kRcLocked, 46, 0xBFE6F2);
}

void IslandInfoController::play() {
  // Logged before the lock is checked, so that tries on locked islands count as well.
  // logPushPlayTo below is kept for islands that are open.
  AnalyticProviderImpl::instance().logNavigateTo(AnalyticProviderImpl::LOBBY_AREA, m_island);
  if (!fOpen()) {
    playSfx("clickLockedIsland");
    return TutorialManager::current->show(LS("qy.quimble.lobby.not_yet", nameOfIsland(m_island)));
  }
  playSfx("playIslandBtn");
  AnalyticProviderImpl::instance().logPushPlayTo(AnalyticProviderImpl::LOBBY_AREA, m_island);
  WCIHandler::i().switchPlace(m_island);
}

void LobbyController::build() {
  view->addImage(tx("loading/logo"), lobbyManager_cpp::kRcLogo);
  addButtonGameBack(view.get(), {this, &LobbyController::leave});
  addPart<HelpController>("Help");
  listenToKeys();
  // Listens before it asks, so that the answer can't arrive unheard.
  listen("IslandList", {this, &LobbyController::onIslandList});
  MessageManager::current->send({"Islands"});
  m_timerSilence.start(kDtickSilence, {MainBase::i.get(), &MainBase::fail});
}

void LobbyController::onIslandList(const MultiplayerMessage& message) {
  using lobbyManager_cpp::kIslands;
  // The timer doubles as the state "still waiting". Once a list has been accepted or the time has
  // run out, later lists are ignored, so the islands aren't built twice.
  if (!m_timerSilence.fPending()) return;
  // This path doesn't cancel the timer, so a good list can still follow until the time runs out.
  if (message.content.empty()) return reject(message);
  m_timerSilence.cancel();
  for (std::size_t i = 0; i < std::min(message.content.size(), std::size(kIslands)); ++i) {
    IslandInfoController& info = *m_islands.emplace_back(addPart<IslandInfoController>("IslandInfo"));
    info.view->setPosition(kIslands[i].x, kIslands[i].y);
    // Items count from 0, islands from 1. "Needed:3" locks the island; a value that is missing,
    // unreadable or above 99 becomes 0, which fOpen() takes as open.
    info.show(int32_t(i) + 1, message.keys(i).whole("Needed", 0, 99, 0));
  }
  LobbyTutorialsManager::current->greet(message.keys().whole("Rounds"));
  playSfx("clouds");
  MainBase::i->onLoadingDone(true);
}

// Digits open an island by its number; Enter and Space open the last one that is unlocked.
void LobbyController::onKey(int code) {
  // With three islands '1' to '3' pass, and '2' gives index 1. Before the list has arrived the
  // range is empty.
  if (code >= '1' && code < '1' + std::ssize(m_islands)) return m_islands[code - '1']->play();
  if (code != platform::key::Enter && code != platform::key::Space) return;
  // Goes backwards: with islands 1 and 2 open, it plays 2. If none is open, nothing happens.
  for (auto island = m_islands.rbegin(); island != m_islands.rend(); ++island) {
    if ((*island)->fOpen()) return (*island)->play();
  }
}

void LobbyController::leave() {
  playSfx("homeBtn");
  Linkshell::instance().command_gotoLobby();
}

}  // namespace quimble
