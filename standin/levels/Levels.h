#pragma once

#include "standin/Player.h"

namespace standin {

// Bets give experience. A full bar earns a level, which the player has once they have fetched its reward.
struct Level {
  int32_t level = 4;
  int32_t dlevelEarned = 0;
  int32_t experience = 250;  // in the bar
  int32_t experienceLifetime = 0;
  int64_t coinsBet = 0;  // that no reward has been paid for
  STORED(level, dlevelEarned, experience, experienceLifetime, coinsBet)

  // What fills the bar.
  int32_t required() const { return 250 * (level + dlevelEarned); }
  // The fields of the player's own record but for the level itself.
  void write(MessageBody& body) const;
};

void addExperience(Player& player, int32_t experience);

inline Hook<Player&> onLevelEarned;

}  // namespace standin
