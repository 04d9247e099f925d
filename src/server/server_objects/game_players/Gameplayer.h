#pragma once

#include <limits>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"

namespace server {

class Kcurrency;
class Kleague;
class Player;

// A row in a ranked list of a game's players. Each list creates its own rows, and keeps their numbers up to date.
class Gameplayer : public BroadcastBase {
 public:
  // Makes a row with the player's present name and picture.
  static Ref<Gameplayer> mk(const Player* player, bool fShowProgress, const Kcurrency* kcurrency);

  Gameplayer(int32_t userid, std::string name, std::string urlPlayer, int32_t versionImage, const Kleague* kleague,
             bool fShowProgress, const Kcurrency* kcurrency);

  const int32_t userid;
  const std::string name, urlPlayer;
  const int32_t versionImage;
  const Kleague* const kleague;
  const bool fShowProgress;
  const Kcurrency* const kcurrency;  // the currency of the score

  // The player's rank. The owner of the list decides whether it starts at 0 or 1.
  PROPERTY_RW(int32_t, index)
  // Both are NaN until they are set. The progress goes from 0 to 1.
  PROPERTY_RW(double, score, std::numeric_limits<double>::quiet_NaN())
  PROPERTY_RW(double, pctProgress, std::numeric_limits<double>::quiet_NaN())
};

using MvectorGameplayer = MvectorOf<Gameplayer>;
using MvectorGameplayer_RO = MvectorOf_RO<Gameplayer>;

}  // namespace server
