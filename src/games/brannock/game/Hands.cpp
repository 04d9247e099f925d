/*
 * Shows both hands and turns the player's touches and number keys into played cards. MyCardHand
 * keeps one sprite for a card and lets refresh() match them to the model; a touch runs through
 * onPointer() and onReleased() to playCard(). Playing only sends SET_CARD: the sprite stays in the
 * hand until CARD_SET hands it over to the mat, or RETURN_DROPPED_CARD_TO_HAND lays it back in the
 * row. OpponentCardHand knows just a number of face-down cards and which one is moved.
 */
#include "games/brannock/game/Hands.h"

#include <algorithm>
#include <cmath>

#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"

namespace brannock {
namespace hands_cpp {

constexpr double kDyLifted = 40, kDyHeld = 110, kDistanceDrag = 50, kScaleOpponent = 0.36, kDxOpponent = 100;

}  // namespace hands_cpp

MyCardHand::MyCardHand(Context& context) : GameView(context) {
  addQuad(Board::kRcHand, 0, 0)->setName("fue.hand");
}

void MyCardHand::refresh() {
  // Starts as the whole hand and loses the ids that have a sprite already. With sprites 4 and 7
  // and a hand of 7 and 9, 4 fades away, 7 stays, and 9 is left over and gets a new sprite.
  CardIds missing = game().hand;
  std::erase_if(m_rgcard, [&](const Ref<CardSprite>& card) {
    if (takeOut(missing, {card->id()})) return false;
    card->fadeAway();
    return true;
  });
  for (int32_t id : missing) {
    // A player card that has been replaced comes back from the mat; others come from the deck.
    Point from = id == game().mats[kMe].idPlayer ? Board::kPlayers[kMe] : Board::kDeck;
    CardSprite* card = m_rgcard.emplace_back(add<CardSprite>(from, id));
    card->setScale(0.6);
    card->setUseHandCursor(true);
    card->onTouch({this, [](MyCardHand* hand, glaze::TouchEvent& event) {
                     hand->onPointer(static_cast<CardSprite*>(event.currentTarget()), event);
                   }});
  }
  if (!missing.empty()) play(missing.size() > 1 ? &Sounds::cardFlipMultiple : &Sounds::cardFlip);
  // The held card isn't reset, so that a refresh during a drag leaves it with the pointer.
  m_cardLifted = m_cardPlayed = nullptr;
  layOut();
}

void MyCardHand::handOverPlayed() {
  // Must come before refresh(), which would otherwise find the card gone from the model's hand and
  // fade it away.
  std::erase(m_rgcard, m_cardPlayed);
  takeAway(m_cardPlayed);
  refresh();
}

void MyCardHand::layOut() {
  using namespace hands_cpp;
  const auto& lock = model<BrannockPlayLockManager>();
  // At least 1, so that a hand of one card or none doesn't divide by zero or less.
  double gaps = std::max(double(m_rgcard.size()) - 1, 1.);
  // Cards lie a margin apart until the row would outgrow the hand's area, then they overlap. For
  // cards 200 wide, a margin of 20 and an area of 1000, three cards are 220 apart, but five are
  // min(220, 800 / 4) = 200 apart.
  double dx = std::min(CardSprite::kSize.x + StaticSettings::HAND_CARD_MARGIN,
                       (Board::kRcHand.width - CardSprite::kSize.x) / gaps);
  for (std::size_t i = 0; i < m_rgcard.size(); ++i) {
    CardSprite* card = m_rgcard[i];
    bool fPlayable = !lock.objectionTo(card->id());
    card->setName(text("card", i + 1));
    // Unplayable cards are dimmed only while some card may be played; during a lock the hand keeps
    // its normal look.
    card->setDimmed(lock.fMayPlayCard() && !fPlayable);
    card->setGlow(fPlayable && (card == m_cardLifted || state().phase == Kphase::Action) ? CardSprite::Glow::Yellow
                                                                                         : CardSprite::Glow::None);
    // The held card follows the pointer, so it gets its name and glow but neither a place in the
    // row nor a move.
    if (card == m_cardHeld) continue;
    addChild(card);
    card->moveTo({Board::kXMiddle + (double(i) - (double(m_rgcard.size()) - 1) / 2) * dx,
                  Board::kYHand - (card == m_cardLifted ? kDyLifted : 0)},
                 1, 350);
  }
  if (m_cardHeld && m_cardHeld->parent()) addChild(m_cardHeld);
}

void MyCardHand::onPointer(CardSprite* card, glaze::TouchEvent& event) {
  using namespace hands_cpp;
  const glaze::Touch* touch = event.getTouch(card);
  // A sprite that has left the list, such as one that is fading away, is not found and its touches
  // are ignored.
  auto icard = std::size_t(std::find(m_rgcard.begin(), m_rgcard.end(), card) - m_rgcard.begin());
  if (!touch || icard == m_rgcard.size()) return;
  Point at = touch->location(this);
  if (touch->phase == glaze::TouchPhase::Began) {
    m_pointPressed = at;
    m_fDragged = false;
    addChild(m_cardHeld = card);
    card->moveTo({card->x(), Board::kYHand - kDyHeld}, StaticSettings::CARD_PICKUP_SCALE);
    send(UIEvent::MY_CARD_MOVE, {.id = int32_t(icard)});
  }
  // Also drops the rest of a touch whose card was played by key meanwhile, since playCard() clears
  // the held card.
  if (card != m_cardHeld) return;
  if (touch->phase == glaze::TouchPhase::Moved) {
    // Once a drag, it stays one until the next press, even if the pointer returns. A move of 30
    // across and 40 down is exactly 50 and not yet a drag.
    m_fDragged |= std::hypot(at.x - m_pointPressed.x, at.y - m_pointPressed.y) > kDistanceDrag;
    if (m_fDragged) card->moveTo(at, 1.1, 0);
  }
  if (touch->phase != glaze::TouchPhase::Ended) return;
  // Cleared before layOut(), which would otherwise leave this card out of the row.
  m_cardHeld = nullptr;
  // An interrupted touch ends far outside of the screen.
  Rect{0, 0, 2880, 2160}.contains(at) ? onReleased(icard) : layOut();
}

// A dragged card is played if it is let go above kYDrop, else it goes back. A tap lifts a card,
// and a tap on the card already lifted plays it; tapping another one moves the lift there.
void MyCardHand::onReleased(std::size_t icard) {
  CardSprite* card = m_rgcard[icard];
  if (m_fDragged ? card->y() < Board::kYDrop : card == m_cardLifted) return playCard(icard);
  m_cardLifted = m_fDragged ? nullptr : card;
  layOut();
}

void MyCardHand::playCard(std::size_t icard, bool fTimedOut) {
  // Catches number keys beyond the hand, and playFirstPlayer() when it finds no player card and
  // passes the list's size.
  if (icard >= m_rgcard.size()) return;
  CardSprite* card = m_cardPlayed = m_rgcard[icard];
  m_cardHeld = nullptr;
  send(GameEvent::SET_CARD, {.id = card->id(), .flag = fTimedOut, .at = {card->x(), card->y()}});
}

void MyCardHand::playFirstPlayer() {
  playCard(std::ranges::find_if(m_rgcard, [&](auto& card) { return cards()[card->id()].fPlayer(); }) - m_rgcard.begin(),
           true);
}

void MyCardHandMediator(Mediator& mediator, MyCardHand& view) {
  for (EventName name :
       {GameEvent::DRAW_CARDS, GameEvent::GAME_STATE_UPDATED, GameEvent::RETURN_DROPPED_CARD_TO_HAND}) {
    mediator.on(name, {&view, &MyCardHand::refresh});
  }
  mediator.on(GameEvent::CARD_SET, {&view, &MyCardHand::handOverPlayed});
  mediator.on(GameEvent::AUTO_SET_CARD, {&view, &MyCardHand::playFirstPlayer});
  mediator.on(GameEvent::DISCARD,
              {&view, [](MyCardHand* view) { view->play(&BrannockSharedSoundManager::replacePlayer); }});
  mediator.on(UIEvent::KEY_PRESSED,
              {&view, [](MyCardHand* view, const Record& key) {
                 if (key.id >= '1' && key.id <= '9' && view->model<BrannockPlayLockManager>().fMayPlayCard())
                   view->playCard(key.id - '1');
               }});
}

void OpponentCardHand::refresh() {
  using namespace hands_cpp;
  auto count = std::size_t(game().chandOpponent);
  for (; m_rgcard.size() > count; m_rgcard.pop_back()) m_rgcard.back()->fadeAway();
  while (m_rgcard.size() < count) {
    m_rgcard.emplace_back(add<CardSprite>(Board::kOpponentHand + Point{600, -100}, CardSprite::kFaceDown))
        ->setScale(kScaleOpponent);
  }
  // No card has the index -1, so all of them take their resting places.
  lift({.id = -1});
}

void OpponentCardHand::lift(const Record& record) {
  using namespace hands_cpp;
  for (int32_t i = 0; i < std::ssize(m_rgcard); ++i) {
    // Counts from the middle of the fan. With five cards the first has -2: it lies 200 to the
    // left, turned by 0.1 and 12 higher than the middle one. The moved card is set 30 lower.
    double offset = i - (double(m_rgcard.size()) - 1) / 2;
    m_rgcard[i]->setRotation(-0.05 * offset);
    m_rgcard[i]->moveTo(
        Board::kOpponentHand + Point{offset * kDxOpponent, (i == record.id ? 30 : 0) - 3 * offset * offset},
        kScaleOpponent);
  }
}

void OpponentCardHandMediator(Mediator& mediator, OpponentCardHand& view) {
  mediator.on(GameEvent::OPPONENT_DRAW_CARDS, {&view, &OpponentCardHand::refresh});
  mediator.on(UIEvent::OPP_CARD_MOVE, {&view, &OpponentCardHand::lift});
}

}  // namespace brannock
