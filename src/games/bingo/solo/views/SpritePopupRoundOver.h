#pragma once

#include "games/bingo/solo/views/BetPopups.h"

namespace bingo::solo {

// The results of a round: a picture for each winning card, and then three amounts that count up one after the other.
class SpritePopupRoundOver : public SpritePopupBetAbstract {
 public:
  SpritePopupRoundOver(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide, const Done& fnOnChangeBet);
  ~SpritePopupRoundOver() override;

  void show() override;

 private:
  enum Row { Bingos, Combos, Total, kRows };

  void showPurchasing(bool fPurchasing) override;
  // Schedules the pictures of the winning cards. Returns how many milliseconds they take.
  int32_t scheduleCards();
  void addCard(double xDelta);
  void countUp(Row row);
  void onCounted(Row row);
  void finishCounting();
  // Celebrates a round that has won more than its bet.
  void celebrate();
  void onChangeBet();

  const Done m_fnOnChangeBet;
  Ref<SpriteBingo> m_spCardContainer;
  Ref<Label> m_labelBingos, m_labelTryAgain;
  std::array<Ref<gamekit::LabelWinnings>, kRows> m_rglabelcoin;
  std::array<double, kRows> m_rgcoin{};
  Ref<ButtonText> m_btnChangeBet;
  Timer m_timerCount{this};
};

}  // namespace bingo::solo
