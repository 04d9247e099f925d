#pragma once

#include "app/model_view/SpriteView.h"

namespace slotmachine {
using namespace app;

// A bar for developers, which opens by a touch of the top bar. It has the server try out many spins in place of the
// next one, and shows their statistics.
class SlotStatBar : public SpriteView {
 public:
  explicit SlotStatBar(Autocleaner* owner);
  ~SlotStatBar() override;

  const Trig trig_spinChange = trigNext();
  int32_t debugPlays() const;
  void update(std::string_view debugResult);

 private:
  Ref<Checkbox> m_checkbox;
  Ref<LabelString> m_label;
};

}  // namespace slotmachine
