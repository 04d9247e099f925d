#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

// The texts and numbers of the dialogs that tell the player of a server that can't be reached.
class HelperErrorMessage {
 public:
  static constexpr int32_t kNotYetConnectedToGameServer = 0, kConnectedToGameServer = 1;
  static constexpr int32_t kErrorCannotConnectToGameServer = 200, kErrorRefusedGameServerConnection = 201,
                           kDisconnectedFromGameServer = 300;
  static constexpr std::string_view stRefusedConnection = "Server Connection Refused",
                                    stUnexpectedDisconnect = "You have been Disconnected";

  // Whether the game server has ever been reached. Set by the start-up only, and never set back.
  inline static int32_t stateGameServer = kNotYetConnectedToGameServer;
  // The servers that the dialogs name, once they are known.
  inline static std::string stWebServer, stGameServer;

  static std::string_view getDefaultErrorHeader();
  static std::string_view stSupportAddress();
  // Asks the player to come back later, or to write to the support.
  static std::string genReloadMessage();
  // A line for each known server; empty without any.
  static std::string genErrorContext();
};

}  // namespace services
