#include "server/daily_specials/CacheDailyspecial.h"

#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace server {

struct SreqGetDailySpecials : SreqInfo<MsgTag::kTagMessageGetDailySpecials, Sretval> {};

Ref<Cancellable> CacheDailyspecial::getSpecials(Autocleaner* autocleaner,
                                                const Callback<void(const Dailyspecial&)>& functionCallback,
                                                bool fForceLatestFromServer) {
  auto reply = make<Reply>(autocleaner, functionCallback);
  if (platform::tick() - m_tickArrived > 3'600'000) m_dailyspecial.reset();
  if (m_dailyspecial && !fForceLatestFromServer) {
    reply->doCallbackNextFrame(*m_dailyspecial);
  } else {
    SreqGetDailySpecials().send(this, {this, &CacheDailyspecial::onSpecials, reply},
                                {reply.get(), &Reply::doCallback, m_dailyspecial.value_or(Dailyspecial())});
  }
  return reply;
}

void CacheDailyspecial::onSpecials(Reply* reply, const Sretval& sretval) {
  if (fRefused(sretval.msgbody)) return reply->doCallback(m_dailyspecial.value_or(Dailyspecial()));
  using enum Dailyspecial::Ktype;
  Dailyspecial today;
  for (const MessageBody& special : sretval.msgbody.getChildren(Tag::kDBSpecial)) {
    int32_t type = special.getInteger(Tag::kDBType), value = special.getInteger(Tag::kDBValue),
            kind = special.getInteger(Tag::kDBKind);
    // clang-format off
    switch (type) {
      case KtypeJackpotBonus: if (kind > 0) today.kofferJackpot = KofferJackpot::find(kind), today.percentJackpotOffer = value; break;
      case KtypeCoinMachineBoost: today.percentCoinMachineBoost = value; break;
      case KtypeCharmPayoutBoost: today.percentCharmPayoutBoost = value; break;
      case KtypePachinkoBonus: today.percentPachinkoBonus = value; break;
      case KtypeFindingPelloraInSlots: today.fFindPelloraActive = value > 0; break;
      case kBonusFreeSpinsInSlots: today.slotGameIdWithBonusSpins = kind; break;
      case kChanceOfDoubleFoodCharms: today.percentChanceOfDoubleFoodCharms = value; break;
      case k2xFreeSpinPayouts: today.slotGameIdWith2xFreeSpinPayout = kind; break;
      default: Output::error(this, "Unknown type: ", type);
    }
    // clang-format on
  }
  m_dailyspecial = today;
  m_tickArrived = platform::tick();
  reply->doCallback(today);
}

}  // namespace server
