#include "standin/daily_fantasy/Rows.h"

#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/Wire.h"
#include "standin/World.h"
#include "standin/players/Language.h"
#include "standin/sports/Dice.h"
#include "standin/sports/Headshots.h"

namespace standin::fantasy {

namespace rows_cpp {

using T = dfs::DailyFantasyTag;

void addGame(MessageBody& list, const Game& game, Date now) {
  Status status = game.status(now);
  MessageBody body = list.createChild(Tag::kTagGameState);
  body.addInteger(Tag::kDBNumber, game.week());
  body.addDate(Tag::kTagTime, game.dateScheduled);
  body.addString(Tag::kDBGameID, text(game.id()));
  body.addString(T::kTagSeason, text(yearOf(game.season())));
  body.addInteger(Tag::kTagStatus, int32_t(status == Status::Upcoming     ? dfs::KGameStatus::Upcoming
                                           : status == Status::Delayed    ? dfs::KGameStatus::Delayed
                                           : status == Status::InProgress ? dfs::KGameStatus::InProgress
                                                                          : dfs::KGameStatus::Done));
  for (Side side : {kHome, kAway}) {
    MessageBody team = body.createChild(side == kHome ? Tag::kDBPosA : Tag::kDBPosB);
    team.addString(Tag::kTagID, game.teams[side]->stUUID);
    team.addString(Tag::kTagName, game.teams[side]->stFullName);
  }
}

// Writes the values of an athlete that can change.
void addContract(MessageBody& body, const Athlete& athlete, int32_t salary) {
  body.addString(Tag::kDBOwnerID, athlete.team->stUUID);
  body.addInteger(Tag::kDBNumber, athlete.jersey);
  body.addInteger(Tag::kTagMoney, salary);
  body.addString(Tag::kTagPosition, athlete.position);
  body.addString(Tag::kDBSubType, "");
}

}  // namespace rows_cpp

AthleteList::AthleteList(Player& reader, MessageBody parent, const Slate& slate)
    : list(parent.createChild(Tag::kTagList)),
      m_reader(reader),
      m_world(reader.world),
      m_slate(slate),
      m_games(gamesOfSlate(m_world, slate.ksport, slate.number)) {
  for (const Game& game : m_games) rows_cpp::addGame(list, game, m_world.date());
}

void AthleteList::addOffer(const Athlete& athlete) {
  MessageBody row = addRow(athlete);
  addCondition(row, athlete);
}

void AthleteList::addPick(int32_t idAthlete, int32_t islot, dfs::KAthleteAvailability availability,
                          const Slate& slateNow) {
  using enum dfs::KAthleteAvailability;
  const Athlete& athlete = *m_slate.find(idAthlete);
  MessageBody row = addRow(athlete);
  row.addInteger(Tag::kDBRank, islot);
  row.addInteger(Tag::kDBState, int32_t(availability));
  row.addBoolean(Tag::kTagInvalid, availability != Available && availability != Finalized);
  addDetails(m_reader, row, *findAthlete(idAthlete), &gameOf(athlete).opponentOf(*athlete.team));
  if (availability == Available) return addCondition(row, athlete);

  MessageBody current = row.createChild(Tag::kDBNew);
  const Athlete* now = slateNow.find(idAthlete);
  rows_cpp::addContract(current, now ? *now : athlete, slateNow.salaryOf(idAthlete));
}

MessageBody AthleteList::addRow(const Athlete& athlete) {
  MessageBody row = list.createChild(Tag::kTagDetails);
  rows_cpp::addContract(row, athlete, m_slate.salaryOf(athlete.id));
  row.addInteger(rows_cpp::T::kTagSport, m_slate.ksport->value());
  row.addLong(Tag::kDBID, Long::fromInt64(m_slate.idInDatabase(athlete.id)));
  row.addString(Tag::kDBPlayerID, athlete.uuid());
  row.addString(Tag::kDBGameID, text(gameOf(athlete).id()));
  row.addString(Tag::kDBPosA, athlete.firstName);
  row.addString(Tag::kDBPosB, athlete.lastName);
  row.addString(Tag::kTagImage, pathOfHeadshot(athlete));
  row.addInteger(Tag::kDBX, kSizeHeadshot);
  row.addInteger(Tag::kDBY, kSizeHeadshot);
  // The average is rounded here, since the client shows it as it is.
  row.addFixedPoint(Tag::kDBPoints, Fixp::fromNumber(HelperNumber::round(averageOf(athlete) / 10) / 10));
  row.addBoolean(Tag::kDBSpecial, m_slate.fProbable(athlete));
  return row;
}

void AthleteList::addCondition(MessageBody& row, const Athlete& athlete) const {
  constexpr std::string_view kInjuries[] = {"ankle", "knee", "shoulder", "wrist", "back", "hamstring"};
  auto condition = [&](std::string_view stkey, const std::vector<std::string>& params = {}) {
    return say(m_reader, text("qy.dailyfantasy.condition.", stkey), params);
  };
  const dfs::KAthleteStatus* status = m_slate.statusOf(athlete);
  std::string stInjury;
  if (status->fInjury) stInjury = condition(kInjuries[Dice({athlete.id, m_slate.round}).below(6)]);
  bool fDayToDay = status == dfs::KAthleteStatus::DayToDay;
  row.addString(Tag::kDBPlayingGame, status->code());
  row.addString(Tag::kDBProbability, fDayToDay ? "Questionable" : status->fInjury ? "Out" : "");
  row.addString(Tag::kTagStatus, fDayToDay && m_slate.ksport == KSport::ProFootball ? "Limited" : "");
  row.addString(Tag::kTagDescription, stInjury);
  if (status == dfs::KAthleteStatus::Active) return;
  row.addString(Tag::kTagDisplayText, condition(fDayToDay         ? "sore"
                                                : status->fInjury ? "hurt"
                                                                  : "suspended",
                                                {athlete.name(), stInjury}));
}

const Game& AthleteList::gameOf(const Athlete& athlete) const {
  return *std::ranges::find_if(m_games,
                               [&](const Game& game) { return std::ranges::count(game.teams, athlete.team) > 0; });
}

// An athlete's average in this season, or in the last if he hasn't played yet.
double AthleteList::averageOf(const Athlete& athlete) {
  const Team& team = *findAthlete(athlete.id)->team;
  auto [known, fNew] = m_mp_team_averages.try_emplace(&team);
  int32_t roundFirst = seasonAt(m_slate.ksport, m_world.date()) * kRoundsInSeason;
  for (int32_t round : {roundFirst, roundFirst - kRoundsInSeason}) {
    if (fNew) known->second.merge(averagesOfTeam(m_world, team, round, round + kRoundsInSeason - 1, m_world.date()));
  }
  return known->second[athlete.id];
}

}  // namespace standin::fantasy
