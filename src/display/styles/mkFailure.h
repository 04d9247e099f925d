#pragma once

#include "base/Callback.h"
#include "base/Ref.h"

namespace glaze {
class Container;
class DisplayObject;
}  // namespace glaze

namespace display {

class SpriteXAbstract;

// A message that something could not be loaded, above a button that tries again. Its middle is at its origin. For an
// empty list, which is no failure, there is `KstyleGame::mkLabelEmpty`.
Ref<glaze::Container> mkFailure(SpriteXAbstract* sprite, const Callback<void()>& functionRetry);
// Fills an area until its contents have been loaded: with a spinner, or with that message if loading has failed.
Ref<glaze::DisplayObject> mkLoading(SpriteXAbstract* sprite, bool fFailed, const Callback<void()>& functionRetry,
                                    double width, double height);

}  // namespace display
