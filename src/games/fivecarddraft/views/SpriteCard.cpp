/*
 * Draws a card that can be turned over, and a hand that keeps such cards in their places. setCard
 * stores the data and buildFace makes the face from it, at once or, if the back is showing, when
 * the card is turned up. flipCardToFront and showBack both switch sides through showFace, which
 * also removes trade notes, so notes have to be set after a flip. SpriteHand places its cards by
 * index, directly with take or over a short time with takeSliding, which ends in take.
 */
#include "games/fivecarddraft/views/SpriteCard.h"

#include <algorithm>

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/model/SportsCommon.h"
#include "games/fivecarddraft/model/TeamColors.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace spriteCard_cpp {

constexpr Rect kRcCard{0, 0, kWidthCard, kHeightCard}, kRcHead{36, 20, 438, 62};
constexpr Rect kRcName{30, 84, 450, 92}, kRcTeam{36, 168, 438, 56};
constexpr Rect kRcOpponent{34, 230, 245, 56}, kRcAverage{290, 222, 190, 72};
constexpr Rect kRcHelmet{110, 312, 290, 240}, kRcNickname{40, 548, 430, 110};
constexpr Rect kRcFoot{16, 552, 478, 104}, kRcMedal{26, 312, 180, 180};
constexpr int32_t kDtickHalfFlip = 110, kDtickSwap = 150;
constexpr uint32_t kColorOfUnknownTeam = 0x39455A;

}  // namespace spriteCard_cpp

SpriteCard::SpriteCard(ViewOfDraft* owner, const Callback<void()>& functionTapped)
    : ViewOfDraft(owner), m_functionTapped(functionTapped), m_body(make<ViewOfDraft>(this)) {
  using namespace spriteCard_cpp;
  addQuad(kRcCard, 0, 0);
  m_glow = addImage(tx("card_mvp"), kRcCard.grown(14, 14));
  // The pivot and the position are both the card's middle, so the body appears unshifted but
  // narrows towards its centre line in a flip. The glow and the medal are not part of the body and
  // keep their width.
  m_body->setPivotX(kWidthCard / 2);
  addAt(m_body, {kWidthCard / 2, 0});
  m_back = m_body->addPicture("card_back", {});
  m_border = m_body->addPicture("card_border", {});
  m_border->setVisible(false);
  m_medal = addImage(tx("card_medal"), kRcMedal);
  doMVPEffect(false);
  setTouchGroup(true);
  onTouch({this, &SpriteCard::onTouched});
}

SpriteCard::~SpriteCard() = default;

void SpriteCard::onTouched(glaze::TouchEvent& event) {
  if (getTap(event, this)) m_functionTapped();
}

void SpriteCard::setCard(const ModelCard& card) {
  // Name, team and opponent decide whether the face is rebuilt. The new data is stored in either
  // case, and a card showing its back uses it at the next flip.
  bool fSame = m_face && card.stName == m_card.stName && card.stTeam == m_card.stTeam &&
               card.stOpposingTeam == m_card.stOpposingTeam;
  m_card = card;
  if (!fSame && !m_fShowingBack) buildFace();
}

void SpriteCard::buildFace() {
  using namespace spriteCard_cpp;
  takeAway(m_face);
  m_face = make<ViewOfDraft>(this);
  // Index 0 puts the face under the back, the border and any notes, which are in the same body.
  m_body->addChildAt(m_face, 0);
  const std::vector<uint32_t>* colors = TeamColors::getTeamColors(m_card.stTeam);
  m_face->addPicture("card_ground", {})->setColor(colors ? colors->front() : kColorOfUnknownTeam);
  m_face->addPicture("card_front", {});
  // The helmet takes the team's second colour. If there is none, or it is 0, the helmet is white.
  m_face->addImage(tx("helmet"), kRcHelmet)
      ->setColor(colors && colors->size() > 1 && (*colors)[1] ? (*colors)[1] : kWhite);
  m_face->addImage(tx("helmet_mask"), kRcHelmet);

  // This label is kept in a field because setTradedInfo hides it when another heading takes its
  // place.
  m_labelPosition = m_face->addLine(Common::nameOf(m_card.kposition), kRcHead, {54, kLightBlue});
  m_face->addLine(FS(m_card.stName), kRcName, {80});
  m_face->addLine(FS(m_card.stTeam), kRcTeam, plain(42));
  m_face->addLine(Common::getString("card.versus", Common::getLastName(m_card.stOpposingTeam)), kRcOpponent,
                  plain(38, 0xC3CEDD));
  // Without a positive average the area stays empty instead of showing a zero.
  if (m_card.scoreAverage > 0) {
    m_face->addLine(Common::getString("card.average", gamekit::SportsCommon::stPoints(m_card.scoreAverage)), kRcAverage,
                    {60, kYellow});
  }
  m_face->addLine(FS(Common::getLastName(m_card.stTeam)), kRcNickname, {96});
}

void SpriteCard::setMatchColor(uint32_t color) {
  m_border->setColor(color);
}

void SpriteCard::setTradedInfo(const FString& stFoot, const FString& stHead) {
  using namespace spriteCard_cpp;
  // Old notes go first, even when the back is showing. Two empty texts therefore clear the notes
  // and bring the position back.
  takeAway(m_notes);
  if (m_fShowingBack) return;
  // The heading uses the same rectangle as the position, so just one of them may be visible. The
  // label is made in buildFace, so a face must have been built before this call.
  m_labelPosition->setVisible(!stHead);
  m_body->addChild(m_notes = make<ViewOfDraft>(this));
  if (stHead) m_notes->addLine(stHead, kRcHead, {54, kRed});
  if (!stFoot) return;
  m_notes->addQuad(kRcFoot, kYellow);
  m_notes->addLine(stFoot, kRcFoot.grown(-14, 0), plain(48, kNavy));
}

