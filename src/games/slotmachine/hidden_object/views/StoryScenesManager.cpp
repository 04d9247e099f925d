/*
 * Shows a story page by page over a room and reports where to go when it ends. showScene() finds
 * the first page; showNextScene() builds a page in m_loading, and once its pictures are there
 * showLoadedPage() moves it to m_shown, so the old page stays visible until then. onContinue()
 * goes to the next page or to handBack(). The mode decides on the details: pages for reading have
 * no button, and the end of a book adds a popup. init() must have finished first, or no page is
 * found.
 */
#include "games/slotmachine/hidden_object/views/StoryScenesManager.h"

#include "app/room_interface/views/ViewRoom.h"
#include "core/debugging/Output.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine::hidden {

namespace storyScenesManager_cpp {

using Fonts = FontsManager;

// A page of the story, which covers the room: a picture, the speaker, and what they say.
struct SpriteScenes : SpriteUI {
  // Without `functionContinue` there is no button.
  SpriteScenes(Autocleaner* owner, SHOAssetManager* assets, const SceneEntry& entry, const Clicked& functionContinue)
      : SpriteUI(owner, assets) {
    addPaddingFullScreen(this, 1);
    addImage(this, tx("story/background"));
    addImageIn(this, tx(entry.picture), {160, 60, 2560, 1340});
    Container* panel = addSlice9(this, tx("menu/panel_title"), 60, {300, 1430, 2280, 470});
    addLabel(panel, LS(entry.stkeyText), {116, 70, 2048, 380}, 68, Fonts::COLOR_DARK_BROWN, Fonts::BSFB_70);
    Container* plate = addSlice9(this, tx("popups/content_bg"), 60, {380, 1355, 1000, 140});
    addLabel(plate, LS(entry.stkeySpeaker), {0, 0, 1000, 140}, 72, Fonts::COLOR_GOLD, Fonts::DPB_75);
    if (!functionContinue) return;
    addButton(this, "green", LS("qy.slotshiddenobject.murdermystery.stories.continue"), {1070, 1940, 740, 180},
              functionContinue)
        ->setName(ViewRoom::nameNext);
  }
};

struct PopupBookCompleted : SpriteUI {
  PopupBookCompleted(Autocleaner* owner, SHOAssetManager* assets, const Clicked& functionContinue)
      : SpriteUI(owner, assets) {
    addImage(this, tx("story/background"));
    // Added before the panel, so the particles fly behind it.
    addParticles(this, "winner", {1450, 900}, 2, 5)->setScale(2);
    Container* panel = addSlice9(this, tx("menu/panel_base"), 250, {700, 300, 1500, 1500});
    Container* title = addSlice9(panel, tx("menu/panel_title"), 60, {270, 0, 1000, 200});
    addLabel(title, LS("qy.slotshiddenobject.murdermystery.ingame.bookcongrats"), {0, 0, 970, 200}, 75,
             Fonts::COLOR_DARK_GREEN, Fonts::DPB_75);
    Container* content = addSlice9(panel, tx("popups/content_item_bg"), 60, {100, 1100, 1300, 300});
    addImage(panel, tx("popups/end_sign"), {150, 200});
    addButton(content, "green", LS("qy.slotshiddenobject.murdermystery.stories.continue"), {280, 70, 740, 180},
              functionContinue)
        ->setName(ViewRoom::nameNext);
    SHOAudioManager::popup->play(this);
    fadeIn(this);
  }
};

}  // namespace storyScenesManager_cpp

void StoryScenesManager::init(const Callback<void()>& initCallback) {
  Qloadmgr::addFile(urlOfConfig("scenes.xml"), {this, &StoryScenesManager::onFile, initCallback});
}

void StoryScenesManager::onFile(const Callback<void()>& initCallback, const platform::Xml& file) {
  for (const platform::Xml& book : file.children("book"))
    m_mp_id_book.insert_or_assign(book.whole("id"), BookEntry(book));
  // Comes after the loop, since showScene() can find pages only once the books are in the map.
  initCallback();
}

// Returns null for an unknown book, which onContinue() takes as the end of the story.
const SceneEntry* StoryScenesManager::getSceneEntry(int book, int page) const {
  auto found = m_mp_id_book.find(book);
  return found != m_mp_id_book.end() ? found->second.getSceneEntryFromID(page) : nullptr;
}

