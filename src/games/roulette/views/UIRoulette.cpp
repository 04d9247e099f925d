#include "games/roulette/views/UIRoulette.h"

#include "display/buttons/ButtonText.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/dropdowns/Dropdown.h"
#include "display/message_boxes/Messagebox.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/roulette/views/RouletteMain.h"
#include "games/roulette/views/SpriteLayout.h"
#include "games/roulette/views/SpriteTimer.h"
#include "games/roulette/views/SpriteWheel.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace roulette {
namespace uiRoulette_cpp {

using gamekit::addCaption;
using gamekit::addPicture;
using gamekit::stAmount;
using gamekit::styleCaption;

constexpr Point kWheelMiddle{1440, -320}, kBanner{1440, 440}, kBannerStraightUp{1440, 620};
constexpr double kYAtWheel = 1270;
constexpr int32_t kDtickPan = 600, kDtickPopup = 2200, kDtickBeam = 1000;
constexpr uint32_t kColorCaption = 0xF6E3A8;

constexpr Rect kRcDeck{0, 1870, 2880, 290}, kRcHint{140, 1725, 2600, 100};
constexpr Rect kRcChipValue{260, 1995, 520, 120}, kRcTotal{1090, 1995, 700, 120};
constexpr Rect kRcUndo{1930, 1950, 420, 160}, kRcLastBet{2390, 1950, 420, 160};
constexpr Point kMyChip{150, 2030};

Rect above(const Rect& rc) {
  return {rc.x, rc.y - 70, rc.width, 64};
}

}  // namespace uiRoulette_cpp

UIRoulette::UIRoulette(RouletteMain* main, RouletteStatics* statics, const std::vector<int32_t>& rgchipValue)
    : SpriteView(main), m_main(main), m_statics(statics) {
  using namespace uiRoulette_cpp;
  addChild(mkImage(RouletteAssets::txname("cloth")));
  addChild(m_table);
  m_table->addChild(m_wheel = make<SpriteWheel>(this, m_assets.get()));
  m_wheel->setPosition(kWheelMiddle.x, kWheelMiddle.y);
  m_layout =
      make<SpriteLayout>(this, statics, m_assets.get(), SpriteLayout::Told{main, &RouletteMain::onPocketClicked});
  m_table->addChild(m_layout);
  m_table->addChild(m_labelHint =
                        addCaption(this, LS("qy.roulette.hint.wait"), styleCaption(60, kColorCaption), kRcHint));
  addChild(m_timer = make<SpriteTimer>(this, m_assets.get()));
  addControls(rgchipValue);
  addChild(m_assets);

  subscribeTrig(m_layout, m_layout->trig_pointed, {this, &UIRoulette::onPointed});
  subscribeTrig(statics, statics->trig_refused, {this, &UIRoulette::onRefused});
  subscribeTrig(statics, statics->trig_betsChanged, {this, &UIRoulette::updateControls});
  subscribe(statics, statics->prop_fBetting, {this, &UIRoulette::updateControls}, true);
}

UIRoulette::~UIRoulette() = default;

void UIRoulette::playMusic() {
  sounds().playMusic(sounds().soundMusic);
  sounds().loop(sounds().soundAmbience);
}

// The controls

void UIRoulette::addControls(const std::vector<int32_t>& rgchipValue) {
  using namespace uiRoulette_cpp;
  addPicture(this, RouletteAssets::txname("deck"), kRcDeck.center())->setTouchable(true);
  addPicture(this, RouletteAssets::txname(text("chips/chip_", m_statics->getChipType(m_statics->myUserID))), kMyChip);
  addCaption(this, LS("qy.roulette.chipValue"), styleCaption(48, kColorCaption), above(kRcChipValue));
  addChild(m_dropdownChipValue = mkDropdown(KstyleGame::DropdownUp, kRcChipValue.width, kRcChipValue.height));
  m_dropdownChipValue->setPosition(kRcChipValue.x, kRcChipValue.y);
  for (int32_t chipValue : rgchipValue) m_dropdownChipValue->addValue(chipValue, FS(stAmount(chipValue)));
  m_dropdownChipValue->setValueSelected(m_statics->myChipValue());
  subscribe(m_dropdownChipValue, m_dropdownChipValue->prop_valueSelected, {this, &UIRoulette::onDropdownChanged});

  addCaption(this, LS("qy.roulette.betTotal"), styleCaption(48, kColorCaption), above(kRcTotal));
  addPicture(this, RouletteAssets::txname("well"), kRcTotal.center());
  addChild(m_labelTotal = make<gamekit::LabelWinnings>(this, txman(), styleCaption(76), kRcTotal.grown(-30, 0),
                                                       gamekit::LabelWinnings::txnameCoin(72), 72));

  auto addButton = [&](const Ref<StyleButton>& style, const FString& st, const Rect& rc,
                       void (RouletteMain::*command)()) {
    Ref<StyleButton> silent = StyleButtonTx::clone(style).ksoundClick(nullptr).finish();
    Ref<ButtonText> button = mkButtonText(silent, st, rc.width, rc.height, {m_main, command});
    button->setPosition(rc.x, rc.y);
    addChild(button);
    return button;
  };
  m_buttonUndo = addButton(KstyleGame::Secondary, LS("qy.roulette.undo"), kRcUndo, &RouletteMain::undoAction);
  m_buttonLastBet = addButton(KstyleGame::Primary, LS("qy.roulette.repeat"), kRcLastBet, &RouletteMain::betLastBet);
}

