#pragma once

#include "app/component_factory/Component.h"
#include "app/component_factory/Kcomponent.h"
#include "app/model_view/Mav.h"

namespace shell {

// Holds a component for as long as its dialog is open: loads it, builds its Mav and publishes both. Views subscribe to
// `mav`.
//
// When a component opens, `fLoading`, `component` and `mav` are announced in that order. When it closes, its Mav still
// exists while that is announced.
class MavComponentMav : public Mav {
 public:
  MavComponentMav(Autocleaner* owner, const Kcomponent* kcomponent) : Mav(owner), kcomponent(kcomponent) {}

  const Kcomponent* const kcomponent;
  PROPERTY(Ref<Component>, component)
  PROPERTY(bool, fLoading)
  PROPERTY(Ref<Mav>, mav)

  // Says by which contract and from which values the Mav is built, if it needs more than an owner. This holds until the
  // next close.
  //
  //   holder->configure(&ComponentMavProfile::buildMavProfile, player, ktab);
  template <class Contract, class... Params, class... Args>
  void configure(Ref<Mav> (Contract::*build)(Autocleaner*, Params...), Args... args) {
    setBuild({this, &MavComponentMav::buildBy<Contract, decltype(build), typename BoundValue<Args>::Type...>, build,
              args...});
  }

  // Loads and opens the component. It does nothing while the component is loading or open.
  COMMAND(command_load)
  COMMAND(command_cancelOrDispose)

 protected:
  void onDispose() override;

 private:
  template <class Contract, class Build, class... Args>
  Ref<Mav> buildBy(const Build& build, const Args&... args) {
    return (component()->as<Contract>()->*build)(this, args...);
  }
  void setBuild(const Callback<Ref<Mav>()>& functionBuild);
  void onLoaded(Component* componentLoaded);

  Callback<Ref<Mav>()> m_functionBuild;
  Ref<Cancellable> m_load;
};

}  // namespace shell