void StoryScenesManager::showScene(int book, int scene, SpriteView* container,
                                   const Callback<void()>& onSceneAssetsLoaded, const Ended& onSceneEnded, Mode mode) {
  // Also empties m_shown, which makes the next page count as the first one and so starts the
  // music.
  removeScene();
  m_scene = scene;
  m_mode = mode;
  m_container = container;
  m_functionEnded = onSceneEnded;
  auto found = m_mp_id_book.find(book);
  if (const SceneEntry* first = found != m_mp_id_book.end() ? found->second.firstPageOf(scene) : nullptr) {
    return showNextScene(*first, onSceneAssetsLoaded);
  }
  Output::warn(this, "The story has no page for scene ", scene, " of book ", book);
  // Without a page the player goes straight on to the game, as if the story had been read. In
  // reading mode nothing is shown and no callback runs.
  if (mode != Mode::Reading) handBack(std::string(SceneEntry::INGAME));
}

void StoryScenesManager::showNextScene(const SceneEntry& entry, const Callback<void()>& onNextSceneLoaded) {
  if (m_loading) m_loading->dispose();
  // The old page stays until the new one is loaded. Its button must not work meanwhile, or a
  // second press would continue from the new entry before it was seen.
  if (m_shown) m_shown->setTouchable(m_mode == Mode::Reading);
  m_entry = &entry;
  m_functionShown = onNextSceneLoaded;
  SpriteUI::Clicked functionContinue{this, &StoryScenesManager::onContinue};
  m_loading = make<storyScenesManager_cpp::SpriteScenes>(m_container.get(), m_assets, entry,
                                                         m_mode == Mode::Reading ? nullptr : functionContinue);
  // Whether this is the first page is decided now, while m_shown still tells it.
  m_loading->waitForAllTextureAssetsToLoad({this, &StoryScenesManager::onPageLoaded, !m_shown});
}

void StoryScenesManager::onPageLoaded(bool fFirst) {
  if (!fFirst) return showLoadedPage();
  // The first page waits for the music of its book; for later pages it has already been started.
  m_assets->audioManager->playMusic(m_entry->bookId, true, {this, &StoryScenesManager::showLoadedPage});
}

void StoryScenesManager::showLoadedPage() {
  // The music may be ready only after removeScene() or after the page was disposed, and then there
  // is nothing to show.
  if (!m_loading || m_loading->fDisposed()) return;
  if (m_shown) m_shown->removeFromParent(true);
  m_container->addChild(m_shown = std::exchange(m_loading, nullptr));
  SHOAudioManager::turnPage->play(m_shown);
  std::exchange(m_functionShown, nullptr)();
}

void StoryScenesManager::removeScene() {
  // A page that is still loading has to go too, or it would appear after the story has ended.
  for (Ref<SpriteUI>* page : {&m_shown, &m_loading}) {
    takeAway(*page);
  }
  m_entry = nullptr;
}

void StoryScenesManager::onContinue() {
  // onContinueBook has two meanings: a destination if the entry hands back, otherwise the number
  // of the next page's book.
  if (m_entry->fHandsBack()) return handBack(m_entry->onContinueBook);
  const SceneEntry* next = getSceneEntry(integerOf(m_entry->onContinueBook), m_entry->onContinuePage);
  next ? showNextScene(*next) : handBack(std::string(SceneEntry::INGAME));
}

void StoryScenesManager::handBack(const std::string& destination) {
  // Sent before the popup of a finished book, so the scene is reported even if the player leaves
  // there.
  SreqContinueStory(m_scene).send();
  removeScene();
  // The callback is taken out before it is called, because it may start another scene, which sets
  // m_functionEnded anew.
  if (m_mode != Mode::BookEnd) return std::exchange(m_functionEnded, nullptr)(destination);
  // The destination travels with the button's callback, as m_entry has already been cleared.
  SpriteUI::Clicked functionContinue{this, &StoryScenesManager::onPopupContinue, destination};
  m_container->addChild(
      m_shown = make<storyScenesManager_cpp::PopupBookCompleted>(m_container.get(), m_assets, functionContinue));
}

void StoryScenesManager::onPopupContinue(const std::string& destination) {
  // The popup sits in m_shown like a page, so this removes it as well.
  removeScene();
  std::exchange(m_functionEnded, nullptr)(destination);
}

}  // namespace slotmachine::hidden
