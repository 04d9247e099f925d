#include "features/vip/views/DialogVipUpsell.h"

#include <numbers>

#include "app/currency_display/ViewPlayerMoney.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/currency/LabelCurrency.h"
#include "display/dialogs/StyleDialog.h"
#include "display/helper/ImageHelper.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/mascots/SpriteMascot.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/vip/mavs/MavVipUpsell.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/localization/Klocale.h"
#include "services/tweening/Tweener.h"

namespace vip {
namespace dialogVipUpsell_cpp {

using Text = KstyleTextDialog;

constexpr int32_t kDtickTurn = 30'000;

Ref<StyleDialog> style(bool fVip) {
  if (!fVip) return KstyleDialog::Standard;
  return KstyleDialog::Standard->clone()
      .txnameBackground("features/upgrade_vip_dialogs/frames/standard_dlg_elite_custom")
      .sliceBackground(Slice9(64, 64, 64, 64))
      .finish();
}

}  // namespace dialogVipUpsell_cpp

DialogVipUpsell::DialogVipUpsell(Autocleaner* owner, MavVipUpsell* mav)
    : DialogOnboard(owner, mav, dialogVipUpsell_cpp::style(mav->fVip), KstyleTextDialog::MEDIUM_DIALOG_WIDTH,
                    KstyleTextDialog::MEDIUM_DIALOG_HEIGHT, {}),
      m_mav(mav) {
  subscribe(mav, mav->prop_stError, {this, &DialogVipUpsell::onError});
  subscribe(mav, mav->prop_fReady, {this, &DialogVipUpsell::build}, mav->fReady());
}

void DialogVipUpsell::onDispose() {
  m_particles->dispose();
  DialogOnboard::onDispose();
}

// Makes a texture's name, with the offered membership between the two parts.
std::string DialogVipUpsell::txname(std::string_view stBefore, std::string_view stAfter) const {
  return text("features/upgrade_vip_dialogs/", stBefore, m_mav->fVip ? "elite" : "vip", stAfter);
}

void DialogVipUpsell::build() {
  buildBackground();
  m_mav->fUpsellCharm ? buildCharmFace() : buildCoinFace();
  Put::at(spriteContent(), mkMascot(m_mav->fVip ? KstyleMascot::PelloraGold : KstyleMascot::PelloraSilver), {-80, 440});
  addConfirmButton(LS("qy.button.upgrade"), true, {m_mav.get(), &MavVipUpsell::command_upgrade});
  addHelpButton({this, &DialogVipUpsell::showHelp});
  ViewPlayerMeMoney::addToDialog(this, true, false);
}

void DialogVipUpsell::buildBackground() {
  using namespace dialogVipUpsell_cpp;
  m_background = Put::at(spriteContent(), make<Container>(), {});
  m_background->setTouchable(false);
  m_background->setClipRect(Rect{-style()->marginLeft(), -style()->marginTop(), width() - 30, height() - 30});

  Ref<Container> burst = Put::at(m_background, make<Container>(), {widthContent() / 2, 240});
  for (int iquarter = 0; iquarter < 4; ++iquarter) {
    Put::at(burst, mkImage(txname("icons/", "_upsell_burst_quarter")), {})
        ->setRotation(iquarter * std::numbers::pi / 2);
  }
  burst->setScale(3);
  mkTweener(burst, kDtickTurn)->tweenTo("rotation", 2 * std::numbers::pi)->setCountPlayback(0)->start();

  std::vector rgtxname{txname("particles/shimmer_", "_a")};
  if (m_mav->fVip) rgtxname.push_back(txname("particles/shimmer_", "_b"));
  m_particles->loadParticles(rgtxname, {this, &DialogVipUpsell::startParticles, rgtxname});
}

void DialogVipUpsell::startParticles(const std::vector<std::string>& rgtxname) {
  for (const std::string& txnameEffect : rgtxname) {
    Put::at(m_background, Ref<DisplayObject>(m_particles->startParticle(txnameEffect)), {1050, 550});
  }
}

void DialogVipUpsell::buildCoinFace() {
  using namespace dialogVipUpsell_cpp;
  setStTitle(LS("qy.vipupsell_coin.title"));
  Ref<DisplayObject> coins;
  if (m_mav->coinsReward > 0) {
    coins = mkLabelCoin(m_mav->coinsReward, Text::EXTRA_BIG_MONEY_INTEGER_YELLOW);
    HelperDob::shrinkToFit(coins, 1100, -1);
  }
  addLines({mkLabel(LS("qy.vipupsell_coin.eigible_for"), Text::INTERACTIVE_TEXT_WHITE), 20, coins, 10,
            mkLabel(LS("qy.vipupsell_coin.cashback"), Text::DIALOG_HEADER_WHITE_CENTERED), 20,
            mkLabel(LS("qy.vipupsell_coin.when_you"), Text::INTERACTIVE_TEXT_WHITE), 100, mkTierTitle()},
           300);
  Put::center(spriteContent(),
              mkLabel(LS("qy.vipupsell_coin.cashback_coins"), Text::BODY_MEDIUM_WHITE_CENTERED_ALPHA, 1200),
              {widthContent() / 2, heightContent() + 150});
}

void DialogVipUpsell::buildCharmFace() {
  using namespace dialogVipUpsell_cpp;
  setStTitle(LS("qy.vipupsell_charm.title_"));
  addLines(
      {CharmsHelper::mkCharm(txman(), m_mav->urlCharm), mkLabel(m_mav->nameCharm, Text::INTERACTIVE_TEXT_YELLOW), 70,
       mkLabel(LS("qy.vipupsell_charm.act_now"), Text::INTERACTIVE_TEXT_WHITE->clone().centerX().finish(),
               widthContent() / 2),
       70, mkTierTitle()},
      60);
}

void DialogVipUpsell::addLines(const Rglayp& lines, double yCard) {
  Ref<ImageX> card = mkImage(txname("icons/", "_card"));
  Put::at(spriteContent(), card, {widthContent() - 0.7 * card->width() + 60, yCard})->setRotation(0.32);
  Layr::listV(Krefpt::Center, heightContent() / 2, lines, spriteContent());
  Layr::centerX(widthContent() / 2, lines);
}

// Pictures with the title exist only in English; other languages use a label.
Ref<DisplayObject> DialogVipUpsell::mkTierTitle() {
  if (Klocale::current() == Klocale::English) return mkImage(txname("icons/", "_title"));
  return mkLabel(m_mav->fVip ? LS("qy.vipupsell_coin.elite") : LS("qy.vipupsell_coin.vip"),
                 KstyleTextDialog::DIALOG_HEADER_WHITE_CENTERED);
}

void DialogVipUpsell::showHelp() {
  constexpr double kDyRaised = 168;
  m_mav->fVip ? showNotice(LS("qy.eliteupsell.help_title.join_the_elite"), LS("qy.eliteupsell.help_body"), kDyRaised)
              : showNotice(LS("qy.vipupsell.help_title.it_pays_to_be_vip"), LS("qy.vipupsell.help_body"), kDyRaised);
}

void DialogVipUpsell::onError() {
  showNotice(LS("qy.oops"), m_mav->stError());
}

}  // namespace vip
