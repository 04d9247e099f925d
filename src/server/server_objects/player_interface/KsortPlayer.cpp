/*
 * Builds the comparison functions behind the sort orders. Apart from the plain order by name, each
 * turns a player into a number and lets `by` compare the numbers, the smaller first.
 */
#include "server/server_objects/player_interface/KsortPlayer.h"

#include <cmath>

#include "server/server_objects/player_interface/Player.h"

namespace server {

namespace ksortPlayer_cpp {

int byName(Player* a, Player* b) {
  return a->nameForSorting().compare(b->nameForSorting());
}

// Equal keys fall back to the name. A descending order needs a negated key, as there is no flag
// for the direction.
template <double (*key)(Player*)>
int by(Player* a, Player* b) {
  return key(a) == key(b) ? byName(a, b) : key(a) < key(b) ? -1 : 1;
}

double level(Player* player) {
  return player->level();
}

double levelDescending(Player* player) {
  return -player->level();
}

// Whoever is online comes before every date. Otherwise a later date gives a smaller key: -2000
// sorts before -1000.
double absence(Player* player) {
  if (player->fOnline()) return -INFINITY;
  return -static_cast<PlayerFriend*>(player)->dateLastLoggedOff().value_or(Date()).milliseconds;
}

}  // namespace ksortPlayer_cpp

const KsortPlayer KsortPlayer::Alphabetical{"qy.sort.player.alphabetical", ksortPlayer_cpp::byName};
const KsortPlayer KsortPlayer::LevelLowToHigh{"qy.sort.player.level_low_high",
                                              ksortPlayer_cpp::by<ksortPlayer_cpp::level>};
const KsortPlayer KsortPlayer::LevelHighToLow{"qy.sort.player.level_high_low",
                                              ksortPlayer_cpp::by<ksortPlayer_cpp::levelDescending>};
const KsortPlayer KsortPlayer::OnlineDate{"qy.sort.player.online", ksortPlayer_cpp::by<ksortPlayer_cpp::absence>};

}  // namespace server
