#pragma once

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/parties/Party.h"
#include "server/server_objects/parties/PartyPlan.h"

namespace server {

struct SretvalUserEventManage : Sretval {
  explicit SretvalUserEventManage(const Sretval& sretval);

  Kserror kserror = msgbody.getKserror();
  Ref<Party> partyNew;  // null unless a party was added
};
// Schedules or deletes a party. The sender must update `CacheParty`.
struct SreqUserEventManage : SreqInfo<MsgTag::kTagMessageUserEventManage, SretvalUserEventManage> {
  static constexpr int32_t KactionAdd = 1, KactionEdit = 2, KactionDelete = 3;

  static SreqUserEventManage createEvent(const PartyPlan& plan);
  static SreqUserEventManage deleteEvent(const Party* party);
};

struct SretvalReportParty : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqReportParty : SreqInfo<MsgTag::kTagMessageReportThis, SretvalReportParty> {
  explicit SreqReportParty(const Party* party);
};

struct SretvalChangePartyTheme : Sretval {
  explicit SretvalChangePartyTheme(const Sretval& sretval);

  std::vector<const Kpartyset*> rgkpartysetUnlocked;
};
// Asks which themes are unlocked. To choose one, change the player's settings.
struct SreqUnlockedPartyThemes : SreqInfo<MsgTag::kTagMessageChangePartyTheme, SretvalChangePartyTheme> {
  SreqUnlockedPartyThemes();
};

// The answer of the bouncer in the suite where the player is.
struct SretvalPartyBouncer : Sretval {
  explicit SretvalPartyBouncer(const Sretval& sretval);

  // Party passes pay either the whole fee or nothing.
  static int32_t computeGemTotalPrice(int32_t gemEntryFee, int32_t gemPartyPassTotal) {
    return gemPartyPassTotal >= gemEntryFee ? 0 : gemEntryFee;
  }
  int32_t gemTotalPrice() const { return computeGemTotalPrice(gemEntryFee, gemPartyPassTotal); }
  bool fEntranceFee() const { return itemidEntryFee != 0 && cItemEntryFee > 0; }

  Kserror kserror = msgbody.getKserror();
  const Kpartyroom* kpartyroom = nullptr;
  std::optional<Long> partyid;
  int32_t gemEntryFee = 0, gemPartyPassTotal = 0;
  int32_t itemidEntryFee = 0, cItemEntryFee = 0;
  FString nameEntryFee;
  std::string urlEntryFee;
  // How many players must be in the room before the gifts are handed out.
  int32_t cplayerForCharmParty = 0;
};
struct SreqPartyBouncer : SreqTown<MsgTag::kTagMessagePartyBouncer, SretvalPartyBouncer> {
  static constexpr int32_t KactionWantsToEnter = 1, KactionAgreesToFee = 2, KactionHostStartedParty = 3;
  // Values of kDBType in the answer.
  static constexpr int32_t KtypeAdmitted = 1, KtypeElsewhere = 2;

  explicit SreqPartyBouncer(int32_t kaction, int32_t gemPrice = 0);
};

}  // namespace server
