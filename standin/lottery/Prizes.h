#pragma once

#include <span>

#include "games/lottery/model/Lotto.h"

namespace standin {

// The lottery's prizes, the jackpot first.
std::span<const lottery::LottoRule> lotteryPrizes();
// The prize of a ticket; none if it wins nothing.
const lottery::LottoRule* prizeOf(const lottery::Numbers& ticket, const lottery::Numbers& drawn);

}  // namespace standin
