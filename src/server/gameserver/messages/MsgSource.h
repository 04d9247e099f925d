#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace server {

// The senders that a message's header can name. An answer has the sender of its request.
struct MsgSource {
  static constexpr int32_t kSourceUserCenterInbox = 1;
  static constexpr int32_t kSourceDialogBuyItem = 2;
  static constexpr int32_t kSourceProfile = 3;
  static constexpr int32_t kSourceDialogMysteryBox = 4;
  static constexpr int32_t kSourceCondoInventory = 5;
  static constexpr int32_t kSourceShell = 6;
  static constexpr int32_t kSourceCatwalk = 7;
  static constexpr int32_t kSourceCaches = 8;
  static constexpr int32_t kSourceMysteryShop = 9;
  static constexpr int32_t kSourceOutletShop = 10;
  static constexpr int32_t kSourceCondoInfoHandler = 11;
  static constexpr int32_t kSourceWorldClient = 12;
  static constexpr int32_t kSourceNestShop = 13;
  static constexpr int32_t kSourceCleanText = 14;
  static constexpr int32_t kSourcePlatinumStore = 16;
  static constexpr int32_t kSourceAboutMe = 17;
  // The sender of every request on the Info connection, and of every one on the Town connection.
  static constexpr int32_t kSourceSreqInfo = 21;
  static constexpr int32_t kSourceSreqTown = 22;
  static constexpr int32_t kSourceCachesSpecial = 24;
  static constexpr int32_t kSourceStore = 10000;
};

}  // namespace server
