#pragma once

#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

// The key of a book's name.
std::string stkeyOfBook(int book);

// The books in a row, the selected one in front at `kXFront`, those that the player hasn't reached under a lock.
class SpriteCarousel : public SpriteUI {
 public:
  static constexpr double kXFront = 2080;
  // It begins at that book. The callback is told on which side of the selected one a book was clicked: -1 or 1.
  SpriteCarousel(Autocleaner* owner, SHOAssetManager* assets, int lastUnlockedBook,
                 const Callback<void(int direction)>& functionClicked);

  int getSelectedIndex() const { return m_book; }
  std::string getSelectedBookName() const { return stkeyOfBook(m_book); }
  // Empty for the first.
  std::string getRequiredBookName() const { return m_book > 1 ? stkeyOfBook(m_book - 1) : ""; }
  // Left for -1, right for 1; not beyond the ends.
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
  double m_position = 0;  // the book in front, or between two
};

}  // namespace slotmachine::hidden
