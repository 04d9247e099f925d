#pragma once

#include "base/Object.h"
#include "core/data_structures/Long.h"
#include "games/daily_fantasy/model/AthleteDetails.h"
#include "games/daily_fantasy/model/Enumerations.h"

namespace daily_fantasy {

class SportsManager;

struct GameDetails {
  // Reads a game; none when a field is missing, or a team isn't known.
  static std::optional<GameDetails> fromMessageBody(const MessageBody& body, const SportsManager& sportsManager);

  std::string stUUID, stSeason;
  int32_t iGameNumber = 0;
  Date dateGameStart;
  KGameStatus kgameStatus = KGameStatus::Upcoming;
  Team teamHome, teamAway;
};

// An athlete as he is offered for a contest, or as he stands in a saved line-up.
struct RosterData : virtual Object {
  // Reads an athlete without his game; none when a field is missing.
  static Ref<RosterData> fromMessageBody(const MessageBody& body);

  std::string stFullName() const { return text(stFirstName, ' ', stLastName); }
  bool fIsOnHomeTeam() const { return stUUIDTeam == gameDetails.teamHome.stUUID; }
  const Team& team() const { return fIsOnHomeTeam() ? gameDetails.teamHome : gameDetails.teamAway; }
  const Team& teamOpponent() const { return fIsOnHomeTeam() ? gameDetails.teamAway : gameDetails.teamHome; }
  // The game's two teams, the away team first and the athlete's own in capitals: "bal@" and "BOS".
  std::pair<std::string, std::string> stMatchupHalves() const;
  std::string formatMatchup() const;
  FString stNextGameString() const;

  bool fHasInjury() const { return (kAthleteStatus && kAthleteStatus->fInjury) || !stLikelihood.empty(); }
  bool fHasAlert() const;
  std::string stInjuryOrAlertHeadline(bool fIncludePracticeStatus = true) const;
  std::string stInjuryComment() const;
  // Says why an athlete can't stay in a saved line-up; empty if the server gives no reason.
  FString stProblem(const SportsManager& sportsManager) const;

  bool fRetrievedDetails() const { return details.has_value(); }

  Long idAthleteInDatabase;
  std::string stUUIDAthlete, stUUIDGame, stUUIDTeam;
  const KSport* ksport = KSport::Invalid;
  std::string stFirstName, stLastName, stPosition;
  int32_t numJersey = 0, salary = 0;
  double ptsAverageFPPG = 0;
  std::string stImagePath;  // an address, or empty
  int32_t widthImage = 0, heightImage = 0;
  bool fProbable = false;  // he is expected to start
  bool fInvalid = false;   // he can't stay in the saved line-up
  int32_t iDraftSlot = -1;
  KAthleteAvailability kAthleteAvailability = KAthleteAvailability::Available;
  GameDetails gameDetails;
  std::optional<AthleteDetails> details;

  // Known for available athletes only.
  const KAthleteStatus* kAthleteStatus = nullptr;
  std::string stLikelihood, stPracticeStatus, stInjuryDescription, stComment;
  // Known for all other athletes: where they are now.
  std::string stUUIDTeamCurrent, stPositionCurrent;
  int32_t numJerseyCurrent = 0, salaryCurrent = 0;
};

using Roster = std::vector<Ref<RosterData>>;

// Reads the athletes of one list, or of all lists in a body, each with his game. None when any part is unreadable.
std::optional<Roster> parseRoster(const MessageBody& msgbody, const SportsManager& sportsManager,
                                  bool fAllowDuplicates = false);

}  // namespace daily_fantasy
