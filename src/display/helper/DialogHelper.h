#pragma once

#include <optional>
#include <string>

#include "base/Geometry.h"
#include "core/helpers/HelperString.h"

namespace glaze {
class DisplayObject;
}

namespace display {

// What the dialogs of many features need now and then.
class DialogHelper {
 public:
  // Any whole number from `low` to `high`, both included.
  static int32_t randomInt(int32_t low, int32_t high);
  static bool stringHasValue(std::string_view st) { return !st.empty(); }
  // Of the digits of a whole number.
  static std::string addCommasToNumber(std::string_view number) { return HelperString::AddCommasToNumber(number); }

  // The object's own place, in the stage's units.
  static Point registrationPoint(const glaze::DisplayObject* dob);
  // The corner of what it covers there. None while it isn't on the stage.
  static std::optional<Point> topLeftPoint(const glaze::DisplayObject* dob);
};

// Links in banners and messages that lead to a part of the client. None of them leads anywhere yet, which the log says
// when one is followed.
class SystemLinkHelper {
 public:
  static constexpr std::string_view LINK_CANCEL_EMAIL_CHANGE = "cancelEmailChange",
                                    LINK_UPDATE_CREDIT_CARD = "updateCreditCard", LINK_SAVE_PLAYER = "savePlayer",
                                    LINK_UPGRADE_MEMBERSHIP = "upgradeMembership", LINK_VERIFY_EMAIL = "verifyEmail",
                                    LINK_FACE_BOOK_CONNECT = "facebookConnect", LINK_FIND_FRIENDS = "findFriends";

  static void SystemLink(std::string_view link);
};

}  // namespace display
