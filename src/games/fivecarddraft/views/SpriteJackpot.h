#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// One player's spin for the jackpot. Its result is known from the start: three footballs win. It calls back when it is
// over.
class SpriteJackpot : public ViewOfDraft {
 public:
  SpriteJackpot(ViewOfDraft* owner, const ResultInfo& spinner, double coinJackpot,
                const Callback<void()>& functionComplete);

 private:
  void onDispose() override;
  void addMachine();
  void addReel(int ireel, int isymbolLast);
  void spin();
  void showResult();

  const ResultInfo m_spinner;
  const double m_coinJackpot;
  const bool m_fWon;
  const Callback<void()> m_functionComplete;
  std::vector<Ref<ViewOfDraft>> m_rgstrip;
};

}  // namespace fivecarddraft
