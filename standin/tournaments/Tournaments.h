#pragma once

#include <optional>

#include "server/server_objects/slot_tournaments/Tourney.h"
#include "standin/Player.h"

namespace standin {

// Every hour three of each kind begin. All that is to know of it follows from its id.
struct Contest {
  static constexpr int32_t kCredits = 50'000, kSpins = 50;

  int64_t id;

  const Ktourneyslots& kind() const;
  int32_t gameid() const;
  int64_t coinsEntry() const;
  Date dateStart() const;
  // Nobody enters after the first, and nobody spins after the second.
  Date dateEnd() const;
  Date dateFinish() const;
};

// A player's part in one. The slot machine bets its credits and adds to its score.
struct ContestEntry {
  int64_t idContest = 0;
  Date dateStarted;
  std::optional<Date> dateCompleted;
  int32_t credits = Contest::kCredits;
  int64_t score = 0;
  // Once the contest has ended.
  int32_t rank = -1;
  int64_t coinsWon = 0;
  STORED(idContest, dateStarted, dateCompleted, credits, score, rank, coinsWon)
};

// None for one that they haven't entered.
ContestEntry* findEntry(Player& player, int64_t idContest);

}  // namespace standin
