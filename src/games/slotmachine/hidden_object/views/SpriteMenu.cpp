/*
 * Runs the menu in two modes, choosing a book and reading the story of a solved one. For the
 * choice, checkSelectedBook() derives labels and buttons from the carousel's selection, and
 * onPlay() asks the server before the event goes out. The reader steps through pages with
 * `m_readScene`, and a page that leads into a game is followed by its scene in `m_storySandbox`.
 * Both modes lock their buttons while something is under way, and the step that finishes it must
 * unlock them.
 */
#include "games/slotmachine/hidden_object/views/SpriteMenu.h"

#include "app/room_interface/Unanswered.h"
#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "display/text_rendering/Label.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"
#include "games/slotmachine/hidden_object/views/SpriteCarousel.h"
#include "games/slotmachine/hidden_object/views/SpriteSandbox.h"
#include "games/slotmachine/hidden_object/views/StoryScenesManager.h"

namespace slotmachine::hidden {

SpriteMenu::SpriteMenu(Autocleaner* owner, SHOAssetManager* assets, int lastUnlockedBook, int betLevelSelected,
                       bool allBooksUnlocked)
    : SpriteUI(owner, assets, "ui_main_menu"),
      m_lastUnlockedBook(lastUnlockedBook),
      m_betLevelSelected(betLevelSelected),
      m_allBooksUnlocked(allBooksUnlocked),
      m_carousel(
          make<SpriteCarousel>(this, assets, lastUnlockedBook, Callback<void(int)>{this, &SpriteMenu::navigate})),
      m_leftButton(connect("button9_arrowleft", {this, &SpriteMenu::navigate, -1})),
      m_rightButton(connect("button9_arrowright", {this, &SpriteMenu::navigate, 1})),
      m_playButton(connect("button9_play", {this, &SpriteMenu::onPlay})),
      m_readButton(connect("button9_read", {this, &SpriteMenu::onRead})),
      m_playAgainButton(connect("button9_play_again", {this, &SpriteMenu::onPlay})),
      m_storyLeftButton(connect("button9_story_left", {this, &SpriteMenu::onBack})),
      m_storyBackToMainButton(connect("button9_back_to_main", {this, &SpriteMenu::onCloseReader})),
      m_storyRightButton(connect("button9_story_right", {this, &SpriteMenu::onForward})),
      m_currentCaseLabel(getLabelByPath("sprite9_playsection.case_name")),
      m_bottomLockLabel(getLabelByPath("sprite9_bottom_lock.required_book")),
      m_bottomLock(getSpriteByPath("sprite9_bottom_lock")) {
  m_carousel->setPosition(-640, 1100);
  // The carousel goes in among the layout's children, so those after it are drawn over the books.
  m_root->addChildAt(m_carousel, 2);
  // The layout has a choice of the bet level, which isn't needed, since the room determines it.
  getSpriteByPath("sprite9_betselection")->setVisible(false);
  addCheckboxAutoSpin({50, 2000});
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuSlots});
  setReaderVisible(false);
  checkSelectedBook();
  assets->analytics.trackScreenView("menu");
}

SpriteMenu::~SpriteMenu() = default;

SHOButtonSlice9* SpriteMenu::connect(std::string_view path, const Clicked& functionClick) {
  // The paths must match the names in the layout, from which the buttons are taken.
  SHOButtonSlice9* button = getButton9ByPath(path);
  button->onTriggered(functionClick);
  return button;
}

void SpriteMenu::navigate(int direction) {
  m_carousel->navigate(direction);
  checkSelectedBook();
}

void SpriteMenu::checkSelectedBook() {
  int book = m_carousel->getSelectedIndex();
  // A book is locked, due or solved. If 3 is the last unlocked book, 4 is locked and names 3 as
  // required, 3 is due and can be played, and 2 can be read or played again. Once all books are
  // unlocked, the last one counts as solved too.
  bool fLocked = book > m_lastUnlockedBook, fDue = book == m_lastUnlockedBook && !m_allBooksUnlocked;
  std::string stkeyRequired = m_carousel->getRequiredBookName();
  m_currentCaseLabel->setSt(LS(m_carousel->getSelectedBookName()));
  m_bottomLock->setVisible(fLocked && !stkeyRequired.empty());
  if (m_bottomLock->fVisible()) {
    m_bottomLockLabel->setSt(LS("qy.slotshiddenobject.murdermystery.menu.complete_case", LS(stkeyRequired)));
  }
  m_playButton->setVisible(fDue);
  m_readButton->setVisible(!fLocked && !fDue);
  m_playAgainButton->setVisible(!fLocked && !fDue);
  // The carousel's touchability remembers whether the menu is enabled. Passing it back updates the
  // arrows for the new selection without enabling a menu that waits for an answer.
  setEnabled(m_carousel->fTouchable());
}

void SpriteMenu::setEnabled(bool fEnabled) {
  for (Button* button : {m_playButton, m_readButton, m_playAgainButton}) button->setEnabled(fEnabled);
  m_leftButton->setEnabled(fEnabled && m_carousel->getSelectedIndex() > 1);
  m_rightButton->setEnabled(fEnabled && m_carousel->getSelectedIndex() < SHOStatics::MAX_BOOKS);
  m_carousel->setTouchable(fEnabled);
}

void SpriteMenu::unlockNextBook() {
  // The next book is still locked when it slides to the front; its lock opens only after 1.5 s, in
  // onUnlock().
  navigate(1);
  after(this, 1500, {this, &SpriteMenu::onUnlock});
}

