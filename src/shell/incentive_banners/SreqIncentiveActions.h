#pragma once

#include <optional>

#include "base/Text.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace shell {

// What a click on a banner does.
enum class Kincentive : int32_t {
  Link = -2,
  Close = -1,  // nothing: every button declines the offer
  Invalid = 0,
  Register = 1,
  Upgrade = 2,
  VerifyEmail = 3,
  FacebookConnect = 4,
  FindFriends = 5,
  BuyGems = 8,
  CharmParty = 9,
  MobileZvs = 10,
  NinetyNine = 11,
  PlayBrannock = 12,
};

struct Banner {
  static constexpr int32_t KjumpDirectly = 2;

  explicit Banner(const MessageBody& msgbody)
      : longIncentiveId(msgbody.getLong(Tag::kDBID)),
        stLayoutId(lowerCase(msgbody.getString(Tag::kDBBanner))),
        actionId(Kincentive(msgbody.getInteger(Tag::kDBType))),
        coins(msgbody.getInteger(Tag::kDBCoins)),
        expireDate(msgbody.fHasField(Tag::kDBEnd) ? Long::toDate(msgbody.getLong(Tag::kDBEnd)) : std::nullopt),
        fJumpDirectly(msgbody.getInteger(Tag::kDBAction) == KjumpDirectly) {}

  Long longIncentiveId;
  std::string stLayoutId;
  Kincentive actionId;
  int32_t coins;
  std::optional<Date> expireDate;
  bool fJumpDirectly;  // set if the offer is accepted without being shown
};

struct SretvalIncentiveActions : Sretval {
  Kserror kserror = msgbody.getKserror();
};

struct SreqIncentiveActions : SreqInfo<MsgTag::kTagMessageIncentiveActions, SretvalIncentiveActions> {
  enum Kaction : int32_t { KactionRequestBanner = 1, KactionAcceptBanner = 2, KactionDeclineBanner = 3 };

  explicit SreqIncentiveActions(Kaction kaction, std::optional<Long> id = {}) {
    msg.addInteger(Tag::kTagAction, kaction);
    if (id) msg.addLong(Tag::kDBID, *id);
  }
};

}  // namespace shell
