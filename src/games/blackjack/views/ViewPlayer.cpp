/*
 * Shows one seat and follows its MavPlayer: hands, insurance, betting time and, if asked, the
 * avatar with its name. onHands keeps m_rgviewHand in the order of the model's hands, because
 * placeOfHand computes a position from the index and the number of hands. When a hand is added,
 * each hand is moved and resized to make room. The avatar may be disposed before the view, so the
 * methods that animate it check that first. When the userid becomes 0, the view removes itself.
 */
#include "games/blackjack/views/ViewPlayer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "core/helpers/PRandom.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/particles/ParticleHelper.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "games/blackjack/mavs/MavGameState.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "games/blackjack/model/Layout2.h"
#include "games/blackjack/views/AvatarReactions.h"
#include "games/blackjack/views/ViewCard.h"
#include "games/blackjack/views/ViewHand.h"
#include "games/blackjack/views/ViewRoomBlackjack2.h"
#include "games/blackjack/views/ViewTimer.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/tweening/Tweener.h"

namespace blackjack::second {

namespace viewPlayer_cpp {

// How far the view's origin is below the seat's middle. The origin is the top of the avatar's head.
constexpr double kDyOrigin = 320;
// Heights are measured from the view's origin, so negative ones are above the avatar's head and
// the name is below it.
constexpr double kYTimer = -280, kYName = 360, kYInsurance = -500, kScaleAvatar = 2.2;
constexpr int32_t kDtickFade = 300, kDtickBeforeTimer = 500, kDtickPose = 10'000, kDtickBurst = 1500;
constexpr const char* kSplitParticle = "particles/bj_split_part";

}  // namespace viewPlayer_cpp

// Adding the hands before the avatar draws them behind it. A seat made without fShowAvatar still
// holds the avatar, so its hands can make the shared avatar react.
ViewPlayer::ViewPlayer(ViewRoomBlackjack2* viewRoom, Point pointSeat, MavPlayer* mavPlayer, ViewAvatar* avatar,
                       bool fShowAvatar)
    : SpriteView(viewRoom), mavPlayer(mavPlayer), avatar(avatar), m_viewRoom(viewRoom) {
  setPosition(pointSeat.x, pointSeat.y + viewPlayer_cpp::kDyOrigin);
  addChild(m_spriteHands);
  m_particles = make<ParticleHelper>(this, txman());
  // The timer exists at multiplayer tables alone, which is why onStatus, which uses it unchecked,
  // is subscribed here and not below.
  if (mavPlayer->mavGameState->fMultiplayer) {
    addChild(m_viewTimer = make<ViewTimer>(this, mavPlayer, tx("icons/coin_big")));
    m_viewTimer->setY(viewPlayer_cpp::kYTimer);
    subscribe(mavPlayer, mavPlayer->prop_kplayerstatus, {this, &ViewPlayer::onStatus}, true);
  }
  if (fShowAvatar) addAvatar();
  subscribe(mavPlayer, mavPlayer->prop_userid, {this, &ViewPlayer::onUserid});
  subscribe(mavPlayer, mavPlayer->prop_coinInsurance, {this, &ViewPlayer::onInsurance});
  // The insurance coin goes as soon as the seat's activity changes, whatever became of the bet.
  subscribe(mavPlayer, mavPlayer->prop_fActive, {this, &ViewPlayer::clearInsurance});
  subscribeVectorDetailed(mavPlayer->mvectorMavHand(), {this, &ViewPlayer::onHands}, true);
}

void ViewPlayer::onDispose() {
  m_particles->dispose();
  viewcardPlayersSplit = nullptr;
  SpriteView::onDispose();
}

// The avatar on the seat

void ViewPlayer::addAvatar() {
  using namespace viewPlayer_cpp;
  avatar->setScale(kScaleAvatar);
  addChild(avatar);
  // The next pose comes after 10000 to 19999 ticks. The random part keeps the avatars at a table
  // from moving in step.
  m_timerShiftPose.start(kDtickPose + randomIndex(kDtickPose), {this, &ViewPlayer::shiftPose});

  m_labelName = mkLabelString("", StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).finish());
  m_labelName->setFilter(mkFilter(glaze::Filter::glow(0, 5, 5, 0.4)));
  m_labelName->setY(kYName);
  m_labelName->setTouchable(false);
  addChild(m_labelName);
  server::Player* player = avatar->mav()->player();
  subscribe(player, player->prop_name, {this, &ViewPlayer::onName}, true);
}

