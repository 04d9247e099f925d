#pragma once

#include <limits>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"

namespace server {

class Kcurrency;
class Kleague;
class Player;

// A row of a ranked list of players in a game. Each list makes its own, and keeps their numbers current.
class Gameplayer : public BroadcastBase {
 public:
  // With the name and picture that he has now.
  static Ref<Gameplayer> mk(const Player* player, bool fShowProgress, const Kcurrency* kcurrency);

  Gameplayer(int32_t userid, std::string name, std::string urlPlayer, int32_t versionImage, const Kleague* kleague,
             bool fShowProgress, const Kcurrency* kcurrency);

  const int32_t userid;
  const std::string name, urlPlayer;
  const int32_t versionImage;
  const Kleague* const kleague;
  const bool fShowProgress;
  const Kcurrency* const kcurrency;  // of the score

  // As the list's owner counts.
  PROPERTY_RW(int32_t, index)
  // Neither is a number until it is set. Progress goes from 0 to 1.
  PROPERTY_RW(double, score, std::numeric_limits<double>::quiet_NaN())
  PROPERTY_RW(double, pctProgress, std::numeric_limits<double>::quiet_NaN())
};

using MvectorGameplayer = MvectorOf<Gameplayer>;
using MvectorGameplayer_RO = MvectorOf_RO<Gameplayer>;

}  // namespace server
