#pragma once

#include <optional>

#include "server/gameserver/server_push/Serverpush.h"
#include "server/server_objects/gifts/OfferJackpot.h"

namespace server {

struct ServerpushGiftReceived : Serverpush<MsgTag::kTagMessageGiftReceived> {
  static constexpr int32_t KtypeRoomGiftOpened = 5, KtypeGiftSent = 7, KtypeTotemGiftSent = 9;

  struct Gift {
    int32_t itemid, rank;
    std::string url;
  };

  explicit ServerpushGiftReceived(const IServerpush& serverpush);

  int32_t ktype, useridSending;
  std::string nameSending, urlPlayerSending;
  bool fDailySpecial;
  // An item that was given several times is in the list as often.
  std::vector<Gift> rggift;
  std::optional<OfferJackpot> offerJackpot;
};

}  // namespace server
