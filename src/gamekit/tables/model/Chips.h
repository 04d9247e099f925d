#pragma once

#include <span>
#include <vector>

namespace gamekit {

// Changes an amount into chips. Returns their indices into `rgvalue`, which must rise: the most valuable first, and at
// most `cchipMost`. An amount below the cheapest chip is one chip, too.
std::vector<int> chipsFor(double amount, std::span<const double> rgvalue, int cchipMost);

// Returns about `cstep` round amounts at even distances, rising from `least` to `most`, which are both included.
std::vector<double> roundSteps(double least, double most, int cstep);

}  // namespace gamekit
