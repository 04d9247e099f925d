#pragma once

#include <vector>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "display/SpriteX.h"
#include "display/dropdowns/StyleDropdown.h"

namespace glaze {
class Stage;
class TouchEvent;
}  // namespace glaze
namespace platform {
struct KeyInput;
}

namespace display {

class SpriteDroplist;

// A button that shows the chosen value, and opens a list to choose another. The list lies above everything else, until
// a value is picked, something else is touched, or Escape is pressed. The values are added one by one, or follow a
// vector of the model.
class Dropdown : public SpriteX, public Broadcast {
 public:
  // The display-list event that is sent with each change of the property `valueSelected`.
  static constexpr std::string_view SELECTION_CHANGED = "dropdown_selection_changed";

  // A negative width or height of the button is the style's. A list without a largest height shows all values.
  Dropdown(Autocleaner* autocleaner, Txman* txman, const Ref<StyleDropdown>& style, double widthButton = -1,
           double heightButton = -1, double heightDroplistMax = -1);

  Listeners& listeners() override { return m_listeners; }
  const Ref<StyleDropdown>& style() const { return m_style; }

  // Empty at first.
  Value valueSelected() const { return m_valueSelected.value(); }
  void setValueSelected(const Value& value);
  int32_t cvalue() const { return int32_t(m_rgdropvalue.size()); }
  bool fHasValue(const Value& value) const { return indexOf(value) >= 0; }
  // Adds a value; without a text, the list shows the value's name. Returns the value's index.
  int32_t addValue(const Value& value, const FString& stValue = {});
  void removeValue(const Value& value);
  // Removes the values from the list. The selected value stays selected.
  void removeAllValues();

  using ValueToFString = Callback<FString(const Value& value)>;
  // Makes the list follow an ordered set. When the selected value leaves the set, nothing is selected.
  void syncChoices(Mvector* rgvalueChoices, const ValueToFString& functionValueToFString = nullptr);
  void stopSyncChoices();

  bool fOpen() const { return bool(m_droplist); }
  // Whether the list of any drop-down is open, so that Escape closes that.
  static bool fAnyOpen() { return s_open && s_open->fOpen(); }

 protected:
  void onDispose() override;

 private:
  friend class SpriteDroplist;
  struct Dropvalue {
    KeptValue value;
    FString stValue;
  };

  int32_t indexOf(const Value& value) const;
  void onChoices();
  void onClick();
  void open();
  void close();
  void rebuildOpenList();
  void onStageTouched(glaze::TouchEvent& event);
  void onKey(const platform::KeyInput& key);

  const Ref<StyleDropdown> m_style;
  const double m_heightDroplistMax;
  Ref<ButtonText> m_button;
  std::vector<Dropvalue> m_rgdropvalue;
  KeptValue m_valueSelected;
  Ref<Mvector> m_rgvalueChoices;
  ValueToFString m_functionValueToFString;
  Ref<SpriteDroplist> m_droplist;  // null while the list is closed
  Ref<glaze::Stage> m_stage;       // the stage on which the open list lies
  inline static Weak<Dropdown> s_open;
  Listeners m_listeners{this};

 public:
  const Prop prop_valueSelected = m_listeners.propNext();
};

}  // namespace display
