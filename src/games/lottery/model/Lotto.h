#pragma once

#include <cstdint>
#include <vector>

#include "base/Namespaces.h"
#include "core/data_structures/Long.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// What client and server agree on; README.md has the layouts.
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

// A byte each, the first lowest.
Long pack(const Numbers& numbers);
Numbers unpack(Long packed);
bool fValid(const Numbers& numbers);
// Whether the drawing has the number that stands at this place of the ticket.
bool fHit(const Numbers& ticket, std::size_t index, const Numbers& drawn);
// Fills up what has been chosen by chance, and sorts the normal ones. An ultraball of 0 is still to be chosen.
Numbers quickPick(Numbers normals = {}, int32_t ultraball = 0);

struct Prize {
  uint32_t coins = 0, gems = 0;
};
struct LottoRule : Prize {
  int32_t cNonPowerballs = 0, cPowerballs = 0;
};
struct WinningTicket : Prize {
  Long numbers;
  // Above 0 it is no ticket, but stands for so many.
  int32_t cSmallWins = 0;
};

// The most gems first, and then the most coins.
bool fGreaterPrize(const Prize& a, const Prize& b);
// Of twenty or more, the small wins of coins become one line at the end, and those of gems another.
std::vector<WinningTicket> foldSmallWins(const std::vector<WinningTicket>& tickets);

}  // namespace lottery
