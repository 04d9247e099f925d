/*
 * Switches an object's touches off at once and on again after a delay, whatever its setting was
 * before the call.
 */
#include "display/helper/outlastDoubleClick.h"

#include "base/Namespaces.h"
#include "core/helpers/Delayer.h"
#include "platform/glaze/DisplayObject.h"

namespace display {

void outlastDoubleClick(core::Autocleaner* autocleaner, glaze::DisplayObject* dob) {
  constexpr int32_t kDtickDoubleClick = 400;
  dob->setTouchable(false);
  after(autocleaner, kDtickDoubleClick, {dob, &glaze::DisplayObject::setTouchable, true});
}

}  // namespace display
