#pragma once

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace glaze {
class Container;
}

namespace slotmachine::hidden {

using namespace base;

class SpriteUI;

// Reads the layouts of "uis.json" (docs/formats.md), and builds screens from them.
class UIBuilder : public virtual Object {
 public:
  // Loads the layouts, and calls back even if the file can't be loaded. Then there are no layouts.
  void init(const Callback<void()>& initCallback, const std::string& jsonPath);
  // Builds a layout, whose parts belong to the screen. Throws if the id, or the kind of an element, is unknown.
  Ref<glaze::Container> getUI(SpriteUI* screen, std::string_view id) const;
  static double getSlice9Margins(std::string_view txname);

 private:
  void onFile(const Callback<void()>& initCallback, const platform::Json& json);

  platform::Json m_layouts;
};

}  // namespace slotmachine::hidden
