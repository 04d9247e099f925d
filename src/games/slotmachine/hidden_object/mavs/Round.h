#pragma once

#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"

namespace slotmachine::hidden {
using namespace app;

// One bet, from the moment at which it leaves the balance until all that it has won is in it. It has no owner and waits
// for its answer whatever becomes of the screen, so that each coin is counted once.
class Round : public virtual Object {
 public:
  // Is told once, unless it has been settled by then.
  Round(Autocleaner* screen, int32_t sceneId, int32_t betPerLine, const Callback<void()>& functionAnswered);

  // None before the server has answered, and when its answer was lost.
  const std::optional<SretvalSpin>& answer() const { return m_answer; }
  // Credits the winnings, or a bet that was refused, and lets the charms pay: now, or as soon as the answer is known.
  void settle(int32_t dtickTween = 0);

 private:
  void onAnswer(const SretvalSpin& sretval);
  void onNoAnswer(double untoldBefore);
  void askServerBalance(double untoldBefore);
  void owe(double coins);

  const double m_coinsBet;
  const Callback<void()> m_functionAnswered;
  std::optional<SretvalSpin> m_answer;
  std::optional<double> m_coinsOwed;
  bool m_fSettled = false;
};

}  // namespace slotmachine::hidden
