#include "display/checkboxes/Toggle.h"

#include "core/debugging/Output.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Touch.h"

namespace display {

namespace toggle_cpp {

bool fClicked(Label* label, const glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(label, glaze::TouchPhase::Ended);
  return touch && !HelperDob::fHasUntouchableAncestor(label) &&
         label->getBounds().contains(touch->location(label->parent()));
}

}  // namespace toggle_cpp

StyleToggle::StyleToggle(const FieldsToggle& fields) : Style(fields) {
  Assert::check(bool(fields.styleButton), "You must specify styleButton");
}

Toggle::Toggle(Autocleaner* autocleaner, const StyleToggle& style, const FString& stLabel, bool fOn)
    : m_button(
          make<Button>(autocleaner, style.styleButton(), nullptr, -1, -1, Button::Clicked(this, &Toggle::onClick))) {
  m_owner.enter(autocleaner, this);
  m_button->setSelected(fOn);
  if (stLabel) m_label = make<Label>(autocleaner, stLabel, style.styleText());
  Layr::listH(Krefpt::Left, 0, {m_button, style.dxSpacing(), m_label}, this);
  if (!m_label) return;
  Layr::alignY(Krefpt::Center, m_button, m_label);
  m_label->onTouch({this, [](Toggle* toggle, glaze::TouchEvent& event) {
                      if (toggle->fEnabled() && toggle_cpp::fClicked(toggle->m_label, event)) toggle->onClick();
                    }});
}

void Toggle::onDispose() {
  Container::onDispose();
  m_owner.leave();
  m_button->dispose();
  if (m_label) m_label->dispose();
}

bool Toggle::fEnabled() const {
  return m_button->fEnabled();
}

void Toggle::setEnabled(bool fEnabled) {
  m_button->setEnabled(fEnabled);
}

bool Toggle::fOn() const {
  return m_button->fSelected();
}

void Toggle::setOn(bool fOn, Trig trig) {
  if (fOn == this->fOn() || fDisposed()) return;
  m_button->setSelected(fOn);
  triggers().fire(trig);
}

}  // namespace display
