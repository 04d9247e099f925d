/*
 * Reads contests and summaries of their games from server messages, and prepares them for display.
 * Both readers check that the required fields are there before they read any, and return nothing
 * if one is missing. A summary keeps its games sorted by time whenever some are added, and
 * stMatchups relies on that to write each time once. The sport comes from the caller, not from the
 * message.
 */
#include "games/daily_fantasy/model/DailyFantasyEvent.h"

#include "games/daily_fantasy/model/Wire.h"
#include "server/server_objects/readChildren.h"

namespace daily_fantasy {

Ref<DailyFantasyEvent> DailyFantasyEvent::fromMessageBody(const MessageBody& body, const KSport* ksport) {
  using T = DailyFantasyTag;
  // Lists every field that is read below. The reads give no default value, so a field that is
  // added there belongs in this list too.
  if (!fHasAll(body, {Tag::kDBEventID, Tag::kDBType, Tag::kDBStatus, T::kTagDateRange, T::kTagSalaryCap,
                      Tag::kTagMaxPlayers, Tag::kDBMinimum, T::kTagNumPlayersEntered, Tag::kDBBet, Tag::kTagPrize,
                      Tag::kTagTotal, T::kTagEventStartTime, T::kTagEventEndTime, T::kTagEventEntryCutoffTime,
                      T::kTagPayoutTime, Tag::kDBPosition, Tag::kDBCount})) {
    return nullptr;
  }
  auto event = make<DailyFantasyEvent>();
  event->id = body.getLong(Tag::kDBEventID);
  event->ksport = ksport;
  event->kEventType = KEventType::fromValue(body.getInteger(Tag::kDBType));
  event->kEventStatus = enumFromValue(body.getInteger(Tag::kDBStatus), KEventStatus::Finalized);
  event->kDateRange = KDateRange::fromValue(body.getInteger(T::kTagDateRange));
  event->costSalaryCap = body.getInteger(T::kTagSalaryCap);
  event->cMaxPlayers = body.getInteger(Tag::kTagMaxPlayers);
  event->cMinPlayers = body.getInteger(Tag::kDBMinimum);
  event->cEntered = body.getInteger(T::kTagNumPlayersEntered);
  event->coinEntryFee = body.getLong(Tag::kDBBet);
  event->coinTopPrize = body.getLong(Tag::kTagPrize);
  event->coinTotalPrizePool = body.getLong(Tag::kTagTotal);
  event->dateEventStartTimeUTC = body.getDate(T::kTagEventStartTime);
  event->dateEventEndTimeUTC = body.getDate(T::kTagEventEndTime);
  event->dateEventEntryCutoffUTC = body.getDate(T::kTagEventEntryCutoffTime);
  event->datePayoutTimeUTC = body.getDate(T::kTagPayoutTime);
  // The order of the positions becomes the order of the slots in a draft.
  event->rgstDraftPosition = DFSCommon::rgDraftPosition(body.getString(Tag::kDBPosition));
  event->cUserEntries = body.getInteger(Tag::kDBCount);
  // The last check is on a value and not on a missing field: a fee below the default Long discards
  // the whole contest.
  return event->coinEntryFee < Long() ? nullptr : event;
}

// Returns text, numbers or dates, depending on the column. Counts are converted to double, so that
// they are the same kind of value as the fee. An index outside Column gives an empty value.
ColumnValue DailyFantasyEvent::getDataValueByIndex(int32_t index) const {
  switch (index) {
    case kType:
      return kEventType->toFString().toString();
    case kFee:
      return coinEntryFee.toNumber();
    case kPlayers:
      return double(cEntered);
    case kEntries:
      return double(cUserEntries);
    case kStart:
      return dateEventStartTimeUTC;
    case kCutoff:
      return dateEventEntryCutoffUTC;
    default:
      return {};
  }
}

std::optional<EventSummary> EventSummary::fromMessageBody(const MessageBody& body, const KSport* ksport) {
  using T = DailyFantasyTag;
  // The list of games isn't part of this check, only the fields of the summary itself.
  if (!fHasAll(body,
               {T::kTagEventStartTime, T::kTagFirstGameStartTime, T::kTagDateRange, Tag::kDBCount, Tag::kDBType})) {
    return std::nullopt;
  }
  EventSummary summary{.ksport = ksport,
                       .kEventType = KEventType::fromValue(body.getInteger(Tag::kDBType)),
                       .kDateRange = KDateRange::fromValue(body.getInteger(T::kTagDateRange)),
                       .dateEventStartTimeUTC = body.getDate(T::kTagEventStartTime),
                       .dateFirstGameStartTimeUTC = body.getDate(T::kTagFirstGameStartTime),
                       .cNumGamesInEvent = body.getInteger(Tag::kDBCount)};
  // Goes through addMatchups, because the message need not list the games in order of time.
  summary.addMatchups(readChildren(body, Tag::kDBCrewName, [](const MessageBody& child) {
    // The order follows the members of Matchup: the home team comes first here, though stMatchups
    // writes the away team first.
    return Matchup{child.getString(Tag::kDBPosA), child.getString(Tag::kDBPosB), child.getDate(Tag::kDBTime)};
  }));
  return summary;
}

// Sorts the whole list again after appending. Games at the same time keep their order, with those
// already present before the added ones.
void EventSummary::addMatchups(const std::vector<Matchup>& rgmatchupMore) {
  rgmatchup.insert(rgmatchup.end(), rgmatchupMore.begin(), rgmatchupMore.end());
  std::ranges::stable_sort(rgmatchup, {}, &Matchup::dateGameTime);
}

// Compares each game only with the one before, so the list must be sorted, or a time would appear
// more than once. For games at 7:05, 7:05 and 8:10, the second has the same time as dateBefore and
// gets just a comma, and the third gets a comma and its time.
std::string EventSummary::stMatchups() const {
  std::string st;
  Date dateBefore;
  for (const Matchup& matchup : rgmatchup) {
    if (!st.empty()) st += ", ";
    if (matchup.dateGameTime != dateBefore)
      st += text(LS("qy.text.colon", SportsCommon::formatTime(matchup.dateGameTime)).toString(), ' ');
    st += text(matchup.stAway, '@', matchup.stHome);
    dateBefore = matchup.dateGameTime;
  }
  return st;
}

}  // namespace daily_fantasy
