/*
 * Reads athletes and their games from messages, and words their status, alerts and problems for
 * the player. `parseRoster` reads the games of a list first, then the athletes, and gives each
 * athlete a copy of his game. Which fields an athlete gets depends on his availability: a
 * condition if he is available, otherwise his current team, position and salary. The matchup
 * methods need the game, so they are of use only after `parseRoster` has set it.
 */
#include "games/daily_fantasy/model/RosterData.h"

#include <cmath>
#include <set>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/SportsManager.h"
#include "games/daily_fantasy/model/Wire.h"
#include "services/game_context/URLs.h"

namespace daily_fantasy {

namespace rosterData_cpp {

// Caps each side of the image on its own: 800 by 400 is stored as 512 by 400.
constexpr int32_t kLargestHeadshot = 512;

std::string positionOf(const MessageBody& body) {
  std::string stOverride = body.getString(Tag::kDBSubType);
  // A subtype that isn't empty takes precedence over the general position.
  return stOverride.empty() ? body.getString(Tag::kTagPosition) : stOverride;
}

bool readCondition(RosterData& row, const MessageBody& body) {
  // The fields are checked before the first one is written, so a failure leaves the row as it was.
  if (!fHasAll(body, {Tag::kDBPlayingGame, Tag::kDBProbability, Tag::kTagStatus, Tag::kTagDescription})) return false;
  row.kAthleteStatus = KAthleteStatus::fromValue(body.getString(Tag::kDBPlayingGame));
  row.stLikelihood = body.getString(Tag::kDBProbability);
  row.stPracticeStatus = body.getString(Tag::kTagStatus);
  row.stInjuryDescription = body.getString(Tag::kTagDescription);
  return true;
}

// Reads the athlete's present state from a nested body that uses the same tags as the row itself.
// The old values stay beside the new ones, so that `stProblem` can name both.
bool readCurrent(RosterData& row, const MessageBody& body) {
  if (!fHasAll(body, {Tag::kDBOwnerID, Tag::kDBNumber, Tag::kTagMoney, Tag::kTagPosition, Tag::kDBSubType}))
    return false;
  row.stUUIDTeamCurrent = body.getString(Tag::kDBOwnerID);
  row.numJerseyCurrent = body.getInteger(Tag::kDBNumber);
  row.salaryCurrent = body.getInteger(Tag::kTagMoney);
  row.stPositionCurrent = positionOf(body);
  return true;
}

std::string capitals(std::string st) {
  // Changes only the letters a to z, so the bytes of accented letters in UTF-8 stay intact.
  for (char& ch : st) ch = ch >= 'a' && ch <= 'z' ? char(ch - 'a' + 'A') : ch;
  return st;
}

// Returns the empty optional, so that a caller can log and give up in one statement.
std::nullopt_t unreadable(std::string_view stWhat) {
  Output::warn("DailyFantasy", "A list of athletes has ", stWhat);
  return std::nullopt;
}

}  // namespace rosterData_cpp

std::optional<GameDetails> GameDetails::fromMessageBody(const MessageBody& body, const SportsManager& sportsManager) {
  auto findTeam = [&](Tag tag) {
    MessageBody child = body.getChildByTag(tag);
    // A team must be known to the SportsManager, so its sport has to be processed before any game
    // is read.
    return fHasAll(child, {Tag::kTagID, Tag::kTagName}) ? sportsManager.getTeamForId(child.getString(Tag::kTagID))
                                                        : nullptr;
  };
  const Team *home = findTeam(Tag::kDBPosA), *away = findTeam(Tag::kDBPosB);
  if (!home || !away ||
      !fHasAll(body, {Tag::kDBNumber, Tag::kTagTime, Tag::kDBGameID, DailyFantasyTag::kTagSeason, Tag::kTagStatus})) {
    return std::nullopt;
  }
  return GameDetails{.stUUID = body.getString(Tag::kDBGameID),
                     .stSeason = body.getString(DailyFantasyTag::kTagSeason),
                     .iGameNumber = body.getInteger(Tag::kDBNumber),
                     .dateGameStart = body.getDate(Tag::kTagTime),
                     .kgameStatus = enumFromValue(body.getInteger(Tag::kTagStatus), KGameStatus::Delayed),
                     .teamHome = *home,
                     .teamAway = *away};
}

// Checks the fields that every row must have, then reads the optional ones with defaults, and last
// the part that depends on availability. The game isn't read here: `parseRoster` finds it through
// `stUUIDGame`.
Ref<RosterData> RosterData::fromMessageBody(const MessageBody& body) {
  using namespace rosterData_cpp;
  if (!fHasAll(body,
               {Tag::kTagPosition, Tag::kDBSubType, Tag::kDBID, Tag::kDBPlayerID, Tag::kDBGameID, Tag::kDBOwnerID,
                Tag::kDBNumber, Tag::kTagMoney, Tag::kDBPosA, Tag::kDBPosB, Tag::kTagImage, Tag::kDBX, Tag::kDBY})) {
    return nullptr;
  }
  auto row = make<RosterData>();
  row->idAthleteInDatabase = body.getLong(Tag::kDBID);
  row->stUUIDAthlete = body.getString(Tag::kDBPlayerID);
  row->stUUIDGame = body.getString(Tag::kDBGameID);
  row->stUUIDTeam = body.getString(Tag::kDBOwnerID);
  row->ksport = ksportOf(body);
  row->stFirstName = body.getString(Tag::kDBPosA);
  row->stLastName = body.getString(Tag::kDBPosB);
  row->stPosition = positionOf(body);
  row->numJersey = body.getInteger(Tag::kDBNumber);
  row->salary = body.getInteger(Tag::kTagMoney);
  row->ptsAverageFPPG = body.getFixedPoint(Tag::kDBPoints, {}).number();
  // The server can also send the word "null" for a missing image. Both forms leave the path empty.
  if (std::string stPath = body.getString(Tag::kTagImage); !stPath.empty() && stPath != "null") {
    row->stImagePath = text(URLs::urlCdnDynamicPersonal(), "../", stPath);
  }
  row->widthImage = std::min(body.getInteger(Tag::kDBX), kLargestHeadshot);
  row->heightImage = std::min(body.getInteger(Tag::kDBY), kLargestHeadshot);
  row->fProbable = body.getBoolean(Tag::kDBSpecial, false);
  row->fInvalid = body.getBoolean(Tag::kTagInvalid, false);
  row->stComment = body.getString(Tag::kTagDisplayText, "");
  row->iDraftSlot = body.getInteger(Tag::kDBRank, -1);
  // A row without a state counts as available, and must then have the condition fields.
  row->kAthleteAvailability = enumFromValue(body.getInteger(Tag::kDBState, int32_t(KAthleteAvailability::Available)),
                                            KAthleteAvailability::Finalized);
  // Needs the sport and the position, so it must come after both are set.
  row->details = AthleteDetails::fromMessageBody(body, row->ksport, row->stPosition);

  bool fRead = row->kAthleteAvailability == KAthleteAvailability::Available
                   ? readCondition(*row, body)
                   : readCurrent(*row, body.getChildByTag(Tag::kDBNew));
  // A negative salary or an average that isn't a finite number rejects the row, and with it the
  // whole roster in `parseRoster`.
  return fRead && row->salary >= 0 && std::isfinite(row->ptsAverageFPPG) ? row : nullptr;
}

std::pair<std::string, std::string> RosterData::stMatchupHalves() const {
  std::string stOwn = rosterData_cpp::capitals(team().stAlias), stOther = lowerCase(teamOpponent().stAlias);
  // With Baltimore away at Boston, a Boston athlete gives "bal@" and "BOS", and a Baltimore
  // athlete "BAL" and "@bos". The "@" goes with the opponent's half.
  return fIsOnHomeTeam() ? std::pair(stOther + '@', stOwn) : std::pair(stOwn, '@' + stOther);
}

std::string RosterData::formatMatchup() const {
  auto [stAway, stHome] = stMatchupHalves();
  return stAway + stHome;
}

FString RosterData::stNextGameString() const {
  return DFSCommon::st("rosterdata.nextgame", formatMatchup(), SportsCommon::formatDate(gameDetails.dateGameStart));
}

// True for an athlete who isn't available. He has no status, and therefore an alert.
bool RosterData::fHasAlert() const {
  // An injury rules out an alert, so the two are never both true. An active athlete without a
  // likelihood still has an alert if there is a practice status, an injury description or a
  // comment.
  return !fHasInjury() && (kAthleteStatus != KAthleteStatus::Active || !stInjuryDescription.empty() ||
                           !stPracticeStatus.empty() || !stComment.empty());
}

// Builds the line in steps: status and likelihood, then the injury in brackets, then the practice
// status. A likelihood of "Questionable" and a "knee" injury add " - Questionable (knee)" to the
// status name.
std::string RosterData::stInjuryOrAlertHeadline(bool fIncludePracticeStatus) const {
  std::string st;
  if (kAthleteStatus && kAthleteStatus != KAthleteStatus::Active) {
    st = text(kAthleteStatus->stDisplay(), stLikelihood.empty() ? "" : " - ", stLikelihood);
  } else if (!stLikelihood.empty()) {
    st = DFSCommon::st("rosterdata.status", stLikelihood).toString();
  }
  if (!stInjuryDescription.empty()) st += text(" (", stInjuryDescription, ")");
  if (fIncludePracticeStatus && !stPracticeStatus.empty()) {
    st += text(". ", DFSCommon::st("rosterdata.practice_status", stPracticeStatus).toString());
  }
  // An athlete who isn't available gets no condition from `fromMessageBody`, so the reason for the
  // change has to supply the words. The text built so far is passed on as its argument.
  switch (kAthleteAvailability) {
    case KAthleteAvailability::SalaryChanged:
      return DFSCommon::st("rosterdata.salary_updated", st).toString();
    case KAthleteAvailability::PostionChanged:
      return DFSCommon::st("rosterdata.position_changed", st).toString();
    case KAthleteAvailability::Traded:
      return DFSCommon::st("rosterdata.traded", st).toString();
    case KAthleteAvailability::NotAvailable:
      return DFSCommon::st("rosterdata.na", st).toString();
    default:
      return st;
  }
}

std::string RosterData::stInjuryComment() const {
  // With a practice status of "Limited" and a comment "Sore knee", the text gets "Limited. Sore
  // knee" as its argument.
  if (stPracticeStatus.empty()) return stComment;
  return DFSCommon::st("rosterdata.practice_status", text(stPracticeStatus, ". ", stComment)).toString();
}

FString RosterData::stProblem(const SportsManager& sportsManager) const {
  std::string stWhose = DFSCommon::makeNamePossessive(stFullName());
  switch (kAthleteAvailability) {
    case KAthleteAvailability::SalaryChanged:
      // Equal amounts would make a text with "from" and "to" pointless, so a simpler one is used.
      if (salary == salaryCurrent) return DFSCommon::st("lineupeditor.salary_changed_simple", stWhose);
      return DFSCommon::st("lineupeditor.salary_changed", stWhose, HelperInt::format(salary),
                           HelperInt::format(salaryCurrent));
    case KAthleteAvailability::Traded:
      // Both names are looked up by id, and a team that isn't known appears as an empty name.
      return DFSCommon::st("lineupeditor.traded", stFullName(), sportsManager.stTeamName(stUUIDTeam),
                           sportsManager.stTeamName(stUUIDTeamCurrent));
    case KAthleteAvailability::PostionChanged:
      return DFSCommon::st("lineupeditor.pos_changed", stWhose, stPosition, stPositionCurrent);
    case KAthleteAvailability::NotAvailable:
      return DFSCommon::st("lineupeditor.na", stFullName());
    default:
      return {};
  }
}

// One unreadable game or athlete makes the whole result empty as an optional. A body without lists
// is no failure: it gives a roster with no athletes, which callers must test for themselves.
std::optional<Roster> parseRoster(const MessageBody& msgbody, const SportsManager& sportsManager,
                                  bool fAllowDuplicates) {
  using rosterData_cpp::unreadable;
  Roster roster;
  // Lives across the lists, so an athlete can refer to a game from an earlier list, but not from a
  // later one.
  std::map<std::string, GameDetails> mp_id_game;
  std::set<Long> ids;
  bool fList = msgbody.getTagValue() == getValue(Tag::kTagList);
  // A body that is itself a list is wrapped in a vector, so that one loop serves both forms.
  for (const MessageBody& list : fList ? std::vector{msgbody} : msgbody.getChildren(Tag::kTagList)) {
    for (const MessageBody& child : list.getChildren(Tag::kTagGameState)) {
      std::optional<GameDetails> game = GameDetails::fromMessageBody(child, sportsManager);
      if (!game) return unreadable("a game that can't be read");
      mp_id_game.emplace(game->stUUID, *game);
    }
    for (const MessageBody& child : list.getChildren(Tag::kTagDetails)) {
      Ref<RosterData> row = RosterData::fromMessageBody(child);
      if (!row) return unreadable("a row that can't be read");
      auto game = mp_id_game.find(row->stUUIDGame);
      if (game == mp_id_game.end()) return unreadable("a row without its game");
      row->gameDetails = game->second;
      // The id is recorded even when duplicates are allowed. When they aren't, the first row for
      // an athlete stays and later ones are dropped.
      if (ids.insert(row->idAthleteInDatabase).second || fAllowDuplicates) roster.push_back(row);
    }
  }
  return roster;
}

}  // namespace daily_fantasy
