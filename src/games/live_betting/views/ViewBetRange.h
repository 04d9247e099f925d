#pragma once

#include "core/display_strings/TextOr.h"
#include "games/live_betting/views/Styles.h"

namespace live_betting {

// The stake: typed, or set to one of its limits. It tells what the stake would win.
class ViewBetRange : public SpriteView {
 public:
  ViewBetRange(Autocleaner* owner, const Terms& terms, double coinInitial);

  double width() const override { return 1400; }
  double height() const override { return 800; }

  // Turns the view into a picture for the help page, which doesn't mention any limits.
  void setupForHelpDialog();

  // The stake that was entered; none while it isn't a valid one.
  std::optional<double> coinCurrent() const;
  const Trig trig_changed = trigNext(), trig_enter = trigNext();

 private:
  Ref<Button> addLimit(std::string_view name, double coins, const FString& st, double yButton, double yLabel);
  void setCoins(double coins);
  void update();

  const Terms m_terms;
  const std::string m_stMark = core::textOr("qy.number.group", ",");
  Ref<Textinput> m_input;
  Ref<Button> m_buttonRaise, m_buttonLower;
  std::vector<Ref<DisplayObject>> m_rglabelLimit;
  Ref<Container> m_winnings;
};

}  // namespace live_betting
