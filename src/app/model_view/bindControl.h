#pragma once

#include <string>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Subscriptions.h"

namespace app {

// Keeps a drop-down, or a group of radio buttons, and a writable property of a Mav in step, for as long as the control
// lives. At first the control takes the Mav's value:
//
//   bindChoice(*this, dropdown.get(), mav, mav->prop_hours, &MavSchedule::hours, &MavSchedule::hours);
template <class Control, class M, class T>
void bindChoice(Subscriptions& subscriptions, Control* control, M* mav, Prop prop, const T& (M::*get)() const,
                void (M::*set)(T)) {
  auto show = [](Control* control, M* mav, const T& (M::*get)() const) { control->setValueSelected((mav->*get)()); };
  auto take = [](M* mav, Control* control, void (M::*set)(T)) {
    if (control->valueSelected()) (mav->*set)(control->valueSelected().template as<T>());
  };
  subscriptions.subscribe(mav, prop, {control, +show, mav, get}, true);
  subscriptions.subscribe(control, control->prop_valueSelected, {mav, +take, control, set});
}

// Keeps a text field and a writable property in step, as `bindChoice` does for choices.
template <class Textinput, class M>
void bindText(Subscriptions& subscriptions, Textinput* textinput, M* mav, Prop prop,
              const std::string& (M::*get)() const, void (M::*set)(std::string)) {
  auto show = [](Textinput* textinput, M* mav, const std::string& (M::*get)() const) {
    textinput->setStInput((mav->*get)());
  };
  auto take = [](M* mav, Textinput* textinput, void (M::*set)(std::string)) { (mav->*set)(textinput->stInput()); };
  subscriptions.subscribe(mav, prop, {textinput, +show, mav, get}, true);
  subscriptions.subscribe(textinput, textinput->prop_stInput, {mav, +take, textinput, set});
}

}  // namespace app
