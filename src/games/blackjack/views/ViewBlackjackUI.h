/*
 * Holds the state that building, input and refreshing share. The constructor builds the panels and
 * fills the list of controls; after that, only the panels' wanted state and tweens, the labels and
 * the buttons' states change. Input comes from the buttons' own callbacks or through onKey, which
 * the owner has to call.
 */
#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "display/layout/Layr.h"
#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"

namespace gamekit {
class LabelWinnings;
}

namespace blackjack::second {

class MavGameState;
class MavPlayer;

// The controls of one of the player's seats: four panels, each of which rises from the lower edge when the seat may use
// it. Clicks and keys only count while a panel is up.
class ViewBlackjackUI : public SpriteView {
 public:
  ViewBlackjackUI(Autocleaner* owner, MavPlayer* mavPlayerMe);

  void onKey(int code);

 private:
  struct Panel {
    Ref<Container> sprite;
    Ref<Tweener> tweener;
    // Where the panel is meant to be, not where it is: it changes as soon as the slide begins.
    bool fWanted = false;
  };
  struct Control {
    Ref<Button> button;
    // Points to one of the view's four panel members, so it lives as long as the view.
    Panel* panel;
    Callback<void()> command;
    std::vector<int> keys;
    // None for betting and insurance, which can't be marked as chosen in advance.
    Kplayeraction action;
  };

  void buildBetPanel();
  void buildQuestion(Panel& panel, double width, std::string_view stQuestion, Button* yes, Button* no);
  void buildActionsPanel();
  void addPanel(Panel& panel, double width, const Rglayp& row, Krefpt krefptY);
  Ref<Container> mkStepper(Button* minus, Button* plus, DisplayObject* value);
  Button* addControl(std::string_view stName, Panel& panel, const Callback<void()>& command, std::vector<int> keys,
                     Kplayeraction action = Kplayeraction::None);

  void onClick(std::size_t icontrol);
  void updateUI();
  void updateBetSizeUI();
  void updateActionInAdvance();
  void updateWaiting();
  void tweenPanel(Panel& panel, bool fRaise);

  const Ref<MavPlayer> m_mavPlayerMe;
  const Ref<MavGameState> m_mavGameState;

  Panel m_panelBet, m_panelInsurance, m_panelSplit, m_panelActions;
  // Owns the buttons; the plain pointers below refer to entries of this list.
  std::vector<Control> m_rgcontrol;
  Button *m_buttonBetIncrease = nullptr, *m_buttonBetDecrease = nullptr;
  Button *m_buttonSeatIncrease = nullptr, *m_buttonSeatDecrease = nullptr;
  Button *m_buttonHit = nullptr, *m_buttonDouble = nullptr;
  Ref<LabelWinnings> m_labelBet;
  Ref<Label> m_labelSeat, m_labelWaiting;
  Ref<DisplayObject> m_imageActionInAdvance;
  Ref<Tweener> m_tweenerWaiting;
  bool m_fWaiting = false;
  Timer m_timerHit{this};
};

}  // namespace blackjack::second
