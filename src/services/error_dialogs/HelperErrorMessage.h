#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

// Texts and numbers for the dialogs that tell the player that a server can't be reached.
class HelperErrorMessage {
 public:
  static constexpr int32_t kNotYetConnectedToGameServer = 0, kConnectedToGameServer = 1;
  static constexpr int32_t kErrorCannotConnectToGameServer = 200, kErrorRefusedGameServerConnection = 201,
                           kDisconnectedFromGameServer = 300;
  static constexpr std::string_view stRefusedConnection = "Server Connection Refused",
                                    stUnexpectedDisconnect = "You have been Disconnected";

  // Whether the game server has ever been reached in this run. Only the start-up sets it.
  inline static int32_t stateGameServer = kNotYetConnectedToGameServer;
  // The servers' addresses for the dialogs, once they are known.
  inline static std::string stWebServer, stGameServer;

  static std::string getDefaultErrorHeader();
  static std::string_view stSupportAddress();
  // A text that asks the player to come back later, or to write to the support.
  static std::string genReloadMessage();
  // One line for each known server.
  static std::string genErrorContext();
};

}  // namespace services
