#pragma once

#include <vector>

#include "display/SpriteX.h"

namespace gamekit {

// Moves an object in a low arc, beginning at once. The callback isn't called if the view ends first.
void throwObject(SpriteXAbstract& view, DisplayObject* dob, Point from, Point to, int32_t dtick,
                 const Callback<void()>& functionArrived = nullptr);

// An amount as a stack of chips. Its origin is the middle of the lowest one.
class SpriteChipStack : public SpriteX {
 public:
  struct Chip {
    double value;
    std::string txname;
  };
  // `rgchip` must rise in value. Each chip is drawn `widthChip` wide, and `dy` above the one below.
  SpriteChipStack(Autocleaner* owner, Txman* txman, std::vector<Chip> rgchip, double widthChip, double dy,
                  int cchipMost = 10);

  double amount() const { return m_amount; }
  void setAmount(double amount);
  // The y of the middle of the topmost chip.
  double yTop() const;

 private:
  const std::vector<Chip> m_rgchip;
  const double m_widthChip, m_dy;
  const int m_cchipMost;
  const Ref<Container> m_chips = make<Container>();
  double m_amount = 0;
};

}  // namespace gamekit
