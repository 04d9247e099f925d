#include <bit>

#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "standin/hidden_object/Machine.h"
#include "standin/lottery/Prizes.h"
#include "tools/returns/Returns.h"

// Card games. The rules of some of them need no player or server, so these are played directly.
namespace returns {
namespace cards_cpp {

// Buys a ticket for each combination of numbers, since no numbers are better than others.
void playLottery(Guest& guest, Way way, int64_t) {
  if (way != Way::Offered) return;
  const lottery::Numbers drawn{1, 2, 3, 4, 1};
  for (uint32_t normals = 0; normals < 1u << lottery::kNormalMost; ++normals) {
    if (std::popcount(normals) != lottery::kNormals) continue;
    lottery::Numbers ticket;
    for (int32_t i = 0; i < lottery::kNormalMost; ++i) {
      if (normals >> i & 1) ticket.push_back(i + 1);
    }
    ticket.push_back(0);
    while (ticket.back()++ < lottery::kUltraMost) {
      const lottery::LottoRule* prize = standin::prizeOf(ticket, drawn);
      book(guest, kCoinsPerGem * lottery::kGemsPerTicket, prize ? prize->coins + kCoinsPerGem * prize->gems : 0);
    }
  }
}

// The hidden-object game has only one button, so there is only one way to play.
void playHiddenObject(Guest& guest, Way way, int64_t) {
  constexpr int32_t kBetPerLine = 100;
  if (way != Way::Offered) return;
  standin::Random random = guest.world.random();
  book(guest, kBetPerLine * slotmachine::hidden::SHOStatics::BET_NUMBER,
       double(standin::mystery::play(random, 1, kBetPerLine).coins()));
}

const standin::Feature feature{Returns{"Lottery", "", &playLottery}, Returns{"Hidden object", "", &playHiddenObject}};

}  // namespace cards_cpp
}  // namespace returns
