/*
 * Declares a request and an answer type for each lottery message, and ties the two together
 * through the template arguments of SreqTown. Requests about one particular lottery add its id in
 * their constructor, while those that look for a lottery send none. Answers derive from
 * SretvalLottery, which reads the status first. The types for buying and claiming also state their
 * outcome, as gems and coins to be added or taken.
 */
#pragma once

#include "app/room_interface/Outcome.h"
#include "core/data_structures/Date.h"
#include "games/lottery/model/Lotto.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace lottery {

// The base of the answers. Their other fields are only read if the request has succeeded.
struct SretvalLottery : Sretval {
  // Set before the constructors of the derived answers run their bodies, so these can check it
  // first.
  Kserror kserror = msgbody.getKserror();
};

template <MsgTag msgtag, class W>
struct SreqOfLottery : SreqTown<msgtag, W> {
  // The base depends on a template parameter, so msg is only found through this.
  explicit SreqOfLottery(Long idLottery) { this->msg.addLong(KlotteryMessaging::kCustomTagLotteryID, idLottery); }
};

struct SretvalGetActiveLottery : SretvalLottery {
  explicit SretvalGetActiveLottery(const Sretval& sretval);
  Long idLottery, coinJackpot;
  int32_t gemJackpot = 0;
  Date dateNextDrawing, dateNow, dateEnd;
  bool fActive = false;
  // The greatest prize comes first.
  std::vector<LottoRule> rgLottoRules;
};
struct SreqGetActiveLottery : SreqTown<KlotteryMessaging::kCustomGetActiveLottery, SretvalGetActiveLottery> {};

struct SretvalCheckForWinners : SretvalLottery {
  explicit SretvalCheckForWinners(const Sretval& sretval);
  // The coins stay a Long, since a claim has to send them back unchanged.
  Long idLottery, winningTicket, coinWon;
  Date dateEnd;
  uint32_t gemWon = 0;
  // The ultraball is last. The list is empty if the drawing can't be shown.
  Numbers rgWinningNumbers;
  std::vector<WinningTicket> rgWinningSoloTickets;
};
struct SreqCheckForWinners : SreqTown<KlotteryMessaging::kCustomCheckForWinners, SretvalCheckForWinners> {};

struct SretvalGetSummary : SretvalLottery {
  explicit SretvalGetSummary(const Sretval& sretval);
  bool fWinnersPaid = false, fWinninngsClaimed = false;
  uint32_t cTickets = 0;
};
using SreqGetSummary = SreqOfLottery<KlotteryMessaging::kCustomGetSummary, SretvalGetSummary>;

struct SretvalGetTickets : SretvalLottery {
  explicit SretvalGetTickets(const Sretval& sretval);
  // Parallel lists: an id and the packed numbers at the same index belong to one ticket.
  std::vector<Long> rgTicketIds, rgLottoNumbers;
};
using SreqGetTickets = SreqOfLottery<KlotteryMessaging::kCustomGetTickets, SretvalGetTickets>;

// The answer to a purchase. It lists the tickets that were paid for.
struct SretvalBuyLotteryTickets : SretvalGetTickets {
  using SretvalGetTickets::SretvalGetTickets;
  // The cost follows from the tickets in the answer, not from those asked for. Three tickets give
  // -6 gems, and an empty answer costs nothing.
  Outcome outcome() const { return Outcome::won({.gems = -kGemsPerTicket * int32_t(rgTicketIds.size())}); }
};
struct SreqBuyLotteryTickets : SreqOfLottery<KlotteryMessaging::kCustomBuyTickets, SretvalBuyLotteryTickets> {
  using SreqOfLottery::SreqOfLottery;
  static SreqBuyLotteryTickets mkSreqBulkTickets(Long idLottery, const std::vector<Numbers>& tickets);
};

struct SretvalClaimWinnings : SretvalLottery {
  // Takes the prize from the request that was answered, so both amounts have to be in it.
  Outcome outcome() const;
};
struct SreqClaimWinnings : SreqOfLottery<KlotteryMessaging::kCustomClaimWinnings, SretvalClaimWinnings> {
  // Both amounts must be those of the drawing. They are written under the tags that prizeOf reads
  // when the outcome is worked out.
  SreqClaimWinnings(Long idLottery, uint32_t gemWon, Long coinWon) : SreqOfLottery(idLottery) {
    msg.addInteger(Tag::kDBGems, int32_t(gemWon));
    msg.addLong(Tag::kDBCoins, coinWon);
  }
};

}  // namespace lottery
