#pragma once

#include <array>

// What the help page promises, and the stand-in keeps to.
namespace fivecarddraft {

// By the number of a hand's athletes who are of one team.
constexpr std::array kTeamMultipliers{1., 1., 1.25, 1.5, 2., 3.};
// For the first three places, in stakes.
constexpr std::array kPrizes{2.25, 1.25, 1.};

}  // namespace fivecarddraft
