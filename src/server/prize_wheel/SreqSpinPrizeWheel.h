#pragma once

#include <optional>

#include "core/data_structures/Kenum.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

class Kprizewheel : public Kenum<Kprizewheel> {
 public:
  // The last is a scratch card's.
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

// A plain value, which may be kept. After a failure it has nothing but the result.
struct SretvalSpinPrizeWheel : Sretval {
  // For samples.
  SretvalSpinPrizeWheel() = default;
  explicit SretvalSpinPrizeWheel(const Sretval& sretval);

  Kserror kserror = Kserror::Unknown;
  const Kprizewheel* kprizewheel = nullptr;
  Date dateNextSpin;
  std::vector<Prize> rgprize;  // on the wheel
  std::optional<Prize> prizeWon;
  int32_t coinFriendBonus = 0, coinReturnBonus = 0;
  int32_t coinMaximumBonus = 0;  // the most that the spin could give
  bool fFirstTimeUser = false;
  int32_t day = 0;

  // The weekly giveaway, of daily spins only.
  bool fEligibleForGiveaway = false;
  bool fNewlyEntered = false, fIsEnteredThisWeek = false, fIsEnteredLastWeek = false;
  Date dateGiveaway;
  std::vector<GiveawayWinner> giveawayWinners;
  bool fPlayerWonGiveaway = false;
  Date dateContactBy, dateWinForEnd;

  // When an invitation brings a prize.
  int32_t useridInvited = 0;
  std::string nameInvited, urlThumbnailInvited;
  std::optional<Prize> prizeInvited;
  bool fFromInvite() const { return prizeInvited.has_value(); }

  int32_t dcoinTotalAward() const;

 private:
  void readGiveaway();
};

struct SreqSpinPrizeWheel : SreqInfo<MsgTag::kTagMessageSpinPrizeWheel, SretvalSpinPrizeWheel> {
  // A gifted spin names its giver and its row; a daily one neither.
  explicit SreqSpinPrizeWheel(const Kprizewheel* kprizewheel, int32_t userid = -1, std::optional<Long> rowidSpin = {});
};

}  // namespace server
