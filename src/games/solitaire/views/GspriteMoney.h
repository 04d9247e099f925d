#pragma once

#include "gamekit/effects/LabelWinnings.h"
#include "gamekit/screens/ViewPanel.h"

namespace solitaire {

using namespace gamekit;

// An amount of coins, centred in a box. The origin is in the middle too, so that the amount grows evenly, and coins fly
// to it.
class GspriteMoney : public ViewPanel {
 public:
  GspriteMoney(Autocleaner* owner, const Rect& box, double size, uint32_t color = 0xFFFFFF)
      : ViewPanel(owner, Ktypeface::CurseCasual), m_width(box.width) {
    Rect around{-box.width / 2, -box.height / 2, box.width, box.height};
    addChild(m_label = make<LabelWinnings>(this, txman(), styleOf({size, color}), around,
                                           LabelWinnings::txnameCoin(size), size));
    setPosition(box.center().x, box.center().y);
    setTouchable(false);
  }

  // Aligns the amount to the left, for amounts in a column. It then grows from its left end.
  void alignLeft() {
    m_label->alignLeft();
    setPivotX(-m_width / 2);
    setX(x() - m_width / 2);
  }
  double money() const { return m_money; }
  void setMoney(double money) { m_label->countTo(m_money = money, 1); }
  // Adds an amount, and counts up to the sum.
  void addMoney(double money) { m_label->countTo(m_money += money, 500); }

 private:
  const double m_width;  // the box's width
  Ref<LabelWinnings> m_label;
  double m_money = 0;
};

}  // namespace solitaire
