/*
 * Loads the debugger component, has it build a panel for one value, and puts that panel beside the
 * game. showDebugmav starts the load and onLoaded finishes it, replacing the earlier panel. The
 * shared weak reference doesn't keep the panel alive.
 */
#include "app/model_view/debugger/HelperViewDebugger.h"

#include "app/component_factory/Kcomponent.h"
#include "app/model_view/debugger/SpriteDebugContainer.h"
#include "display/glazembx/HelperGlazeInit.h"

namespace app {

namespace helperViewDebugger_cpp {

Weak<glaze::DisplayObject> panel;

void onLoaded(SpriteDebugContainer* container, const KeptValue& debugmav, Component* component) {
  // The load may fail, or the container may be disposed of before it ends; the old panel then
  // stays.
  if (!component || container->fDisposed()) return;
  HelperViewDebugger::removeCurrent();
  Ref<glaze::DisplayObject> built = component->as<ComponentViewDebugger>()->buildViewDebugger(debugmav.value());
  container->addChild(panel = built);
  HelperGlazeInit::instance()->setFSplitScreen(true);
}

}  // namespace helperViewDebugger_cpp

bool HelperViewDebugger::fShowingMav() {
  return helperViewDebugger_cpp::panel;
}

void HelperViewDebugger::showRoot() {
  if (debugmavRoot) showDebugmav(debugmavRoot);
}

void HelperViewDebugger::showDebugmav(const Value& debugmav) {
  Kcomponent::ViewDebugger.load(
      {SpriteDebugContainer::instance(), &helperViewDebugger_cpp::onLoaded, KeptValue(debugmav)});
}

void HelperViewDebugger::removeCurrent() {
  // Clears the shared reference first, while the local Ref keeps the panel alive during its
  // removal.
  if (Ref<glaze::DisplayObject> panel = std::exchange(helperViewDebugger_cpp::panel, nullptr).get()) {
    panel->removeFromParent(true);
  }
}

void HelperViewDebugger::close() {
  removeCurrent();
  HelperGlazeInit::instance()->setFSplitScreen(false);
}

}  // namespace app
