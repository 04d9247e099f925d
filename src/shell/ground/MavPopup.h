#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The base of models that live while their pop-up is shown. Whoever made one ends it, when it asks to be closed.
class MavPopup : public Mav {
 public:
  // Asks once.
  COMMAND(command_close)

 protected:
  MavPopup(Autocleaner* owner, const Callback<void()>& functionClose) : Mav(owner), m_functionClose(functionClose) {}

 private:
  Callback<void()> m_functionClose;
};

inline void MavPopup::command_close() {
  if (!fDisposed()) std::exchange(m_functionClose, nullptr)();
}

// The base of models that have pop-ups, each in a property of its own.
class MavWithPopups : public Mav {
 protected:
  using Mav::Mav;

  // Publishes a pop-up's model, or none, and then ends the one that it replaces.
  template <class M>
  void setPopup(Prop prop, Ref<M>& field, std::type_identity_t<Ref<M>> mav) {
    Ref<M> mavOld = field;
    change(prop, field, std::move(mav));
    if (mavOld) mavOld->dispose();
  }
  // The close function for the model of that property.
  template <class M>
  Callback<void()> closing(Prop prop, Ref<M>& field) {
    return {this, &MavWithPopups::clearPopup<M>, prop, &field};
  }

 private:
  template <class M>
  void clearPopup(Prop prop, Ref<M>* field) {
    setPopup(prop, *field, nullptr);
  }
};

}  // namespace shell
