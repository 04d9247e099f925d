#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "core/data_structures/Date.h"
#include "core/helpers/PRandom.h"

namespace server {}

namespace standin {

using namespace server;

struct Player {
  int32_t userid = 0;
};

// All that the stand-in knows, and all that it remembers: it is gone when the program ends. The same requests get the
// same answers in every run.
class World {
 public:
  explicit World(int32_t seed = 1, std::optional<core::Date> dateStart = std::nullopt)
      : m_seed(seed), m_dateStart(dateStart) {}

  core::Date date() const;
  // The content server, for answers that tell where a file lies.
  std::string urlWeb;
  // Whoever asks is known.
  Player& player(int32_t userid);
  // Chance in a game: what a player is dealt depends on how often they played it, not on when.
  core::PRandom random(const Player& player, int32_t gameid);

 private:
  const int32_t m_seed;
  const std::optional<core::Date> m_dateStart;
  std::map<int32_t, Player> m_mp_userid_player;
  std::map<std::pair<int32_t, int32_t>, int32_t> m_mp_game_cdraw;
};

}  // namespace standin
