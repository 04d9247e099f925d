#pragma once

#include <array>

// The rules that the help page explains, and that the stand-in follows.
namespace fivecarddraft {

// The multiplier of a hand, by the number of its athletes who are of one team.
constexpr std::array kTeamMultipliers{1., 1., 1.25, 1.5, 2., 3.};
// The prizes for the first three places, as multiples of the stake.
constexpr std::array kPrizes{2.25, 1.25, 1.};

}  // namespace fivecarddraft
