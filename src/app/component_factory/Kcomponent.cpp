/*
 * Defines the rows of the feature table and makes a row's entry object, which is handed over a
 * frame later through a callback that can be cancelled.
 */
#include "app/component_factory/Kcomponent.h"

#include "app/component_factory/Component.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"

namespace app {

// The header declares the rows from the same list. The comma appears only when a row gives more
// than its name; otherwise the kind stays Other.
#define KCOMPONENT(row, ...) const Kcomponent Kcomponent::row{#row __VA_OPT__(, ) __VA_ARGS__};
#include "app/component_factory/KcomponentRows.inc"
#undef KCOMPONENT

Ref<Cancellable> Kcomponent::load(const Callback<void(Component*)>& functionComplete) const {
  if (!m_factoryComponent) throw Error(name(), " has no entry class in main/Components.cpp");
  Ref<Component> component = m_factoryComponent();
  auto callback = make<CancellableCallback<Component*>>(nullptr, functionComplete);
  callback->doCallbackNextFrame(component);
  return callback;
}

void Component::refuseContract() const {
  throw Error(Source(this).name(), " doesn't keep the contract that it is asked for");
}

}  // namespace app
