#include "display/helper/outlastDoubleClick.h"

#include "base/Namespaces.h"
#include "core/helpers/Delayer.h"
#include "platform/glaze/DisplayObject.h"

namespace display {

void outlastDoubleClick(core::Autocleaner* autocleaner, glaze::DisplayObject* dob) {
  constexpr int32_t kDtickDoubleClick = 300;
  dob->setTouchable(false);
  after(autocleaner, kDtickDoubleClick, {dob, [](glaze::DisplayObject* self) { self->setTouchable(true); }});
}

}  // namespace display