void ViewPlayer::shiftPose() {
  using viewPlayer_cpp::kDtickPose;
  // Returning without a new start ends the chain of timers.
  if (avatar->fDisposed()) return;
  avatar->stopWalkAnimation();
  m_timerShiftPose.start(kDtickPose + randomIndex(kDtickPose), {this, &ViewPlayer::shiftPose});
}

void ViewPlayer::onName() {
  m_labelName->setSt(avatar->mav()->player()->name());
  // The width depends on the text, so the label is centred again after each change.
  Layr::centerX(0, m_labelName);
}

void ViewPlayer::animate(const std::string& stAnimation) {
  if (!stAnimation.empty() && !avatar->fDisposed()) avatar->startAnimation(urlReaction(*avatar, stAnimation));
}

// Removes the view when the player has left. His avatar goes back to the room, which lets it fade.
void ViewPlayer::onUserid() {
  if (mavPlayer->userid()) return;
  // This has to happen before the view is removed, or the avatar would be disposed along with the
  // view's children. A seat that does not show the shared avatar leaves it where it is.
  if (avatar->parent() == this) HelperDob::moveToParent(avatar, parent());
  removeFromParent(true);
}

// Coins

void ViewPlayer::onStatus() {
  using namespace viewPlayer_cpp;
  // A fade that is still waiting or running would otherwise complete later and call show with the
  // old state.
  if (m_tweenerViewTimer) m_tweenerViewTimer->dispose();
  bool fBet = mavPlayer->fBetAvailable();
  if (!fBet && !m_viewTimer->fVisible()) return;
  if (fBet) {
    // Without this the timer would stand at full strength during the delay before the fade.
    m_viewTimer->setAlpha(0);
    m_viewTimer->show(true);
  }
  m_tweenerViewTimer = mkTweener(m_viewTimer, kDtickFade, fBet ? &EasingSine::easeIn : &EasingSine::easeOut);
  // The bool serves as the target: 1 fades in, 0 fades out. On completion show gets the same
  // value, which hides the timer after a fade out.
  m_tweenerViewTimer->tweenTo("alpha", fBet)
      ->setDelay(kDtickBeforeTimer)
      ->setComplete({m_viewTimer.get(), &ViewTimer::show, fBet})
      ->start();
}

void ViewPlayer::onInsurance() {
  // The old coin goes first, so a changed amount never leaves two on the seat, and an amount of 0
  // leaves none.
  clearInsurance();
  if (mavPlayer->coinInsurance() <= 0) return;
  m_imageInsuranceCoins = mkImage(tx("icons/coin_small"));
  m_imageInsuranceCoins->setY(viewPlayer_cpp::kYInsurance);
  Layr::centerX(0, m_imageInsuranceCoins, this);
  fadeIn(m_imageInsuranceCoins, viewPlayer_cpp::kDtickFade);
}

void ViewPlayer::clearInsurance() {
  // Emptying the member at once means that a second call during the fade finds nothing to fade.
  if (Ref<DisplayObject> coin = std::exchange(m_imageInsuranceCoins, nullptr)) {
    fadeOut(coin, viewPlayer_cpp::kDtickFade, {coin.get(), &DisplayObject::removeFromParent, true});
  }
}

void ViewPlayer::beamCoins(Point from, int32_t dtick) {
  make<Coinbeam>(this, this, from.x, from.y)->startFor(dtick);
}

// Hands

