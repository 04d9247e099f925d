#pragma once

#include "games/daily_fantasy/model/DFSCommon.h"

namespace daily_fantasy {

// These enumerations have the values that the server uses.
enum class KEventStatus {
  Open,
  Closed,
  AllGamesComplete,
  PendingPayoutApproval,
  PayoutApproved,
  CancelledPendingPayout,
  CancelledRefundApproved,
  Finalized,
};
enum class KEntryStatus { Entered, Won, Lost, Refunded };
enum class KLineupStatus { Open, Locked };
enum class KGameStatus { Upcoming, InProgress, Done, Delayed };
enum class KAthleteAvailability { NotAvailable, Available, SalaryChanged, PostionChanged, Traded, Finalized };
enum class KEventEntryResult { Accepted, Closed, Full, TooManyEntries, TooFewCoins, OverTheCap, BadLineup, Locked };

inline bool fScoresCalculated(KEventStatus kEventStatus) {
  return kEventStatus == KEventStatus::PayoutApproved || kEventStatus == KEventStatus::Finalized;
}
// Says why a line-up was refused; empty for `Accepted`.
FString stErrorMessage(KEventEntryResult kEventEntryResult);

// The part of the week in which an event's games are played.
class KDateRange : public Kenum<KDateRange> {
 public:
  static const KDateRange Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Weekly, MonToThurs,
      EarlySunday, LateSunday, SpecificDateTime;
  static const KDateRange* fromValue(int32_t value) { return lookup(value); }

  int32_t value() const { return valueBase(); }
  std::string toString() const override { return DFSCommon::st(text("daterange.", m_stKey)).toString(); }
  // A short name, with the month and day.
  FString stAbbreviated(Date date) const;

 private:
  KDateRange(int32_t value, std::string_view stKey) : Kenum(value), m_stKey(stKey) {}

  const std::string_view m_stKey;
};

class KEventType : public Kenum<KEventType> {
 public:
  // `All` stands for every type in the summaries, and is never sent.
  static const KEventType NFL5050, NFLMultiplier10x, NBA5050, NBAMultiplier10x, MLB5050, MLBMultiplier10x, All;
  static const KEventType* fromValue(int32_t value) { return lookup(value); }
  // A sport's types, the 50-50 before the multiplier; empty for a sport without contests.
  static std::vector<const KEventType*> eventTypesForSport(const KSport* ksport);

  int32_t value() const { return valueBase(); }
  // The type's name. With `cDuplicate` it also says how many more entries the row stands for.
  FString toFString(bool fIncludeSportStr = false, int32_t cDuplicate = 0) const;
  FString stDescription() const { return m_stKeyDescription.empty() ? FString() : DFSCommon::st(m_stKeyDescription); }

 private:
  KEventType(int32_t value, const KSport* ksport, std::string_view stKey, std::string_view stKeyDescription)
      : Kenum(value), m_ksport(ksport), m_stKey(stKey), m_stKeyDescription(stKeyDescription) {}

  const KSport* const m_ksport;
  const std::string_view m_stKey, m_stKeyDescription;
};

// Whether an athlete can play: healthy, injured and so on.
class KAthleteStatus : public Kenum<KAthleteStatus, std::string_view> {
 public:
  static const KAthleteStatus Active, Duplicate, Exempt, IR, IRD, NON, NWT, PRA, PUP, RET, SUS, UDF, DLeague,
      Bereavement, Disabled7, Disabled15, Disabled60, DFA, FreeAgent, FME, PaidLeave, Minors, NRI, Paternity, Waivers,
      DayToDay, Played, DidNotPlay, Deactivated, Restricted;
  static const KAthleteStatus* fromValue(std::string_view code) {
    return code == "A" || code == "A01" ? &Active : lookup(code);
  }

  std::string_view code() const { return valueBase(); }
  std::string stDisplay() const { return DFSCommon::st(text("athletestatus.", m_stKey)).toString(); }
  const bool fInjury;

 private:
  KAthleteStatus(std::string_view code, std::string_view stKey, bool fInjury = false)
      : Kenum(code), fInjury(fInjury), m_stKey(stKey) {}

  const std::string_view m_stKey;
};

}  // namespace daily_fantasy
