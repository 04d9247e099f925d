/*
 * Turns the server's bodies about the player's entries into objects that can be listed, sorted and
 * opened. An EntryHistory keeps a status and winnings, and these two decide its result text, its
 * rank by result and whether it can be collected. EntryDetails::fromMessage() joins such an entry
 * to its game, scorecard and leaderboard, and stOfAnswer() words the answers with that game's team
 * names.
 */
#include "games/live_betting/model/EntryHistory.h"

#include "platform/dates/LocalTime.h"
#include "services/localization/Klocale.h"
#include "services/localization/TimeHelper.h"

namespace live_betting {

// The status is compared as unsigned, so a negative one becomes huge: -1 ends up as kRefunded,
// just as 9 does, and such an entry can't be collected.
EntryHistory::EntryHistory(const Fields& fields)
    : ksport(fields.ksport()),
      idEntry(fields.id(Tag::kDBID)),
      idLiveGame(fields.id(LiveBettingTag::kLiveGame)),
      rgstName{fields.string(LiveBettingTag::kAwayValue), fields.string(LiveBettingTag::kHomeValue)},
      rgstAlias{fields.string(Tag::kDBPosB), fields.string(Tag::kDBPosA)},
      iperiod(fields.integer(LiveBettingTag::kPeriod)),
      date(fields.date(Tag::kDBTime)),
      kentrystatus(KEntryStatus(std::min(uint32_t(fields.integer(Tag::kDBStatus)), uint32_t(KEntryStatus::kRefunded)))),
      coinBet(fields.coins(Tag::kDBBet)),
      coinWon(fields.coins(Tag::kDBWin)),
      cEntries(fields.integer(Tag::kDBTotal)),
      iPosition(fields.integer(Tag::kDBPosition)) {}

FString EntryHistory::stPeriod() const {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  std::string stDay = Klocale::current() == Klocale::English ? LiveBettingCommon::stOrdinal(time.day) : text(time.day);
  return FS(text(SportsCommon::stFullPeriodDescription(iperiod, ksport), '-',
                 LS("qy.sharedsports.common.month_and_day", TimeHelper::getShortMonth(time.month), stDay).toString()));
}

// A win becomes kCollected and a cancelled entry kRefunded. Both fail fCanCollect(), so a second
// call changes nothing.
void EntryHistory::markCollected() {
  if (fCanCollect()) kentrystatus = fRefund() ? KEntryStatus::kRefunded : KEntryStatus::kCollected;
}

// Only the outcome is copied; the ids, stake and date stay. The ids aren't compared, so the caller
// has to pass the same entry.
void EntryHistory::takeResult(const EntryHistory& newer) {
  kentrystatus = newer.kentrystatus;
  coinWon = newer.coinWon;
  cEntries = newer.cEntries;
  iPosition = newer.iPosition;
}

FString EntryHistory::stResult() const {
  if (kentrystatus == KEntryStatus::kInProgress) return LiveBettingCommon::st("pending_parens");
  if (fRefund()) return LiveBettingCommon::st("refunded");
  return fWon() ? LiveBettingCommon::st("win_caps") : LiveBettingCommon::st("loss_caps");
}

// The order of the tests matters: a cancelled entry gets 100 while it can be collected, and drops
// to 80 after markCollected(). A collected win has 90, a loss 70 and a pending entry 60.
int32_t EntryHistory::iResultSortValue() const {
  return fCanCollect() ? 100 : fWon() ? 90 : fRefund() ? 80 : kentrystatus != KEntryStatus::kInProgress ? 70 : 60;
}

ColumnValue EntryHistory::getDataValueByIndex(int32_t index) const {
  // The places match the Column enum, so index 3 is kResult. An index of -1 or 4 gives an empty
  // value.
  const ColumnValue columns[] = {stMatchup(), coinBet, date, double(iResultSortValue())};
  return index >= 0 && index < std::ssize(columns) ? columns[index] : ColumnValue();
}

DetailedEntryChoice::DetailedEntryChoice(const Fields& fields, const LiveGame& game)
    : question(DefQuestion::of(kquestionFromValue(fields.integer(LiveBettingTag::kQuestion)))),
      stPlayerName(fields.string(Tag::kDBPlayerName)),
      stAnswer(stOfAnswer(question, enumFromValue(fields.integer(LiveBettingTag::kAnswer), KAnswer::kTie), game)),
      status(enumFromValue(fields.integer(Tag::kDBStatus), KChoiceStatus::kWrong)),
      pointsCorrect(fields.integer(Tag::kDBPoints)),
      pointsPenalty(fields.integer(LiveBettingTag::kCost)) {}

LeaderboardEntry::LeaderboardEntry(const Fields& fields)
    : idUser(fields.integer(Tag::kDBUserId)),
      iPosition(fields.integer(Tag::kDBPosition)),
      score(fields.integer(Tag::kDBScore)),
      stName(fields.string(Tag::kDBName)),
      coinWon(fields.coins(Tag::kDBWin)) {}

Ref<EntryDetails> EntryDetails::fromMessage(const Fields& fields, EntryHistory* entry) {
  auto details = make<EntryDetails>();
  details->entryHistory = entry;
  // The sport is taken from the entry and not from the message, so entry must not be null.
  details->livegame = LiveGame::fromMessage({fields.body.getChildByTag(LiveBettingTag::kGameDetails)}, entry->ksport);
  if (!details->livegame) return nullptr;
  for (const Fields& choice : fields.children(LiveBettingTag::kChoice))
    details->rgdetailedEntryChoice.push_back(make<DetailedEntryChoice>(choice, *details->livegame));
  for (const Fields& leader : fields.children(Tag::kTagLeader))
    details->rgleaderboardEntry.push_back(make<LeaderboardEntry>(leader));
  for (const Fields& other : fields.children(Tag::kTagFriend))
    details->rgidFriend.insert(other.integer(Tag::kDBUserId));
  // Leaders who share a place keep the order in which they were sent.
  std::ranges::stable_sort(details->rgleaderboardEntry, {}, [](LeaderboardEntry* leader) { return leader->iPosition; });
  return details;
}

FString stOfAnswer(const DefQuestion& question, KAnswer kanswer, const LiveGame& game) {
  bool fFirst = kanswer == KAnswer::kHomeOrYes;
  // Here whatever isn't kHomeOrYes reads as no, even kTie.
  if (question.kquestiontype() == KQuestionType::kYesNoEitherTeam)
    return fFirst ? LiveBettingCommon::stShared("common.yes") : LiveBettingCommon::stShared("common.no");
  return kanswer == KAnswer::kTie ? LiveBettingCommon::st("tie") : FS(fFirst ? game.home.stName : game.away.stName);
}

}  // namespace live_betting
