#pragma once

#include "base/Callback.h"
#include "base/Ref.h"

namespace glaze {
class Container;
}

namespace display {

class SpriteXAbstract;

// A message that something could not be loaded, above a button that tries again. Its middle is at its origin. For an
// empty list, which is no failure, there is `KstyleGame::mkLabelEmpty`.
Ref<glaze::Container> mkFailure(SpriteXAbstract* sprite, const Callback<void()>& functionRetry);

}  // namespace display
