#include "standin/sports/Dice.h"

#include "standin/Feature.h"

namespace standin::sports {
namespace dice_cpp {

// The key of all dice, which makes games unpredictable. It is global, since games are simulated from their numbers
// wherever somebody asks for them.
std::string key;

void takeKey(World& world) {
  key.clear();
  if (world.fSeeded()) return;
  Random random = world.random("sports");
  for (int i = 0; i < 8; ++i) key += text(random.nextInt(), " ");
}

const Feature feature{onPopulate(&takeKey)};

}  // namespace dice_cpp

Dice::Dice(std::initializer_list<int64_t> numbers) {
  if (dice_cpp::key.empty()) {
    for (int64_t number : numbers) m_state = next() ^ uint64_t(number);
    return;
  }
  Random random(dice_cpp::key, {reinterpret_cast<const char*>(numbers.begin()), numbers.size() * sizeof(int64_t)});
  m_state = uint64_t(random.nextInt()) << 32 | uint32_t(random.nextInt());
}

}  // namespace standin::sports
