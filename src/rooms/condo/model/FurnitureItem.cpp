/*
 * Finds the element for the view in the low four bits of `facing`.
 */
#include "rooms/condo/model/FurnitureItem.h"

namespace rooms {

platform::Xml FurnitureItem::xmlView() const {
  int32_t index = 0;
  for (const platform::Xml& part : xml.children("part")) {
    for (const platform::Xml& view : part.children("view")) {
      // If the first part has three views, view 4 is the second one of the next part.
      if (index++ == getView()) return view;
    }
  }
  return {};
}

}  // namespace rooms