void ViewPlayer::onHands(MvectorOf_RO<MavHand>* hands, const MvectorList<MavHand>& added,
                         const MvectorList<MavHand>& removed, Kvecchange kvecchange) {
  for (MavHand* mavHand : removed) {
    // The view leaves the list now, so that indexes match the model again, but stays on display
    // until its fade is over.
    auto found = std::ranges::find(m_rgviewHand, mavHand, [](ViewHand* view) { return view->mavHand.get(); });
    fadeOut(*found, viewPlayer_cpp::kDtickFade, {found->get(), &DisplayObject::removeFromParent, true});
    m_rgviewHand.erase(found);
  }
  // After a mere removal the remaining hands keep their places and sizes.
  if (added.length() == 0) return;

  for (MavHand* mavHand : added) {
    int32_t ihand = hands->indexOf(mavHand);
    auto viewHand = make<ViewHand>(this, m_viewRoom, mavHand, this);
    // Inserting at the model's index keeps both lists parallel. It relies on the added hands
    // coming in ascending order.
    m_rgviewHand.insert(m_rgviewHand.begin() + ihand, viewHand);
    // The hand needs its parent before showCards, which leads to scaleCards at once, and that
    // reads parent().
    m_spriteHands->addChild(viewHand);
    Point at = placeOfHand(ihand);
    viewHand->setPosition(at.x, at.y);
    viewHand->showCards();
    // The first hand and those present at subscription did not come from a split that the player
    // has just seen, so they get no burst.
    if (ihand == 0 || kvecchange == Kvecchange::SubscriptionFire) continue;
    Point before{m_rgviewHand[ihand - 1]->x(), m_rgviewHand[ihand - 1]->y()};
    // Positions are upper left corners, so half a width is added to reach the middle. For a first
    // split, (-115, -320) and (35, -300) average to (-40, -310), and the burst is at (75, -310).
    Point between = (before + at) * 0.5 + Point{ViewHand::kWidth / 2, 0};
    m_particles->loadParticle(tx(viewPlayer_cpp::kSplitParticle), {this, &ViewPlayer::burst, between});
  }
  // The arc and the card size depend on the number of hands, so the older hands have to follow
  // too.
  for (int32_t ihand = 0; ihand < std::ssize(m_rgviewHand); ++ihand) {
    Point at = placeOfHand(ihand);
    mkTweener(m_rgviewHand[ihand], HelperAnimationTiming::dmillisCardDelay, &EasingSine::easeIn)
        ->tweenTo("x", at.x)
        ->tweenTo("y", at.y)
        ->start();
    m_rgviewHand[ihand]->scaleCards();
  }
}

// The upper left corner of a hand. Hands are arranged on an arc above the avatar.
Point ViewPlayer::placeOfHand(int32_t ihand) const {
  int32_t chand = mavPlayer->countHands();
  // A single hand is centred above the head. It is handled apart because chand - 1 is the divisor
  // below.
  if (chand == 1) return {-ViewHand::kWidth / 2, -320};
  // The angles run evenly from -90 to 90 degrees. Three hands get the corners (-265, -300), (-115,
  // -620) and (35, -300).
  double rad = std::numbers::pi * (double(ihand) / (chand - 1) - 0.5);
  // Of four hands the inner two are at -30 and 30 degrees, 150 units apart, less than a hand's
  // width of 230. The shift makes it 210.
  double dxApart = chand == 4 && ihand == 1 ? -30 : chand == 4 && ihand == 2 ? 30 : 0;
  return {150 * std::sin(rad) - ViewHand::kWidth / 2 + dxApart, -320 * std::cos(rad) - 300};
}

void ViewPlayer::burst(Point at) {
  std::string stName = tx(viewPlayer_cpp::kSplitParticle);
  glaze::ParticleSystem* particles = m_particles->startParticle(stName);
  // No particle system may be available, in which case the split simply has no burst.
  if (!particles) return;
  particles->setLife(1);
  particles->start(0.1);
  particles->setPosition(at.x, at.y);
  m_spriteHands->addChild(particles);
  // The particle is disposed under the same name with which it was started.
  m_timerBurst.start(viewPlayer_cpp::kDtickBurst, {m_particles.get(), &ParticleHelper::disposeParticle, stName});
}

}  // namespace blackjack::second
