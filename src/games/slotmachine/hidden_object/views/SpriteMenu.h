#pragma once

#include "games/slotmachine/hidden_object/views/SpriteUI.h"
#include "server/gameserver/messages/Kserror.h"

namespace slotmachine::hidden {

class SpriteCarousel;
class SpriteSandbox;
struct SretvalBookSelected;

// The game's home screen: the books, and a reader for the stories of solved books, which shows their scenes between the
// pages.
class SpriteMenu : public SpriteUI {
 public:
  // This event comes when the server has accepted the selected book.
  static constexpr std::string_view BOOK_SELECTED = "book-selected";

  SpriteMenu(Autocleaner* owner, SHOAssetManager* assets, int lastUnlockedBook, int betLevelSelected,
             bool allBooksUnlocked);
  ~SpriteMenu() override;

  int getSelectedBook() const { return m_selectedBook; }
  // Moves to the next book, and opens its lock a moment later.
  void unlockNextBook();
  // Plays the selected book, if it is unlocked.
  void onSpace();

 private:
  SHOButtonSlice9* connect(std::string_view path, const Clicked& functionClick);
  void navigate(int direction);
  void checkSelectedBook();
  void setEnabled(bool fEnabled);
  void onUnlock();
  void onPlay();
  void onBookSelected(const SretvalBookSelected& sretval);
  void onRefused(Kserror kserror);

  void onRead();
  void onForward();
  void onBack();
  void onCloseReader();
  void showPage();
  void onPageShown();
  void showSandbox();
  void onSandboxLoaded();
  void removeSandbox();
  void setReaderEnabled(bool fEnabled);
  void setReaderVisible(bool fVisible);

  int m_lastUnlockedBook, m_selectedBook = -1;
  const int m_betLevelSelected;
  const bool m_allBooksUnlocked;
  Ref<SpriteCarousel> m_carousel;
  SHOButtonSlice9 *m_leftButton, *m_rightButton, *m_playButton, *m_readButton, *m_playAgainButton;
  SHOButtonSlice9 *m_storyLeftButton, *m_storyBackToMainButton, *m_storyRightButton;
  Label *m_currentCaseLabel, *m_bottomLockLabel;
  Container* m_bottomLock;

  int m_readBook = 0, m_readScene = 0;  // `m_readScene` is the number of a page
  // The scene that follows the page which is being read, while it is shown over that.
  Ref<SpriteSandbox> m_storySandbox;
};

}  // namespace slotmachine::hidden
