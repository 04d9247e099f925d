/*
 * Runs the mascot who deals, points at the seat whose turn it is, and reacts when a hand is
 * cleared. Dealing goes before pointing: dealCard cancels a gesture, and only when the last card
 * is out does onCardDealt let the mascot point again. point is called for each change of status or
 * player, and by its own end animation, so it decides afresh from the model each time.
 */
#include "games/blackjack/views/ViewDealer.h"

#include "core/helpers/PRandom.h"
#include "display/rigbone/SpriteArmature.h"
#include "games/blackjack/mavs/MavGameState.h"
#include "games/blackjack/model/Layout2.h"
#include "games/blackjack/views/ViewHand.h"
#include "games/blackjack/views/ViewRoomBlackjack2.h"

namespace blackjack::second {

namespace viewDealer_cpp {
constexpr double kYMascot = -348, kYHand = 390;
constexpr const char* kStrengths[] = {"sm", "med", "big"};
}  // namespace viewDealer_cpp

ViewDealer::ViewDealer(ViewRoomBlackjack2* viewRoom, MavGameState* mavGameState)
    : SpriteView(viewRoom), m_viewRoom(viewRoom), m_mavGameState(mavGameState) {
  setPosition(kDealerPoint.x, kDealerPoint.y);
  setTouchable(false);
  addChild(m_spriteArmature = mkSpriteArmature(tx("animations/mascot"), "blackjack_mascot"));
  m_spriteArmature->setY(viewDealer_cpp::kYMascot);
  m_spriteArmature->play(this, "deal");

  MavDealer* mavDealer = mavGameState->mavDealer;
  subscribe(mavDealer, mavDealer->prop_mavHand, {this, &ViewDealer::onHand}, true);
  subscribe(mavGameState, mavGameState->prop_kgamestatus, {this, &ViewDealer::point});
  subscribe(mavGameState, mavGameState->prop_mavPlayerCurrent, {this, &ViewDealer::point});
}

void ViewDealer::onHand() {
  // Empty on the first hand, so there is no reaction then. Later the old hand fades out by itself
  // while the new one is set up.
  if (Ref<ViewHand> cleared = std::exchange(m_viewHand, nullptr)) {
    fadeOut(cleared, 300, {cleared.get(), &DisplayObject::removeFromParent, true});
    std::string_view stMood = m_mavGameState->fHouseWon() ? "neg_" : "pos_";
    m_spriteArmature->play(this, text(stMood, viewDealer_cpp::kStrengths[randomIndex(3)]));
    m_viewRoom->celebrate();
  }
  MavHand* mavHand = m_mavGameState->mavDealer->mavHand();
  if (!mavHand) return;
  m_viewHand = make<ViewHand>(this, m_viewRoom, mavHand);
  m_viewHand->setPosition(-ViewHand::kWidth / 2, viewDealer_cpp::kYHand);
  // At the bottom of the order, so the cards lie behind the mascot.
  addChildAt(m_viewHand, 0);
  m_viewHand->showCards();
}

void ViewDealer::dealCard() {
  if (m_cancellableAnimation) m_cancellableAnimation->cancel();
  // Deals can overlap: with three cards under way, only the third callback brings the count to 0.
  ++m_cDealing;
  m_spriteArmature->play(this, text("draw_card_", 1 + randomIndex(2)), {this, &ViewDealer::onCardDealt});
}

void ViewDealer::onCardDealt() {
  if (--m_cDealing > 0) return;
  // Drawing a card has ended any pointing pose, so the seat is forgotten and pointed at anew.
  m_iseatCurrent = -1;
  point();
}

void ViewDealer::point() {
  int32_t iseat = m_mavGameState->iseatAction();
  if (m_cDealing > 0 || !m_mavGameState->fDoneDealing() || iseat == m_iseatCurrent) return;
  if (m_cancellableAnimation) m_cancellableAnimation->cancel();

  if (m_iseatCurrent >= 0) {
    // The arm is taken back first. For seat 2 this plays "point_3_end" and sets the seat to -1, so
    // the callback finds no current seat and goes on to the new one, if there is one.
    std::string stEnd = text("point_", std::exchange(m_iseatCurrent, -1) + 1, "_end");
    m_cancellableAnimation = m_spriteArmature->play(this, stEnd, {this, &ViewDealer::point});
  } else {
    m_iseatCurrent = iseat;
    std::string stPoint = text("point_", iseat + 1);
    auto hold = [](ViewDealer* view, const std::string& stPause) { view->m_spriteArmature->play(view, stPause); };
    m_cancellableAnimation = m_spriteArmature->play(this, stPoint, {this, hold, stPoint + "_pause"});
  }
}

}  // namespace blackjack::second
