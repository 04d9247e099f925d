#pragma once

#include "app/model_view/SpriteView.h"
#include "games/poker/managers/PokerAssetManager.h"
#include "games/poker/mavs/GameModel.h"

namespace gamekit {
class StakeSlider;
}

namespace poker {

// The buttons for the player's turn, and those by which he decides in advance.
class ActionBar : public SpriteView {
 public:
  static constexpr double kHeight = 240;
  ActionBar(Autocleaner* owner, GameModel* gameModel, PokerAssetManager* assets);
  ~ActionBar() override;

  void onKey(int code);

 private:
  void update();
  void updateWaiting();
  void chooseShare(double shareOfPot);
  void showRaise();
  void call();
  void raise();
  void onCheckbox();
  void showRules();

  const Ref<GameModel> m_gameModel;
  const Ref<Container> m_inTurn = make<Container>(), m_raising = make<Container>();
  Ref<ButtonText> m_buttonFold, m_buttonCall, m_buttonRaise;
  Ref<gamekit::StakeSlider> m_slider;
  Ref<Checkbox> m_checkbox;
  Ref<Label> m_labelWaiting;
};

}  // namespace poker
