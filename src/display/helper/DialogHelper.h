#pragma once

#include <optional>
#include <string>

#include "base/Geometry.h"
#include "core/helpers/HelperString.h"

namespace glaze {
class DisplayObject;
}

namespace display {

// Small functions that the dialogs of many features need.
class DialogHelper {
 public:
  // Any whole number from `low` to `high`, both included.
  static int32_t randomInt(int32_t low, int32_t high);
  static bool stringHasValue(std::string_view st) { return !st.empty(); }
  // Writes a whole number with separators: "1,234,567".
  static std::string addCommasToNumber(std::string_view number) { return HelperString::AddCommasToNumber(number); }

  // The object's origin, in the stage's units.
  static Point registrationPoint(const glaze::DisplayObject* dob);
  // The upper left corner of the object's bounds on the stage; empty while it isn't there.
  static std::optional<Point> topLeftPoint(const glaze::DisplayObject* dob);
};

// Links in banners and messages that lead to a part of the client. None of them leads anywhere yet, and following one
// logs that.
class SystemLinkHelper {
 public:
  static constexpr std::string_view LINK_CANCEL_EMAIL_CHANGE = "cancelEmailChange",
                                    LINK_UPDATE_CREDIT_CARD = "updateCreditCard", LINK_SAVE_PLAYER = "savePlayer",
                                    LINK_UPGRADE_MEMBERSHIP = "upgradeMembership", LINK_VERIFY_EMAIL = "verifyEmail",
                                    LINK_FACE_BOOK_CONNECT = "facebookConnect", LINK_FIND_FRIENDS = "findFriends";

  static void SystemLink(std::string_view link);
};

}  // namespace display
