#pragma once

#include "standin/Player.h"

namespace standin {

// A player's level. Bets bring experience, and a full bar earns the next level. The player has reached that when they
// have fetched its reward.
struct Level {
  int32_t level = 4;
  int32_t dlevelEarned = 0;
  int32_t experience = 250;  // the part that is in the bar
  int32_t experienceLifetime = 0;
  int64_t coinsBet = 0;  // since the last reward
  STORED_AS("level", level, dlevelEarned, experience, experienceLifetime, coinsBet)

  // The experience that fills the bar.
  int32_t required() const { return 250 * (level + dlevelEarned); }
  // Writes these fields of the player's own record, except the level itself.
  void write(MessageBody& body) const;
};

void addExperience(Player& player, int32_t experience);

inline Hook<Player&> onLevelEarned;

}  // namespace standin
