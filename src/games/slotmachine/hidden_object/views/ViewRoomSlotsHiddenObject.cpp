/*
 * Drives the room as a chain of callbacks, each step starting the next one. Once the assets are
 * loaded, the server's answer about the books opens the menu. A chosen book leads through two
 * requests, the bonus textures and perhaps a story to the game, and a completed scene goes back to
 * the requests or on to the closing story. Failures on the way to a scene end in the menu again.
 * The book, the scene and the unlocked books are kept here because the menu and the game are
 * destroyed between steps.
 */
#include "games/slotmachine/hidden_object/views/ViewRoomSlotsHiddenObject.h"

#include <algorithm>

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/ManifestTexture.h"
#include "games/slotmachine/hidden_object/BonusManager.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/views/SpriteIngame.h"
#include "games/slotmachine/hidden_object/views/SpriteLoading.h"
#include "games/slotmachine/hidden_object/views/SpriteMenu.h"
#include "games/slotmachine/hidden_object/views/SpriteSandbox.h"
#include "games/slotmachine/hidden_object/views/StoryScenesManager.h"
#include "platform/window/Input.h"

namespace slotmachine::hidden {

namespace viewRoomSlotsHiddenObject_cpp {

using Self = ViewRoomSlotsHiddenObject;

// Levels count from 0 and the ids of bet sizes from 1, so a range with id 3 gives level 2. Without
// a configured range the level is 1.
int betLevelOf(const Room& room) {
  auto* config = room.gameconfigAs<GameconfigSimple>();
  return config && config->betsize && config->betsize->fRange() ? config->betsize->id - 1 : 1;
}

}  // namespace viewRoomSlotsHiddenObject_cpp

ViewRoomSlotsHiddenObject::ViewRoomSlotsHiddenObject(Autocleaner* owner, MavRoom* mav)
    : ViewRoom(owner),
      m_betLevelSelected(viewRoomSlotsHiddenObject_cpp::betLevelOf(*mav->room)),
      m_spriteLoading(make<SpriteLoading>(this)),
      m_assets(make<SHOAssetManager>(this)) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  addChild(m_spriteLoading);
  onNotice(Notice::AddedToStage, {this, &ViewRoomSlotsHiddenObject::onAddedToStage});
  onKeyPressed({this, &ViewRoomSlotsHiddenObject::onKey});
}

ViewRoomSlotsHiddenObject::~ViewRoomSlotsHiddenObject() = default;

void ViewRoomSlotsHiddenObject::onDispose() {
  ViewRoom::onDispose();
  ManifestTexture::unload(tx("loading/manifest"));
}

// Loads the assets. If that began earlier, the shell would wait for them behind its own cover.
void ViewRoomSlotsHiddenObject::onAddedToStage() {
  using viewRoomSlotsHiddenObject_cpp::Self;
  // Being added to the stage again must not start a second load.
  offNotice(Notice::AddedToStage, {this, &Self::onAddedToStage});
  m_assets->load({this, &Self::onProgress});
}

void ViewRoomSlotsHiddenObject::onKey(int code) {
  // Space goes to the menu if there is one, and to the game only while that is in sight.
  if (code != platform::key::Space) return;
  if (m_spriteMenu) return m_spriteMenu->onSpace();
  if (m_spriteIngame && m_spriteIngame->fInSight()) m_spriteIngame->onSpace();
}

void ViewRoomSlotsHiddenObject::onProgress(double share) {
  m_spriteLoading->setProgress(share);
  // The last report must be exactly 1, as nothing else opens the menu after loading.
  if (share == 1) askForMenu();
}

void ViewRoomSlotsHiddenObject::askForMenu() {
  using viewRoomSlotsHiddenObject_cpp::Self;
  SreqMenuParameters().send(this, {this, &Self::onMenuParameters}, {this, &Self::onMenuRefused});
}

// Without the menu's parameters it isn't known which books are open, so the player is sent to the lobby.
void ViewRoomSlotsHiddenObject::onMenuRefused() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.slotshiddenobject.murdermystery.error.title"),
                         LS("qy.slotmachine.closed"),
                         Messagebox::Told([] { Linkshell::instance().command_gotoLobby(); }))
      ->showModal(Kmodal::Room);
}

