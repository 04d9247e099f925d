#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "display/dialogs/Dialog.h"
#include "display/modal/Kmodal.h"

namespace app {

// Shows what a property holds, or the first of a queue, for as long as it is there:
//
//   BindingPopup::bind(this, mav, mav->prop_mavHotelfloorUnlocked, mav->mavHotelfloorUnlocked(), {this, &View::show});
//   BindingPopup::dialog<DialogNotice>(this, mav, mav->prop_mavNotice, mav->mavNotice());
//   BindingPopup::dialogForFirst<DialogQuickshop>(this, mav->rgmavQuickshop());
//
// What was shown is disposed, without a close trigger, before the next is made. A dialog is made of the binding's owner
// and the model, and stands on the Shell layer.
class BindingPopup : public SubscriberBase {
 public:
  // Makes a view of the model and puts it in its place. It may give none.
  template <class M>
  using Show = std::type_identity_t<Callback<Ref<DisplayObject>(M* mav)>>;

  // `mav` is the property's value itself, as its getter hands it out.
  template <class M>
  static void bind(Autocleaner* owner, Broadcast* broadcast, Prop prop, const Ref<M>& mav,
                   const Show<M>& functionShow) {
    auto binding = make<BindingPopup>(owner);
    binding->subscribe(broadcast, prop, {binding.get(), &BindingPopup::onProperty<M>, &mav, functionShow}, true);
  }
  // A model that is shown stays while it is anywhere in the queue.
  template <class M>
  static void bindFirst(Autocleaner* owner, MvectorOf_RO<M>* rgmav, const Show<M>& functionShow) {
    auto binding = make<BindingPopup>(owner);
    binding->subscribeVector(rgmav, {binding.get(), &BindingPopup::onQueue<M>, functionShow}, true);
  }

  // The player's closing the dialog reaches the model as `command_close`, if it has one.
  template <class D, class M>
  static void dialog(Autocleaner* owner, Broadcast* broadcast, Prop prop, const Ref<M>& mav) {
    bind(owner, broadcast, prop, mav, {owner, &showDialog<D, M>});
  }
  template <class D, class M>
  static void dialogForFirst(Autocleaner* owner, MvectorOf_RO<M>* rgmav) {
    bindFirst(owner, rgmav, {owner, &showDialog<D, M>});
  }

  explicit BindingPopup(Autocleaner* owner) : SubscriberBase(owner) {}

 private:
  template <class M>
  void onProperty(const Ref<M>* const& mav, const Callback<Ref<DisplayObject>(M*)>& functionShow) {
    show(mav->get(), functionShow);
  }
  template <class M>
  void onQueue(const Callback<Ref<DisplayObject>(M*)>& functionShow, Mvector* mvector) {
    auto* rgmav = static_cast<MvectorOf_RO<M>*>(mvector);
    if (m_mav && rgmav->indexOfGeneric(m_mav) >= 0) return;
    show(rgmav->length() > 0 ? rgmav->getAt(0) : nullptr, functionShow);
  }
  template <class M>
  void show(M* mav, const Callback<Ref<DisplayObject>(M*)>& functionShow) {
    if (m_mav == static_cast<Object*>(mav)) return;
    m_mav = mav;
    takeAway(m_dob);
    if (mav) m_dob = functionShow(mav);
  }

  template <class D, class M>
  static Ref<DisplayObject> showDialog(Autocleaner* owner, M* mav) {
    auto dialog = make<D>(owner, mav);
    if constexpr (requires { mav->command_close(); }) {
      dialog->triggers().add(dialog->trig_close, mav, {mav, &M::command_close});
    }
    dialog->showModal(Kmodal::Shell);
    return dialog;
  }

  Ref<Object> m_mav;
  Ref<DisplayObject> m_dob;
};

}  // namespace app
