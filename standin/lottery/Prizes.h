#pragma once

#include <span>

#include "games/lottery/model/Lotto.h"

namespace standin {

// The jackpot first.
std::span<const lottery::LottoRule> lotteryPrizes();
// None for a ticket that wins nothing.
const lottery::LottoRule* prizeOf(const lottery::Numbers& ticket, const lottery::Numbers& drawn);

}  // namespace standin
