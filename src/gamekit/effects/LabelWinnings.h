#pragma once

#include "display/SpriteX.h"

namespace gamekit {

// An amount behind an optional icon, which is centred in its box and shrunk to fit it. The property "value" can be
// tweened.
class LabelWinnings : public SpriteX {
 public:
  LabelWinnings(Autocleaner* owner, Txman* txman, const Ref<StyleText>& style, const Rect& box,
                const std::string& txnameIcon = {}, double sizeIcon = 0, double dyIcon = 0);
  // The picture of a coin that is sharp at this size.
  static std::string txnameCoin(double sizeIcon);
  // Aligns the amount to the left of its box, for amounts in a column.
  void alignLeft();

  double value() const;
  void setValue(double value);
  // Counts from the present value to another.
  void countTo(double value, int32_t dtick);
  NumberField number(std::string_view name) override;

 private:
  void fit();

  const Rect m_box;
  double m_shareLeft = 0.5;  // how much of the free width in the box is left of the amount
  Ref<LabelNumber> m_label;
  Weak<Tweener> m_tweener;
};

}  // namespace gamekit
