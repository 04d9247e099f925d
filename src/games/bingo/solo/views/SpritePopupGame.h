#pragma once

#include "games/bingo/solo/views/BoardParts.h"
#include "games/bingo/solo/views/SpriteCard.h"

namespace display {
class ParticleHelper;
}
namespace gamekit {
class LabelWinnings;
}

namespace bingo::solo {

// The board, on which a round that the server has decided is played back: the deal, ball after ball, and the verdict.
// Before the first round and after each one it is closed, and serves as the other popups' background.
class SpritePopupGame : public SpriteBingo, private Solo {
 public:
  SpritePopupGame(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide);
  ~SpritePopupGame() override;

  void show();
  void pressCall() { m_hopper->pressCall(); }

 protected:
  void onDispose() override;

 private:
  // The steps of a round, in their order.
  void deal();
  void showCardsDealt(int32_t ccard);
  void fillHopper();
  void playIntro();
  void onIntroPlayed();
  void nextBall();
  void callBall();
  void onBallKnown();
  void countStreak(int32_t cbingo);
  void sortCards();
  void finish();
  void showVerdict();
  void close();

  void layOutCards();
  void coverPiles(bool fLanded);
  void onBingoShown(SpriteCard* spcard);
  void onClaim(SpriteCard* spcard, bool fManualButtonPress);
  void awardBalls(int32_t cball);
  void addSpecialBall();
  void updateLabels();
  bool fAnyBingoAnimating() const;
  bool fBallToCall() const;
  void burst(std::string_view name, Point at);

  const Done m_fnOnHide;
  Timer m_timerStep{this}, m_timerAward{this}, m_timerLayOut{this};
  // The bingos of the current streak: of consecutive balls that have each made at least one.
  int32_t m_countStreak = 0;
  double m_numCoinsTotal = 0;
  // All cards; and this round's, sorted by how near they are to a bingo.
  std::vector<Ref<SpriteCard>> m_rgspcardAll, m_rgspcard;

  Ref<SpriteBingo> m_footer, m_totals, m_cards, m_effects;
  Ref<Label> m_labelDealt, m_labelBingos;
  Ref<gamekit::LabelWinnings> m_labelcoinTotal;
  Ref<SpriteArmature> m_logo, m_words;
  Ref<SpriteBonusMeter> m_meter;
  Ref<SpriteBallHopper> m_hopper;
  Ref<SpriteAnimatedText> m_texts;
  Ref<ParticleHelper> m_particles;
};

}  // namespace bingo::solo
