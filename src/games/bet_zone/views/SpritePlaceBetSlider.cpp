#include "games/bet_zone/views/SpritePlaceBetSlider.h"

#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonIcon.h"
#include "display/text_entry/Textinput.h"
#include "gamekit/StakeSlider.h"
#include "platform/glaze/Shapes.h"

namespace bet_zone {

namespace spritePlaceBetSlider_cpp {

constexpr double kMiddle = kWidthPane / 2, kLengthSlider = 1600;
// The vertical middles of the lines.
constexpr double kYAnswer = 150, kYInput = 370, kYSlider = 580, kYRanges = 790, kYGain = 990, kYTotal = 1110,
                 kYPlace = 1370;

}  // namespace spritePlaceBetSlider_cpp

SpritePlaceBetSlider::SpritePlaceBetSlider(Autocleaner* owner, MavBetList* mav) : SpriteView(owner), m_mav(mav) {
  using namespace spritePlaceBetSlider_cpp;
  const DataBetAnswer& answer = mav->betAnswerSelected();
  Put::center(
      this,
      mkLabel(LS("qy.zurozur.stake.answer", answer.answerLong, stOdds(answer)), KstyleZurozur::styleTextTotalBold),
      {kMiddle, kYAnswer}, kWidthPane);

  Put::right(this, mkLabel(LS("qy.zurozur.stake.bet"), KstyleZurozur::styleTextGain), {kMiddle - 190, kYInput});
  Put::left(this, mkQuad(660, 130, 0x06101F), {kMiddle - 150, kYInput});
  m_input = Put::left(this, mkTextinput(KstyleZurozur::styleTextinput, 660, 130), {kMiddle - 150, kYInput});
  m_input->restrictPositiveInteger();
  m_input->setCcharMax(13);
  addChoosers();
  m_labelGain =
      addAmount(LS("qy.zurozur.stake.to_win"), KstyleZurozur::styleTextGain, KstyleZurozur::styleTextGainBold, kYGain);
  m_labelTotal = addAmount(LS("qy.zurozur.stake.total"), KstyleZurozur::styleTextTotal,
                           KstyleZurozur::styleTextTotalBold, kYTotal);
  m_buttonPlace = mkButtonText(KstyleDialog::Standard->styleButtonConfirm(), LS("qy.zurozur.button.place_bet"), 640,
                               170, {mav, &MavBetList::command_placeBet});
  Put::center(this, m_buttonPlace, {kMiddle, kYPlace});

  choose(mav->betAmount());
  subscribe(m_input, m_input->prop_stInput, {this, &SpritePlaceBetSlider::onTyped});
  subscribeTrig(m_input, m_input->trig_enter, {mav, &MavBetList::command_placeBet});
  subscribe(mav, mav->prop_betAmount, {this, &SpritePlaceBetSlider::update}, true);
  subscribe(mav, mav->prop_fWaiting, {this, &SpritePlaceBetSlider::update});
}

SpritePlaceBetSlider::~SpritePlaceBetSlider() = default;

void SpritePlaceBetSlider::addChoosers() {
  using namespace spritePlaceBetSlider_cpp;
  const double least = MavBetList::kCoinsLeast, most = m_mav->coinsMost();
  if (most < least) {
    Put::center(this, mkLabel(LS("qy.zurozur.stake.limit_reached", least), KstyleZurozur::styleTextBetLarge),
                {kMiddle, kYSlider}, kWidthPane);
    return;
  }
  auto thumb = mkButton(KstyleZurozur::styleButtonSlider, nullptr, 120, 120);
  m_slider = make<StakeSlider>(this, txman(), kLengthSlider,
                               Callback<void(double)>{this, &SpritePlaceBetSlider::choose}, thumb);
  m_slider->setRange(least, most);
  Put::at(this, m_slider, {kMiddle - kLengthSlider / 2, kYSlider});
  Put::right(this, mkLabelNumber(least, KstyleZurozur::styleTextNormalCoin), {m_slider->x() - 80, kYSlider});
  Put::left(this, mkLabelNumber(most, KstyleZurozur::styleTextNormalCoin),
            {m_slider->x() + kLengthSlider + 80, kYSlider});

  const struct {
    FString st;
    double share;
    std::string_view size;
  } ranges[] = {{LS("qy.zurozur.stake.quarter"), 0.25, "small"},
                {LS("qy.zurozur.stake.half"), 0.5, "medium"},
                {LS("qy.zurozur.stake.all"), 1, "large"}};
  for (double x = kMiddle - 420; const auto& [st, share, size] : ranges) {
    double coins = std::max(least, std::floor(most * share));
    Put::center(this,
                mkButtonIconText(KstyleZurozur::styleButtonBetRange, text("shared/icons/coin_", size), st, 380, 190,
                                 {this, &SpritePlaceBetSlider::choose, coins}),
                {x, kYRanges});
    x += 420;
  }
}

Ref<LabelIconNumber> SpritePlaceBetSlider::addAmount(const FString& stCaption, const Ref<StyleText>& styleCaption,
                                                     const Ref<StyleText>& style, double y) {
  using spritePlaceBetSlider_cpp::kMiddle;
  Put::right(this, mkLabel(stCaption, styleCaption), {kMiddle - 30, y});
  return Put::left(this, mkLabelIconNumber("shared/icons/coin_medium", 0, style, -1, -1, 15), {kMiddle + 10, y});
}

void SpritePlaceBetSlider::choose(double coins) {
  m_input->setStInput(text(int64_t(coins)));
}

void SpritePlaceBetSlider::onTyped() {
  double coins = HelperNumber::parse(m_input->stInput());
  m_mav->betAmount(std::isfinite(coins) ? coins : 0);
}

void SpritePlaceBetSlider::update() {
  double coins = m_mav->betAmount();
  if (m_slider) m_slider->setValue(coins);
  m_labelGain->setValue(m_mav->betAnswerSelected().getNetCoinsWon(coins));
  m_labelTotal->setValue(m_mav->betAnswerSelected().getGrossCoinsWon(coins));
  m_buttonPlace->setEnabled(m_mav->fCanPlaceBet());
}

}  // namespace bet_zone
