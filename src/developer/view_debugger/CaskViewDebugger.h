/*
 * Implements the view debugger's component interface by making a new ViewDebugger for each value
 * it is given.
 */
#pragma once

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "developer/view_debugger/views/ViewDebugger.h"
#include "display/SpriteX.h"

namespace developer {

struct CaskViewDebugger : ComponentViewDebugger {
  Ref<DisplayObject> buildViewDebugger(const Value& debugmav) override { return make<ViewDebugger>(debugmav); }
};

}  // namespace developer
