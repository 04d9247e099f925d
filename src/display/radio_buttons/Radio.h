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

// One of several choices. It stands for a value of a model: an object, a row of a table, a number or a text. The player
// can select it, and deselects it only by selecting another of its group.
class Radio : public Toggle {
 public:
  // Without a text it shows the value's name.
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

// Radio buttons of which one is selected: that whose value is the group's. Screens bind `valueSelected` to a property
// of their model, in both directions.
class Radiogroup : public BroadcastBase {
 public:
  explicit Radiogroup(Autocleaner* autocleaner);

  const Prop prop_valueSelected = propNext();
  // None at first.
  Value valueSelected() const { return m_valueSelected.value(); }
  void setValueSelected(const Value& valueSelected);
  // The button takes over the group's selection. It stays for good.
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
