#pragma once

#include <vector>

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"

namespace app {
class DefGame;
}

namespace shell {

struct SretvalLevelUp;

// Claims one of the levels that the player has reached, and tells what it brings.
class MavLevelUp : public Mav {
 public:
  enum class Kclaim { None, Asked, Awarded, Failed };

  explicit MavLevelUp(Autocleaner* owner);

  // The level that is claimed. It follows the player's level, since an earlier claim may be answered while this one
  // waits.
  PROPERTY(int32_t, levelReached)
  PROPERTY(Kclaim, kclaim)
  // What the level brings, which is known once it is awarded. The coins are credited even if the dialog has closed by
  // then.
  PROPERTY(double, coinAward)
  const std::vector<const DefGame*>& rgdefGameUnlocked() const { return m_rgdefGameUnlocked; }

  // Sends the claim. Further calls do nothing.
  COMMAND(command_LevelUp)

 private:
  void onLevel();
  void onAnswer(const SretvalLevelUp& sretval);

  std::vector<const DefGame*> m_rgdefGameUnlocked;
  const Ref<Round> m_round = make<Round>(this, "Level Up");
};

}  // namespace shell
