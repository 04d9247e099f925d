#pragma once

#include <optional>

#include "core/data_structures/Kenum.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

class Kprizewheel : public Kenum<Kprizewheel> {
 public:
  // `SocialGiftSpin` is the spin of a scratch card.
  static const Kprizewheel Unknown, DailySpin, SocialGiftSpin;
  static const Kprizewheel* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

 private:
  using Kenum::Kenum;
};

class Kprize : public Kenum<Kprize> {
 public:
  static const Kprize Unknown, Coins, Item;
  static const Kprize* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

 private:
  using Kenum::Kenum;
};

struct Prize {
  const Kprize* kprize = Kprize::Coins;
  int32_t coin = 0;
  int32_t itemid = 0;
  std::string urlItem, nameItem;

  static Prize readFromMessage(const MessageBody& msgbody);
};

struct GiveawayWinner {
  int32_t userid = 0;
  std::string name, urlThumbnail;
  int32_t imageVersion = 0;
  Date dateEntryEnd;

  static GiveawayWinner fromMessage(const MessageBody& msgbody);
};

// The result of a spin, as a plain value that may be stored. After a failure, only `kserror` is set.
struct SretvalSpinPrizeWheel : Sretval {
  // For the wheels of samples and tests, which don't come from a message.
  SretvalSpinPrizeWheel() = default;
  explicit SretvalSpinPrizeWheel(const Sretval& sretval);

  Kserror kserror = Kserror::Unknown;
  const Kprizewheel* kprizewheel = nullptr;
  Date dateNextSpin;
  std::vector<Prize> rgprize;  // all prizes on the wheel
  std::optional<Prize> prizeWon;
  int32_t coinFriendBonus = 0, coinReturnBonus = 0;
  int32_t coinMaximumBonus = 0;  // the most that the spin could have given
  bool fFirstTimeUser = false;
  int32_t day = 0;

  // Whether the player may take part in the weekly giveaway; only for daily spins.
  bool fEligibleForGiveaway = false;
  bool fNewlyEntered = false, fIsEnteredThisWeek = false, fIsEnteredLastWeek = false;
  Date dateGiveaway;
  std::vector<GiveawayWinner> giveawayWinners;
  bool fPlayerWonGiveaway = false;
  Date dateContactBy, dateWinForEnd;

  // The player who came by invitation, if that is what the prize is for.
  int32_t useridInvited = 0;
  std::string nameInvited, urlThumbnailInvited;
  std::optional<Prize> prizeInvited;
  bool fFromInvite() const { return prizeInvited.has_value(); }

  int32_t dcoinTotalAward() const;

 private:
  void readGiveaway();
};

struct SreqSpinPrizeWheel : SreqInfo<MsgTag::kTagMessageSpinPrizeWheel, SretvalSpinPrizeWheel> {
  // For a scratch card, the giver and the card's row must be given; for the daily spin, neither.
  explicit SreqSpinPrizeWheel(const Kprizewheel* kprizewheel, int32_t userid = -1, std::optional<Long> rowidSpin = {});
};

}  // namespace server
