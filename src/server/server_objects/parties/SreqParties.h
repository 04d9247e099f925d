#pragma once

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/parties/Party.h"
#include "server/server_objects/parties/PartyPlan.h"

namespace server {

struct SretvalUserEventManage : Sretval {
  explicit SretvalUserEventManage(const Sretval& sretval);

  Kserror kserror = msgbody.getKserror();
  Ref<Party> partyNew;  // only when one was added
};
// Who sends one keeps `CacheParty` in step.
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
// Only asks which themes are unlocked: the theme itself is one of the player's settings.
struct SreqUnlockedPartyThemes : SreqInfo<MsgTag::kTagMessageChangePartyTheme, SretvalChangePartyTheme> {
  SreqUnlockedPartyThemes();
};

// What the bouncer of the suite that the player is in says.
struct SretvalPartyBouncer : Sretval {
  explicit SretvalPartyBouncer(const Sretval& sretval);

  // Passes pay the whole fee, or nothing of it.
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
  // So many must be in the room before the gifts are handed out.
  int32_t cplayerForCharmParty = 0;
};
struct SreqPartyBouncer : SreqTown<MsgTag::kTagMessagePartyBouncer, SretvalPartyBouncer> {
  static constexpr int32_t KactionWantsToEnter = 1, KactionAgreesToFee = 2, KactionHostStartedParty = 3;
  // The answer's kDBType.
  static constexpr int32_t KtypeAdmitted = 1, KtypeElsewhere = 2;

  explicit SreqPartyBouncer(int32_t kaction, int32_t gemPrice = 0);
};

}  // namespace server