void UIRoulette::updateControls() {
  bool fBetting = m_statics->fBetting();
  m_labelTotal->setValue(double(m_statics->myBetTotal()));
  m_buttonUndo->setEnabled(m_statics->fCanUndo());
  m_buttonLastBet->setEnabled(m_statics->fCanRepeat());
  m_dropdownChipValue->setTouchable(fBetting);
  m_dropdownChipValue->setAlpha(fBetting ? 1 : 0.6);
  if (!fBetting && m_dialog) m_dialog->remove(true);
}

// Asks to change the chip value. The dropdown returns to the present value until that has been agreed to.
void UIRoulette::onDropdownChanged() {
  int32_t chipValue = m_dropdownChipValue->valueSelected().as<int32_t>();
  if (chipValue == m_statics->myChipValue()) return;
  sounds().play(sounds().soundClick);
  m_dropdownChipValue->setValueSelected(m_statics->myChipValue());
  m_main->onChangedChipValue(chipValue);
}

void UIRoulette::showChipValueDialog(int32_t chipValue) {
  using uiRoulette_cpp::stAmount;
  FString st = m_statics->myBetTotal() > 0 ? LS("qy.roulette.chipValue.refund", stAmount(chipValue))
                                           : LS("qy.roulette.chipValue.ask", stAmount(chipValue));
  auto dialog = make<MessageboxConfirm>(this, KstyleDialog::Standard, LS("qy.roulette.chipValue"), st,
                                        Messagebox::Told{this, &UIRoulette::updateChipValue, chipValue});
  dialog->showModal(Kmodal::Shell);
  m_dialog = dialog.get();
}

void UIRoulette::updateChipValue(int32_t chipValue) {
  m_statics->updateChipValue(chipValue);
  m_dropdownChipValue->setValueSelected(chipValue);
  sounds().play(sounds().soundChangeChipValue);
}

void UIRoulette::showMaxBetDialog() {
  auto dialog = make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.roulette.maxBet.title"),
                                       LS("qy.roulette.maxBet.text", gamekit::stAmount(double(m_statics->maxBet))));
  dialog->showModal(Kmodal::Shell);
  m_dialog = dialog.get();
  sounds().play(sounds().soundDialog);
}

void UIRoulette::onKey(int code) {
  namespace key = platform::key;
  Point direction{double((code == key::Right) - (code == key::Left)), double((code == key::Down) - (code == key::Up))};
  if (direction != Point()) m_layout->pointTowards(direction);
  if (code == key::Space && m_layout->pocketPointed()) m_main->onPocketClicked(m_layout->pocketPointed());
}

void UIRoulette::onPointed() {
  const Pocket* pocket = m_layout->pocketPointed();
  m_labelHint->setSt(pocket                  ? LS("qy.roulette.hint.odds", LS(pocket->stkeyName()), pocket->payout())
                     : m_statics->fBetting() ? LS("qy.roulette.hint.bet")
                                             : FString::Empty);
}

void UIRoulette::onRefused() {
  showPopup(LS("qy.roulette.refused"));
}

// Betting

void UIRoulette::watchRound(const GameState& gameState) {
  if (gameState.state == GameState::kSpinning) {
    m_timer->showTitle(LS("qy.roulette.spinning"));
    m_wheel->spin();
  } else if (!m_timer->fShowsResult()) {
    m_wheel->layBall(gameState.payout.winningNumber);
    showWinningNumber(gameState.payout.winningNumber);
  }
}

void UIRoulette::showNewRound() {
  m_wheel->takeBall();
  m_timer->showTitle(LS("qy.roulette.nextSpin"));
  m_timer->setTimer(-1);
  showPopup(LS("qy.roulette.placeBets"));
}

