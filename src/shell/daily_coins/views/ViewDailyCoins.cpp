#include "shell/daily_coins/views/ViewDailyCoins.h"

#include <algorithm>

#include "app/currency_display/ViewPlayerMoney.h"
#include "app/loyalty_rewards/DialogLoyaltyPopup.h"
#include "app/model_view/bindDialog.h"
#include "core/debugging/Debugging.h"
#include "display/buttons/ButtonText.h"
#include "display/mascots/SpriteMascot.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/json_driven/SoundJsonDriven.h"
#include "services/tweening/TweenerGroup.h"
#include "shell/daily_coins/mavs/MavDailyCoins.h"
#include "shell/daily_coins/views/GiveawayViews.h"
#include "shell/daily_coins/views/ViewSpinnerPanel.h"

namespace shell {

namespace viewDailyCoins_cpp {

constexpr double kWidthPanel = ViewSpinnerPanel::widthPanel, kTopOfPanel = 402;
constexpr int32_t DTICK_PANEL_ANIMATION = 600;
constexpr int32_t DTICK_PAUSE_BEFORE_PANEL_ANIMATION = ViewSpinnerPanel::DTICK_WINNINGS_BOX_ANIMATION + 500;

}  // namespace viewDailyCoins_cpp

ViewDailyCoins::ViewDailyCoins(Autocleaner* owner, MavDailyCoins* mav, double width, double height)
    : SpriteView(owner),
      m_mav(mav),
      m_width(width),
      m_height(height),
      m_sounds(make<SoundJsonDriven>(this, "config/sound/daily_coins.json")) {
  using namespace viewDailyCoins_cpp;
  txman()->useAtlas("features/daily_coins/dailycoins");
  Ref<SpriteMascot> mascot = mkMascot(KstyleMascot::Pellora, 0.9);
  mascot->setPosition(-495, height / 2 - kTopOfPanel);  // she stands on the floor, with her wing at the panel's edge
  m_content->setPosition(std::max((width - kWidthPanel) / 2, -mascot->getBounds().x), kTopOfPanel);
  m_content->addChild(make<ViewSpinnerPanel>(this, mav, m_sounds));
  m_content->addChild(mascot);
  addChild(m_content);

  m_buttonContinue =
      mkButtonText(KstyleGame::Primary, LS("qy.button.continue"), -1, -1, {this, &ViewDailyCoins::onContinue});
  Layr::alignX(Krefpt::Right, kWidthPanel, m_buttonContinue, m_content);
  Layr::alignY(Krefpt::Bottom, height - 205 - kTopOfPanel, m_buttonContinue);
  addBank();

  subscribe(mav, mav->prop_loyaltyReward, {this, &ViewDailyCoins::onLoyaltyReward}, true);
  bindDialog(this, mav, mav->prop_fShowLoyaltyRewardsDetails, mav->fShowLoyaltyRewardsDetails(),
             {this, &ViewDailyCoins::mkLoyaltyPopup});
  subscribe(mav, mav->prop_fStopped, {this, &ViewDailyCoins::showGiveaway});
  onNotice(Notice::AddedToStage, {this, &ViewDailyCoins::start});
}

void ViewDailyCoins::addBank() {
  Ref<Label> label = mkLabel(LS("qy.dailycoins.your_coins"), KstyleTextDialog::SMALL_BUTTON_WHITE_ALPHA);
  auto coins = make<ViewPlayerCoins>(this, Pcache::playerMe(), KstyleTextDialog::SMALL_BUTTON_WHITE_MONEY);
  // The box leaves room for the balance to grow.
  m_bank = KstyleGame::mkSection(this, label->width() + coins->width() + 168,
                                 std::max(label->height(), coins->height()) + 34);
  Layr::alignX(Krefpt::Right, viewDailyCoins_cpp::kWidthPanel, m_bank, m_content);
  Layr::alignY(Krefpt::Bottom, -160, m_bank);
  Layr::listH(Krefpt::Left, m_bank->x() + 34, {label, 30, coins}, m_content);
  Layr::centerY(m_bank, {label, coins});
}

void ViewDailyCoins::onLoyaltyReward() {
  if (!m_mav->loyaltyReward() || !Future::fEnabled()) return;
  Ref<StyleButton> style = StyleButtonTx::build()
                               .txnameUp("features/daily_coins/free_spins_long")
                               .styleText(KstyleTextDialog::SMALL_BUTTON_WHITE->clone().centerY().finish())
                               .margins(540, 50, 0, 0)
                               .centerY()
                               .pctMouseZoom(0.03)
                               .finish();
  FString stFactor = FS(Knumformat::AbbreviateToFourDigits->format(m_mav->loyaltyReward()->value()) + "x");
  Ref<ButtonText> button =
      mkButtonText(style, stFactor, 709, 200, {m_mav.get(), &MavDailyCoins::command_showLoyaltyRewardsDetails});
  Layr::alignX(Krefpt::Right, m_bank->x() - 16, button, m_content);
  Layr::alignY(Krefpt::Bottom, -140, button);
}

Ref<Dialog> ViewDailyCoins::mkLoyaltyPopup() {
  if (!m_mav->loyaltyReward()) return nullptr;
  return make<DialogLoyaltyPopup>(this, m_mav->loyaltyReward(),
                                  Clicked{m_mav.get(), &MavDailyCoins::command_hideLoyaltyRewardsDetails});
}

void ViewDailyCoins::start() {
  offNotice(Notice::AddedToStage, {this, &ViewDailyCoins::start});
  if (platform::Window* window = stage()->window()) window->keyChanged.add({this, &ViewDailyCoins::onKey});
  m_mav->command_spin();
  m_sounds->play("reel_spinning_loop");
  m_sounds->play("daily_music");
}

void ViewDailyCoins::showGiveaway() {
  using namespace viewDailyCoins_cpp;
  std::vector<Ref<DisplayObject>> rgdob;
  for (const GiveawayLine& line : m_mav->rgGiveawayLine()) rgdob.push_back(make<ViewGiveawayPanel>(this, line));
  if (rgdob.empty()) return;
  const auto& winners = m_mav->sretval.giveawayWinners;
  if (m_buttonContinue && !winners.empty()) rgdob.push_back(make<SpritePastWinnersPanel>(this, winners));

  m_tweeners = mkTweenerGroup(DTICK_PANEL_ANIMATION, &EasingSine::easeOut);
  m_delayers = DelayerGroup::mk(this);
  double y = ViewSpinnerPanel::heightPanel - 70;
  int32_t dtickDelay = DTICK_PAUSE_BEFORE_PANEL_ANIMATION;
  for (DisplayObject* dob : rgdob) {
    m_content->addChildAt(dob, 0);
    m_tweeners->add(dob)->tweenFromTo("y", y + 400, y)->tweenFromTo("alpha", 0, 1)->setDelay(dtickDelay);
    m_delayers->call(dtickDelay, {m_sounds.get(), [](SoundJsonDriven* sounds) { sounds->play("daily_message"); }});
    y += dob->height() + 30;
    dtickDelay += DTICK_PANEL_ANIMATION * 4 / 5;
  }
  m_tweeners->start();
}

void ViewDailyCoins::onKey(const platform::KeyInput& key) {
  if (!key.fDown || key.code != platform::key::Enter || m_mav->fShowLoyaltyRewardsDetails()) return;
  if (stage() && m_buttonContinue) onContinue();
}

// A player who leaves early still sees the result for a moment.
void ViewDailyCoins::onContinue() {
  takeAway(m_buttonContinue);
  m_mav->command_skip();
  m_sounds->stop("daily_music");
  m_sounds->stop("reel_spinning_loop");
  if (!m_tweeners || m_tweeners->ctweenerInGroup() == 0) return m_mav->command_close();
  m_delayers->trigger();
  m_tweeners->stop(true);
  after(this, 1500, {m_mav.get(), &MavDailyCoins::command_close});
}

}  // namespace shell
