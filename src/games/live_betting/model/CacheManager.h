#pragma once

#include <set>

#include "games/live_betting/model/LiveGame.h"
#include "games/live_betting/model/Question.h"

namespace live_betting {

struct InProgressEntryInfo {
  Long idEntry, idLiveGame;
  int32_t iperiodEntry;
  double coinBet;
};

// Everything that the server has pushed during a visit. Each `take…` function reads one kind of push.
class CacheManager {
 public:
  void takeTeams(const Fields& push);
  // These functions give an empty text, or none, for a team that isn't known.
  std::string stAlias(const LiveGame& game, int32_t irow) const;
  std::optional<ColorPair> colorsOf(const LiveGame& game, int32_t irow) const;

  // Takes over games, and returns those that it has kept, in the push's order. A game that is over stays until it is
  // too old.
  std::vector<Ref<LiveGame>> takeGames(const Fields& push);
  LiveGame* getGameByID(Long id) const;
  // A sport's games: the one on fire first, and then sorted by status, start and id. A game that has just caught fire
  // moves up when the games are next pushed.
  std::vector<LiveGame*> getGamesForSport(const KSport* ksport) const;
  void removeOldGames(Date now);

  // Notes which game of each sport is on fire. If several are named, it is the first in the sport's list.
  void takeOnFire(const Fields& push);
  bool fOnFire(Long idGame) const { return m_onFire.contains(idGame); }
  bool fAnyOnFire() const { return !m_onFire.empty(); }

  void takeQuestions(const Fields& push);
  void takeOutcomes(const Fields& push);
  bool fHasOutcome(Long id) const;
  // The open questions of a game's betting period. Some may lack their texts.
  std::vector<Outcome> getOpenOutcomesForGame(const LiveGame& game) const;
  // The questions of a game's current period that are answered with yes or no.
  std::vector<Outcome> getLightningOutcomesForGame(const LiveGame& game) const;

  void takeEntries(const Fields& push);
  const std::vector<InProgressEntryInfo>& rgInProgressEntries() const { return m_rgentry; }
  bool fHasEntry(const LiveGame& game, int32_t iperiod) const;
  // What the player has staked on a game's betting period.
  double getCoinsWageredForGame(const LiveGame& game) const;

 private:
  std::vector<Outcome> outcomesOf(const LiveGame& game, int32_t iperiod, bool fLightning) const;

  std::map<std::pair<const KSport*, std::string>, Team> m_teams;
  std::map<Long, Ref<LiveGame>> m_games;
  std::set<Long> m_onFire, m_onTop;
  std::map<Long, Question> m_questions;
  std::vector<Outcome> m_rgoutcome;
  std::vector<InProgressEntryInfo> m_rgentry;
};

}  // namespace live_betting
