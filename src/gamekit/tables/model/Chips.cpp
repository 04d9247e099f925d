#include "gamekit/tables/model/Chips.h"

#include <algorithm>
#include <cmath>

namespace gamekit {

std::vector<int> chipsFor(double amount, std::span<const double> rgvalue, int cchipMost) {
  std::vector<int> chips;
  double left = amount;
  for (int ivalue = int(rgvalue.size()) - 1; ivalue >= 0; --ivalue) {
    for (; left >= rgvalue[ivalue] && std::ssize(chips) < cchipMost; left -= rgvalue[ivalue]) chips.push_back(ivalue);
  }
  if (chips.empty() && amount > 0 && !rgvalue.empty()) chips.push_back(0);
  return chips;
}

std::vector<double> roundSteps(double least, double most, int cstep) {
  std::vector<double> steps{least};
  if (!(most > least) || !std::isfinite(most - least)) return steps;
  double exact = std::max(1., (most - least) / cstep), decade = std::pow(10, std::floor(std::log10(exact)));
  double step = decade * (exact > 5 * decade ? 10 : exact > 2 * decade ? 5 : exact > decade ? 2 : 1);
  for (double i = 1, first = std::floor(least / step); i <= cstep && (first + i) * step < most; ++i) {
    steps.push_back((first + i) * step);
  }
  steps.push_back(most);
  return steps;
}

}  // namespace gamekit
