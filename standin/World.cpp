#include "standin/World.h"

#include "platform/clock/Clock.h"

namespace standin {

core::Date World::date() const {
  return m_dateStart ? core::Date{m_dateStart->milliseconds + platform::clock().seconds() * 1000} : core::Date::now();
}

Player& World::player(int32_t userid) {
  Player& player = m_mp_userid_player[userid];
  player.userid = userid;
  return player;
}

core::PRandom World::random(const Player& player, int32_t gameid) {
  core::PRandom random(m_seed);
  for (int32_t part : {player.userid, gameid, m_mp_game_cdraw[{player.userid, gameid}]++}) {
    random.setSeed(random.nextInt() ^ part);
  }
  return random;
}

}  // namespace standin
