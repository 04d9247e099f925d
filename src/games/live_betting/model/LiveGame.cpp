/*
 * Builds a game from a message body and tells its age, its rank in lists and its scoreboard
 * figures. fromMessage() first turns away bodies that it can't use, and then fills in the object.
 * The end date and the metadata are optional, and the code that reads them allows for their
 * absence.
 */
#include "games/live_betting/model/LiveGame.h"

#include "base/Error.h"
#include "core/debugging/Output.h"

namespace live_betting {

Ref<LiveGame> LiveGame::fromMessage(const Fields& fields, const KSport* ksport) {
  using T = LiveBettingTag;
  constexpr int32_t kPeriodMost = 999;
  auto game = make<LiveGame>();
  const Fields teams{fields.body.getChildByTag(T::kTeam)}, score{fields.body.getChildByTag(Tag::kDBScore)};
  if (!teams.body || !score.body || !LiveBettingCommon::fOffered(ksport)) {
    Output::warn(game.get(), "A game without teams, score or a known sport is left out");
    return nullptr;
  }
  game->ksport = ksport;
  game->id = fields.id(Tag::kDBGameID);
  game->dateStart = fields.date(Tag::kDBStart);
  if (fields.body.fHasField(Tag::kDBEnd)) game->dateEnd = fields.date(Tag::kDBEnd);
  game->kgamestatus = enumFromValue(fields.integer(Tag::kDBStatus), KGameStatus::kDelayed);
  // A period of -2 becomes 0 and 1200 becomes 999, so getPeriodForBetting() can add one without
  // overflow.
  game->iperiod = std::clamp(fields.integer(T::kPeriod), 0, kPeriodMost);
  game->home = {teams.string(T::kHomeValue), teams.string(Tag::kDBPosB), score.integer(T::kHomeValue)};
  game->away = {teams.string(T::kAwayValue), teams.string(Tag::kDBPosA), score.integer(T::kAwayValue)};
  for (const Fields& period : score.children(Tag::kTagDetails)) {
    game->home.mp_iperiod_score[period.integer(T::kPeriod)] = period.integer(T::kHomeValue);
    game->away.mp_iperiod_score[period.integer(T::kPeriod)] = period.integer(T::kAwayValue);
  }
  // If parsing fails, jsonMetadata keeps its default and the game is still returned.
  try {
    if (fields.body.fHasField(T::kMetadata)) game->jsonMetadata = platform::Json::parse(fields.string(T::kMetadata));
  } catch (const Error& error) {
    Output::warn(game.get(), "A game's metadata can't be read: ", error.what());
  }
  return game;
}

bool LiveGame::fOld(Date now) const {
  // A game without an end date never counts as old. One that ended at 1,000,000 is old from
  // 1,600,000 on.
  return fDone() && dateEnd && now.milliseconds - dateEnd->milliseconds >= LiveBettingCommon::tickRemoveDoneGames;
}

int32_t LiveGame::sortPriority() const {
  // Indexed by KGameStatus, so a new status needs a number here too, in the enum's order.
  constexpr int32_t kByStatus[] = {1, 0, 3, 2};
  return kByStatus[int32_t(kgamestatus)];
}

std::string LiveGame::stStatistic(int32_t irow, int32_t icolumn) const {
  constexpr std::string_view kKeys[2][3] = {{"runs_away", "hits_away", "errors_away"},
                                            {"runs_home", "hits_home", "errors_home"}};
  // The -1 marks a missing figure, so a real 0 still shows as 0.
  int32_t value = jsonMetadata[kKeys[irow][icolumn]].whole(-1);
  return value == -1 ? "" : text(value);
}

}  // namespace live_betting
