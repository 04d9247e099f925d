#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace app {

class Mav;
using MvectorMav = MvectorOf<Mav>;
using MvectorMav_RO = MvectorOf_RO<Mav>;

// The base of Mavs that can be found in a vector by a value.
class HasValueForMav {
 public:
  virtual Value valueForMav() const = 0;

 protected:
  ~HasValueForMav() = default;
};

// The model of a feature, or of a part of one: its state and its commands. It knows none of its views. They show its
// properties, vectors and triggers, and call its commands.
//
//   class MavTable : public Mav {
//    public:
//     explicit MavTable(Autocleaner* owner) : Mav(owner) {}
//     PROPERTY(int32_t, cseatFree)
//     COMMAND(command_leave)
//     const Trig trig_dealt = trigNext();  // fire(trig_dealt)
//   };
//
// Everything that has it as its owner (child Mavs, requests, tweens) is disposed with it, and its subscriptions end.
// Whoever owns a Mav and its view must dispose the view first.
class Mav : public SubscriberAndBroadcastBase, public Triggering {
 public:
  explicit Mav(Autocleaner* autocleanerParent);

 protected:
  ~Mav() override;
  void onDispose() override;

  void fire(Trig trig) { triggers().fire(trig); }

  // Sets a property to another Mav, or to null, and then disposes the Mav that was there. Its view is gone by then.
  //
  //   replaceMav(prop_mavRules, m_mavRules, make<MavRules>(this, closing(prop_mavRules, m_mavRules)));
  template <class M>
  void replaceMav(Prop prop, Ref<M>& field, std::type_identity_t<Ref<M>> mav) {
    Ref<M> mavOld = field;
    change(prop, field, std::move(mav));
    if (mavOld) mavOld->dispose();
  }
  // Makes the callback by which the property's Mav closes itself: it takes away whichever Mav is there.
  template <class M>
  Callback<void()> closing(Prop prop, Ref<M>& field) {
    return {this, &Mav::takeMavAway<M>, prop, &field};
  }

  // The first Mav that stands for this value, or null.
  static Mav* _findByValue(const MvectorMav_RO* rgmav, const Value& value);
  // Takes all Mavs out of a vector and disposes them, the last one first.
  template <class T>
  static void disposeMvectorMav(MvectorOf<T>* rgmav) {
    while (rgmav && rgmav->length() > 0) rgmav->pop()->dispose();
  }

 private:
  template <class M>
  void takeMavAway(Prop prop, Ref<M>* field) {
    replaceMav(prop, *field, nullptr);
  }
};

}  // namespace app
