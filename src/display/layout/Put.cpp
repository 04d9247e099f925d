/*
 * Adds an object to a container at a point, shrinking it first where a width limit is given,
 * because the alignment depends on the final size.
 */
#include "display/layout/Put.h"

#include "display/layout/HelperDob.h"
#include "platform/glaze/Container.h"

namespace display {

void Put::place(Container* dobc, DisplayObject* dob, Krefpt krefpt, Point at, double widthMax) {
  // A negative limit, the default, leaves the size alone.
  if (widthMax >= 0) HelperDob::shrinkToFit(dob, widthMax, -1);
  Layr::alignX(krefpt, at.x, dob, dobc);
  Layr::centerY(at.y, dob);
}

void Put::place(Container* dobc, DisplayObject* dob, Point origin) {
  dob->setPosition(origin.x, origin.y);
  dobc->addChild(dob);
}

}  // namespace display
