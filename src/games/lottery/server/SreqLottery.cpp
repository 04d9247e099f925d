/*
 * Translates between the server's messages and the structs of the lottery. Each answer's
 * constructor reads its fields from the message body, and stops early if the request was refused,
 * which leaves the defaults in place. Lists of prizes are sorted here, so the views can show them
 * in the order they get. Requests pack tickets the same way as the model unpacks them.
 */
#include "games/lottery/server/SreqLottery.h"

#include <algorithm>

#include "core/debugging/Output.h"

namespace lottery {
namespace sreqLottery_cpp {

using K = KlotteryMessaging;

// The most numbers that are accepted for a drawing. Showing more would take minutes.
constexpr std::size_t kNumbersMost = 10;

// Payout rules, winning tickets and claims all carry their prize under these two tags.
Prize prizeOf(const MessageBody& body) {
  return {body.getLong(Tag::kDBCoins).toUint(), uint32_t(body.getInteger(Tag::kDBGems))};
}

}  // namespace sreqLottery_cpp

SretvalGetActiveLottery::SretvalGetActiveLottery(const Sretval& sretval) : SretvalLottery{sretval} {
  using namespace sreqLottery_cpp;
  if (!fSuccess(kserror)) {
    Output::error("Lottery", "SretvalGetActiveLottery call failed.");
    return;
  }
  idLottery = msgbody.getLong(K::kCustomTagLotteryID);
  coinJackpot = msgbody.getLong(Tag::kDBCoins);
  gemJackpot = msgbody.getInteger(Tag::kDBGems);
  dateNextDrawing = msgbody.getDate(Tag::kDBLast);
  dateNow = msgbody.getDate(Tag::kDBTime);
  dateEnd = msgbody.getDate(Tag::kDBEnd);
  fActive = msgbody.getBoolean(Tag::kDBActive);
  for (const MessageBody& body : msgbody.getChildren(K::kCustomTagPayout)) {
    rgLottoRules.push_back({prizeOf(body), body.getInteger(K::kCustomTagNormal), body.getInteger(K::kCustomTagPower)});
  }
  // The sort is stable, so rules with equal prizes keep the server's order.
  std::ranges::stable_sort(rgLottoRules, &fGreaterPrize);
}

SretvalCheckForWinners::SretvalCheckForWinners(const Sretval& sretval) : SretvalLottery{sretval} {
  using namespace sreqLottery_cpp;
  if (!fSuccess(kserror)) return;
  idLottery = msgbody.getLong(K::kCustomTagLotteryID);
  dateEnd = msgbody.getDate(Tag::kDBEnd);
  winningTicket = msgbody.getLong(Tag::kDBLast);
  coinWon = msgbody.getLong(Tag::kDBCoins);
  gemWon = uint32_t(msgbody.getInteger(Tag::kDBGems));
  for (const MessageBody& body : msgbody.getChildren(K::kCustomTagNumbers)) {
    rgWinningNumbers.push_back(body.getInteger(Tag::kDBValue));
  }
  // An empty list means that the drawing is unknown. KstyleLottery::addNumbers then lights all
  // numbers of a ticket instead of dimming them.
  if (rgWinningNumbers.empty() || rgWinningNumbers.size() > kNumbersMost) {
    Output::warn("Lottery", "A drawing of ", rgWinningNumbers.size(), " numbers isn't shown");
    rgWinningNumbers.clear();
  }
  // The tickets are nested one level deeper, inside the child for solo wins.
  for (const MessageBody& body : msgbody.getChildByTag(K::kCustomTagSolo).getChildren(K::kCustomTagTicket)) {
    rgWinningSoloTickets.push_back({prizeOf(body), body.getLong(K::kCustomTagNumbers)});
  }
  std::ranges::stable_sort(rgWinningSoloTickets, &fGreaterPrize);
}

SretvalGetSummary::SretvalGetSummary(const Sretval& sretval) : SretvalLottery{sretval} {
  using sreqLottery_cpp::K;
  if (!fSuccess(kserror)) return;
  fWinnersPaid = msgbody.getBoolean(K::kCustomTagPaid);
  fWinninngsClaimed = msgbody.getBoolean(K::kCustomTagClaimed);
  cTickets = uint32_t(msgbody.getInteger(K::kCustomTagCount));
}

SretvalGetTickets::SretvalGetTickets(const Sretval& sretval) : SretvalLottery{sretval} {
  using sreqLottery_cpp::K;
  if (!fSuccess(kserror)) return;
  for (const MessageBody& body : msgbody.getChildren(K::kCustomTagTicket)) {
    // Both lists grow together, so the same index means the same ticket in each.
    rgTicketIds.push_back(body.getLong(K::kCustomTagTicketID));
    rgLottoNumbers.push_back(body.getLong(K::kCustomTagNumbers));
  }
}

// Each ticket becomes a child of its own with its five numbers in one Long. The numbers aren't
// checked here.
SreqBuyLotteryTickets SreqBuyLotteryTickets::mkSreqBulkTickets(Long idLottery, const std::vector<Numbers>& tickets) {
  using sreqLottery_cpp::K;
  SreqBuyLotteryTickets sreq(idLottery);
  for (const Numbers& ticket : tickets)
    sreq.msg.createChild(K::kCustomTagTicket).addLong(K::kCustomTagNumbers, pack(ticket));
  return sreq;
}

Outcome SretvalClaimWinnings::outcome() const {
  if (!fSuccess(kserror)) return Outcome::refused();
  // The amounts come from the request, where SreqClaimWinnings has put them, and not from the
  // answer.
  Prize prize = sreqLottery_cpp::prizeOf(msgbodyRequest);
  // Gems travel as a signed integer, so a value that is negative after the cast counts as 0.
  return Outcome::won({double(prize.coins), std::max(int32_t(prize.gems), 0)});
}

}  // namespace lottery
