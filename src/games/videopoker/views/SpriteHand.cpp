/*
 * Shows the five cards and moves them through a round, one `showStep` at a time. A place's `fHeld`
 * remembers what is on view, so that it can be compared with the hand in the model. Movements that
 * have to wait are queued in `m_delayers`, and the last one of a draw tells the model to show the
 * result. A card leaves its place as soon as it starts to fall, so that the next one can rise
 * meanwhile.
 */
#include "games/videopoker/views/SpriteHand.h"

#include "display/buttons/Button.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/cards/SpriteCard.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace spriteHand_cpp {

constexpr int kCards = VideoPokerHand::kCards;
const std::string kFolder = "games/shared/cards300";
// Cards are 300 * 1.35 = 405 wide and 470 apart, which leaves gaps of 65.
constexpr double kScale = 1.35, kWidthCard = 300 * kScale, kHeightCard = 447 * kScale, kDxCards = 470;
constexpr double kDyHeld = -70, kDyBump = -50, kDyBelow = 1350;
constexpr int32_t kDtickApart = 80, kDtickRise = 350, kDtickFlip = 200, kDtickDrop = 700, kDtickHold = 120;
constexpr uint32_t kDimmed = 0x8C8C94;

}  // namespace spriteHand_cpp

SpriteHand::SpriteHand(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : ViewOfTable(owner, mav, sound) {
  using namespace spriteHand_cpp;
  gamekit::SpriteCard::loadAll(*this, kFolder);
  // The order of adding sets the layers: glows behind the cards, markers and buttons in front of
  // them.
  for (int icard = 0; icard < kCards; ++icard) {
    m_rgplace[icard].glow = addCentered(mkImage(VideoPokerGame::txnameShared("card_glow")), spotOf(icard).at);
    m_rgplace[icard].glow->setVisible(false);
  }
  addChild(m_cards);
  Ref<StyleButton> styleUnseen = StyleButtonColors::build().alphaUp(0).alphaDisabled(0).ksoundClick(nullptr).finish();
  for (int icard = 0; Place & place : m_rgplace) {
    Point at = spotOf(icard).at;
    place.marker = addCentered(mkImage(mav->game.txname("ic_hold")), at + Point{0, kDyHeld + kHeightCard / 2 - 20});
    place.marker->setVisible(false);
    // The button is 70 taller than a card and reaches up by as much, so it covers the card both at
    // rest and raised.
    place.button =
        mkButton(styleUnseen, nullptr, kWidthCard, kHeightCard - kDyHeld, {this, &SpriteHand::onClicked, icard});
    place.button->setPosition(at.x - kWidthCard / 2, at.y - kHeightCard / 2 + kDyHeld);
    // The callback above takes the index from 0, while the names run from "card1" to "card5".
    place.button->setName(text("card", ++icard));
    place.button->countDoubleClickOnce();
    place.button->setEnabled(false);
    addChild(place.button);
  }
  subscribeTrig(mav, mav->trig_holdsChanged, {this, &SpriteHand::showHolds, false});
}

SpriteHand::~SpriteHand() = default;

gamekit::Spot SpriteHand::spotOf(int icard, double dy) const {
  using namespace spriteHand_cpp;
  double dyHand = m_mav->game.fSwimsuit() ? 370 : 250;
  return gamekit::Spread{.middle = {kXMiddle, 1080 + dyHand / 2 + dy}, .dx = kDxCards, .scale = kScale}.spot(icard,
                                                                                                             kCards);
}

// Holds a card, or between two hands deals the next one.
void SpriteHand::onClicked(int icard) {
  m_mav->kstep() == Kstep::Ready ? m_mav->command_deal() : m_mav->toggleHold(icard);
}

// The old group of delayed steps is swapped out before it is triggered, so whatever those steps
// queue lands in the new group.
void SpriteHand::showStep(Kstep kstep) {
  for (Place& place : m_rgplace) place.button->setEnabled(kstep == Kstep::Ready || m_mav->fHoldEnabled());
  // When the answer to a draw comes, cards may still be falling. Before any other step, the movements of the last one
  // are finished.
  if (kstep != Kstep::Replacing) std::exchange(m_delayers, DelayerGroup::mk(this))->trigger();
  switch (kstep) {
    case Kstep::Welcome:
      return showBlankCards();
    case Kstep::Dealing:
      // If the hand is sound, its cards are removed before new ones come; otherwise the cards stay
      // and just hop.
      return m_mav->currentHand().fSound() ? dealNewHand() : bumpCards();
    case Kstep::Revealing:
    case Kstep::Holding:
      return revealCards();  // also brings back cards that were dropped for a refused draw
    case Kstep::Drawing:
      return dropNoHoldCards();
    case Kstep::Replacing:
      return replaceNoHoldCards();
    case Kstep::Result:
      return showResult();
    case Kstep::Bonus:
      return removeCards();
    default:
      return;
  }
}

void SpriteHand::showBlankCards() {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    drop(icard);
    later(icard * spriteHand_cpp::kDtickApart, &SpriteHand::rise, icard);
  }
}

void SpriteHand::bumpCards() {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    later(icard * spriteHand_cpp::kDtickApart, &SpriteHand::bump, icard);
  }
}

void SpriteHand::dealNewHand() {
  using namespace spriteHand_cpp;
  removeCards();
  // The last old card starts to drop at 4 * 80 = 320 and falls for 700, so the table is empty at
  // 1020, before the first new card at 1100.
  for (int icard = 0; icard < kCards; ++icard) later(1100 + icard * kDtickApart, &SpriteHand::rise, icard);
}

