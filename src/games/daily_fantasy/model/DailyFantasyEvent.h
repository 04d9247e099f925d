#pragma once

#include <optional>

#include "base/Object.h"
#include "core/data_structures/Long.h"
#include "gamekit/sports/model/HeaderBarDataInterface.h"
#include "games/daily_fantasy/model/Enumerations.h"

namespace server {
class MessageBody;
}

namespace daily_fantasy {

// An event's values that change, as the server has sent them anew.
struct UpdatedEvent {
  Long idEvent;
  const KSport* ksport;
  KEventStatus kEventStatus;
  int32_t cNumPlayers, cEntries;
};

// A contest, into which players enter line-ups.
struct DailyFantasyEvent : virtual Object, HeaderBarDataInterface {
  enum Column { kType, kFee, kPlayers, kEntries, kStart, kCutoff };

  // Reads a contest; none when a field is missing or makes no sense.
  static Ref<DailyFantasyEvent> fromMessageBody(const MessageBody& body, const KSport* ksport);
  ColumnValue getDataValueByIndex(int32_t index) const override;
  bool fOutOfReach(double coinBalance) const {
    return coinBalance < coinEntryFee.toNumber() && coinEntryFee.toNumber() > DFSCommon::cMinEntryFee;
  }

  Long id;
  const KSport* ksport = KSport::Invalid;
  const KEventType* kEventType = KEventType::All;
  const KDateRange* kDateRange = KDateRange::SpecificDateTime;
  int32_t costSalaryCap = 0, cMaxPlayers = 0, cMinPlayers = 0;
  Long coinEntryFee, coinTopPrize, coinTotalPrizePool;
  Date dateEventStartTimeUTC, dateEventEndTimeUTC, dateEventEntryCutoffUTC, datePayoutTimeUTC;
  std::vector<std::string> rgstDraftPosition;
  // Values that the server updates.
  KEventStatus kEventStatus = KEventStatus::Open;
  int32_t cEntered = 0, cUserEntries = 0;
};

// The games of all events that start at the same time, which share a tab of the list.
struct EventSummary {
  struct Matchup {
    std::string stHome, stAway;
    Date dateGameTime;
  };

  static std::optional<EventSummary> fromMessageBody(const MessageBody& body, const KSport* ksport);
  bool fIsTotalSummary() const { return kEventType == KEventType::All; }
  int32_t cTeams() const { return 2 * int32_t(rgmatchup.size()); }
  bool hasSameTimeAs(const DailyFantasyEvent& event) const {
    return dateEventStartTimeUTC == event.dateEventStartTimeUTC && kDateRange == event.kDateRange;
  }
  void addMatchups(const std::vector<Matchup>& rgmatchupMore);
  // The games, by their times: 7:05pm: BAL@BOS, CLE@DET, 8:10pm: KC@MIN
  std::string stMatchups() const;

  const KSport* ksport = KSport::Invalid;
  const KEventType* kEventType = KEventType::All;
  const KDateRange* kDateRange = KDateRange::SpecificDateTime;
  Date dateEventStartTimeUTC, dateFirstGameStartTimeUTC;
  int32_t cNumGamesInEvent = 0;
  std::vector<Matchup> rgmatchup;  // the earliest first
};

}  // namespace daily_fantasy
