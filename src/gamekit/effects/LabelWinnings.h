#pragma once

#include "display/SpriteX.h"

namespace gamekit {

// An amount behind its icon, if it has one. Whatever it comes to, it stays in the middle of its box, and inside it.
// Its "value" can be tweened.
class LabelWinnings : public SpriteX {
 public:
  LabelWinnings(Autocleaner* owner, Txman* txman, const Ref<StyleText>& style, const Rect& box,
                const std::string& txnameIcon = {}, double sizeIcon = 0, double dyIcon = 0);
  // The coin that is sharp at this size.
  static std::string txnameCoin(double sizeIcon);
  // For amounts that stand in a column: it begins at the left of its box.
  void alignLeft();

  double value() const;
  void setValue(double value);
  // From where it stands.
  void countTo(double value, int32_t dtick);
  NumberField number(std::string_view name) override;

 private:
  void fit();

  const Rect m_box;
  double m_shareLeft = 0.5;  // of the room that it leaves in the box
  Ref<LabelNumber> m_label;
  Weak<Tweener> m_tweener;
};

}  // namespace gamekit
