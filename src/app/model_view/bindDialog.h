#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/display_strings/FString.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"

// Functions that show what a Mav has opened. A Mav publishes that as a property: another Mav, a text or a flag. It is
// shown on the Shell layer for as long as the property holds it:
//
//   bindDialog<DialogRules>(this, mav, mav->prop_mavRules, mav->mavRules());
//   bindDialog(this, mav, mav->prop_fShowRing, mav->fShowRing(), {this, &ViewSpouse::mkDialogRing});
//   bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.shop.error"), {mav, &MavShop::command_clearError});
//   bindWait(this, mav, mav->prop_fBuying, mav->fBuying(), LS("qy.shop.buying"));
//   bindFirst<DialogGift>(this, mav->rgmavGift());
//
// The value must be a reference to the property's own, as the getter returns it. What is shown is disposed with the
// owner, and before the next is made. It fires no close trigger then.
namespace app {

// The type that the functions below are given for a property: of a `Ref` to a Mav the plain pointer, else a reference.
template <class T>
struct Shown {
  using Type = const T&;
};
template <class M>
struct Shown<Ref<M>> {
  using Type = M*;
};
template <class D, class T>
using MakeOf = std::type_identity_t<Callback<Ref<D>(typename Shown<T>::Type value)>>;

template <class T>
class BindingView : public SubscriberBase {
 public:
  BindingView(Autocleaner* owner, Broadcast* broadcast, Prop prop, const T* value,
              const MakeOf<DisplayObject, T>& functionShow)
      : SubscriberBase(owner), m_value(value), m_functionShow(functionShow) {
    subscribe(broadcast, prop, {this, &BindingView::update}, true);
  }

 private:
  void update() {
    takeAway(m_dob);
    if (*m_value != T()) m_dob = m_functionShow(*m_value);
  }

  const T* const m_value;
  const MakeOf<DisplayObject, T> m_functionShow;
  Ref<DisplayObject> m_dob;
};

// Follows the first element of a queue. An element that is shown stays while it is anywhere in the queue.
template <class M>
class FirstOfQueue : public SubscriberAndBroadcastBase {
 public:
  FirstOfQueue(Autocleaner* owner, MvectorOf_RO<M>* rgmav) : SubscriberAndBroadcastBase(owner) {
    subscribeVector(rgmav, {this, &FirstOfQueue::update, rgmav}, true);
  }
  PROPERTY(Ref<M>, mav)

 private:
  void update(MvectorOf_RO<M>* rgmav) {
    if (mav() && rgmav->indexOfGeneric(mav()) >= 0) return;
    mav_(rgmav->length() > 0 ? rgmav->getAt(0) : nullptr);
  }
};

// Shows a property with a view that isn't a dialog. The function makes the view and puts it in its place, or returns
// null.
template <class T>
void bindView(Autocleaner* owner, Broadcast* broadcast, Prop prop, const T& value,
              const MakeOf<DisplayObject, T>& functionShow) {
  make<BindingView<T>>(owner, broadcast, prop, &value, functionShow);
}

template <class T>
void bindDialog(Autocleaner* owner, Broadcast* broadcast, Prop prop, const T& value,
                const MakeOf<Dialog, T>& functionMake) {
  auto show = [](Autocleaner*, const MakeOf<Dialog, T>& functionMake,
                 typename Shown<T>::Type value) -> Ref<DisplayObject> {
    Ref<Dialog> dialog = functionMake(value);
    if (dialog) dialog->showModal(Kmodal::Shell);
    return dialog;
  };
  bindView(owner, broadcast, prop, value, {owner, show, functionMake});
}

// Shows a Mav in a dialog that is made from the owner and the Mav. When the player closes it, the function is called,
// or else the Mav's `command_close`, if it has one.
template <class D, class M>
void bindDialog(Autocleaner* owner, Broadcast* broadcast, Prop prop, const Ref<M>& mav,
                const Triggers::Listener& functionClose = nullptr) {
  auto make = [](Autocleaner* owner, const Triggers::Listener& functionClose, M* mav) -> Ref<Dialog> {
    auto dialog = base::make<D>(owner, mav);
    if (functionClose) {
      dialog->triggers().add(dialog->trig_close, mav, functionClose);
    } else if constexpr (requires { mav->command_close(); }) {
      dialog->triggers().add(dialog->trig_close, mav, {mav, &M::command_close});
    }
    return dialog;
  };
  bindDialog(owner, broadcast, prop, mav, {owner, make, functionClose});
}

template <class D, class M>
void bindFirst(Autocleaner* owner, MvectorOf_RO<M>* rgmav) {
  auto queue = make<FirstOfQueue<M>>(owner, rgmav);
  bindDialog<D>(owner, queue, queue->prop_mav, queue->mav());
}

// Shows a text as a notice. When the player dismisses it, the function is called, which clears the text. It isn't
// needed where the next attempt clears the text anyway.
void bindNotice(Autocleaner* owner, Broadcast* broadcast, Prop prop, const FString& st, const FString& stTitle,
                const Messagebox::Told& functionClear = nullptr);
// Shows a box without buttons for as long as a flag is set or a text is there.
void bindWait(Autocleaner* owner, Broadcast* broadcast, Prop prop, const bool& f, const FString& stMessage);
void bindWait(Autocleaner* owner, Broadcast* broadcast, Prop prop, const FString& stMessage,
              const FString& stTitle = {});

// Asks the player a question, and calls the function on Yes.
void ask(Autocleaner* owner, const FString& stTitle, const FString& stQuestion, const Messagebox::Told& functionYes);

}  // namespace app
