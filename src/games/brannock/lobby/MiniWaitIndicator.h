#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// A small panel in a corner, which tells that a search for an opponent is running, and for how long. Unfolded it offers
// Cancel, and Go once an opponent has been found.
class MiniWaitIndicator : public LobbyView {
 public:
  static constexpr double kWidthCollapsed = 550, kWidthExpanded = 1140, kHeight = 380;
  explicit MiniWaitIndicator(Context& context);

  // Returns the panel to its state at the beginning of a search.
  void reset();
  void expand();
  void collapse();
  void showGameFound();
  void updateTime(const std::string& stTick);

 private:
  void swapArrows(bool fExpanded);
  TweenerGroup* resize(double width, int32_t dtickDelay);
  void layOut(bool fExpanded);
  void onResized(bool fExpanded);

  // Holds all that the panel consists of; its tweens end with it.
  Ref<View> m_body;
  DisplayObject* m_panel = nullptr;
  Button *m_buttonGo = nullptr, *m_buttonCancel = nullptr, *m_arrowExpand = nullptr, *m_arrowCollapse = nullptr;
  Label *m_searching = nullptr, *m_timer = nullptr;
  Ref<TweenerGroup> m_group;
};

void MiniWaitIndicatorMediator(Mediator& mediator, MiniWaitIndicator& view);

}  // namespace brannock
