#pragma once

#include "display/SpriteX.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

// The number fonts of the machine that is loaded.
enum class KfontSlot { Number, FreeSpin, Payout };
Ref<StyleText> styleOfNumbers(KfontSlot kfont, double size, uint32_t color = 0xFFFFFF);

// An amount behind the sign of its currency, if it has one. Whatever it comes to, it stays in the middle of its box,
// and inside it. Its "value" can be tweened.
class LabelSlotWinnings : public SpriteX {
 public:
  LabelSlotWinnings(Autocleaner* owner, Txman* txman, const Kcurrency* kcurrency, const Ref<StyleText>& style,
                    const Rect& box, double sizeIcon = 0, double dyIcon = 0);

  double value() const;
  void setValue(double value);
  // From where it stands.
  void countTo(double value, int32_t dtick);
  NumberField number(std::string_view name) override;

 private:
  void fit();

  const Rect m_box;
  Ref<LabelNumber> m_label;
  Weak<Tweener> m_tweener;
};

}  // namespace slotmachine
