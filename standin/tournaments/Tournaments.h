#pragma once

#include <optional>

#include "server/server_objects/slot_tournaments/Tourney.h"
#include "standin/Hook.h"
#include "standin/Player.h"

namespace standin {

// A tournament. Three of each kind begin every hour. Everything about it is derived from its id.
struct Contest {
  static constexpr int32_t kCredits = 50'000, kSpins = 50;

  int64_t id;

  const Ktourneyslots& kind() const;
  int32_t gameid() const;
  int64_t coinsEntry() const;
  Date dateStart() const;
  // `dateEnd` is the last chance to enter, and `dateFinish` to spin.
  Date dateEnd() const;
  Date dateFinish() const;
};

// A player's part in a tournament. The slot machine bets its credits, and adds to its score.
struct ContestEntry {
  int64_t idContest = 0;
  Date dateStarted;
  std::optional<Date> dateCompleted;
  int32_t credits = Contest::kCredits;
  int64_t score = 0;
  // Set when the tournament has ended.
  int32_t rank = -1;
  int64_t coinsWon = 0;
  STORED(idContest, dateStarted, dateCompleted, credits, score, rank, coinsWon)
};

// Fired for each player of a tournament that is over, before their scores are compared.
inline Hook<Player&, const Contest&> onTournamentOver;

// A player's part in a tournament; none if they haven't entered it.
ContestEntry* findEntry(Player& player, int64_t idContest);

}  // namespace standin
