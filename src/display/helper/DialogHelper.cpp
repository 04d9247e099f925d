#include "display/helper/DialogHelper.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/Stage.h"

namespace display {

int32_t DialogHelper::randomInt(int32_t low, int32_t high) {
  return int32_t(low + std::floor(randomFraction() * (double(high) + 1 - low)));
}

Point DialogHelper::registrationPoint(const glaze::DisplayObject* dob) {
  Point at{dob->x(), dob->y()};
  return dob->parent() ? dob->parent()->localToStage(at) : at;
}

std::optional<Point> DialogHelper::topLeftPoint(const glaze::DisplayObject* dob) {
  if (!dob->stage()) return std::nullopt;
  Rect bounds = dob->getBounds(dob->stage());
  return Point{bounds.x, bounds.y};
}

void SystemLinkHelper::SystemLink(std::string_view link) {
  constexpr std::string_view kLinks[] = {
      LINK_CANCEL_EMAIL_CHANGE, LINK_UPDATE_CREDIT_CARD, LINK_SAVE_PLAYER,  LINK_UPGRADE_MEMBERSHIP,
      LINK_VERIFY_EMAIL,        LINK_FACE_BOOK_CONNECT,  LINK_FIND_FRIENDS,
  };
  bool fKnown = std::find(std::begin(kLinks), std::end(kLinks), link) != std::end(kLinks);
  Output::warn("SystemLinkHelper", fKnown ? "Need to implement SystemLink:" : "Could not recognize SystemLink:", link);
}

}  // namespace display
