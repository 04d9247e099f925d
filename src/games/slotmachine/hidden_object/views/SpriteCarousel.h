#pragma once

#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

// The key of the text with a book's name.
std::string stkeyOfBook(int book);

// The books in a row, with the selected one in front, at `kXFront`. Books that the player hasn't reached have a lock.
class SpriteCarousel : public SpriteUI {
 public:
  static constexpr double kXFront = 2080;
  // The carousel starts with the last unlocked book. The callback is told on which side of the selected book another
  // one was clicked: -1 or 1.
  SpriteCarousel(Autocleaner* owner, SHOAssetManager* assets, int lastUnlockedBook,
                 const Callback<void(int direction)>& functionClicked);

  int getSelectedIndex() const { return m_book; }
  std::string getSelectedBookName() const { return stkeyOfBook(m_book); }
  // The name of the book that has to be solved before this one; empty for the first.
  std::string getRequiredBookName() const { return m_book > 1 ? stkeyOfBook(m_book - 1) : ""; }
  // Moves one book to the left (-1) or to the right (1), but not beyond the ends.
  void navigate(int direction);
  void finishCarouselAnimation() { show(m_book); }
  void animateUnlock(int book);

 private:
  struct Book {
    Ref<Container> sprite;
    glaze::Image *cover, *lock;
    bool fLocked;
  };
  void onBookTouched(int book, glaze::TouchEvent& event);
  void advance(double dsecond);
  void show(double position);

  const Callback<void(int)> m_functionClicked;
  std::vector<Book> m_rgbook;
  int m_book;
  double m_position = 0;  // which book is in front, with a fraction while they move
};

}  // namespace slotmachine::hidden
