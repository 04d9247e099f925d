/*
 * Answers questions about a game by simulating it as a whole and showing the part that has
 * happened by a date. The dice come from the game's id and an attempt number, so a script that was
 * forgotten can be made again. Queries go through plays(), which cuts the script at the date, or
 * through result() once the game is done. Replays take the same deal, repeat the plays made so far
 * and go on with other dice.
 */
#include "standin/sports/Game.h"

#include <algorithm>

#include "standin/sports/Dealing.h"
#include "standin/sports/Schedule.h"

namespace standin::sports {

// The deal stays with the script, because a replay needs the dice of the attempt that was
// accepted.
struct Game::Played {
  Deal deal;
  Script script;
};

// The parts of a finished game that are requested most often.
struct Game::Result {
  int32_t msLength;
  BoxScore boxScore;
};

namespace game_cpp {

// Keeps results for games, by their ids. All are forgotten when there are more than `most`.
template <class T, class Make>
const T& remembered(int32_t id, std::size_t most, Make make) {
  // Each caller passes a lambda of its own type and so has its own map. A returned reference lasts
  // until a later call clears that map, so callers mustn't hold on to it.
  static std::map<int32_t, T> s_known;
  if (auto found = s_known.find(id); found != s_known.end()) return found->second;
  T made = make();
  if (s_known.size() >= most) s_known.clear();
  return s_known.emplace(id, std::move(made)).first->second;
}

Script playOut(const KSport* ksport, const Deal& deal) {
  if (ksport == KSport::ProBaseball) return playBaseball(deal);
  return ksport == KSport::ProBasketball ? playBasketball(deal) : playFootball(deal);
}

BoxScore sum(const std::vector<Credit>& credits, std::size_t cplay) {
  BoxScore boxScore;
  for (const Credit& credit : credits) {
    // The credits are in the order of the plays, so the first one beyond the limit ends the sum.
    if (std::size_t(credit.iplay) >= cplay) break;
    boxScore[credit.athlete->id][credit.stat] += credit.count;
  }
  return boxScore;
}

}  // namespace game_cpp

int32_t Game::slate() const {
  return number / kGamesInSlate;
}

int32_t Game::round() const {
  return number / gamesInRound(ksport);
}

int32_t Game::season() const {
  return round() / kRoundsInSeason;
}

int32_t Game::week() const {
  return round() % kRoundsInSeason + 1;
}

Deal Game::deal(int32_t attempt, Outlook outlook) const {
  Deal deal{.teams = {teams[kAway], teams[kHome]}, .dice = Dice({id(), attempt})};
  for (Side side : {kAway, kHome}) {
    deal.available[side] = available(*teams[side], round(), outlook);
    if (ksport == KSport::ProBaseball) deal.startingPitcher[side] = startingPitcher(*teams[side], round());
  }
  return deal;
}

const Game::Played& Game::played() const {
  // This object shares ownership of the script, so the spans from plays() outlast the clearing of
  // the map.
  if (m_played) return *m_played;
  m_played = game_cpp::remembered<std::shared_ptr<const Played>>(id(), 100, [&] {
    for (int32_t attempt = 0;; ++attempt) {
      auto played = std::make_shared<Played>(Played{deal(attempt)});
      played->script = game_cpp::playOut(ksport, played->deal);
      int32_t ms = played->script.plays.back().ms;
      // An attempt that is too short, or wouldn't fit into its round after a delay, gives way to
      // the next one. No date is involved, so the choice is the same whenever somebody asks.
      if (ms >= kMsShortestGame && ms + kMsDelay <= msOfRound(ksport)) return played;
    }
  });
  return *m_played;
}

const Game::Result& Game::result() const {
  return game_cpp::remembered<Result>(id(), 1500, [&] {
    const Script& script = played().script;
    return Result{script.plays.back().ms, game_cpp::sum(script.credits, script.plays.size())};
  });
}

Status Game::status(Date date) const {
  if (date < dateScheduled) return Status::Upcoming;
  if (fCalledOff) return Status::CalledOff;
  if (date < dateStart) return Status::Delayed;
  // dateEnd() may have to simulate the game, so it is asked last.
  return date < dateEnd() ? Status::InProgress : Status::Done;
}

Date Game::dateEnd() const {
  return fCalledOff ? dateScheduled : Date{dateStart.milliseconds + result().msLength};
}

std::span<const Play> Game::plays(Date date) const {
  if (fCalledOff || date < dateStart) return {};
  const std::vector<Play>& all = played().script.plays;
  // tell() adds up the times, so they ascend, as the binary search requires.
  return {all.begin(), std::ranges::partition_point(all, [&](const Play& play) { return dateOf(play) <= date; })};
}

std::optional<Date> Game::dateNextPlay(Date date) const {
  switch (status(date)) {
    case Status::Upcoming:
      return dateScheduled;
    case Status::Delayed:
      return dateStart;
    case Status::InProgress:
      // While the game is in progress its last play is still to come, so the index is within the
      // script.
      return dateOf(played().script.plays[plays(date).size()]);
    default:
      return std::nullopt;
  }
}

State Game::state(Date date) const {
  std::span<const Play> made = plays(date);
  return made.empty() ? played().script.first : made.back().after;
}

std::vector<Score> Game::periodScores(Date date) const {
  if (fCalledOff || date < dateStart) return {};
  std::vector<Score> scores(state(date).period);
  for (const Play& play : plays(date)) {
    for (Side side : {kAway, kHome}) scores[play.period - 1][side] += play.points[side];
  }
  return scores;
}

BoxScore Game::boxScore(Date date) const {
  if (status(date) == Status::Done) return result().boxScore;
  std::size_t cplay = plays(date).size();
  // Before the start, plays() returns without a simulation, and this avoids one here as well.
  return cplay == 0 ? BoxScore() : game_cpp::sum(played().script.credits, cplay);
}

std::optional<StatLine> Game::lineOf(const Athlete& athlete, Date date) const {
  auto find = [&](const BoxScore& boxScore) {
    auto found = boxScore.find(athlete.id);
    return found == boxScore.end() ? std::nullopt : std::optional(found->second);
  };
  // A finished game is searched in the kept result, without the copy that boxScore() would make.
  return status(date) == Status::Done ? find(result().boxScore) : find(boxScore(date));
}

std::vector<Play> Game::replay(Date date, int32_t ireplay) const {
  Deal other = played().deal;
  other.cplayKept = plays(date).size();
  other.diceAfter = Dice({id(), int64_t(other.cplayKept), ireplay});
  std::vector<Play> rest = game_cpp::playOut(ksport, other).plays;
  // The kept plays were repeated with the game's own dice and are known already. When the game is
  // over, nothing remains.
  rest.erase(rest.begin(), rest.begin() + other.cplayKept);
  return rest;
}

// Its dice come from a negative attempt, so they are others than the game's own.
BoxScore Game::rehearse(int32_t ireplay, Outlook outlook) const {
  // `cplayKept` stays at its default here, since there would be no credits otherwise.
  return game_cpp::sum(game_cpp::playOut(ksport, deal(-1 - ireplay, outlook)).credits, SIZE_MAX);
}

std::vector<Score> Game::forecast() const {
  return game_cpp::remembered<std::vector<Score>>(id(), 500, [&] {
    std::vector<Score> scores;
    for (int32_t i = 0; i < kReplays; ++i) {
      // In basketball and football, these replays share the athletes' forms with the real game,
      // but none of its plays.
      State last = replay(Date{}, i).back().after;
      scores.push_back({last.score[kAway], last.score[kHome]});
    }
    return scores;
  });
}

}  // namespace standin::sports
