/*
 * Draws one hand, a seat's or the dealer's, and keeps it in step with its MavHand. Once showCards
 * has subscribed to the model, changes of cards, bet, activity, time and result call the handlers
 * that rearrange the fan, the total and the animations. A null m_viewPlayer marks the dealer's
 * hand, which has no bet, highlight, timer or result handler. m_cardTotal keeps what
 * getFlippedValue last gave, and updateTotalValue refreshes it before the label and the stamps
 * read it. m_fStamped limits a hand to one stamp.
 */
#include "games/blackjack/views/ViewHand.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/helpers/PRandom.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/blackjack/mavs/MavPlayer.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "games/blackjack/model/Layout2.h"
#include "games/blackjack/views/ViewCard.h"
#include "games/blackjack/views/ViewPlayer.h"
#include "games/blackjack/views/ViewRoomBlackjack2.h"
#include "games/blackjack/views/ViewTimer.h"
#include "services/tweening/TweenerGroup.h"

namespace blackjack::second {

namespace viewHand_cpp {

constexpr double kXMiddle = ViewHand::kWidth / 2;
// The vertical middles of the parts of a seat's hand, and of the dealer's.
constexpr double kYHighlight = 90, kYTotal = 190, kYBet = 272, kYResult = 50;
// The cards' layer sits at the centre of the fan's circle, so a lone card lies 800 * 0.4 = 320
// units above kYDealerCards, at -40.
constexpr double kYDealerCards = 280, kYDealerTotal = 110, kYDealerStamp = -30;

// The cards are arranged on the top of a circle, whose centre is the origin of their layer.
constexpr double kRadiusFan = 800, kScaleCards = 0.4;
constexpr int32_t kDtickBeforeFan = 300, kDtickShow = 250, kDtickCoinbeam = 800;

constexpr uint32_t kColorPlain = 0xFFFFFF, kColorActive = 0x56F880, kColorWarning = 0xF8F880, kColorUrgent = 0xF85680;

// The layer's origin is on the hand's vertical axis, so scaling it keeps its contents centred.
Ref<Container> addLayer(Container* parent, double y) {
  auto layer = make<Container>();
  layer->setPosition(kXMiddle, y);
  parent->addChild(layer);
  return layer;
}

// The avatar's reaction to a result. One time in three there is none.
std::string reactionOf(std::string_view stMood, bool fStrong) {
  if (fStrong) return text(stMood, "_large");
  int32_t choice = randomIndex(3);
  return choice == 2 ? "" : text(stMood, choice ? "_med" : "_small");
}

}  // namespace viewHand_cpp

ViewHand::ViewHand(Autocleaner* owner, ViewRoomBlackjack2* viewRoom, MavHand* mavHand, ViewPlayer* viewPlayer)
    : SpriteView(owner), viewRoom(viewRoom), mavHand(mavHand), m_viewPlayer(viewPlayer) {
  using namespace viewHand_cpp;
  setTouchable(false);
  m_spriteCardsInHand = addLayer(this, viewPlayer ? 360 : kYDealerCards);
  m_spriteCardsInHand->setScale(kScaleCards);
  // Later children are drawn above earlier ones. The seat's timer comes before the total because
  // both are centred on kYTotal, and stamp and result come last to lie over the cards.
  if (viewPlayer) addSeatParts();
  addTotal(viewPlayer ? kYTotal : kYDealerTotal);
  m_spriteStamp = addLayer(this, viewPlayer ? 72 : kYDealerStamp);
  m_spriteResult = addLayer(this, kYResult);
}

void ViewHand::addSeatParts() {
  using namespace viewHand_cpp;
  m_imageActiveHand = mkImage(tx("frames/hand_selected"));
  m_imageActiveHand->alignPivot();
  m_imageActiveHand->setPosition(kXMiddle, kYHighlight);
  m_imageActiveHand->setVisible(false);
  // Index 0 puts the highlight behind the cards, whose layer has been added already.
  addChildAt(m_imageActiveHand, 0);

  auto style = KstyleText::B3->clone().color(0xEAB21F).numformat(Knumformat::Abbreviate).finish();
  // The box starts 35 above kYBet and is 70 high, so it spans 237 to 307 around 272.
  m_labelCoinsBet =
      make<LabelWinnings>(this, txman(), style, Rect{0, kYBet - 35, kWidth, 70}, LabelWinnings::txnameCoin(56), 56);
  addChild(m_labelCoinsBet);

  m_viewTimer = make<ViewTimer>(this, m_viewPlayer->mavPlayer);
  m_viewTimer->setPosition(kXMiddle, kYTotal);
  addChild(m_viewTimer);
}

void ViewHand::addTotal(double yCenter) {
  m_spriteTotalValue = viewHand_cpp::addLayer(this, yCenter);
  Ref<ImageX> holder = mkImage(tx("frames/number_holder"));
  m_labelTotalValue = mkLabel({}, KstyleText::B1->clone().centerXY().finish(), holder->width(), holder->height());
  m_spriteTotalValue->addChild(holder);
  m_spriteTotalValue->addChild(m_labelTotalValue);
  // The label has the holder's size. Aligning the pivot after both are added lets the scaleY tween
  // squeeze them about their common middle.
  m_spriteTotalValue->alignPivot();
  m_spriteTotalValue->setVisible(false);
}

void ViewHand::showCards() {
  subscribeVectorDetailed(mavHand->mvectorMavCard(), {this, &ViewHand::onCards}, true);
  if (!m_viewPlayer) return;
  auto showBet = [](ViewHand* view) { view->m_labelCoinsBet->setValue(view->mavHand->coinBet()); };
  subscribe(mavHand, mavHand->prop_coinBet, {this, showBet}, true);
  subscribe(mavHand, mavHand->prop_fActive, {this, &ViewHand::onActive}, true);
  // Subscribed without the immediate call that the others ask for, so a hand that is already
  // decided when it is shown does not play its result again.
  subscribe(mavHand, mavHand->prop_khandresult, {this, &ViewHand::onResult});
  // The time left decides the colour of the total while the hand is active.
  subscribe(m_viewPlayer->mavPlayer, m_viewPlayer->mavPlayer->prop_pctTimeout, {this, &ViewHand::showTotal});
}

// Cards

void ViewHand::onCards(MvectorOf_RO<MavCard>*, const MvectorList<MavCard>& added, const MvectorList<MavCard>& removed,
                       Kvecchange kvecchange) {
  for (MavCard* mavCard : removed) {
    auto found = std::ranges::find(m_rgviewCard, mavCard, [](ViewCard* view) { return view->mavCard.get(); });
    // This reference keeps the view alive after its entry is erased. The search has to succeed, so
    // a removed card must have been added through this method before.
    Ref<ViewCard> viewCard = *found;
    m_rgviewCard.erase(found);
    // A card that is removed alone stays visible until the view of another card replaces it.
    Ref<ViewCard>& leftBehind = m_viewPlayer ? m_viewPlayer->viewcardPlayersSplit : m_viewcardDealersBlank;
    takeAway(leftBehind);
    leftBehind = viewCard;
    // When several cards go at once, none is left lying for a later card to replace.
    if (removed.length() > 1) takeAway(leftBehind);
    if (m_viewPlayer) tweenVisiblityChange(m_spriteTotalValue, false, "scaleY");
  }
  for (MavCard* mavCard : added) {
    Ref<ViewCard> viewCard = m_rgviewCard.emplace_back(make<ViewCard>(this, mavCard));
    m_spriteCardsInHand->addChild(viewCard);
    // The exchange empties the member, so when several cards are added the first one alone takes
    // over from the blank.
    if (m_viewcardDealersBlank) viewCard->beLike(std::exchange(m_viewcardDealersBlank, nullptr).get());
    // True for cards that were in the hand at subscription, which are laid down at once.
    viewCard->follow(kvecchange == Kvecchange::SubscriptionFire);
  }
}

// Passes the card left behind by a split to this view. The seat's reference is cleared, so a
// second call finds nothing. It reads m_viewPlayer unchecked and is meant for a seat's hand.
void ViewHand::takeOverSplitCard(ViewCard* viewCard) {
  Ref<ViewCard> leftBehind = std::exchange(m_viewPlayer->viewcardPlayersSplit, nullptr);
  if (leftBehind && !leftBehind->fDisposed()) viewCard->beLike(leftBehind);
}

void ViewHand::fanCards(bool fTween) {
  // Counted now, although a tweened spread runs kDtickBeforeFan later: it arranges the cards that
  // were visible at the time of the call.
  auto ccard = int32_t(std::ranges::count_if(m_rgviewCard, [](ViewCard* view) { return view->fVisible(); }));
  fTween ? after(this, viewHand_cpp::kDtickBeforeFan, {this, &ViewHand::spread, ccard, true}) : spread(ccard, false);
}

// Spreads the cards. The more there are, the wider the fan is, and the more they are turned.
void ViewHand::spread(int32_t ccard, bool fTween) {
  using viewHand_cpp::kRadiusFan;
  // The list may have shrunk during the delay, hence the second bound. The visible cards are taken
  // to be the first ones in the list.
  for (int32_t icard = 0; icard < ccard && icard < std::ssize(m_rgviewCard); ++icard) {
    // Three cards get the offsets -1.5, 0 and 1.5. The outer ones are then 0.19 radians from the
    // top of the circle, about 150 units to each side. A single card is handled apart, since ccard
    // - 1 would be a zero divisor.
    double offset = ccard == 1 ? 0 : ccard * (double(icard) / (ccard - 1) - 0.5);
    double radOnCircle = offset * 0.04 * std::numbers::pi;
    Point at{kRadiusFan * std::sin(radOnCircle), -kRadiusFan * std::cos(radOnCircle)};
    // The turn grows with the count: with two cards it is half the angle on the circle, with four
    // the whole angle.
    m_rgviewCard[icard]->moveTo(at, radOnCircle * ccard / 4, fTween);
  }
}

void ViewHand::scaleCards() {
  int32_t chand = std::max(m_viewPlayer->mavPlayer->countHands(), 1);
  // A hand that is being played gets 0.5. Others shrink with the number of hands: 0.4 for one,
  // 0.35 for two, 0.25 for four.
  double scale = mavHand->fPlayable() ? 0.5 : 0.45 - 0.05 * chand;
  // The height follows the scale, so that the top of the fan hardly moves: 440 - 800 * 0.5 = 40
  // when played, 360 - 320 = 40 for one hand, 280 - 200 = 80 for four.
  double y = mavHand->fPlayable() ? 440 : chand == 1 ? 360 : 360 - 20 * chand;
  // Adding the hand to its own parent again brings it in front of its neighbours, so it must
  // already have a parent here.
  if (mavHand->fPlayable() || chand == 1) parent()->addChild(this);

  // An older tween that is still running would pull the same fields towards its own targets.
  if (m_tweenerScale) m_tweenerScale->dispose();
  m_tweenerScale = mkTweenerGroup(HelperAnimationTiming::dmillisCardDelay, &EasingSine::easeIn);
  m_tweenerScale->add(m_spriteCardsInHand)->tweenTo("scaleX", scale)->tweenTo("scaleY", scale)->tweenTo("y", y);
  // With one waiting hand this gives scale 1 and y 72, the values the constructor starts from.
  m_tweenerScale->add(m_spriteStamp)
      ->tweenTo("scaleX", 2.5 * scale)
      ->tweenTo("scaleY", 2.5 * scale)
      ->tweenTo("y", 60 + 12 * chand);
  m_tweenerScale->start();
}

// The total, and stamps

void ViewHand::updateTotalValue() {
  m_cardTotal = mavHand->getFlippedValue();
  showTotal();
  // A seat's total appears once its second card is visible, the dealer's from the first update on.
  bool fSeveral = m_rgviewCard.size() > 1 && m_rgviewCard[1]->fVisible();
  tweenVisiblityChange(m_spriteTotalValue, fSeveral || !m_viewPlayer, "scaleY");
  showStamp();
}

void ViewHand::showTotal() {
  using namespace viewHand_cpp;
  uint32_t color = kColorPlain;
  // An active hand must belong to a seat, because its colour is read from the seat's time.
  if (mavHand->fActive()) {
    double pct = m_viewPlayer->mavPlayer->pctTimeout();
    // 0.2 gives the warning colour and 0.1 the urgent one, but exactly 0 counts as active, not as
    // urgent.
    color = pct == 0 || pct >= 0.3 ? kColorActive : pct < 0.15 ? kColorUrgent : kColorWarning;
  }
  // This runs at each change of the time, so the style is cloned only when the colour differs.
  if (color != m_labelTotalValue->styleText()->color()) {
    m_labelTotalValue->setStyleText(m_labelTotalValue->styleText()->clone().color(color).finish());
  }
  m_labelTotalValue->setSt(FS(text(m_cardTotal)));
}

void ViewHand::showStamp() {
  if (m_fStamped || mavHand->khandresult() != Khandresult::None) return;
  // Set before the tests so that each of them can simply return. If none applies it is reset
  // below, and a later total may still be stamped.
  m_fStamped = true;
  if (m_cardTotal == kTwentyOne && mavHand->fBlackjack()) return playIn(m_spriteStamp, "blackjack", "Blackjack_anim");
  if (m_cardTotal == kTwentyOne) return playIn(m_spriteStamp, "twentyone", "Twentyone_anim");
  if (m_cardTotal > kTwentyOne) return playIn(m_spriteStamp, "bust", "Bust_anim");
  // Waits until the shown total equals the full one, so the stamp does not come before the last
  // card is turned up. Totals of 21 and above have been dealt with already.
  if (mavHand->fDoubledDown() && m_cardTotal == mavHand->totalValue()) {
    return playIn(m_spriteStamp, "double", "Double_anim");
  }
  m_fStamped = false;
}

void ViewHand::playIn(Container* layer, std::string_view stFolder, const std::string& stArmature) {
  Ref<SpriteArmature> armature = mkSpriteArmature(tx(text("animations/", stFolder)), stArmature, "on");
  layer->addChild(armature);
  armature->play(this, "on");
}

// A seat's hand

void ViewHand::onActive() {
  // The highlight marks the user's own hand, while the timer shows on whichever hand is being
  // played.
  tweenVisiblityChange(m_imageActiveHand, mavHand->fPlayable() && m_viewPlayer->mavPlayer->fMine(), "alpha");
  tweenVisiblityChange(m_viewTimer, mavHand->fPlayable(), "scaleX");
  showTotal();
  scaleCards();
}

void ViewHand::onResult() {
  parent()->addChild(this);
  // The stamp makes way for the result's animation.
  m_spriteStamp->removeChildren(true);
  m_viewTimer->show(false);
  switch (mavHand->khandresult()) {
    case Khandresult::PlayerBlackjack:
    case Khandresult::PlayerWin:
      playIn(m_spriteResult, "win", "Win_anim");
      if (mavHand->fMeWon()) celebrate();
      break;
    case Khandresult::Push:
      playIn(m_spriteResult, "push", "Push_anim");
      break;
    default:
      playIn(m_spriteResult, "lose", "Lose_anim");
      // Losing with 20 or after doubling down counts as a strong result and gets the large
      // reaction.
      m_viewPlayer->animate(viewHand_cpp::reactionOf("bad", mavHand->totalValue() == 20 || mavHand->fDoubledDown()));
  }
}

// Celebrates a win. The coins are sent by the seat's view, since they still fly when the hand has gone.
void ViewHand::celebrate() {
  using namespace viewHand_cpp;
  // The bet's place is converted to the seat view's coordinates, since the beam belongs to that
  // view.
  Point from = matrixTo(m_viewPlayer).apply(Point{kXMiddle, kYBet});
  m_viewPlayer->beamCoins(from, kDtickCoinbeam);
  bool fBlackjack = mavHand->khandresult() == Khandresult::PlayerBlackjack;
  bool fBig = fBlackjack || mavHand->fDoubledDown();
  m_viewPlayer->animate(reactionOf("good", fBig));
  if (!fBig) return;
  // The bet is taken off what comes back, so that the gain alone is announced.
  double coins = double(coinsReturned(mavHand->khandresult(), int64_t(mavHand->coinBet()))) - mavHand->coinBet();
  viewRoom->addBigWin(coins, fBlackjack);
}

// Showing and hiding

void ViewHand::tweenVisiblityChange(DisplayObject* dob, bool fVisible, const char* stField) {
  Ref<Tweener>& tweenerHide = m_mp_dob_tweenerHide[dob];
  // An object that is fading out is still visible but counts as hidden. A request to show it again
  // is therefore carried out, and a second request to hide it is ignored.
  bool fHiding = tweenerHide && !tweenerHide->fDisposed();
  if (fVisible == (dob->fVisible() && !fHiding)) return;
  // Otherwise the completion of the old tween would hide the object that is about to be shown.
  if (fHiding) tweenerHide->dispose();
  if (fVisible) {
    setShown(dob, true);
    mkTweener(dob, viewHand_cpp::kDtickShow, &EasingSine::easeIn)->tweenFromTo(stField, 0.01, 1)->start();
  } else {
    tweenerHide = mkTweener(dob, viewHand_cpp::kDtickShow, &EasingSine::easeOut);
    tweenerHide->tweenFromTo(stField, 1, 0.01)->setComplete({this, &ViewHand::setShown, dob, false})->start();
  }
}

void ViewHand::setShown(DisplayObject* dob, bool fShown) {
  // The timer is switched through its own show method, everything else by plain visibility.
  dob == m_viewTimer ? m_viewTimer->show(fShown) : dob->setVisible(fShown);
}

}  // namespace blackjack::second
