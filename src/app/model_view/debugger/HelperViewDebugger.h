#pragma once

#include "app/component_factory/Component.h"
#include "core/reflection/Value.h"

namespace glaze {
class DisplayObject;
}

namespace app {

class ComponentViewDebugger : public virtual Component {
 public:
  // Builds the panel, which fills the container that it is put into.
  virtual Ref<glaze::DisplayObject> buildViewDebugger(const Value& debugmav) = 0;
};

// Opens the view debugger, which shows a model object beside the game: its properties as they change, the objects in
// them, and its commands, which can be clicked. There is one panel at a time.
class HelperViewDebugger {
 public:
  // The Mav of the current screen.
  inline static Weak<Object> debugmavRoot;

  static bool fShowingMav();
  static void showRoot();
  // Shows an observable object, or a record that the debugger knows. The game moves into the left half of the window.
  static void showDebugmav(const Value& debugmav);
  static void removeCurrent();
  // Removes the panel, and gives the game the whole window again.
  static void close();
};

}  // namespace app
