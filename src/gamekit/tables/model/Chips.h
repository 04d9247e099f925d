#pragma once

#include <span>
#include <vector>

namespace gamekit {

// The chips that make up an amount, as indices into their rising values: the dearest first, and no more than so many.
// What is less than the cheapest is one chip too.
std::vector<int> chipsFor(double amount, std::span<const double> rgvalue, int cchipMost);

// Round amounts from the least to the most, both included, rising: about so many, at even distances.
std::vector<double> roundSteps(double least, double most, int cstep);

}  // namespace gamekit
