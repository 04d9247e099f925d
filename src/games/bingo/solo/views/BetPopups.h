#pragma once

#include "games/bingo/solo/views/Solo.h"

namespace gamekit {
class LabelWinnings;
}

namespace bingo::solo {

// The base of the popups in which a round is bought. They hide once that has succeeded.
class SpritePopupBetAbstract : public SpritePopup, protected Solo {
 public:
  SpritePopupBetAbstract(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide);
  ~SpritePopupBetAbstract() override;

  // Shows the popup, with the last bet selected.
  void show() override;
  // The arrows choose a bet. No key places it.
  void onKey(int code);

 protected:
  void addBetButtons(Point at, int32_t ccolumn, Point step);
  void addPlayButton(const FString& stTitle, Point middle);
  void select(int32_t coinBet);
  // Called with true when a purchase begins, and with false when it has failed.
  virtual void showPurchasing(bool fPurchasing);

 private:
  void onChoosePress(int32_t coinBet);
  void onPlayPress();
  void onPurchaseEnded(bool fBought);
  void fadeWhatIsTooDear();

  std::vector<Ref<SpriteBingo>> m_rgspBet;
  std::vector<Ref<ButtonText>> m_rgbuttonChoose;
  std::vector<Ref<Label>> m_rglabelCards;
  Ref<SpriteBingo> m_play;
  Ref<Label> m_labelBet;
  Ref<gamekit::LabelWinnings> m_labelcoinBet;
  Ref<SpriteArmature> m_sparmatureLoader;
  int32_t m_coinBet = 0;
  bool m_fPurchasing = false;
};

// The popup for the first bet of a visit, over the closed board.
class SpritePopupChooseBet : public SpritePopupBetAbstract {
 public:
  SpritePopupChooseBet(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide);
  void show() override;

 private:
  void showPurchasing(bool fPurchasing) override;
  void slideHeader(bool fUp);

  Ref<SpriteBingo> m_spHeader;
};

class SpritePopupChangeBet : public SpritePopupBetAbstract {
 public:
  SpritePopupChangeBet(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide);

 private:
  void showPurchasing(bool fPurchasing) override;

  Ref<ButtonText> m_btnX;
};

class SpritePopupRules : public SpritePopup, private Solo {
 public:
  SpritePopupRules(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide);

 private:
  void onOk();
};

// The common parts of the popups: the background, which takes all touches, the logo, and a panel with a title.
constexpr Rect kRcPanel{440, 480, 2000, 1480};
void addPanel(SpriteBingo* popup, const std::string& nameGround, const FString& stTitle);

}  // namespace bingo::solo
