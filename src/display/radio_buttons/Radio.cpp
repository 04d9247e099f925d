/*
 * Implements radio buttons and the group that keeps at most one of them selected. The group's
 * selected value is the state that counts: a click selects a radio, whose trigger makes the group
 * take over its value, and the change of that property then sets all radios to match. Code can
 * also enter this circle by setting the value. It ends because setSelected does nothing when the
 * state is already right.
 */
#include "display/radio_buttons/Radio.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/display_strings/HasNameUI.h"
#include "display/SpriteX.h"
#include "display/buttons/StyleButton.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace display {

// `constinit` demands a constant initialiser, so the style is put together inside a lambda and not
// during static initialisation.
constinit const StyleRow<StyleRadio> KstyleRadio::Standard{[] {
  return StyleRadio::build()
      .styleButton(StyleButtonTx::build()
                       .txnameUp("shared/ui/buttons/radial/up")
                       .txnameOver("shared/ui/buttons/radial/over")
                       .styleSelected(StyleButtonTx::build().txnameUp("shared/ui/buttons/radial/selected").finish())
                       .styleText(KstyleText::StandardButton)
                       .duIconSpacing(20)
                       .finish())
      .styleText(KstyleText::StandardButton)
      .dxSpacing(20)
      .finish();
}};

namespace radio_cpp {

FString label(const FString& stLabel, const Value& valueInModel) {
  const HasNameUI* named = valueInModel.as<HasNameUI*>();
  Assert::check(bool(valueInModel), "Radio buttons represent values and valueInModel must be assigned");
  Assert::check(stLabel || named, "stLabel must be specified or valueInModel must implement HasNameUI");
  // A given label wins over the value's own name. Testing `named` here keeps a null pointer from
  // being followed.
  return stLabel || !named ? stLabel : named->nameUI();
}

}  // namespace radio_cpp

Radio::Radio(Autocleaner* autocleaner, const Ref<StyleRadio>& style, const Value& valueInModel, const FString& stLabel,
             const Triggers::Listener& functionSelectedChanged)
    : Toggle(autocleaner, *style, radio_cpp::label(stLabel, valueInModel), false), m_value(valueInModel) {
  if (functionSelectedChanged) triggers().add(trig_selectedChanged, this, functionSelectedChanged);
}

void Radio::onDispose() {
  Toggle::onDispose();
  m_value = KeptValue();
}

void Radio::setSelected(bool fSelected) {
  if (fSelected == this->fSelected()) return;
  setOn(fSelected, trig_selectedChanged);
  // A selected radio takes no touches, so a second click can't turn it off and leave the group
  // without a selection. The state is read anew, as a listener called by setOn may have changed
  // it.
  setTouchable(!this->fSelected());
}

void Radio::setEnabled(bool fEnabled) {
  Toggle::setEnabled(fEnabled);
  if (label()) label()->setAlpha(fEnabled ? 1 : 0.7);
}

// The group subscribes to its own property first, so that later listeners find the radio buttons updated.
Radiogroup::Radiogroup(Autocleaner* autocleaner) : m_owner(autocleaner, this) {
  listeners().add(prop_valueSelected, this, {this, &Radiogroup::onValueSelected});
}

void Radiogroup::onDispose() {
  BroadcastBase::onDispose();
  m_owner.leave();
  // The radios may outlive the group, so its listeners have to be taken off them.
  for (const Ref<Radio>& radio : m_rgradio) radio->triggers().removeOwner(this);
  m_rgradio.clear();
}

void Radiogroup::setValueSelected(const Value& valueSelected) {
  // Both values are kept in locals, so they last through the listeners' calls even if one of these
  // sets another value.
  KeptValue valueNew = valueSelected, valueOld = std::exchange(m_valueSelected, valueNew);
  // The listeners get `valueNew` and not the member, which one of them may change.
  listeners().fireChange(prop_valueSelected, valueOld.value(), valueNew.value());
}

void Radiogroup::add(Radio* radio) {
  if (std::find(m_rgradio.begin(), m_rgradio.end(), radio) != m_rgradio.end()) return;
  for (const Ref<Radio>& other : m_rgradio) {
    Assert::check(other->value() != radio->value(),
                  "Cannot have more than one radio button with the same value: ", radio->value().toString());
  }
  // The group's value decides, whatever the radio's state was. This comes before the group listens
  // to the radio, so that adding one doesn't change the group's value.
  radio->setSelected(radio->value() == valueSelected());
  m_rgradio.push_back(radio);
  radio->triggers().add(radio->trig_selectedChanged, this, {this, &Radiogroup::onRadioChanged});
}

void Radiogroup::onRadioChanged(Triggering* triggering) {
  auto* radio = static_cast<Radio*>(triggering);
  // Ignores radios that are being turned off. If A is selected and B is clicked, B's trigger sets
  // the value, which turns A off, and A's trigger must not bring its own value back.
  if (radio->fSelected()) setValueSelected(radio->value());
}

void Radiogroup::onValueSelected() {
  bool fFound = false;
  // Goes by index and holds the radio, because setSelected calls listeners that may change the
  // list. The selected value is read afresh for each radio for the same reason.
  for (std::size_t i = 0; i < m_rgradio.size(); ++i) {
    Ref<Radio> radio = m_rgradio[i];
    bool fSelected = radio->value() == valueSelected();
    fFound |= fSelected;
    radio->setSelected(fSelected);
  }
  // An empty value is a valid way to deselect all radios, so it is no error.
  if (!fFound && valueSelected())
    Output::error(this, "Could not find value in our radio group: ", valueSelected().toString());
}

Ref<Radio> SpriteXAbstract::mkRadio(const Ref<StyleToggle>& style, const Value& valueInModel, const FString& stLabel,
                                    const Clicked& functionSelectedChanged) {
  // The new radio belongs to no group until it is passed to Radiogroup::add.
  return make<Radio>(autocleaner(), style, valueInModel, stLabel, functionSelectedChanged);
}

}  // namespace display