void SpriteCard::doMVPEffect(bool fShow) {
  m_glow->setVisible(fShow);
  m_medal->setVisible(fShow);
}

void SpriteCard::flipCardToFront(const Callback<void()>& functionComplete) {
  using spriteCard_cpp::kDtickHalfFlip;
  auto turnUp = [](SpriteCard* card, const Callback<void()>& functionComplete) {
    auto end = [](SpriteCard* card, const Callback<void()>& functionComplete) {
      card->m_fFlipping = false;
      functionComplete();
    };
    // The sides are exchanged while the body has no width, so the change can't be seen. The second
    // half then takes another 110, which makes 220 for the whole flip.
    card->showFace(true);
    card->m_tweenerFlip = card->mkTweener(card->m_body, kDtickHalfFlip)
                              ->tweenTo("scaleX", 1)
                              ->setComplete({card, end, functionComplete})
                              ->start();
  };
  // The flag stays set through both halves, and m_tweenerFlip holds the half that is running, so
  // that showBack can dispose of it.
  m_fFlipping = true;
  m_sounds->play(CARD_FLIP);
  m_tweenerFlip =
      mkTweener(m_body, kDtickHalfFlip)->tweenTo("scaleX", 0)->setComplete({this, turnUp, functionComplete})->start();
}

void SpriteCard::showBack() {
  if (m_tweenerFlip) m_tweenerFlip->dispose();
  m_fFlipping = false;
  // A flip that was cut short may have left the body narrowed.
  m_body->setScaleX(1);
  showFace(false);
  // Turning the card up again does not restore this effect; it has to be asked for again.
  doMVPEffect(false);
}

void SpriteCard::showFace(bool fFace) {
  m_fShowingBack = !fFace;
  m_back->setVisible(!fFace);
  m_border->setVisible(fFace);
  takeAway(m_notes);
  fFace ? buildFace() : takeAway(m_face);
}

SpriteHand::SpriteHand(ViewOfDraft* owner, bool fTrade, const Callback<void(int32_t)>& functionTapped)
    : ViewOfDraft(owner), m_fTrade(fTrade) {
  // This adds the card's index to the tap, so that one function can serve the whole hand.
  auto tapped = [](SpriteHand*, const Callback<void(int32_t)>& function, int32_t icard) { function(icard); };
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    m_rgcard[icard] = make<SpriteCard>(this, Callback<void()>{this, tapped, functionTapped, icard});
    m_rgcard[icard]->setName(text(fTrade ? "pool" : "card", icard + 1));
    take(m_rgcard[icard], icard);
  }
}

void SpriteHand::take(SpriteCard* card, int32_t icard) {
  // A slide still running for this place would otherwise go on moving its card after it has been
  // put down.
  if (fSliding(icard)) m_rgtweener[icard]->dispose();
  card->setPosition(xOfCard(icard), yCards());
  if (card->parent() != this) addChild(card);
}

void SpriteHand::takeSliding(SpriteCard* card, int32_t icard) {
  auto changeLayers = [](SpriteHand* hand, const Ref<SpriteCard>& card, Tweener* tweener) {
    // Halfway through, at 75 of 150, the card moves into this hand. Until then its y counts in the
    // old parent, so both parents need the same origin or the card would jump.
    if (tweener->pct() >= 0.5 && card->parent() != hand) hand->addChild(card.get());
  };
  if (fSliding(icard)) m_rgtweener[icard]->dispose();
  m_rgtweener[icard] = mkTweener(card, spriteCard_cpp::kDtickSwap)
                           ->tweenTo("y", yCards())
                           ->setUpdate({this, changeLayers, card})
                           ->setComplete({this, &SpriteHand::take, card, icard})
                           ->start();
}

bool SpriteHand::fSliding(int32_t icard) const {
  // A slot keeps its tweener after the slide, so a filled slot alone doesn't mean that a card is
  // moving.
  return m_rgtweener.at(icard) && !m_rgtweener[icard]->fDisposed();
}

void SpriteHand::flipCardsToBack() {
  for (SpriteCard* card : m_rgcard) card->showBack();
}

void SpriteHand::setPointer(bool fShow, int32_t icardOnly) {
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    // A negative icardOnly means the whole hand. With true and 2, just the third card gets the
    // hand cursor, and with false none does.
    m_rgcard[icard]->setUseHandCursor(fShow && (icardOnly < 0 || icard == icardOnly));
  }
}

void SpriteHand::slideDeckUpFrom(double yFrom, int32_t dtick) {
  setVisible(true);
  // The whole hand is shifted, not its cards. If yCards() were 600 and yFrom 1000, the hand would
  // start at 400 and end at 0, with the cards back at 600.
  setY(yFrom - yCards());
  moveTo(this, "y", 0, dtick);
  after(this, dtick, {m_sounds.get(), [](SoundManager* sounds) { sounds->play(TRADEPOOL_CARDRISE); }});
}

bool SpriteHand::fCardsDoneFlipping() const {
  // Both tests are needed: a card not yet turned shows its back, and one in the second half of its
  // flip already shows its face but is still moving.
  return std::ranges::none_of(m_rgcard, [](SpriteCard* card) { return card->fShowingBack() || card->fFlipping(); });
}

}  // namespace fivecarddraft
