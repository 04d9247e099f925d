/*
 * Holds what the server has pushed about teams, games, questions, outcomes and entries, and
 * answers queries that join them. Teams and questions accumulate, with a later push overwriting
 * the same key, while outcomes and entries are replaced as a whole. Games stay until
 * `removeOldGames` drops them. Outcomes are joined to their questions at the time of the query, so
 * the two may arrive in either order.
 */
#include "games/live_betting/model/CacheManager.h"

#include <tuple>

namespace live_betting {

void CacheManager::takeTeams(const Fields& push) {
  for (const Fields& sport : push.children(LiveBettingTag::kSport)) {
    const KSport* ksport = KSport::fromValue(sport.integer(Tag::kDBValue));
    if (ksport == KSport::Invalid) continue;
    for (const Fields& team : sport.children(LiveBettingTag::kTeam)) {
      // The full name is made of both parts, so "Springfield" and "Owls" give "Springfield Owls".
      // The sport is part of the key, as ids are looked up within one sport.
      std::string stUUID = team.string(Tag::kDBID), stMarket = team.string(Tag::kTagMark),
                  stName = team.string(Tag::kDBName);
      m_teams[{ksport, stUUID}] = {stUUID, text(stMarket, ' ', stName), team.string(Tag::kDBShort), ksport, stMarket,
                                   stName};
    }
  }
}

std::string CacheManager::stAlias(const LiveGame& game, int32_t irow) const {
  auto found = m_teams.find({game.ksport, game.side(irow).stidTeam});
  // Until the team has been pushed the alias is empty, and callers have to cope with that.
  return found == m_teams.end() ? "" : found->second.stAlias;
}

std::optional<ColorPair> CacheManager::colorsOf(const LiveGame& game, int32_t irow) const {
  return SportsCommon::colorForTeamAlias(stAlias(game, irow), game.ksport);
}

std::vector<Ref<LiveGame>> CacheManager::takeGames(const Fields& push) {
  std::vector<Ref<LiveGame>> kept;
  for (const Fields& sport : push.children(LiveBettingTag::kLiveGame)) {
    for (const Fields& fields : sport.children(LiveBettingTag::kGameDetails)) {
      Ref<LiveGame> game = LiveGame::fromMessage(fields, sport.ksport());
      // A finished game is taken only if it is already held: its final state reaches the player,
      // but a game that was over from the start never appears. An update puts a new object under
      // the same id, so keep an id or a `Ref` rather than a plain pointer.
      if (game && (!game->fDone() || m_games.contains(game->id))) kept.push_back(m_games[game->id] = game);
    }
  }
  // The games on fire move to the top only now, so the order doesn't change between two pushes of
  // games.
  m_onTop = m_onFire;
  return kept;
}

LiveGame* CacheManager::getGameByID(Long id) const {
  auto found = m_games.find(id);
  return found == m_games.end() ? nullptr : found->second.get();
}

std::vector<LiveGame*> CacheManager::getGamesForSport(const KSport* ksport) const {
  std::vector<LiveGame*> games;
  for (const auto& [id, game] : m_games) {
    if (game->ksport == ksport) games.push_back(game);
  }
  // False sorts before true, so games on top come first. The id comes last and settles ties, which
  // keeps the order the same from call to call.
  std::ranges::sort(games, {}, [&](LiveGame* game) {
    return std::tuple(!m_onTop.contains(game->id), game->sortPriority(), game->dateStart, game->id);
  });
  return games;
}

void CacheManager::removeOldGames(Date now) {
  std::erase_if(m_games, [&](const auto& each) { return each.second->fOld(now); });
}

void CacheManager::takeOnFire(const Fields& push) {
  std::set<Long> named, chosen;
  for (const Fields& game : push.children(Tag::kTagGameID)) named.insert(game.id(Tag::kDBValue));
  // Picks at most one game for each of these two sports, the first named one in the current order.
  // If 4 and 9 are named and 9 is listed before 4, only 9 is chosen. A named game that isn't in
  // the cache is passed over.
  for (const KSport* ksport : {&KSport::ProBaseball, &KSport::ProFootball}) {
    std::vector<LiveGame*> games = getGamesForSport(ksport);
    auto first = std::ranges::find_if(games, [&](LiveGame* game) { return named.contains(game->id); });
    if (first != games.end()) chosen.insert((*first)->id);
  }
  m_onFire = chosen;
}

void CacheManager::takeQuestions(const Fields& push) {
  for (const Fields& fields : push.children(Tag::kTagDetails)) {
    Question question{kquestionFromValue(fields.integer(Tag::kDBQuestion)), fields.integer(LiveBettingTag::kCost)};
    for (const Fields& answer : fields.children(Tag::kDBAnswer)) {
      question.rganswer.push_back({answer.id(Tag::kDBID), answer.integer(Tag::kDBPoints),
                                   enumFromValue(answer.integer(Tag::kDBNumber), KAnswer::kTie)});
    }
    // A question without answers or of an unknown kind isn't stored, so outcomes that refer to it
    // are returned without a question.
    if (!question.rganswer.empty() && question.kquestion != KQuestion::kUnknown)
      m_questions[fields.id(Tag::kDBID)] = question;
  }
}

void CacheManager::takeOutcomes(const Fields& push) {
  using T = LiveBettingTag;
  // Each push is the complete list, so an outcome it leaves out is gone.
  m_rgoutcome.clear();
  for (const Fields& fields : push.children(Tag::kTagDetails)) {
    m_rgoutcome.push_back(
        {.id = fields.id(T::kOutcome),
         .idQuestion = fields.id(T::kQuestion),
         .idLiveGame = fields.id(T::kLiveGame),
         .iperiod = fields.integer(T::kPeriod),
         .koutcomestatus = fields.integer(Tag::kDBStatus) == 0 ? KOutcomeStatus::kOpen : KOutcomeStatus::kClosed,
         .stPlayerName = fields.string(Tag::kDBPlayerName),
         .fBeenBetOn = fields.flag(Tag::kTagValue)});
  }
}

bool CacheManager::fHasOutcome(Long id) const {
  // Ignores the status: a closed outcome still counts as long as the last push lists it.
  return std::ranges::count(m_rgoutcome, id, &Outcome::id);
}

std::vector<Outcome> CacheManager::outcomesOf(const LiveGame& game, int32_t iperiod, bool fLightning) const {
  std::vector<Outcome> outcomes;
  // Works on a copy, so that the question can be attached without changing the stored outcome.
  for (Outcome outcome : m_rgoutcome) {
    if (outcome.idLiveGame != game.id || outcome.iperiod != iperiod || outcome.koutcomestatus != KOutcomeStatus::kOpen)
      continue;
    if (auto found = m_questions.find(outcome.idQuestion); found != m_questions.end()) outcome.question = found->second;
    // An outcome whose question isn't known counts as an ordinary one and is returned with
    // `question` empty, so callers must check before they use it.
    if ((outcome.question && outcome.question->def().fLightningBet()) == fLightning) outcomes.push_back(outcome);
  }
  return outcomes;
}

std::vector<Outcome> CacheManager::getOpenOutcomesForGame(const LiveGame& game) const {
  // Ordinary bets use the period that is open for betting, whereas lightning bets below use the
  // game's current period.
  return outcomesOf(game, game.getPeriodForBetting(), false);
}

std::vector<Outcome> CacheManager::getLightningOutcomesForGame(const LiveGame& game) const {
  std::vector<Outcome> outcomes = outcomesOf(game, game.iperiod, true);
  // The question is certain to be present here, since `outcomesOf` returns no lightning bet
  // without one. Both answers are required because `MavLightning::answer` uses the one that was
  // chosen without a check.
  std::erase_if(outcomes, [](const Outcome& outcome) {
    return !outcome.question->getAnswer(KAnswer::kHomeOrYes) || !outcome.question->getAnswer(KAnswer::kAwayOrNo);
  });
  return outcomes;
}

void CacheManager::takeEntries(const Fields& push) {
  m_rgentry.clear();
  for (const Fields& entry : push.children(Tag::kTagDetails)) {
    // The first of several entries with the same id wins, so its stake isn't counted twice: id 3
    // sent twice with 50 coins adds 50, not 100.
    if (std::ranges::count(m_rgentry, entry.id(Tag::kDBID), &InProgressEntryInfo::idEntry)) continue;
    m_rgentry.push_back({entry.id(Tag::kDBID), entry.id(LiveBettingTag::kLiveGame),
                         entry.integer(LiveBettingTag::kPeriod), entry.coins(Tag::kDBBet)});
  }
}

bool CacheManager::fHasEntry(const LiveGame& game, int32_t iperiod) const {
  return std::ranges::any_of(m_rgentry, [&](const InProgressEntryInfo& entry) {
    return entry.idLiveGame == game.id && entry.iperiodEntry == iperiod;
  });
}

double CacheManager::getCoinsWageredForGame(const LiveGame& game) const {
  double coins = 0;
  for (const InProgressEntryInfo& entry : m_rgentry) {
    // Counts only stakes on the period open for betting. Entries of 100 and 50 there and one of 25
    // on another period give 150.
    if (entry.idLiveGame == game.id && entry.iperiodEntry == game.getPeriodForBetting()) coins += entry.coinBet;
  }
  return coins;
}

}  // namespace live_betting
