/*
 * Merges two sources into one list of players: the server's answers to a repeated request, and the
 * tournament object's own score and credit, which can change between answers. The constructor
 * subscribes to both properties and sends the first request; an answer or a failure then schedules
 * the next. Answers add and renumber players, while a higher score moves the signed-in player up
 * at once. Places are kept in the index of a Gameplayer, not in the order of the list.
 */
#include "games/slotmachine/controllers/TourneyStandings.h"

#include <algorithm>

#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/player_interface/Kleague.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine {

TourneyStandings::TourneyStandings(Autocleaner* owner, Tourney* tourney, MvectorGameplayer* rgTourneyPlayers)
    : SubscriberBase(owner), m_tourney(tourney), m_rgTourneyPlayers(rgTourneyPlayers) {
  subscribe(tourney, tourney->prop_creditTweening, {this, &TourneyStandings::onCredits});
  subscribe(tourney, tourney->prop_score, {this, &TourneyStandings::onMyScore});
  poll();
}

void TourneyStandings::poll() {
  SreqCurrentTournamentScores(m_tourney->id)
      .send(this, {this, &TourneyStandings::onScores}, {this, &TourneyStandings::pollLater});
}

void TourneyStandings::pollLater() {
  // At least one tick passes between requests, even if the server names an interval of 0 or less.
  m_delayers->call(std::max(m_dtickBetweenUpdates, 1), {this, &TourneyStandings::poll});
}

void TourneyStandings::onScores(const SretvalCurrentTournamentScores& sretval) {
  std::vector<Tourneyscore> scores = sretval.scores;
  // The server's values for the player include a spin that he hasn't seen yet.
  if (auto me = std::ranges::find(scores, Pcache::useridMe(), &Tourneyscore::userid); me != scores.end()) {
    me->score = m_tourney->score();
    me->creditRemaining = int32_t(m_tourney->credit());
  }
  // Sorting has to follow the replacement above, so that the player's place rests on the score he
  // sees.
  Tourneyscore::sort(scores);
  if (!scores.empty()) m_tourney->rgtourneyscore = scores;
  for (const Tourneyscore& score : scores) {
    Ref<Gameplayer> gameplayer = find(score.userid);
    bool fNew = !gameplayer;
    if (fNew) {
      bool fMe = score.userid == Pcache::useridMe();
      gameplayer = make<Gameplayer>(score.userid, fMe ? Pcache::playerMe()->name() : score.name, score.urlThumbnail,
                                    score.versionImage, Kleague::Unknown, fMe, Kcurrency::TourneyScore);
      gameplayer->pctProgress(score.pctCreditUsed());
    }
    gameplayer->score(score.score);
    gameplayer->index(score.itourneyscore + 1);
    if (!fNew) continue;
    // A newcomer goes before the first entry whose place isn't lower. Known players keep their
    // slot and just get a new index.
    int32_t at = 0;
    while (at < m_rgTourneyPlayers->length() && m_rgTourneyPlayers->getAt(at)->index() < gameplayer->index()) ++at;
    m_rgTourneyPlayers->insert(gameplayer, at);
  }
  m_dtickBetweenUpdates = sretval.dtickBetweenUpdates.value_or(m_dtickBetweenUpdates);
  pollLater();
}

void TourneyStandings::onCredits() {
  if (Gameplayer* me = find(Pcache::useridMe())) {
    me->pctProgress(1 - m_tourney->creditTweening() / m_tourney->creditsStarting);
  }
}

void TourneyStandings::onMyScore() {
  if (Tourneyscore* score = m_tourney->tourneyscoreMe()) {
    score->score = m_tourney->score();
    Tourneyscore::sort(m_tourney->rgtourneyscore);
  }

  Gameplayer* me = find(Pcache::useridMe());
  if (!me) return;
  // With the player at 7 and lower scores at 5 and 6, those two move to 6 and 7, cpassed becomes
  // 2, and he gets 7 - 2 = 5. A tie leaves the rival ahead.
  int32_t cpassed = 0;
  for (Gameplayer* other : *m_rgTourneyPlayers) {
    if (other->index() >= me->index() || other->score() >= m_tourney->score()) continue;
    other->index(other->index() + 1);
    ++cpassed;
  }
  me->score(m_tourney->score());
  me->index(std::max(me->index() - cpassed, 1));
}

Gameplayer* TourneyStandings::find(int32_t userid) const {
  for (Gameplayer* gameplayer : *m_rgTourneyPlayers) {
    if (gameplayer->userid == userid) return gameplayer;
  }
  return nullptr;
}

}  // namespace slotmachine
