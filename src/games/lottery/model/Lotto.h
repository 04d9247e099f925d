#pragma once

#include <cstdint>
#include <vector>

#include "base/Namespaces.h"
#include "core/data_structures/Long.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// The lottery's rules, messages and tags, which client and server share. README.md describes the messages.
namespace lottery {
using namespace app;

struct KlotteryMessaging {
  static constexpr MsgTag kCustomCheckForWinners = MsgTag::kTagMessageCustomGame1,
                          kCustomGetActiveLottery = MsgTag::kTagMessageCustomGame2,
                          kCustomGetSummary = MsgTag::kTagMessageCustomGame3,
                          kCustomGetTickets = MsgTag::kTagMessageCustomGame4,
                          kCustomBuyTickets = MsgTag::kTagMessageCustomGame5,
                          kCustomClaimWinnings = MsgTag::kTagMessageCustomGame6;
  static constexpr Tag kCustomTagLotteryID = Tag::kTagCustomGame1, kCustomTagNumbers = Tag::kTagCustomGame2,
                       kCustomTagSolo = Tag::kTagCustomGame3, kCustomTagTicket = Tag::kTagCustomGame4,
                       kCustomTagPayout = Tag::kTagCustomGame5, kCustomTagNormal = Tag::kTagCustomGame6,
                       kCustomTagPower = Tag::kTagCustomGame7, kCustomTagTicketID = Tag::kTagCustomGame8,
                       kCustomTagCount = Tag::kTagCustomGame9, kCustomTagPaid = Tag::kTagCustomGame10,
                       kCustomTagClaimed = Tag::kTagCustomGame11;
};

// A ticket or a drawing: four different numbers from 1 to 20, and last the ultraball, from 1 to 5.
using Numbers = std::vector<int32_t>;
constexpr int32_t kNormals = 4, kNormalMost = 20, kUltraMost = 5, kGemsPerTicket = 2;

// Packs numbers into a byte each, the first into the lowest.
Long pack(const Numbers& numbers);
Numbers unpack(Long packed);
bool fValid(const Numbers& numbers);
// Whether the number at this place of the ticket has been drawn.
bool fHit(const Numbers& ticket, std::size_t index, const Numbers& drawn);
// Completes a choice of numbers by chance, and sorts the normal ones. An ultraball of 0 hasn't been chosen.
Numbers quickPick(Numbers normals = {}, int32_t ultraball = 0);

struct Prize {
  uint32_t coins = 0, gems = 0;
};
struct LottoRule : Prize {
  int32_t cNonPowerballs = 0, cPowerballs = 0;
};
struct WinningTicket : Prize {
  Long numbers;
  // If above 0, this isn't one ticket but the sum of so many small wins.
  int32_t cSmallWins = 0;
};

// Sorts prizes: the most gems first, and then the most coins.
bool fGreaterPrize(const Prize& a, const Prize& b);
// Merges the small wins among twenty tickets or more: those of coins into one line at the end, and those of gems into
// another.
std::vector<WinningTicket> foldSmallWins(const std::vector<WinningTicket>& tickets);

}  // namespace lottery
