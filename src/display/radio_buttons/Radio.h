#pragma once

#include <vector>

#include "core/broadcasting/Broadcast.h"
#include "display/checkboxes/Toggle.h"
#include "display/styles/StyleRow.h"

namespace display {

using StyleRadio = StyleToggle;

struct KstyleRadio {
  static const StyleRow<StyleRadio> Standard;
};

// A radio button. It stands for a value of a model: an object, a row of a table, a number or a text. The player can
// select it, and deselects it only by selecting another of its group.
class Radio : public Toggle {
 public:
  // Without a text, the label shows the value's name.
  Radio(Autocleaner* autocleaner, const Ref<StyleRadio>& style, const Value& valueInModel, const FString& stLabel = {},
        const Triggers::Listener& functionSelectedChanged = nullptr);

  const Trig trig_selectedChanged = trigNext();
  Value value() const { return m_value.value(); }
  bool fSelected() const { return fOn(); }
  void setSelected(bool fSelected);
  void setEnabled(bool fEnabled) override;

 private:
  void onDispose() override;
  void onClick() override { setSelected(!fSelected()); }

  KeptValue m_value;
};

// A group of radio buttons, of which the one whose value is the group's is selected. Screens bind `valueSelected` to a
// property of their model, in both directions.
class Radiogroup : public BroadcastBase {
 public:
  explicit Radiogroup(Autocleaner* autocleaner);

  const Prop prop_valueSelected = propNext();
  // Empty at first.
  Value valueSelected() const { return m_valueSelected.value(); }
  void setValueSelected(const Value& valueSelected);
  // Adds a button for good. It takes over the group's selection.
  void add(Radio* radio);

 private:
  void onDispose() override;
  void onValueSelected();
  void onRadioChanged(Triggering* triggering);

  OwnedBy m_owner;
  KeptValue m_valueSelected;
  std::vector<Ref<Radio>> m_rgradio;
};

}  // namespace display
