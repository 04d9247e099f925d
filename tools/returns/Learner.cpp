#include "tools/returns/Learner.h"

#include <algorithm>
#include <ctime>
#include <random>

namespace returns {
namespace learner_cpp {

bool g_fLearning = true;

struct Tried {
  Choices choices;
  Total total;

  // What it probably returns at least.
  double worth() const { return total.fPlayed() ? total.mean() - total.error() / 2 : -1; }
};

Choices atRandom(std::size_t cchoice) {
  Choices choices(cchoice);
  std::ranges::generate(choices, &fraction);
  return choices;
}

// A mixture of two ways, or a small step away from it.
Choices mix(Choices choices, const Choices& others) {
  for (std::size_t i = 0; i < choices.size(); ++i) {
    double& choice = choices[i];
    if (fraction() < 0.5) choice = others[i];
    if (fraction() < 0.3) choice = std::clamp(choice + 0.3 * (fraction() - fraction()), 0., 1.);
    if (fraction() < 0.05) choice = fraction();
  }
  return choices;
}

}  // namespace learner_cpp

double fraction() {
  static std::mt19937 random{std::random_device()()};
  return std::uniform_real_distribution<>()(random);
}

bool fLearning() {
  return learner_cpp::g_fLearning;
}

// In each round the better half goes on, with new ways beside it that come from the best. These are measured longest,
// lest one is chosen for its luck.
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
    for (std::size_t i = kWays / 2; round && i < kWays; ++i)
      ways[i] = {mix(ways[i % kBest].choices, ways[std::size_t(kBest * fraction())].choices), {}};
    for (Tried& way : ways) measure(way.choices, way.total, 0.03 * seconds);
    std::ranges::sort(ways, std::greater(), &Tried::worth);
    for (std::size_t i = 0; i < kBest; ++i) measure(ways[i].choices, ways[i].total, 0.1 * seconds);
    std::ranges::sort(ways, std::greater(), &Tried::worth);
  }
  // The luck that has helped a way to be chosen doesn't count. Where much is won rarely, it takes longer to know.
  g_fLearning = false;
  for (int i = 0; i == 0 || (i < 5 && total.error() > 0.01); ++i) measure(ways[0].choices, total, 6 * seconds);
  return ways[0].choices;
}

}  // namespace returns