void ViewRoomSlotsHiddenObject::onMenuParameters(const SretvalMenuParameters& sretval) {
  if (!sretval.fSuccess()) return onMenuRefused();
  m_totalBooks = sretval.totalBooks;
  // A number past the last book means that all are open. With 5 books, an answer of 6 sets the
  // flag and the number is cut to 5. The flag is taken from the answer itself, since the cut
  // number could no longer show it.
  m_allBooksUnlocked = sretval.lastUnlockedBook > m_totalBooks;
  m_lastUnlockedBook = std::min(sretval.lastUnlockedBook, m_totalBooks);
  showMenu();
}

void ViewRoomSlotsHiddenObject::showMenu() {
  using viewRoomSlotsHiddenObject_cpp::Self;
  removeMenu();
  // Building a screen throws if its layout is missing or has an unknown element. The assignment
  // then doesn't happen, so m_spriteMenu stays empty after removeMenu, and the player goes to the
  // lobby.
  try {
    m_spriteMenu = make<SpriteMenu>(this, m_assets, m_lastUnlockedBook, m_betLevelSelected, m_allBooksUnlocked);
  } catch (const Error& error) {
    Output::error(this, error.what());
    return Linkshell::instance().command_gotoLobby();
  }
  m_spriteMenu->onEvent(SpriteMenu::BOOK_SELECTED, {this, &Self::onBookSelected});
  // The menu isn't on the stage yet. The loading screen stays in view until the menu's textures
  // are there.
  m_spriteMenu->waitForAllTextureAssetsToLoad({this, &Self::onMenuLoaded});
  m_assets->audioManager->playMusic(1, true);
}

void ViewRoomSlotsHiddenObject::onMenuLoaded() {
  // The bar is only for the first load. It isn't turned on again here, so later covers appear
  // without it.
  m_spriteLoading->showProgressBar(false);
  m_spriteLoading->removeFromParent();
  addChild(m_spriteMenu);
}

void ViewRoomSlotsHiddenObject::removeMenu() {
  takeAway(m_spriteMenu);
}

void ViewRoomSlotsHiddenObject::onRefused(Kserror kserror) {
  showRefusal(this, kserror);
  showMenu();
}

// Covers the room with the loading screen, and removes the other screens.
void ViewRoomSlotsHiddenObject::cover() {
  addChild(m_spriteLoading);
  removeMenu();
  takeAway(m_spriteIngame);
}

void ViewRoomSlotsHiddenObject::onBookSelected() {
  // The choice must be read first, because prepareScene removes the menu.
  m_lastSelectedBook = m_spriteMenu->getSelectedBook();
  prepareScene();
}

// Also the way to the next scene of the same book, so it relies on m_lastSelectedBook and not on
// the menu.
void ViewRoomSlotsHiddenObject::prepareScene() {
  using viewRoomSlotsHiddenObject_cpp::Self;
  cover();
  SreqGetSlotMachineDetails().send(this, {this, &Self::onDetails}, {this, &Self::onRefused, Kserror::BadConnection});
}

void ViewRoomSlotsHiddenObject::onDetails(const Details& details) {
  using viewRoomSlotsHiddenObject_cpp::Self;
  if (!details.fSuccess()) return onRefused(details.kserror);
  // The bet level was fixed when the room was opened, and the server's bets may have none for it.
  // This is found out before a scene is requested.
  if (betsOfLevel(details.validBets, m_betLevelSelected).empty()) return onRefused(Kserror::InvalidBet);
  // The details are bound to the callback and travel along the chain until the game is made. They
  // aren't kept in a member.
  SreqSceneParameters().send(this, {this, &Self::onSceneParameters, details},
                             {this, &Self::onRefused, Kserror::BadConnection});
}

void ViewRoomSlotsHiddenObject::onSceneParameters(const Details& details, const SretvalSceneParameters& scene) {
  if (!scene.fSuccess()) return onRefused(scene.kserror);
  // A scene without objects or without its picture is refused here, while the menu is still an
  // easy way back, instead of failing when the game is built.
  if (readSandboxObjects(scene.sandboxObjectsStr).empty()) return onRefused(Kserror::Missing);
  if (std::string txname = SpriteSandbox::txnameMissing(scene.sceneId, scene.sandboxObjectsStr); !txname.empty()) {
    Output::error(this, "A scene can't be shown without its picture", txname);
    return onRefused(Kserror::Missing);
  }
  m_lastSceneId = scene.bookScene;
  m_assets->bonus->loadTextures(m_lastSelectedBook, {this, &ViewRoomSlotsHiddenObject::onSceneReady, details, scene});
}

