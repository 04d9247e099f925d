#pragma once

#include "app/model_view/DialogView.h"
#include "games/poker/mavs/GameModel.h"

namespace gamekit {
class LabelWinnings;
class StakeSlider;
}  // namespace gamekit

namespace poker {

// Asks for how many coins the player buys in. If he declines, he leaves the room.
class DialogBuyIn : public DialogView {
 public:
  DialogBuyIn(Autocleaner* owner, GameModel* gameModel);
  ~DialogBuyIn() override;

 private:
  void onConfirm();

  const Ref<GameModel> m_gameModel;
  Ref<gamekit::LabelWinnings> m_labelAmount;
  Ref<gamekit::StakeSlider> m_slider;
};

// The ranking of hands, with an example of each.
class DialogRuleCards : public Dialog {
 public:
  explicit DialogRuleCards(Autocleaner* owner);
};

}  // namespace poker
