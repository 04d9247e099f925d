/*
 * Shows the books as a row that slides until the selected one is in front. navigate() only changes
 * `m_book`; on each frame advance() lets `m_position` follow it, and show() lays out the whole row
 * from that position and the lock flags. A click on another book goes out through the callback,
 * which SpriteMenu leads back to navigate().
 */
#include "games/slotmachine/hidden_object/views/SpriteCarousel.h"

#include <algorithm>
#include <cmath>

#include "games/slotmachine/views/SlotReels.h"
#include "platform/glaze/Touch.h"
#include "services/tweening/Tweener.h"

namespace slotmachine::hidden {

std::string stkeyOfBook(int book) {
  return text("qy.slotshiddenobject.murdermystery.book.", book);
}

SpriteCarousel::SpriteCarousel(Autocleaner* owner, SHOAssetManager* assets, int lastUnlockedBook,
                               const Callback<void(int)>& functionClicked)
    : SpriteUI(owner, assets),
      m_functionClicked(functionClicked),
      m_book(std::clamp(lastUnlockedBook, 1, SHOStatics::MAX_BOOKS)) {
  for (int book = 1; book <= SHOStatics::MAX_BOOKS; ++book) {
    auto sprite = make<Container>();
    glaze::Image* cover = addImageIn(sprite, tx(text("menu/book", book)), {-380, -640, 760, 1000});
    cover->setTouchable(true);
    cover->onTouch({this, &SpriteCarousel::onBookTouched, book});
    glaze::Image* lock = addImageIn(sprite, tx("menu/locket"), {-150, -180, 300, 300});
    lock->setVisible(book > lastUnlockedBook);
    m_rgbook.push_back({sprite, cover, lock, book > lastUnlockedBook});
    addChild(sprite);
  }
  finishCarouselAnimation();
  onEnterFrame({this, &SpriteCarousel::advance});
}

void SpriteCarousel::navigate(int direction) {
  m_book = std::clamp(m_book + direction, 1, SHOStatics::MAX_BOOKS);
}

void SpriteCarousel::onBookTouched(int book, glaze::TouchEvent& event) {
  DisplayObject* cover = event.currentTarget();
  const glaze::Touch* touch = event.getTouch(cover, glaze::TouchPhase::Ended);
  // The finger must be lifted over the same cover. Only the side is reported, so a click two books
  // away still moves the row by one.
  if (touch && book != m_book && cover->hitTest(touch->location(cover))) m_functionClicked(book < m_book ? -1 : 1);
}

void SpriteCarousel::animateUnlock(int book) {
  if (book < 1 || book > std::ssize(m_rgbook)) return;
  Book& unlocked = m_rgbook[book - 1];
  unlocked.fLocked = false;
  mkTweener(unlocked.lock, 300, &EasingCubic::easeIn)->tweenTo("y", 240)->tweenTo("rotation", 0.6)->start();
  fadeOut(unlocked.lock);
  addParticles(unlocked.sprite, "cases_unlock", {0, -140}, 0.6, 3);
  // advance() does nothing while the row is at rest, so the new colour of the unlocked book needs
  // this call.
  show(m_position);
}

void SpriteCarousel::advance(double dsecond) {
  if (m_position == m_book) return;
  // The distance shrinks by the same factor in the same time, whatever the frame rate. From 1
  // towards 2, a step of 0.1 s leaves exp(-1.1) = 0.33, giving 1.67. The final jump lets the
  // equality test above succeed.
  double position = m_book + (m_position - m_book) * std::exp(-11 * dsecond);
  show(std::abs(position - m_book) < 0.002 ? m_book : position);
}

void SpriteCarousel::show(double position) {
  m_position = position;
  int ifront = int(std::lround(position)) - 1;
  for (int i = 0; i < std::ssize(m_rgbook); ++i) {
    const Book& book = m_rgbook[i];
    double away = i + 1 - position, far = std::abs(away);
    // The first neighbour is about 678 from the front and the second about 1040, so the row gets
    // denser outwards and stays within 1230.
    book.sprite->setX(kXFront + 1230 * std::tanh(away * 0.62));
    book.sprite->setScale(1 / (1 + 0.36 * far));
    book.sprite->setAlpha(std::clamp(3 - far, 0., 1.));
    book.sprite->setVisible(far < 3);
    book.cover->setUseHandCursor(i != ifront);
    book.cover->setColor(shade(0xFFFFFF, (book.fLocked ? 0.6 : 1) / (1 + 0.3 * far)));
    // Books on the left cover those before them, and books on the right lie below.
    setChildIndex(book.sprite, i <= ifront ? cchild() - 1 : 0);
  }
}

}  // namespace slotmachine::hidden
