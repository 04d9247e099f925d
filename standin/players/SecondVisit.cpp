/*
 * Fires `onSecondVisit` when a player who has signed up and then gone offline comes online again,
 * once for each sign-up.
 */
#include "standin/players/SecondVisit.h"

#include <utility>

#include "standin/Feature.h"

namespace standin {
namespace secondVisit_cpp {

struct Newcomer {
  bool fNew = false, fHasLeft = false;
  STORED_AS("second visit newcomer", fNew, fHasLeft)
};

void arrive(Player& player) {
  player.state<Newcomer>().fNew = true;
}

void leave(Player& player) {
  player.state<Newcomer>().fHasLeft = true;
}

void comeBack(Player& player) {
  Newcomer& newcomer = player.state<Newcomer>();
  // `fHasLeft` is tested first, so that coming online during the first visit doesn't use up
  // `fNew`.
  if (newcomer.fHasLeft && std::exchange(newcomer.fNew, false)) onSecondVisit.fire(player);
}

const Feature feature{onSignUp(&arrive), onOffline(&leave), onOnline(&comeBack)};

}  // namespace secondVisit_cpp
}  // namespace standin
