/*
 * Reads tournaments, prizes and results from messages, ranks the standings and animates the
 * signed-in player's score and credits. `fromMessage` reuses a tournament that `TourneyMan` knows,
 * so that those who hold it see the new values. Setting a score or credit changes the true value
 * at once, while `slide` moves the displayed one towards it.
 */
#include "server/server_objects/slot_tournaments/Tourney.h"

#include <algorithm>

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "services/game_context/Systeminfo.h"
#include "services/tweening/Tweener.h"

namespace server {

// The first number is the server's value, by which `fromValue` finds the kind; the last is
// `cplayer`.
const Ktourneyslots Ktourneyslots::Top20Large{1, "Top Dog XL", "Top 20% Win", 250};
const Ktourneyslots Ktourneyslots::Top20Small{2, "Top Dog", "Top 20% Win", 50};
const Ktourneyslots Ktourneyslots::HighLowLarge{3, "High-Low XL", "Top + Bottom 10% Win", 250};
const Ktourneyslots Ktourneyslots::HighLowSmall{4, "High-Low", "Top + Bottom 10% Win", 50};

const Ktourneystatus Ktourneystatus::Unfinished{0}, Ktourneystatus::Entered{1}, Ktourneystatus::RanOutOfTime{2},
    Ktourneystatus::UsedAllCredits{3}, Ktourneystatus::Refunded{4}, Ktourneystatus::CompletedAndPaid{5};

std::vector<Tourneyprize> Tourneyprize::parseChildrenFromMessage(const MessageBody& msgbody) {
  std::vector<Tourneyprize> rgtourneyprize;
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBPrizes)) {
    rgtourneyprize.push_back({child.getInteger(Tag::kDBPosition), child.getLong(Tag::kDBPrize).toNumber()});
  }
  std::sort(rgtourneyprize.begin(), rgtourneyprize.end(), [](auto& a, auto& b) { return a.index < b.index; });
  return rgtourneyprize;
}

void Tourneyscore::sort(std::vector<Tourneyscore>& rgtourneyscore) {
  auto order = [](const Tourneyscore& each) {
    // Tuples compare from left to right, lowest first. Negating puts high scores in front, and
    // `!fCompleted()` is false, thus lower, for those who have finished. An unfinished 50, an 80
    // and a finished 50 are ordered as 80, finished 50, unfinished 50.
    return std::tuple(-each.score, !each.fCompleted(), each.dateCompleted.value_or(each.dateStarted));
  };
  std::stable_sort(rgtourneyscore.begin(), rgtourneyscore.end(), [&](auto& a, auto& b) { return order(a) < order(b); });
  // Ranks are plain positions, so rows that tie completely still get different ones, in their
  // previous order.
  for (int32_t i = 0; Tourneyscore & each : rgtourneyscore) each.itourneyscore = i++;
}

TourneyResult TourneyResult::fromMessage(const MessageBody& msgbody) {
  // Designated initialisers must keep the order in which the fields are declared.
  return {.idTourney = msgbody.getLong(Tag::kDBContestID),
          .userid = msgbody.getInteger(Tag::kDBUserId),
          .gameid = msgbody.getInteger(Tag::kDBGameID),
          .dateCreated = msgbody.getDate(Tag::kDBStart),
          .dateComplete = msgbody.getDate(Tag::kDBDone),
          .ktourneyslot = Ktourneyslots::fromValue(msgbody.getInteger(Tag::kDBType)),
          .rank = msgbody.getInteger(Tag::kDBPosition),
          .coinWinnings = msgbody.getLong(Tag::kDBPrize),
          .cplayer = msgbody.getInteger(Tag::kDBCount),
          .ktourneystatus = Ktourneystatus::fromValue(msgbody.getInteger(Tag::kDBStatus)),
          .dateEnd = msgbody.getDate(Tag::kDBEnd)};
}

Ref<Tourney> Tourney::fromMessage(const MessageBody& msgbody) {
  Tourney* tourney = TourneyMan::instance()->getTourneyByID(msgbody.getLong(Tag::kDBContestID));
  if (!tourney) return make<Tourney>(msgbody);
  tourney->update(msgbody);
  return tourney;
}

Tourney::Tourney(const MessageBody& msgbody)
    : id(msgbody.getLong(Tag::kDBContestID)),
      gameid(msgbody.getInteger(Tag::kDBGameID)),
      cSpins(msgbody.getInteger(Tag::kDBRounds)),
      creditsStarting(msgbody.getInteger(Tag::kDBChips)) {
  update(msgbody);
}

// Serves both new and known tournaments. It leaves the standings, score, credits and status alone,
// so a refresh doesn't lose the player's progress.
void Tourney::update(const MessageBody& msgbody) {
  ktourneyslots = Ktourneyslots::fromValue(msgbody.getInteger(Tag::kDBType));
  coinEntry = msgbody.getLong(Tag::kDBBet);
  coinPrizePool = msgbody.getLong(Tag::kDBTotal);
  cplayerMax = msgbody.getInteger(Tag::kDBCanEnter);
  cplayerCurrent = msgbody.getInteger(Tag::kDBCount);
  cplayerCanWin = msgbody.getInteger(Tag::kDBCanWin);
  rgtourneyprize = Tourneyprize::parseChildrenFromMessage(msgbody);
  dateStart = msgbody.getDate(Tag::kDBStart);
  dateEnd = msgbody.getDate(Tag::kDBEnd);
  dateWillFinish = msgbody.getDate(Tag::kDBDone);
}

double Tourney::getMillisecondsLeft() const {
  // Counts to the end of the player's own time, not to `dateEnd`: finishing at 100000 with the
  // clock at 40000 leaves 60000.
  return dateWillFinish.milliseconds - Systeminfo::instance()->timeCurrent();
}

// Returns the position in the vector, which equals the row's `itourneyscore` only after
// `Tourneyscore::sort`.
int32_t Tourney::itourneyscoreMe() const {
  for (std::size_t i = 0; i < rgtourneyscore.size(); ++i) {
    if (rgtourneyscore[i].userid == Pcache::useridMe()) return int32_t(i);
  }
  return -1;
}

Tourneyscore* Tourney::tourneyscoreMe() {
  int32_t i = itourneyscoreMe();
  // The pointer leads into the vector, so don't keep it while `rgtourneyscore` is replaced or
  // resized.
  return i < 0 ? nullptr : &rgtourneyscore[i];
}

void Tourney::setScore(double score, int32_t dtickTween) {
  score_(score);
  // The string must match the name of the property, since `slide` finds it by name.
  slide(m_tweenerScore, "scoreTweening", score, dtickTween);
}

void Tourney::setCredit(double credit, int32_t dtickTween) {
  credit_(credit);
  slide(m_tweenerCredit, "creditTweening", credit, dtickTween);
}

void Tourney::slide(Weak<Tweener>& tweener, std::string_view fieldname, double valueEnd, int32_t dtickTween) {
  // An earlier tween must stop first, or two would write to the same property.
  if (tweener) tweener->dispose();
  // A duration of 0 sets the displayed value at once and starts no tween.
  if (dtickTween == 0) return number(fieldname).set(valueEnd);
  tweener = Tweener::mk(nullptr, this, dtickTween)->tweenTo(fieldname, valueEnd)->start();
}

}  // namespace server
