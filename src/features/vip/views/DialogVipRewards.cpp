/*
 * Shows the player's cash back in one of two forms: a small dialog with the amount and the days
 * until payout, or a large one in which pending coins are collected. The size and title are fixed
 * at construction, but the content waits for the mav's fReady. When collecting, the button starts
 * the mav's request, and the mav's properties then drive the button, the error notice and the
 * celebration that closes the dialog.
 */
#include "features/vip/views/DialogVipRewards.h"

#include <optional>

#include "app/currency_display/ViewPlayerMoney.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/Button.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/mascots/SpriteMascot.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/vip/mavs/MavVipRewards.h"
#include "gamekit/effects/Celebration.h"
#include "platform/glaze/Shapes.h"

namespace vip {
namespace dialogVipRewards_cpp {

using Text = KstyleTextDialog;

// 99,999,999 is still written in full; from 100,000,000 on the amount is abbreviated.
Ref<StyleText> styleCoins(double coins) {
  return coins > 99'999'999 ? Text::BIG_MONEY_INTEGER_WHITE_ABBREVIATE.ref() : Text::BIG_MONEY_INTEGER_WHITE.ref();
}

}  // namespace dialogVipRewards_cpp

// fBonusReady is constant and known before fReady, so it can choose the frame here, and it matches
// the face that build() chooses later.
DialogVipRewards::DialogVipRewards(Autocleaner* owner, MavVipRewards* mav)
    : DialogOnboard(owner, mav, KstyleDialog::Standard,
                    mav->fBonusReady ? KstyleTextDialog::LARGE_DIALOG_WIDTH : KstyleTextDialog::MEDIUM_DIALOG_WIDTH,
                    mav->fBonusReady ? KstyleTextDialog::LARGE_DIALOG_HEIGHT : KstyleTextDialog::SMALL_DIALOG_HEIGHT,
                    mav->fBonusReady ? LS("qy.viprewards.title_rewards_ready") : LS("qy.viprewards.title")),
      m_mav(mav) {
  ViewPlayerMeMoney::addToDialog(this, true, false);
  // With pending coins the mav is ready within its own constructor, before this subscription, so
  // the present state has to be passed too.
  subscribe(mav, mav->prop_fReady, {this, &DialogVipRewards::build}, mav->fReady());
}

void DialogVipRewards::build() {
  // build() may run while the constructor is still at work, so closing is put off with a delay of
  // 0 instead of being done here.
  if (!m_mav->fShowDialog) return after(this, 0, {this, &DialogVipRewards::close});
  m_mav->fBonusReady ? buildCashingInFace() : buildRewardsFace();
  addHelpButton(
      {this, &DialogVipRewards::tell, LS("qy.viprewards.help_title.get_paid_to_play"), LS("qy.viprewards.help_body")});
}

void DialogVipRewards::buildRewardsFace() {
  using namespace dialogVipRewards_cpp;
  constexpr double kHeightBand = 350, kXText = 1300;
  Container* content = spriteContent();
  content->addChild(mkQuad(widthContent(), kHeightBand, Text::COLOR_WHITE, 0.1));

  // Both values are missing if the server hasn't answered. The time then reads as unknown and the
  // line with the coins is left out.
  std::optional<int32_t> cday = m_mav->daysLeftUntilNextBonus;
  FString stWhen = !cday        ? LS("qy.viprewards.unknown")
                   : *cday == 1 ? LS("qy.viprewards.in_one_day")
                                : LS("qy.viprewards.in_x_days", *cday);
  Rglayp lines{mkLabel(stWhen, Text::INTERACTIVE_TEXT_WHITE)};
  if (m_mav->coinsReward) lines.push_back(mkLabelCoin(*m_mav->coinsReward, styleCoins(*m_mav->coinsReward)));
  // The lines are centred in the band, at 350 / 2 = 175, and then moved as a column to x = 1300,
  // to the right of the card.
  Layr::listV(Krefpt::Center, kHeightBand / 2, lines, content);
  Layr::centerX(kXText, lines);

  Ref<ImageX> card = Put::at(content, mkImage("features/upgrade_vip_dialogs/icons/vip_card"), {-30, 40});
  card->setScale(0.9);
  card->setRotation(-0.16);
  Put::at(content, mkLabel(LS("qy.viprewards.as_long_as_you"), Text::BODY_LARGE_WHITE, widthContent() - 80),
          {40, kHeightBand + 100});
  addConfirmButton(LS("qy.button.ok"));
}

void DialogVipRewards::buildCashingInFace() {
  using namespace dialogVipRewards_cpp;
  constexpr double kXMiddle = 1650, kYAmount = 150, kYCard = 640, kYText = 1200;
  Container* content = spriteContent();
  // The glow is added before the card, so it shines from behind it.
  Ref<ImageX> glow = mkImage("features/upgrade_vip_dialogs/frames/payout/blur");
  glow->setScale(2);
  Put::center(content, glow, {kXMiddle, kYCard})->setTouchable(false);
  Put::center(content, mkImage("features/upgrade_vip_dialogs/frames/payout/card"), {kXMiddle, kYCard});

  // Reading coinsReward without a test relies on fBonusReady, for which the mav's constructor sets
  // it. The 40 is the gap between the two labels.
  Rglayp amount{mkLabel(LS("qy.viprewards.collect", 0), Text::BIG_MONEY_INTEGER_WHITE), 40,
                mkLabelCoin(*m_mav->coinsReward, styleCoins(*m_mav->coinsReward))};
  Layr::listH(Krefpt::Center, kXMiddle, amount, content);
  Layr::centerY(kYAmount, amount);
  Put::center(
      content,
      mkLabel(LS("qy.viprewards.as_a_vip_you_get_coin"), Text::BODY_LARGE_WHITE->clone().centerX().finish(), 1200),
      {kXMiddle, kYText});
  Put::at(content, mkMascot(KstyleMascot::PelloraHappy, 1.15, true), {620, 680});

  // The press only starts the request; the dialog is closed by onCollected() after the
  // celebration.
  Button* collect =
      addConfirmButton(LS("qy.button.collect"), false, {m_mav.get(), &MavVipRewards::command_giveVipReward});
  // The button is off while collecting. A failure clears fCollecting and turns it on again,
  // whereas a success leaves it off during the celebration.
  subscribe(
      m_mav, m_mav->prop_fCollecting,
      {collect, [](Button* button, MavVipRewards* mav) { button->setEnabled(!mav->fCollecting()); }, m_mav.get()});
  subscribe(m_mav, m_mav->prop_kserror, {this, &DialogVipRewards::onKserror});
  subscribe(m_mav, m_mav->prop_fCloseDialogSuccess, {this, &DialogVipRewards::onCollected});
}

// Shows a notice, raised if necessary so that it doesn't cover the mascot's face.
void DialogVipRewards::tell(const FString& stTitle, const FString& stMessage) {
  showNotice(stTitle, stMessage, m_mav->fBonusReady ? 320 : 0);
}

void DialogVipRewards::onKserror() {
  // Each new attempt resets kserror to empty, which is a change too, so only an actual error
  // raises the notice.
  if (m_mav->kserror()) tell(LS("qy.viprewards.error_title_unexpected"), LS("qy.viprewards.error_body_unexpected"));
}

// Shows the thanks once the player has seen his coins count up.
void DialogVipRewards::onCollected() {
  using gamekit::Celebration;
  auto sign = make<Celebration>(this, Celebration::Size::Big, LS("qy.viprewards.collected"), *m_mav->coinsReward,
                                Celebration::Options());
  Put::at(spriteContent(), sign, {widthContent() / 2, heightContent() / 2});
  // The delay equals the time for which a sign of this size is shown, so the two sizes must be
  // changed together.
  after(this, Celebration::dtickShown(Celebration::Size::Big), {this, &DialogVipRewards::close});
}

}  // namespace vip