void SpriteHand::revealCards() {
  using namespace spriteHand_cpp;
  int32_t dtick = 0;
  for (int icard = 0; icard < kCards; ++icard) {
    // An empty place gets a blank card at once, so the next line can rely on there being one.
    if (!m_rgplace[icard].card) rise(icard);
    if (!m_rgplace[icard].card->card().fKnown()) later(dtick += kDtickApart, &SpriteHand::turnUp, icard);
  }
  // Waits for the last flip: with five blank cards it starts at 400, and the holds show at 400 + 2
  // * 200 = 800.
  m_delayers->call(dtick + 2 * kDtickFlip, {this, &SpriteHand::showHolds, true});
}

void SpriteHand::showHolds(bool fSuggested) {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    bool fHeld = m_mav->currentHand().cards[icard].fHolding;
    // Places that already show the right state are skipped, so toggling one card plays one sound
    // and not five.
    if (fHeld == m_rgplace[icard].fHeld) continue;
    setHeld(icard, fHeld);
    m_sound->play(fSuggested ? m_sound->ksoundHoldAuto : fHeld ? m_sound->ksoundHold : m_sound->ksoundHoldRetract);
  }
}

void SpriteHand::dropNoHoldCards() {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    if (!m_rgplace[icard].fHeld) drop(icard);
  }
}

void SpriteHand::replaceNoHoldCards() {
  using namespace spriteHand_cpp;
  // Gives the dropped cards half their falling time before new ones come. If all five are
  // replaced, they rise from 430 to 750, and the result follows at 750 + 350 + 400 = 1500.
  int32_t dtick = kDtickDrop / 2;
  for (int icard = 0; icard < kCards; ++icard) {
    const Ref<gamekit::SpriteCard>& card = m_rgplace[icard].card;
    if (card && card->card() == m_mav->currentHand().cards[icard].value) continue;
    drop(icard);
    later(dtick += kDtickApart, &SpriteHand::rise, icard);
    later(dtick + kDtickRise, &SpriteHand::turnUp, icard);
  }
  m_delayers->call(dtick + kDtickRise + 2 * kDtickFlip, {m_mav.get(), &MavRoomVideoPoker::showResult});
}

void SpriteHand::showResult() {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    setHeld(icard, false);
    // Without a win no card is dimmed, as there is no winner to stand out.
    if (!m_mav->winningHand().fWins()) continue;
    Place& place = m_rgplace[icard];
    m_mav->currentHand().cards[icard].fWinner ? fadeIn(place.glow) : place.card->setTint(spriteHand_cpp::kDimmed);
  }
}

void SpriteHand::removeCards() {
  for (int icard = 0; icard < spriteHand_cpp::kCards; ++icard) {
    later(icard * spriteHand_cpp::kDtickApart, &SpriteHand::drop, icard);
  }
}

void SpriteHand::later(int32_t dtick, void (SpriteHand::*step)(int), int icard) {
  m_delayers->call(dtick, {this, step, icard});
}

void SpriteHand::rise(int icard) {
  using namespace spriteHand_cpp;
  auto card = make<gamekit::SpriteCard>(this, txman(), gamekit::Card(), kFolder);
  card->place(spotOf(icard, kDyBelow));
  card->flyTo(spotOf(icard), kDtickRise);
  // The place must be empty by now: a card overwritten here would stay in `m_cards` with no place
  // left to drop it from.
  m_cards->addChild(m_rgplace[icard].card = card);
  m_sound->play(m_sound->ksoundCardRise);
}

void SpriteHand::bump(int icard) {
  using namespace spriteHand_cpp;
  mkTweener(m_rgplace[icard].card, 160, &EasingSine::easeOut)
      ->tweenTo("y", spotOf(icard, kDyBump).at.y)
      ->setPingPong(true)
      ->start();
  m_sound->play(SoundVideoPoker::ksoundBounce(icard));
}

void SpriteHand::turnUp(int icard) {
  m_rgplace[icard].card->flipTo(m_mav->currentHand().cards[icard].value, spriteHand_cpp::kDtickFlip);
  m_sound->play(m_sound->ksoundCardFlip);
}

// Drops a card: it hops, tips over and falls.
void SpriteHand::drop(int icard) {
  using namespace spriteHand_cpp;
  Place& place = m_rgplace[icard];
  // Emptying the place first matters for `setHeld` below: it then hides the marker without
  // starting a flight that would work against the fall. The card itself stays in `m_cards` until
  // the fall ends.
  Ref<gamekit::SpriteCard> card = std::exchange(place.card, nullptr);
  setHeld(icard, false);
  place.glow->setVisible(false);
  if (!card) return;
  card->place({{card->x(), card->y()}, 0, kScale});
  // `EasingBack::easeIn` first moves against the direction of the fall, which gives the hop.
  mkTweener(card, kDtickDrop, &EasingBack::easeIn)
      ->tweenTo("y", spotOf(icard, kDyBelow).at.y)
      ->tweenTo("rotation", icard % 2 ? 0.35 : -0.35)
      ->setComplete({card.get(), &DisplayObject::removeFromParent, true})
      ->start();
  m_sound->play(m_sound->ksoundCardDrop);
}

void SpriteHand::setHeld(int icard, bool fHeld) {
  using namespace spriteHand_cpp;
  Place& place = m_rgplace[icard];
  // An unchanged state ends here, so a card that is already in position isn't sent flying again.
  if (std::exchange(place.fHeld, fHeld) == fHeld) return;
  place.marker->setVisible(fHeld);
  if (place.card) place.card->flyTo(spotOf(icard, fHeld ? kDyHeld : 0), kDtickHold);
}

}  // namespace videopoker
