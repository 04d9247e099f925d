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

// A button that shows the chosen value, and opens a list to choose another: above everything else, until a value is
// picked, something else is touched, or Escape is pressed. The values are added one by one, or follow a vector of the
// model.
class Dropdown : public SpriteX, public Broadcast {
 public:
  // An event of the display list, beside the property.
  static constexpr std::string_view SELECTION_CHANGED = "dropdown_selection_changed";

  // A negative length of the button is the style's; a list without a largest height shows all values.
  Dropdown(Autocleaner* autocleaner, Txman* txman, const Ref<StyleDropdown>& style, double widthButton = -1,
           double heightButton = -1, double heightDroplistMax = -1);

  Listeners& listeners() override { return m_listeners; }
  const Ref<StyleDropdown>& style() const { return m_style; }

  // None at first.
  Value valueSelected() const { return m_valueSelected.value(); }
  void setValueSelected(const Value& value);
  int32_t cvalue() const { return int32_t(m_rgdropvalue.size()); }
  bool fHasValue(const Value& value) const { return indexOf(value) >= 0; }
  // Without a text it shows the value's name. Returns the value's place.
  int32_t addValue(const Value& value, const FString& stValue = {});
  void removeValue(const Value& value);
  // The selection stays.
  void removeAllValues();

  using ValueToFString = Callback<FString(const Value& value)>;
  // Follows an ordered set. When the selected value leaves it, nothing is selected.
  void syncChoices(Mvector* rgvalueChoices, const ValueToFString& functionValueToFString = nullptr);
  void stopSyncChoices();

  bool fOpen() const { return bool(m_droplist); }
  // The list of any drop-down is open, and Escape meant for it.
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
  Ref<SpriteDroplist> m_droplist;  // while it is open
  Ref<glaze::Stage> m_stage;       // on which that lies
  inline static Weak<Dropdown> s_open;
  Listeners m_listeners{this};

 public:
  const Prop prop_valueSelected = m_listeners.propNext();
};

}  // namespace display