void ViewRoomSlotsHiddenObject::onSceneReady(const Details& details, const SretvalSceneParameters& scene) {
  // Skips a story that has been read. If the last one read is 3, scene 3 goes straight to the
  // game, while scene 4 shows its story first.
  if (scene.lastStoryPageInt >= scene.bookScene) return onStoryEnded(details, scene, std::string(SceneEntry::INGAME));
  m_assets->stories->showScene(m_lastSelectedBook, scene.bookScene, this, nullptr,
                               {this, &ViewRoomSlotsHiddenObject::onStoryEnded, details, scene},
                               StoryScenesManager::Mode::BeforeScene);
}

void ViewRoomSlotsHiddenObject::onStoryEnded(const Details& details, const SretvalSceneParameters& scene,
                                             const std::string& destination) {
  if (destination != SceneEntry::INGAME) return showMenu();
  // The game opens from the music's callback, so the loading screen may still be up for a while
  // after the story.
  m_assets->audioManager->playMusic(m_lastSelectedBook, false,
                                    {this, &ViewRoomSlotsHiddenObject::openIngame, details, scene});
}

void ViewRoomSlotsHiddenObject::openIngame(const Details& details, const SretvalSceneParameters& scene) {
  using viewRoomSlotsHiddenObject_cpp::Self;
  // The music's callback can come after the room has been closed, and a game must not be made for
  // a disposed view.
  if (fDisposed()) return;
  m_spriteIngame =
      make<SpriteIngame>(this, m_assets, m_lastSelectedBook, m_betLevelSelected, details, scene,
                         Callback<void()>{this, &Self::onIngameStarted}, Callback<void()>{this, &Self::onIngameExit});
  m_spriteIngame->onEvent(SpriteIngame::SANDBOX_COMPLETED, {this, &Self::onSandboxCompleted});
}

// The game is made beneath the cover, which goes only when the game reports that it has started.
void ViewRoomSlotsHiddenObject::onIngameStarted() {
  m_spriteLoading->removeFromParent();
}

void ViewRoomSlotsHiddenObject::onIngameExit() {
  // This has to be read before cover, which takes the game away. If there is progress that hasn't
  // been told, the server is asked again for the open books. Otherwise the known numbers are good
  // enough for the menu.
  bool fAsk = m_spriteIngame->fProgressUntold();
  cover();
  fAsk ? askForMenu() : showMenu();
}

void ViewRoomSlotsHiddenObject::onSandboxCompleted() {
  // A copy, because cover removes the game that holds the original.
  SceneCompletion completion = *m_spriteIngame->completion();
  if (!completion.bookCompleted) return prepareScene();
  cover();
  // The closing story is filed under the scene after the last one: after scene 5 it is looked up
  // as scene 6.
  m_assets->stories->showScene(m_lastSelectedBook, m_lastSceneId + 1, this, nullptr,
                               {this, &ViewRoomSlotsHiddenObject::onBookStoryEnded, completion.currentBook},
                               StoryScenesManager::Mode::BookEnd);
}

void ViewRoomSlotsHiddenObject::onBookStoryEnded(int currentBook) {
  // Must be set before showMenu, which hands the flag to the new menu.
  if (m_lastSelectedBook == m_totalBooks) m_allBooksUnlocked = true;
  showMenu();
  // There is no book to unlock after the last one.
  currentBook = std::min(currentBook, m_totalBooks);
  // The menu has been built with the old number on purpose of the order here, so that the new book
  // is opened in it by unlockNextBook. With 2 books open and 3 reported, the menu starts with 2
  // and then unlocks one. Replaying an earlier book stops here.
  if (currentBook <= m_lastUnlockedBook) return;
  m_lastUnlockedBook = currentBook;
  // showMenu leaves no menu if its layout failed.
  if (m_spriteMenu) m_spriteMenu->unlockNextBook();
}

}  // namespace slotmachine::hidden
