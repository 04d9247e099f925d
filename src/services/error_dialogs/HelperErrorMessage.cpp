/*
 * Composes the texts of the connection dialogs from the shared state of `HelperErrorMessage` and
 * the current environment. Nothing is cached, so each call reflects the state at that moment.
 */
#include "services/error_dialogs/HelperErrorMessage.h"

#include "base/Text.h"
#include "core/display_strings/Placeholder.h"
#include "core/display_strings/TextOr.h"
#include "services/game_context/Kenv.h"

namespace services {

// The support's addresses. Whoever runs servers of his own puts his here.
namespace helperErrorMessage_cpp {
constexpr std::string_view kSupportHome = "support@corvella.example";
constexpr std::string_view kSupportElsewhere = "partner-support@corvella.example";
}  // namespace helperErrorMessage_cpp

std::string HelperErrorMessage::getDefaultErrorHeader() {
  return stateGameServer == kNotYetConnectedToGameServer ? core::textOr("qy.error.start", "Oops, there was a Problem")
                                                         : core::textOr("qy.error.title", "An Error Occurred");
}

// Without an environment the home address is used, so an error can name a support address even
// before one is set.
std::string_view HelperErrorMessage::stSupportAddress() {
  bool fHome = !Kenv::current() || Kenv::fDefault();
  return fHome ? helperErrorMessage_cpp::kSupportHome : helperErrorMessage_cpp::kSupportElsewhere;
}

std::string HelperErrorMessage::genReloadMessage() {
  std::string st =
      core::textOr("qy.error.reload",
                   "We are unable to connect you to the game at this time. If you continue to receive this error, "
                   "please contact support at {0}.");
  // A text found under the key must contain {0} too, or the address doesn't appear.
  core::fillPlaceholder(st, 0, stSupportAddress());
  return st;
}

// Each line ends with a line break, so a caller can append its own lines directly. If neither
// server is known, the result is empty, by which `HelperTimeoutError` knows to leave out the
// details.
std::string HelperErrorMessage::genErrorContext() {
  std::string context;
  if (!stWebServer.empty()) context += text("- Web server: ", stWebServer, "\n");
  if (!stGameServer.empty()) context += text("- Game server: ", stGameServer, "\n");
  return context;
}

}  // namespace services
