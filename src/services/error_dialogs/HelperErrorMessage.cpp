#include "services/error_dialogs/HelperErrorMessage.h"

#include "base/Text.h"
#include "services/game_context/Kenv.h"

namespace services {

// The support's addresses. Whoever runs servers of his own puts his here.
namespace helperErrorMessage_cpp {
constexpr std::string_view kSupportHome = "support@corvella.example";
constexpr std::string_view kSupportElsewhere = "partner-support@corvella.example";
}  // namespace helperErrorMessage_cpp

std::string_view HelperErrorMessage::getDefaultErrorHeader() {
  return stateGameServer == kNotYetConnectedToGameServer ? "Oops, there was a Problem" : "An Error Occurred";
}

std::string_view HelperErrorMessage::stSupportAddress() {
  bool fHome = !Kenv::current() || Kenv::fDefault();
  return fHome ? helperErrorMessage_cpp::kSupportHome : helperErrorMessage_cpp::kSupportElsewhere;
}

std::string HelperErrorMessage::genReloadMessage() {
  return text(
      "We are unable to connect you to the game at this time. If you continue to receive this error, please contact "
      "support at ",
      stSupportAddress(), ".");
}

std::string HelperErrorMessage::genErrorContext() {
  std::string context;
  if (!stWebServer.empty()) context += text("- Web server: ", stWebServer, "\n");
  if (!stGameServer.empty()) context += text("- Game server: ", stGameServer, "\n");
  return context;
}

}  // namespace services
