#pragma once

#include <string>

#include "core/display_strings/FString.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace vip {

using namespace server;

// If the request has failed, only `kserror` is set.
struct SretvalResidentCashBack : Sretval {
  explicit SretvalResidentCashBack(const Sretval& sretval) : Sretval(sretval) {
    if (!fSuccess(kserror)) return;
    coinLongCurrentCashback = msgbody.getLong(Tag::kDBLongCoins);
    coinLongPlatinumCashback = msgbody.getLong(Tag::kDBIsPlatinumResident);
    dateNextPayout = msgbody.getDate(Tag::kDBResident);
    MessageBody totem = msgbody.getChildByTag(Tag::kDBItems);
    if (!totem) return;
    itemidMonthlyTotem = totem.getInteger(Tag::kDBItemID);
    urlMonthlyTotem = totem.getString(Tag::kDBItemURL);
    if (std::string stkey = totem.getString(Tag::kDBName); !stkey.empty()) nameTotem = LS(stkey);
  }

  Kserror kserror = msgbody.getKserror();
  // The cash back that has accumulated so far, and what it would be for an Elite player.
  Long coinLongCurrentCashback, coinLongPlatinumCashback;
  Date dateNextPayout;
  // The charm of this month for members.
  int32_t itemidMonthlyTotem = 0;
  std::string urlMonthlyTotem;
  FString nameTotem;
};
struct SreqResidentCashBack : SreqInfo<MsgTag::kTagMessageResidentCashBack, SretvalResidentCashBack> {};

}  // namespace vip
