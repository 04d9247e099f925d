#include "tools/returns/Learner.h"

#include <algorithm>
#include <ctime>

namespace returns {
namespace learner_cpp {

struct Tried {
  Choices choices;
  Total total;

  // What it returns at least, as far as is known.
  double worth() const { return total.fPlayed() ? total.mean() - total.error() : -1; }
};

Choices atRandom(std::size_t cchoice) {
  Choices choices(cchoice);
  std::ranges::generate(choices, &fraction);
  return choices;
}

Choices stepFrom(Choices choices) {
  for (double& choice : choices) {
    if (fraction() < 0.4) choice = std::clamp(choice + 0.3 * (fraction() - fraction()), 0., 1.);
    if (fraction() < 0.05) choice = fraction();
  }
  return choices;
}

}  // namespace learner_cpp

double fraction() {
  static standin::Random random(standin::Random::newKey(), "learner");
  return random.nextIntRange(1 << 24) / double(1 << 24);
}

// In each round the better half goes on, with new ways beside it that are a small step away. The best are measured
// longest, lest one is chosen for its luck.
Choices findBest(std::size_t cchoice, double seconds, const std::function<void(const Choices&, Total&)>& play,
                 Total& total) {
  using namespace learner_cpp;
  constexpr std::size_t kWays = 60, kBest = 10, kRounds = 12;
  auto measure = [&](const Choices& choices, Total& sum, double secondsEach) {
    std::clock_t end = std::clock() + std::clock_t(secondsEach * CLOCKS_PER_SEC);
    do play(choices, sum);
    while (std::clock() < end);
  };
  std::vector<Tried> ways(kWays);
  for (Tried& way : ways) way.choices = atRandom(cchoice);
  for (std::size_t round = 0; round < kRounds; ++round) {
    for (std::size_t i = kWays / 2; round && i < kWays; ++i) ways[i] = {stepFrom(ways[i - kWays / 2].choices), {}};
    for (Tried& way : ways) measure(way.choices, way.total, 0.03 * seconds);
    std::ranges::sort(ways, std::greater(), &Tried::worth);
    for (std::size_t i = 0; i < kBest; ++i) measure(ways[i].choices, ways[i].total, 0.1 * seconds);
    std::ranges::sort(ways, std::greater(), &Tried::worth);
  }
  // The luck that has helped a way to be chosen doesn't count.
  measure(ways[0].choices, total, 6 * seconds);
  return ways[0].choices;
}

}  // namespace returns
