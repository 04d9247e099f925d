#pragma once

#include <limits>
#include <optional>

#include "core/broadcasting/Broadcast.h"
#include "core/data_structures/Kenum.h"
#include "core/data_structures/Long.h"

namespace services {
class Tweener;
}

namespace server {

class MessageBody;

using IdTourney = Long;

class Ktourneyslots : public Kenum<Ktourneyslots> {
 public:
  static const Ktourneyslots Top20Large, Top20Small, HighLowLarge, HighLowSmall;
  static const Ktourneyslots* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

  const std::string_view name, stdescription;
  const int32_t cplayer;

 private:
  Ktourneyslots(int32_t dbvalue, std::string_view name, std::string_view stdescription, int32_t cplayer)
      : Kenum(dbvalue), name(name), stdescription(stdescription), cplayer(cplayer) {}
};

// The signed-in player's progress in a tournament.
class Ktourneystatus : public Kenum<Ktourneystatus> {
 public:
  static const Ktourneystatus Unfinished, Entered, RanOutOfTime, UsedAllCredits, Refunded, CompletedAndPaid;
  static const Ktourneystatus* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }

 private:
  using Kenum::Kenum;
};

struct Tourneyprize {
  int32_t index = 0;  // the rank for which it is paid
  double coinPrize = 0;

  // The prizes, sorted by rank.
  static std::vector<Tourneyprize> parseChildrenFromMessage(const MessageBody& msgbody);
};

// A player's row in the standings.
struct Tourneyscore {
  int32_t userid = 0;
  std::string name, urlThumbnail;
  int32_t versionImage = 0;
  Date dateStarted;
  std::optional<Date> dateCompleted;
  double score = 0;
  int32_t creditRemaining = 0, creditTotal = 0;
  int32_t itourneyscore = 0;  // the rank, from 0

  bool fCompleted() const { return dateCompleted.has_value(); }
  double pctCreditUsed() const { return creditTotal ? 1 - double(creditRemaining) / creditTotal : 0; }

  // Sorts the rows by score, then by the time of completion, then by that of the start, and sets their ranks.
  static void sort(std::vector<Tourneyscore>& rgtourneyscore);
};

// The result of one of the signed-in player's past tournaments.
struct TourneyResult {
  IdTourney idTourney;
  int32_t userid, gameid;
  Date dateCreated, dateComplete;
  const Ktourneyslots* ktourneyslot;
  int32_t rank;
  Long coinWinnings;
  int32_t cplayer;
  const Ktourneystatus* ktourneystatus;
  Date dateEnd;

  static TourneyResult fromMessage(const MessageBody& msgbody);
  bool fUnfinished() const { return rank == -1; }
  bool fPlayerCompleted() const {
    return dateComplete.milliseconds > 0 && ktourneystatus == Ktourneystatus::UsedAllCredits;
  }
};

// A timed competition on one slot machine. Players pay a fee, bet credits, and are ranked by their winnings. A null
// pointer means no tournament.
class Tourney : public BroadcastBase {
 public:
  static constexpr int32_t cLeaderboardTourneyEntries = 7;

  // Returns the open tournament with that id, updated, or a new object.
  static Ref<Tourney> fromMessage(const MessageBody& msgbody);
  explicit Tourney(const MessageBody& msgbody);
  void update(const MessageBody& msgbody);

  const IdTourney id;
  const int32_t gameid, cSpins, creditsStarting;
  const Ktourneyslots* ktourneyslots = nullptr;
  Long coinEntry, coinPrizePool;
  int32_t cplayerMax = 0, cplayerCurrent = 0, cplayerCanWin = 0;
  std::vector<Tourneyprize> rgtourneyprize;
  Date dateStart, dateEnd;
  Date dateWillFinish;  // when the player's own time ends
  // In the servers' time; negative once the tournament has ended.
  double getMillisecondsLeft() const;

  // These two aren't in the tournament's message: whoever receives them sets them.
  const Ktourneystatus* ktourneystatus = nullptr;
  std::vector<Tourneyscore> rgtourneyscore;
  // The player's row in the standings; -1 or null if there is none.
  int32_t itourneyscoreMe() const;
  Tourneyscore* tourneyscoreMe();

  // The signed-in player's score and credits, which are NaN until they are set, and the displayed values, which follow
  // them gradually.
  PROPERTY(double, scoreTweening)
  PROPERTY(double, score, std::numeric_limits<double>::quiet_NaN())
  PROPERTY(double, credit, std::numeric_limits<double>::quiet_NaN())
  PROPERTY(double, creditTweening)
  void setScore(double score, int32_t dtickTween = 0);
  void setCredit(double credit, int32_t dtickTween = 0);
  // Whether he has entered but not finished.
  PROPERTY_RW(bool, fPartialComplete)

 private:
  void slide(Weak<Tweener>& tweener, std::string_view fieldname, double valueEnd, int32_t dtickTween);

  Weak<Tweener> m_tweenerScore, m_tweenerCredit;
};

}  // namespace server
