/*
 * Tests the contest's texts, the parsing of rosters, the versions of requests, and the drafting of
 * line-ups by hand and by the auto-draft. Small helpers build the input: athletes made directly
 * for the drafting tests, and message trees for the parser. The helpers for messages depend on
 * each other, as rows name the game "g" and the team "Hom", which the list and the sports manager
 * must know. Random draws use fixed seeds, so each run gives the same result.
 */
#include <gtest/gtest.h>

#include <set>

#include "core/helpers/PRandom.h"
#include "games/daily_fantasy/model/AutoDraft.h"
#include "games/daily_fantasy/server/SreqDailyFantasy.h"
#include "testing/EnglishTexts.h"

namespace daily_fantasy {

namespace dailyFantasyTest_cpp {

using T = DailyFantasyTag;

// The ID is built from position and salary, so two calls with the same values give two objects for
// one athlete. All have the same average of points, which leaves position, salary and status to
// tell them apart.
Ref<RosterData> athlete(std::string_view stPosition, int32_t salary,
                        const KAthleteStatus* status = KAthleteStatus::Active) {
  auto row = make<RosterData>();
  row->stUUIDAthlete = text(stPosition, salary);
  row->stPosition = stPosition;
  row->salary = salary;
  row->ptsAverageFPPG = 1;
  row->kAthleteStatus = status;
  return row;
}

// The salaries that the auto-draft picks for the first slot in many runs; 0 if it stays open.
std::set<int32_t> firstPicks(const std::vector<std::string>& rgstPosition, int32_t cap, const Roster& roster) {
  std::set<int32_t> salaries;
  // One generator serves all 50 runs. Made anew inside the loop, it would repeat the same draw
  // each time and the set could not show the spread.
  PRandom random(1);
  AutoDraft autoDraft(KSport::ProFootball, rgstPosition, roster);
  for (int i = 0; i < 50; ++i) {
    // Each run needs an empty draft, as the auto-draft keeps the picks it finds.
    Draft draft(rgstPosition, cap);
    autoDraft.run(draft, 0, random);
    EXPECT_GE(draft.cSalaryRemaining(), 0);
    salaries.insert(draft.slots[0] ? draft.slots[0]->salary : 0);
  }
  return salaries;
}

// The teams' ID, name and third text are all the same word, so a matchup can be checked without
// knowing which of them it is written from.
SportsManager basketballWithTeams() {
  MessageBody details = MessageBody::makeBody(Tag::kTagDetails), sport = details.createChild(T::kTagSport);
  sport.addInteger(Tag::kTagID, KSport::ProBasketball.value());
  sport.addBoolean(Tag::kTagValue, true);
  for (const char* stId : {"Hom", "Awy"}) {
    MessageBody team = details.createChild(T::kTagTeam);
    for (Tag tag : {Tag::kTagID, Tag::kTagName, Tag::kDBPosA}) team.addString(tag, stId);
  }
  SportsManager sportsManager;
  sportsManager.processSport(details);
  return sportsManager;
}

// The home team is "Hom" in each list. Only the away team varies, so that a test can name one that
// the sports manager doesn't know.
MessageBody listWithGame(std::string_view stIdAway) {
  MessageBody list = MessageBody::makeBody(Tag::kTagList), game = list.createChild(Tag::kTagGameState);
  for (Tag tag : {Tag::kDBNumber, Tag::kTagStatus}) game.addInteger(tag, 0);
  for (Tag tag : {Tag::kDBGameID, T::kTagSeason}) game.addString(tag, "g");
  game.addDate(Tag::kTagTime, {});
  for (Tag side : {Tag::kDBPosA, Tag::kDBPosB}) {
    MessageBody team = game.createChild(side);
    for (Tag tag : {Tag::kTagID, Tag::kTagName}) team.addString(tag, side == Tag::kDBPosA ? "Hom" : stIdAway);
  }
  return list;
}

// Fills a row with neutral values that parse. The row returned still belongs to the list, so what
// a test adds to it afterwards changes the list.
MessageBody addRow(MessageBody& list, int32_t id) {
  MessageBody row = list.createChild(Tag::kTagDetails);
  for (Tag tag : {Tag::kTagPosition, Tag::kDBSubType, Tag::kDBPlayerID, Tag::kDBPosA, Tag::kDBPosB, Tag::kTagImage,
                  Tag::kDBProbability, Tag::kTagStatus, Tag::kTagDescription}) {
    row.addString(tag, "");
  }
  for (Tag tag : {Tag::kDBNumber, Tag::kTagMoney, Tag::kDBX, Tag::kDBY}) row.addInteger(tag, 100'000);
  row.addLong(Tag::kDBID, Long::fromInt(id));
  row.addString(Tag::kDBGameID, "g");
  row.addString(Tag::kDBOwnerID, "Hom");
  row.addString(Tag::kDBPlayingGame, "A01");
  return row;
}

}  // namespace dailyFantasyTest_cpp

TEST(DailyFantasy, writesNamesAndPositions) {
  testing::EnglishTexts texts;
  // The first case keeps its initial, with 12 characters in all. One more letter would make 13,
  // and the initial is dropped. A surname of 13 letters is cut to 8, and with initial and dots
  // comes to 14. A lone first name stays whole, even with 16.
  for (auto [stFirst, stLast, stShort] : {std::tuple{"Abcd", "Efghijklm", "A. Efghijklm"},
                                          {"A.B.", "Cdefgh", "A.B. Cdefgh"},
                                          {"Abcd", "Efghijklmn", "Efghijklmn"},
                                          {"Abc", "Defghijklmnop", "A. Defghijk..."},
                                          {"Abcdefghijklmnop", "", "Abcdefghijklmnop"}}) {
    EXPECT_EQ(DFSCommon::abbreviateName(stFirst, stLast).toString(), stShort);
  }
  // Digits are cut downwards, not rounded to the nearest: 12.399 gives 12.3, and -1.25 gives -1.3.
  // A whole percentage has no decimal.
  for (auto [stDecimal, stPct] : {std::pair{"0.12399", "12.3%"}, {"-0.0125", "-1.3%"}, {"2.01", "201%"}}) {
    EXPECT_EQ(DFSCommon::fstringDecimalToPct(FS(stDecimal)), stPct);
  }
  // Positions are compared whole between the slashes, so "C" is not found in "CF". A star takes
  // any position, but a list is not found in one of its parts.
  EXPECT_TRUE(DFSCommon::containsPosition("LF/CF/RF", "CF") && DFSCommon::containsPosition("*", "C"));
  EXPECT_FALSE(DFSCommon::containsPosition("LF/CF/RF", "C") || DFSCommon::containsPosition("PG", "PG/SG"));

  // These texts have keys that are assembled, so they are tested for each value.
  for (const KAthleteStatus& status : KAthleteStatus::rows()) EXPECT_FALSE(status.stDisplay().starts_with("INVALID"));
  for (const KDateRange& range : KDateRange::rows()) {
    EXPECT_EQ(text(range.toString(), range.stAbbreviated({}).toString()).find("INVALID"), std::string::npos);
  }
}

TEST(DailyFantasy, anEntryTellsWhatHasBecomeOfIt) {
  using enum KEventStatus;
  testing::EnglishTexts texts;
  struct Case {
    KEventStatus kEventStatus;
    KEntryStatus kEntryStatus;
    double coinPaid, coinWon;
    std::string_view st;
    bool fDetails, fNew;
  };
  // Each entry costs 100 and is flagged as new. A loss counts as -100, a win as the full 180 paid
  // and not the gain of 80, and a refund as the fee of 100 even though nothing is paid. The flag
  // only shows once the entry itself is Won or Refunded, not while it is still Entered.
  for (const Case& c : {Case{Closed, KEntryStatus::Entered, 0, 0, "Decided by", false, false},
                        {PendingPayoutApproval, KEntryStatus::Entered, 0, -100, "Lost", true, false},
                        {PendingPayoutApproval, KEntryStatus::Entered, 180, 180, "Won! Paid", true, false},
                        {PayoutApproved, KEntryStatus::Won, 180, 180, "Won", true, true},
                        {CancelledPendingPayout, KEntryStatus::Entered, 0, 100, "Refund at", false, false},
                        {Finalized, KEntryStatus::Refunded, 0, 100, "Refunded", false, true}}) {
    auto entry = make<EntryHistory>(MessageBody::makeBody(Tag::kTagDetails));
    entry->kEventStatus = c.kEventStatus, entry->kEntryStatus = c.kEntryStatus;
    entry->coinEntryFee = 100, entry->coinPaid = c.coinPaid, entry->fFlaggedNew = true;
    EXPECT_TRUE(entry->stResultsPrefix().toString().starts_with(c.st)) << c.st;
    EXPECT_EQ(std::tuple(entry->coinWon(), entry->fHasDetailedResults(), entry->fNew()),
              std::tuple(c.coinWon, c.fDetails, c.fNew))
        << c.st;
  }
}

TEST(DailyFantasy, aRosterIsReadWholeOrNotAtAll) {
  using namespace dailyFantasyTest_cpp;
  SportsManager sportsManager = basketballWithTeams();
  MessageBody list = listWithGame("Awy");
  // The repeated ID 1 is dropped by default, which leaves two athletes. The third argument of
  // `parseRoster` keeps it, which gives three.
  for (int32_t id : {1, 2, 1}) addRow(list, id);
  std::optional<Roster> roster = parseRoster(list, sportsManager);
  ASSERT_TRUE(roster && roster->size() == 2);
  EXPECT_EQ(parseRoster(list, sportsManager, true)->size(), 3u);
  const RosterData& first = *roster->front();
  EXPECT_EQ(first.formatMatchup(), "awy@HOM");
  // The row's integers are all 100,000, so the width is not taken over as it was sent.
  EXPECT_EQ(first.widthImage, 512);
  EXPECT_FALSE(first.fHasAlert() || first.fHasInjury() || first.fRetrievedDetails());

  // This list has no rows at all. The unknown team in its game is enough to refuse it.
  EXPECT_FALSE(parseRoster(listWithGame("Unknown"), sportsManager));
  using Spoil = void (*)(MessageBody);
  // Each case breaks a single value of an otherwise good row: an unknown game, a negative salary,
  // or an athlete who was traded. The list is built anew each time, so that no earlier fault can
  // cause the refusal.
  for (Spoil spoil : std::initializer_list<Spoil>{
           [](MessageBody row) { row.addString(Tag::kDBGameID, "unknown"); },
           [](MessageBody row) { row.addInteger(Tag::kTagMoney, -1); },
           [](MessageBody row) { row.addInteger(Tag::kDBState, int32_t(KAthleteAvailability::Traded)); }}) {
    list = listWithGame("Awy");
    spoil(addRow(list, 1));
    EXPECT_FALSE(parseRoster(list, sportsManager));
  }
}

TEST(DailyFantasy, onlyTheAnswerToTheLatestRequestCounts) {
  // Nothing is sent here: making a request is enough to give it a version, and the second one
  // outdates the first. The messages also serve as answers, since they carry that version.
  Message first = SreqGetRosterForTeam(KSport::ProBaseball, Long()).msg;
  Message second = SreqGetRosterForTeam(KSport::ProBaseball, Long()).msg;
  // A request of another kind must not outdate the roster requests, so the second is still the
  // latest below.
  SreqGetAllFantasyTeams();
  auto answer = [](const MessageBody& body, const Message& request) { return SretvalVersioned{{body, request}}; };
  EXPECT_TRUE(answer(first, first).fOutdated());
  EXPECT_TRUE(!answer(second, second).fOutdated() && answer(second, second).fSuccessForSport());
  // An answer that doesn't repeat the version counts as failed, since no other will come.
  SretvalVersioned bare = answer(MessageBody::makeBody(Tag::kTagDetails), second);
  EXPECT_FALSE(bare.fOutdated() || bare.fSuccess());
}

TEST(AutoDraft, drawsAmongTheDearestWhoFit) {
  using namespace dailyFantasyTest_cpp;
  using Salaries = std::set<int32_t>;
  Roster passers{athlete("QB", 10'000), athlete("QB", 9000), athlete("QB", 8900), athlete("QB", 4000)};
  // The athlete at 9000 is 10% below the dearest and is still drawn, while the one at 8900 never
  // is.
  EXPECT_EQ(firstPicks({"QB"}, 50'000, passers), (Salaries{10'000, 9000}));
  // Even the cheapest, at 4000, is above the cap of 3000, so the slot stays open.
  EXPECT_EQ(firstPicks({"QB"}, 3000, passers), (Salaries{0}));

  // Enough salary is kept for the other slots, even if that is less than an equal share.
  passers.push_back(athlete("TE", 15'000));
  // The only TE costs 15,000, which leaves 5000 of the 20,000 for the first slot. An equal share
  // of 10,000 would have let in the three dearer passers.
  EXPECT_EQ(firstPicks({"QB", "TE"}, 20'000, passers), (Salaries{4000}));

  // An injured athlete is only picked if there is nobody else.
  Roster hurt{athlete("QB", 9000, KAthleteStatus::DayToDay)};
  EXPECT_EQ(firstPicks({"QB"}, 50'000, hurt), (Salaries{9000}));
  hurt.push_back(athlete("QB", 5000));
  // The healthy athlete wins although he is cheaper, so status counts before salary.
  EXPECT_EQ(firstPicks({"QB"}, 50'000, hurt), (Salaries{5000}));
}

TEST(Draft, keepsItsPicksAndTakesOnlyLineupsThatFit) {
  using namespace dailyFantasyTest_cpp;
  Roster roster{athlete("RB", 9000), athlete("RB", 3000), athlete("WR", 2000)};
  Draft draft({"RB", "RB/WR/TE", "RB"}, 50'000);
  draft.slots[2] = athlete("RB", 9000);  // the same athlete, from another answer
  // The search starts after the given slot and wraps around: slot 2 is taken, so it finds slot 0,
  // although slot 1 is open too.
  EXPECT_EQ(draft.iNextUndraftedItem(1), 0);
  PRandom random(1);
  AutoDraft(KSport::ProFootball, draft.rgstDraftPosition, roster).run(draft, 0, random);
  // The RB at 9000 is already in slot 2 and must not be picked twice. So slot 0 takes the RB at
  // 3000 and the mixed slot the WR at 2000: 9000 + 3000 + 2000.
  EXPECT_EQ(draft.cSalaryDrafted(), 14'000);

  // An athlete has a row for each of his games. Only the picked one is marked.
  draft.slots[2]->idAthleteInDatabase = Long::fromInt(1);
  EXPECT_EQ(draft.slotOf(*roster[0]), 2);
  EXPECT_TRUE(draft.fPicked(*draft.slots[2]) && !draft.fPicked(*roster[0]));

  // Athletes are matched to slots in order, and the third is a WR for an RB slot.
  EXPECT_FALSE(draft.load(roster));
  // Two athletes for three slots are refused as well. The full draft below shows that a refused
  // load leaves the earlier picks alone.
  EXPECT_FALSE(draft.load({roster[0], roster[1]}));
  EXPECT_TRUE(draft.fFull());
  // An invalid athlete doesn't spoil the load, not even in a slot that he doesn't fit. His slot is
  // left open instead.
  roster[2]->fInvalid = true;
  EXPECT_TRUE(draft.load(roster));
  EXPECT_EQ(draft.rgiUndraftedSlotIndex(), std::vector{2});
}

}  // namespace daily_fantasy
