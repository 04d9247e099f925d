/*
 * Builds the dealer's side of the classic table and the two boxes that ask about insurance and
 * splitting. The boxes share helpers for their frame and their Yes and No buttons, and pass the
 * answer to the callback they were given; they don't hide themselves on an answer. The dealer's
 * figure runs as a cycle: an animation ends in idling, and in the hula theme idling leads after a
 * random pause to a small movement, which ends in idling again.
 */
#include "games/blackjack/views/game/DealerInterface.h"

#include <algorithm>

#include "core/helpers/PRandom.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/blackjack/SoundBlackjack.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"

namespace blackjack::classic {

namespace dealerInterface_cpp {

constexpr Rect kRectInsurance{-530, -275, 1060, 510}, kRectSplit{-195, -125, 390, 220};
constexpr int32_t kDtickIdle = 9000;

// Applies the layout to the object before it joins the parent; objects added later are drawn over
// earlier ones.
void addAt(Container* parent, const Ref<DisplayObject>& dob, const DisplayLayout& layout) {
  layout.build(dob);
  parent->addChild(dob);
}

// Must be called before the box's other contents are added, or the frame would cover them. It also
// hides the box, which its owner has to show.
void addFrame(SpriteView* popup, const Rect& rect) {
  Ref<SpriteSlice> frame =
      popup->mkSlice(BlackjackAssets::txShared("frames/split_bg"), Slice9(35, 35, 35, 35), rect.width, rect.height);
  frame->setPosition(rect.x, rect.y);
  popup->addChild(frame);
  popup->setVisible(false);
}

// The button may be drawn smaller than it is made. On a phone its letters make up for that.
void addAnswer(SpriteView* popup, std::string_view stTextures, const Ref<StyleText>& style, bool fYes,
               const Answered& answered, const DisplayLayout& layout) {
  // Dividing by the scale cancels the button's shrinking: with a least size of 30 and a scale of
  // 0.5 the caption is made at 60 and seen at 30. A style that is already larger keeps its size.
  double size = std::max(style->size(), leastLetters() / layout.scale);
  auto answer = [](SpriteView*, const Answered& answered, bool fYes) { answered(fYes); };
  Ref<Label> caption =
      popup->mkLabel(LS(fYes ? "qy.blackjack.yes" : "qy.blackjack.no"), style->clone().size(size).finish());
  addAt(popup, mkGlazeButton(popup, stTextures, {popup, answer, answered, fYes}, caption), layout);
}

}  // namespace dealerInterface_cpp

using Layout = BlackjackLayout;
using Styles = BlackjackTFHelper;

InsurancePopup::InsurancePopup(Autocleaner* owner, const Answered& answered) : SpriteView(owner) {
  using namespace dealerInterface_cpp;
  addFrame(this, kRectInsurance);
  double width = kRectInsurance.width - 80;
  addAt(this, mkLabel(LS("qy.blackjack.insurance"), Styles::INS_TITLE), Layout::INSURANCE_WINDOW_TITLE);
  addAt(this, mkQuad(width, 4, 0xD8A548), Layout::INSURANCE_WINDOW_DIVIDER);
  double yOffer = Layout::INSURANCE_WINDOW_BODY.y;
  // The box is 132 high and starts 66 above the layout's y, so the offer is centred on that y. The
  // amount below does the same with 70 and 35.
  HelperDob::addFitted(
      this, mkLabel(LS("qy.blackjack.insuranceOffer"), Styles::HELP_DIALOG->clone().centerX().finish(), width).get(),
      {-width / 2, yOffer - 66, width, 132});
  m_labelAmount = make<LabelWinnings>(this, txman(), Styles::LG_NUM_WHITE->clone().size(60).finish(),
                                      Rect{-width / 2, Layout::INSURANCE_WINDOW_AMOUNT.y - 35, width, 70},
                                      LabelWinnings::txnameCoin(60), 60);
  addChild(m_labelAmount);
  addAnswer(this, "btn_gold", Styles::DIALOG_BUTTON, true, answered, Layout::INSURANCE_WINDOW_YES);
  addAnswer(this, "btn_gold", Styles::DIALOG_BUTTON, false, answered, Layout::INSURANCE_WINDOW_NO);
}

void InsurancePopup::setInsuranceAmount(int32_t amount) {
  m_labelAmount->setValue(amount);
}

SplitPopup::SplitPopup(Autocleaner* owner, const Answered& answered) : SpriteView(owner) {
  using namespace dealerInterface_cpp;
  addFrame(this, kRectSplit);
  addAt(this, mkLabel(LS("qy.blackjack.splitQuestion"), Styles::INS_TITLE), {0, -68});
  addAnswer(this, "answer", Styles::DIALOG_BUTTON_SM, true, answered, Layout::SPLIT_WINDOW_YES);
  addAnswer(this, "answer", Styles::DIALOG_BUTTON_SM, false, answered, Layout::SPLIT_WINDOW_NO);
}

// The idle loop starts right away, so the figure is never without a pose after construction.
DealerAnimations::DealerAnimations(Autocleaner* owner, const BlackjackAssets& assets, Sounds* sounds)
    : SpriteView(owner), m_sounds(sounds), m_fHula(assets.fHula()) {
  addChild(m_figure = mkSpriteArmature(assets.txTheme("animations/dealer_animations"), "dealer"));
  setTouchable(false);
  idle();
}

// Stops what is running first, so that neither the idle timer nor the end of an earlier animation
// breaks into the new one. When the new one ends, idle() takes over.
void DealerAnimations::setAnimation(const std::string& stAnimation) {
  stopAnimation();
  m_playing = m_figure->play(this, stAnimation, {this, &DealerAnimations::idle});
}

// Leaves the figure still and the timer off. Idling doesn't resume by itself; it takes another
// setAnimation() that plays to its end.
void DealerAnimations::stopAnimation() {
  m_timerIdle.cancel();
  if (m_playing) m_playing->cancel();
  m_figure->stop();
}

void DealerAnimations::idle() {
  using dealerInterface_cpp::kDtickIdle;
  m_figure->playLoop("idle");
  // The random part spreads the pauses from 9000 ticks to just under twice that, so the movements
  // don't come at a steady beat. Other themes just loop.
  if (m_fHula) m_timerIdle.start(kDtickIdle + randomIndex(kDtickIdle), {this, &DealerAnimations::passTime});
}

// One random choice picks both the sound and the animation, which keeps the two matched. Going
// through setAnimation() brings the figure back to idle(), which sets the timer again.
void DealerAnimations::passTime() {
  bool fHair = randomIndex(2);
  m_sounds->play(fHair ? SoundBlackjack::ksoundHulaHairBlow : SoundBlackjack::ksoundHulaShift);
  setAnimation(fHair ? "preen" : "sway");
}

DealerInterface::DealerInterface(Autocleaner* owner, const BlackjackAssets& assets, Sounds* sounds)
    : SpriteView(owner), dealer(make<DealerAnimations>(this, assets, sounds)) {
  using dealerInterface_cpp::addAt;
  // The figure's layout is relative to the dealer's, so the two points are added to get a place in
  // the room's units.
  Point foot = Layout::DEALER.at() + Layout::DEALER_FIGURE.at();
  dealer->setPosition(foot.x, foot.y);
  addChild(dealer);
  Layout::DEALER_HAND.build(cardHolder, false);
  addChild(cardHolder);
  // Panel and caption share one layout; the panel goes in first so that the caption lies on top.
  addAt(this, mkImage(BlackjackAssets::txShared("frames/player_panel")), Layout::DEALER_LABEL);
  addAt(this, mkLabel(LS("qy.blackjack.dealer"), Styles::MED_ALT), Layout::DEALER_LABEL);
  // Lets touches pass by the whole dealer's side, cards included.
  setTouchable(false);
}

}  // namespace blackjack::classic
