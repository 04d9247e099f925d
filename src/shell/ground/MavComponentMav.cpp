/*
 * Takes a component from load to close. A load ends in onLoaded, which publishes the component and
 * then builds its Mav; command_cancelOrDispose undoes this at any stage and is also how disposal
 * cleans up.
 */
#include "shell/ground/MavComponentMav.h"

#include "core/debugging/Output.h"

namespace shell {

void MavComponentMav::setBuild(const Callback<Ref<Mav>()>& functionBuild) {
  Assert::check(!mav(), "Configuration cannot be changed while we currently have a Mav created.");
  m_functionBuild = functionBuild;
}

void MavComponentMav::command_load() {
  if (component() || fLoading() || fDisposed()) return;
  m_load = kcomponent->load({this, &MavComponentMav::onLoaded});
  fLoading_(true);
}

void MavComponentMav::onLoaded(Component* componentLoaded) {
  m_load = nullptr;
  // While the dispatch is paused both values change, so a listener to the end of loading already
  // finds the component.
  pausePropertyDispatch();
  fLoading_(false);
  component_(componentLoaded);
  resumePropertyDispatch();
  if (!component()) return;
  Ref<Mav> mavBuilt = m_functionBuild ? m_functionBuild() : component()->as<ComponentMav>()->buildMav(this);
  // While it was made, the Mav may have found that it has nothing to show, and closed itself.
  if (!component()) return mavBuilt->dispose();
  mav_(mavBuilt);
}

void MavComponentMav::command_cancelOrDispose() {
  cancelAndClear(m_load);
  m_functionBuild = nullptr;
  // These references keep both objects alive after the properties are cleared. The Mav is disposed
  // before its component.
  Ref<Component> componentOld = component();
  Ref<Mav> mavOld = mav();
  fLoading_(false);
  component_(nullptr);
  mav_(nullptr);
  if (mavOld) mavOld->dispose();
  if (componentOld) componentOld->dispose();
}

void MavComponentMav::onDispose() {
  Mav::onDispose();
  command_cancelOrDispose();
}

}  // namespace shell