void UIRoulette::showPopup(const FString& st) {
  using namespace uiRoulette_cpp;
  takeAway(m_popup);
  addChild(m_popup = make<SpriteView>(this));
  m_popup->setPosition(kBanner.x, kBanner.y);
  Ref<SpriteArmature> ribbon = m_assets->getArmature("popup");
  m_popup->addChild(ribbon);
  ribbon->play(this, "on");
  m_popup->fadeIn(addCaption(m_popup, st, styleCaption(80), {-600, -80, 1200, 130}).get());
  m_assets->burst("popup", kBanner, 0.3, 1.5);
  sounds().play(sounds().soundPrompt);
  m_timerPopup.start(kDtickPopup, {this, &UIRoulette::hidePopup});
}

void UIRoulette::hidePopup() {
  m_popup->fadeOut(m_popup);
  sounds().play(sounds().soundClose);
}

void UIRoulette::setTimer(int32_t dtickLeft) {
  m_timer->setTimer(dtickLeft);
}

void UIRoulette::spinWheel() {
  m_wheel->spin();
}

void UIRoulette::placeChip(const Pocket* pocket) {
  bool fOnStack = m_statics->myBets().chipsOn(pocket) > 1;
  sounds().play(fOnStack ? sounds().soundChipPlaceStack : sounds().soundChipPlace);
  m_assets->flash("place_chip", m_layout, pocket->getChipPosition());
  m_assets->burst("place_chip", pocket->getChipPosition(), 0.1, 0.3);
}

// The spin

void UIRoulette::pan(double y, const Done& functionArrived) {
  if (m_tweenerPan) m_tweenerPan->dispose();
  auto arrive = [](UIRoulette* self, const Done& arrived) {
    self->m_fBetsShown = self->m_table->y() == 0;
    arrived();
  };
  m_fBetsShown = false;
  m_tweenerPan = mkTweener(m_table, uiRoulette_cpp::kDtickPan, &EasingSine::easeInOut)
                     ->tweenTo("y", y)
                     ->setComplete({this, arrive, functionArrived})
                     ->start();
}

void UIRoulette::showBets(const Done& functionShown) {
  m_fBetsShown ? functionShown() : pan(0, functionShown);
}

void UIRoulette::beginWindDown(int32_t number) {
  using namespace uiRoulette_cpp;
  m_timer->showTitle(LS("qy.roulette.spinning"));
  m_timer->setTimer(-1);
  pan(kYAtWheel, nullptr);
  auto onLanded = [](UIRoulette* self, int32_t landed) {
    const Pocket* pocket = &Pocket::getNumberPocket(landed);
    self->m_timer->setTimerResult(landed);
    if (self->m_statics->myBets().chipsOn(pocket) == 0) return;
    self->m_assets->burst("special_spin", kWheelMiddle + Point{0, kYAtWheel}, 0.6, 1.5);
    self->sounds().play(self->sounds().soundSpecialSparkles);
  };
  m_wheel->windDown(number, {this, onLanded, number}, {this, &UIRoulette::showBets, Done()});
}

// The payout

void UIRoulette::markWinningValue(int32_t number, const Done& functionMarked) {
  m_layout->markWinningValue(number, functionMarked);
}

void UIRoulette::showWinningNumber(int32_t number) {
  m_timer->showTitle(LS("qy.roulette.winningNumber"));
  m_timer->setTimerResult(number);
  m_timer->addLastNumber(number);
  m_layout->sweepLosers(number);
}

void UIRoulette::showResult(const RouletteBet& bet, double coins, int32_t dtickShown) {
  using namespace uiRoulette_cpp;
  using gamekit::Celebration;
  Point chips = bet.pocket->getChipPosition();
  m_layout->showWinner(bet.pocket, dtickShown);
  m_assets->burst("win_chip", chips, 0.25, 0.5);
  make<Coinbeam>(this, m_layout, chips.x - 40, chips.y - 40)->startFor(kDtickBeam);

  bool fStraightUp = bet.pocket->type() == kStraightUp;
  if (fStraightUp) {
    m_assets->flash("straight_up_bet", this, kBannerStraightUp);
    m_assets->burst("popup_strait_up", kBannerStraightUp, 1, 2);
  }
  FString stTitle = FS(text(LS(bet.pocket->stkeyName()).toString(), " ", LS("qy.roulette.paysOut").toString()));
  auto banner = make<Celebration>(this, fStraightUp ? Celebration::Size::Big : Celebration::Size::Small, stTitle, coins,
                                  Celebration::Options{.dtickCount = kDtickBeam});
  banner->setPosition(kBanner.x, fStraightUp ? kBannerStraightUp.y : kBanner.y);
  addChild(banner);
  banner->fadeOutAfter(dtickShown - 300);
  sounds().play(fStraightUp                ? sounds().soundWinSpecial
                : bet.pocket->payout() > 2 ? sounds().soundWin
                                           : sounds().soundWinNoSparkles);
}

void UIRoulette::hideWinningMarker() {
  m_layout->hideWinningMarker();
}

}  // namespace roulette