void SpriteMenu::onUnlock() {
  SHOAudioManager::levelUnlocked->play(this);
  // The particles have a fixed place, so the book has to be in front by now.
  m_carousel->finishCarouselAnimation();
  addParticles(this, "locket_unlock", {1431, 1071}, 0.01, 5)->setScale(4);
  // The number must rise before the next two calls: the first then shows the play button, and the
  // second opens the lock of the new book.
  ++m_lastUnlockedBook;
  checkSelectedBook();
  m_carousel->animateUnlock(m_lastUnlockedBook);
}

void SpriteMenu::onSpace() {
  (m_playButton->fVisible() ? m_playButton : m_playAgainButton)->press();
}

void SpriteMenu::onPlay() {
  // This prevents a second request while the first is under way. onRefused() enables the menu
  // again; after success it stays disabled.
  setEnabled(false);
  SreqBookSelected(m_carousel->getSelectedIndex(), m_betLevelSelected)
      .send(this, {this, &SpriteMenu::onBookSelected}, {this, &SpriteMenu::onRefused, Kserror::BadConnection});
}

void SpriteMenu::onBookSelected(const SretvalBookSelected& sretval) {
  if (!sretval.fSuccess()) return onRefused(sretval.kserror);
  // The book is stored before the event, so that listeners can ask for it with getSelectedBook().
  m_selectedBook = sretval.selectedBook;
  dispatchEvent(BOOK_SELECTED);
}

void SpriteMenu::onRefused(Kserror kserror) {
  setEnabled(true);
  showRefusal(this, kserror);
}

void SpriteMenu::onRead() {
  m_readBook = m_carousel->getSelectedIndex();
  m_assets->stories->showScene(m_readBook, 1, this, {this, &SpriteMenu::onPageShown}, nullptr,
                               StoryScenesManager::Mode::Reading);
  // If no page has come up for this book, the menu stays usable. Otherwise onCloseReader() enables
  // it again.
  if (m_assets->stories->currentSceneEntry()) setEnabled(false);
}

void SpriteMenu::onForward() {
  // A page and the scene after it share one number. From page 2 with a scene, the first step
  // forward shows the scene and leaves `m_readScene` at 2; the next goes on to page 3.
  if (!m_storySandbox && m_assets->stories->currentSceneEntry()->onContinueBook == SceneEntry::INGAME) {
    return showSandbox();
  }
  ++m_readScene;
  showPage();
}

void SpriteMenu::onBack() {
  // Going back runs the same way in reverse: from page 3 the number drops to 2 and the scene of
  // page 2 appears, then page 2 itself with the number unchanged. The button is off on page 1, so
  // the number doesn't fall below 1.
  if (m_storySandbox) return showPage();
  const SceneEntry* before = m_assets->stories->getSceneEntry(m_readBook, --m_readScene);
  before->onContinueBook == SceneEntry::INGAME ? showSandbox() : showPage();
}

void SpriteMenu::showPage() {
  const SceneEntry* entry = m_assets->stories->getSceneEntry(m_readBook, m_readScene);
  // Going past the last page that exists closes the reader.
  if (!entry) return onCloseReader();
  setReaderEnabled(false);
  m_assets->stories->showNextScene(*entry, {this, &SpriteMenu::onPageShown});
}

void SpriteMenu::onPageShown() {
  m_readScene = m_assets->stories->currentSceneEntry()->id;
  // The scene is removed only now, so it stays in view until the page that replaces it is ready.
  removeSandbox();
  setReaderEnabled(true);
  setReaderVisible(true);
}

void SpriteMenu::showSandbox() {
  setReaderEnabled(false);
  int scene = m_assets->stories->getSceneEntry(m_readBook, m_readScene)->scene;
  // Without a list of objects the sandbox shows just the picture, with nothing to search for.
  m_storySandbox = make<SpriteSandbox>(this, m_assets, sceneIdOf(m_readBook, scene));
  m_storySandbox->showStorySidePanels();
  m_storySandbox->waitForAllTextureAssetsToLoad({this, &SpriteMenu::onSandboxLoaded});
}

void SpriteMenu::onSandboxLoaded() {
  addChild(m_storySandbox);
  SHOAudioManager::turnPage->play(this);
  setReaderEnabled(true);
  setReaderVisible(true);
}

void SpriteMenu::removeSandbox() {
  takeAway(m_storySandbox);
}

void SpriteMenu::onCloseReader() {
  m_assets->stories->removeScene();
  m_assets->audioManager->playMusic(1, true);
  removeSandbox();
  setReaderVisible(false);
  setEnabled(true);
}

void SpriteMenu::setReaderEnabled(bool fEnabled) {
  // Unless a scene is shown, there must be a current page, because its entry is read here even
  // when the buttons are being disabled.
  bool fLast = !m_storySandbox && m_assets->stories->currentSceneEntry()->onContinueBook == SceneEntry::END;
  m_storyLeftButton->setEnabled(fEnabled && (m_storySandbox || m_readScene > 1));
  m_storyBackToMainButton->setEnabled(fEnabled);
  m_storyRightButton->setEnabled(fEnabled && !fLast);
}

void SpriteMenu::setReaderVisible(bool fVisible) {
  for (Button* button : {m_storyLeftButton, m_storyBackToMainButton, m_storyRightButton}) {
    button->setVisible(fVisible);
    // Adding the buttons again brings them in front of the page or scene that has just been put on
    // the screen.
    if (fVisible) addChild(button);
  }
}

}  // namespace slotmachine::hidden
