/*
 * Implements the rules that work on plain numbers: packing a ticket into a Long, checking and
 * completing it, comparing it with a drawing, and ordering and merging prizes. The functions share
 * no state. They rely on one layout, in which the ultraball is last and the normal numbers come
 * before it.
 */
#include "games/lottery/model/Lotto.h"

#include <algorithm>
#include <set>

#include "core/helpers/PRandom.h"

namespace lottery {
namespace lotto_cpp {

constexpr std::size_t kTicketsFolded = 20;
constexpr uint32_t kCoinsSmall = 300'000, kGemsSmall = 3;

}  // namespace lotto_cpp

Long pack(const Numbers& numbers) {
  int64_t packed = 0;
  // The shift grows by 8 after each number, so 1, 2, 3, 4 and 5 become 0x0504030201.
  for (int shift = 0; int32_t number : numbers) packed |= int64_t(number & 255) << std::exchange(shift, shift + 8);
  return Long::fromInt64(packed);
}

Numbers unpack(Long packed) {
  Numbers numbers;
  // This gives five numbers in every case. A packed value of 0 becomes five zeros, which fValid
  // refuses.
  for (int index = 0; index <= kNormals; ++index) numbers.push_back(packed.toInt64() >> 8 * index & 255);
  return numbers;
}

bool fValid(const Numbers& numbers) {
  if (numbers.size() != kNormals + 1) return false;
  // The set drops duplicates, so a repeated number leaves fewer than four. It is also sorted, so
  // its ends are the least and the greatest.
  std::set<int32_t> normals(numbers.begin(), numbers.end() - 1);
  return normals.size() == kNormals && *normals.begin() >= 1 && *normals.rbegin() <= kNormalMost &&
         numbers.back() >= 1 && numbers.back() <= kUltraMost;
}

bool fHit(const Numbers& ticket, std::size_t index, const Numbers& drawn) {
  if (drawn.empty()) return false;
  // The ultraball is compared with the drawn ultraball alone, and a normal number never with it.
  if (index + 1 == ticket.size()) return ticket.back() == drawn.back();
  return std::count(drawn.begin(), drawn.end() - 1, ticket[index]) > 0;
}

Numbers quickPick(Numbers normals, int32_t ultraball) {
  // Numbers that are already there are drawn again, so the chosen ones stay and none appears
  // twice.
  while (normals.size() < kNormals) {
    if (int32_t number = 1 + randomIndex(kNormalMost); !std::ranges::count(normals, number)) normals.push_back(number);
  }
  std::ranges::sort(normals);
  // The ultraball is added after sorting, since it must stay last.
  normals.push_back(ultraball ? ultraball : 1 + randomIndex(kUltraMost));
  return normals;
}

bool fGreaterPrize(const Prize& a, const Prize& b) {
  // Gems decide first: 1 gem beats 500,000 coins. Equal prizes give false, as sorting requires.
  return std::pair(a.gems, a.coins) > std::pair(b.gems, b.coins);
}

std::vector<WinningTicket> foldSmallWins(const std::vector<WinningTicket>& tickets) {
  using namespace lotto_cpp;
  if (tickets.size() < kTicketsFolded) return tickets;
  std::vector<WinningTicket> lines;
  WinningTicket ofCoins, ofGems;
  for (const WinningTicket& ticket : tickets) {
    // Both limits are included, so a ticket of exactly 300,000 coins is merged.
    if (ticket.coins >= 1 && ticket.coins <= kCoinsSmall) {
      ofCoins.coins += ticket.coins;
      ++ofCoins.cSmallWins;
    } else if (ticket.gems >= 1 && ticket.gems <= kGemsSmall) {
      ofGems.gems += ticket.gems;
      ++ofGems.cSmallWins;
    } else {
      lines.push_back(ticket);
    }
  }
  if (ofCoins.coins > 0) lines.push_back(ofCoins);
  if (ofGems.gems > 0) lines.push_back(ofGems);
  return lines;
}

}  // namespace lottery
