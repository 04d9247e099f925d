/*
 * Lets the player type a stake or set it to a limit with a button. Both ways end in the text of
 * the input, which is the only place where the stake is kept. A change of that text leads to
 * `update()`, which sets the buttons, redraws the line about the winnings and fires
 * `trig_changed`. `coinCurrent()` parses the text afresh on each call, so there is no second copy
 * that could differ from it.
 */
#include "games/live_betting/views/ViewBetRange.h"

#include "core/helpers/HelperNumber.h"
#include "display/text_entry/Textinput.h"

namespace live_betting {

ViewBetRange::ViewBetRange(Autocleaner* owner, const Terms& terms, double coinInitial)
    : SpriteView(owner), m_terms(terms) {
  constexpr double kYInput = 320;
  m_buttonRaise = addLimit("setbet_higher", terms.coinMax,
                           LiveBettingCommon::st("max_bet", HelperNumber::format(terms.coinMax)), 160, 50);
  m_buttonLower = addLimit("setbet_lower", terms.coinMin,
                           LiveBettingCommon::st("min_bet", HelperNumber::format(terms.coinMin)), 480, 590);

  auto frame = StyleButtonTx::build()
                   .txnameUp("shared/ui/buttons/textbox/up")
                   .slice(Slice9(32, 32, 32, 32))
                   .ksoundClick(nullptr);
  auto style = StyleTextinput::build().styleButton(frame.finish()).styleText(KText::Label100).finish();
  m_input = Put::center(this, mkTextinput(style, 800, 150), {width() / 2, kYInput});
  // `coinCurrent()` passes the same mark to `parseStake()`, so what can be typed and what can be
  // read stay in step.
  m_input->setStRestrict("0-9" + m_stMark);
  m_input->setCcharMax(15);
  Put::right(this, mkImage("shared/icons/coin_large", 130, 130), {m_input->x() - 20, kYInput});

  subscribe(m_input, m_input->prop_stInput, {this, &ViewBetRange::update});
  subscribeTrig(m_input, m_input->trig_enter,
                {this, [](ViewBetRange* self) { self->triggers().fire(self->trig_enter); }});
  // Comes after the buttons, the input and the subscription, because the new text sets off
  // `update()`, which uses them.
  setCoins(coinInitial);
}

Ref<Button> ViewBetRange::addLimit(std::string_view name, double coins, const FString& st, double yButton,
                                   double yLabel) {
  auto style = buildButton(name).ksoundClick(KsoundLiveBetting::MinMaxButton).alphaDisabled(0.35).finish();
  m_rglabelLimit.push_back(Put::center(this, mkLabel(st, tinted(KText::Label60, 0x4F6B7D)), {width() / 2, yLabel}));
  // The limit is bound to the click as an argument, so the button enters exactly this amount.
  return Put::center(this, mkButton(style, nullptr, -1, -1, {this, &ViewBetRange::setCoins, coins}),
                     {width() / 2, yButton});
}

// Call this once the view is complete. A later `update()` would set the state of both buttons
// again from the stake.
void ViewBetRange::setupForHelpDialog() {
  setTouchable(false);
  m_buttonRaise->setEnabled(false);
  m_buttonLower->setEnabled(false);
  for (DisplayObject* label : m_rglabelLimit) label->setVisible(false);
}

void ViewBetRange::setCoins(double coins) {
  m_input->setStInput(HelperNumber::format(coins));
}

std::optional<double> ViewBetRange::coinCurrent() const {
  std::optional<double> coins = LiveBettingCommon::parseStake(m_input->stInput(), m_stMark);
  // Both limits are valid stakes themselves. With limits of 100 and 5000, a stake of 5000 is
  // returned, while 5001 gives none, as does a text that can't be parsed.
  return coins && *coins >= m_terms.coinMin && *coins <= m_terms.coinMax ? coins : std::nullopt;
}

void ViewBetRange::update() {
  constexpr double kYWinnings = 730;
  std::optional<double> coins = coinCurrent();
  // An empty optional differs from any number, so an invalid stake leaves both buttons enabled as
  // a way back into the range.
  m_buttonRaise->setEnabled(coins != m_terms.coinMax);
  m_buttonLower->setEnabled(coins != m_terms.coinMin);
  takeAway(m_winnings);
  m_winnings = make<Container>();
  if (coins) {
    auto prefix =
        Put::left(m_winnings, mkLabel(LiveBettingCommon::st("potential_winnings_caps"), KText::Label70), {0, 0});
    Put::left(m_winnings, mkCoins(*this, m_terms.coinsWon(*coins), KText::Label70Bold), {prefix->width() + 30, 0});
  } else {
    Put::left(m_winnings, mkLabel(LiveBettingCommon::st("invalid_bet"), tinted(KText::Label70, kRed)), {0, 0});
  }
  // Placed only after it has been filled, since centring needs the final width.
  Put::at(this, m_winnings, {(width() - m_winnings->width()) / 2, kYWinnings});
  // Fired for invalid stakes too, so a listener has to ask `coinCurrent()` whether there is a
  // stake.
  triggers().fire(trig_changed);
}

}  // namespace live_betting
