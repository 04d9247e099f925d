#pragma once

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace glaze {
class Container;
}

namespace slotmachine::hidden {

using namespace base;

class SpriteUI;

// The layouts of "uis.json" (docs/formats.md), and what is built from them.
class UIBuilder : public virtual Object {
 public:
  // Calls back also when the file can't be had; there are no layouts then.
  void init(const Callback<void()>& initCallback, const std::string& jsonPath);
  // A new tree each time, of pieces that belong to the screen. Throws for an unknown id or kind of element.
  Ref<glaze::Container> getUI(SpriteUI* screen, std::string_view id) const;
  static double getSlice9Margins(std::string_view txname);

 private:
  void onFile(const Callback<void()>& initCallback, const platform::Json& json);

  platform::Json m_layouts;
};

}  // namespace slotmachine::hidden
