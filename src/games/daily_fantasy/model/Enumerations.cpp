/*
 * Defines the constants for date ranges, event types and athlete statuses, and turns them and the
 * entry results into display text. Each constant hands its value or code to the Kenum base, where
 * `fromValue` looks it up, and keeps a text key. The text methods use that key whole or behind a
 * prefix, and get the words from DFSCommon::st.
 */
#include "games/daily_fantasy/model/Enumerations.h"

namespace daily_fantasy {

FString stErrorMessage(KEventEntryResult kEventEntryResult) {
  using enum KEventEntryResult;
  switch (kEventEntryResult) {
    case Closed:
      return DFSCommon::st("entryresult.closed");
    case Full:
      return DFSCommon::st("entryresult.full");
    case TooManyEntries:
      return DFSCommon::st("entryresult.too_many_entries");
    case TooFewCoins:
      return DFSCommon::st("entryresult.too_few_coins");
    case OverTheCap:
      return DFSCommon::st("entryresult.over_the_cap");
    case BadLineup:
      return DFSCommon::st("entryresult.bad_lineup");
    case Locked:
      return DFSCommon::st("entryresult.locked");
    // A refusal that is added to the enumeration without a case here gets this general text.
    default:
      return DFSCommon::st("entryresult.general");
  }
}

// The string is only the end of a text key: Sunday is shown with "daterange.sunday" and shortened
// with "daterange.abbrev.sunday", so a new range needs both texts.
const KDateRange KDateRange::Sunday{0, "sunday"};
const KDateRange KDateRange::Monday{1, "monday"};
const KDateRange KDateRange::Tuesday{2, "tuesday"};
const KDateRange KDateRange::Wednesday{3, "wednesday"};
const KDateRange KDateRange::Thursday{4, "thursday"};
const KDateRange KDateRange::Friday{5, "friday"};
const KDateRange KDateRange::Saturday{6, "saturday"};
const KDateRange KDateRange::Weekly{7, "weekly"};
const KDateRange KDateRange::MonToThurs{8, "mon_to_thurs"};
const KDateRange KDateRange::EarlySunday{9, "early_sunday"};
const KDateRange KDateRange::LateSunday{10, "late_sunday"};
const KDateRange KDateRange::SpecificDateTime{11, "specific"};

FString KDateRange::stAbbreviated(Date date) const {
  return DFSCommon::st(text("daterange.abbrev.", m_stKey), SportsCommon::formatDateNumeric(date, false));
}

// The 50-50 of a sport must come before its multiplier in `rows()`, because
// EventManager::getEventSummaries takes the first type of a sport for its list.
const KEventType KEventType::NFL5050{0, &KSport::ProFootball, "eventtype.5050", "eventtype.5050_desc"};
const KEventType KEventType::NFLMultiplier10x{10, &KSport::ProFootball, "eventtype.10x_mult.2",
                                              "eventtype.10x_mult_desc"};
const KEventType KEventType::NBA5050{100, &KSport::ProBasketball, "eventtype.5050", "eventtype.5050_desc"};
const KEventType KEventType::NBAMultiplier10x{110, &KSport::ProBasketball, "eventtype.10x_mult.2",
                                              "eventtype.10x_mult_desc"};
const KEventType KEventType::MLB5050{200, &KSport::ProBaseball, "eventtype.5050", "eventtype.5050_desc"};
const KEventType KEventType::MLBMultiplier10x{210, &KSport::ProBaseball, "eventtype.10x_mult.2",
                                              "eventtype.10x_mult_desc"};
// Without a sport this matches no real one in `eventTypesForSport`, and `toFString` puts no sport
// before its name. The empty key makes `stDescription` return an empty text.
const KEventType KEventType::All{8, nullptr, "common.all", {}};

std::vector<const KEventType*> KEventType::eventTypesForSport(const KSport* ksport) {
  std::vector<const KEventType*> rgkEventType;
  for (const KEventType& row : rows()) {
    // Sports are compared by address, which works because each sport is one constant object.
    if (row.m_ksport == ksport) rgkEventType.push_back(row);
  }
  return rgkEventType;
}

FString KEventType::toFString(bool fIncludeSportStr, int32_t cDuplicate) const {
  FString st = DFSCommon::st(m_stKey);
  if (fIncludeSportStr && m_ksport) st = FS(text(m_ksport->toString(), ' ', st.toString()));
  // `cDuplicate` leaves out the entry itself, hence the 1: an entry with 2 duplicates is shown as
  // 3 entries. At 0 the plain name stays.
  return cDuplicate > 0 ? DFSCommon::st("eventtype.entries", st, cDuplicate + 1) : st;
}

// The first string is the server's code, the second the end of the key after "athletestatus.", and
// they can differ: "D-LEAGUE" uses "athletestatus.dr". A final `true` marks an injury, which makes
// RosterData::fHasInjury true and so rules out an alert.
const KAthleteStatus KAthleteStatus::Active{"ACT", "active"};
const KAthleteStatus KAthleteStatus::Duplicate{"DUP", "duplicate"};
const KAthleteStatus KAthleteStatus::Exempt{"EXE", "exempt"};
const KAthleteStatus KAthleteStatus::IR{"IR", "injured_reserve", true};
const KAthleteStatus KAthleteStatus::IRD{"IRD", "ir_return"};
const KAthleteStatus KAthleteStatus::NON{"NON", "ir_other", true};
const KAthleteStatus KAthleteStatus::NWT{"NWT", "nwt"};
const KAthleteStatus KAthleteStatus::PRA{"PRA", "p01"};
const KAthleteStatus KAthleteStatus::PUP{"PUP", "unable", true};
const KAthleteStatus KAthleteStatus::RET{"RET", "retired"};
const KAthleteStatus KAthleteStatus::SUS{"SUS", "suspended"};
const KAthleteStatus KAthleteStatus::UDF{"UDF", "unsigned"};
const KAthleteStatus KAthleteStatus::DLeague{"D-LEAGUE", "dr"};
const KAthleteStatus KAthleteStatus::Bereavement{"BRV", "brv"};
const KAthleteStatus KAthleteStatus::Disabled7{"D7", "d7", true};
const KAthleteStatus KAthleteStatus::Disabled15{"D15", "d15", true};
const KAthleteStatus KAthleteStatus::Disabled60{"D60", "d60", true};
const KAthleteStatus KAthleteStatus::DFA{"DFA", "dfa"};
const KAthleteStatus KAthleteStatus::FreeAgent{"FA", "fa"};
const KAthleteStatus KAthleteStatus::FME{"FME", "fme"};
const KAthleteStatus KAthleteStatus::PaidLeave{"LV", "lv"};
const KAthleteStatus KAthleteStatus::Minors{"MIN", "min"};
const KAthleteStatus KAthleteStatus::NRI{"NRI", "nri"};
const KAthleteStatus KAthleteStatus::Paternity{"PL", "pl"};
const KAthleteStatus KAthleteStatus::Waivers{"WV", "wv"};
const KAthleteStatus KAthleteStatus::DayToDay{"Day-to-Day", "dtd", true};
const KAthleteStatus KAthleteStatus::Played{"played", "played"};
const KAthleteStatus KAthleteStatus::DidNotPlay{"dnp", "dnp"};
const KAthleteStatus KAthleteStatus::Deactivated{"deactivated", "deactivated"};
const KAthleteStatus KAthleteStatus::Restricted{"RST", "rst"};

}  // namespace daily_fantasy
