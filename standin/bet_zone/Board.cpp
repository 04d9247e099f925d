/*
 * Turns ids into questions to bet on and chances into moneylines. `idsOffered` packs a kind and a
 * number into each id; `findQuestion` takes them apart and lets `aboutGame` build the question
 * from a game's replays, or `drawn` from a line of a text file and a throw of dice. Questions
 * aren't stored but built anew on each call, so whatever goes into them must stay the same while
 * bets are open: the order of the kinds, the replays behind a mark and the order of the lines in
 * the files. Only the parsed files are cached.
 */
#include "standin/bet_zone/Board.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/helpers/HelperString.h"
#include "standin/Feature.h"
#include "standin/players/Language.h"
#include "standin/sports/Dice.h"

namespace standin::book {

namespace board_cpp {

using sports::kAway, sports::kHome, sports::KSport, sports::Score;

// An id is a number times `kKinds`, plus the kind. The number is a game's id, or counts the quarters of an hour.
enum Kind { kWinner, kTotal, kMargin, kPopCulture, kCurrentEvents, kKinds };

// Betting on draw n closes n quarters of an hour after the zero of `Date`, and the result is due
// five minutes later.
constexpr double kMsBetweenDraws = 15 * sports::kMsMinute, kMsUntilDrawn = 5 * sports::kMsMinute;
constexpr int32_t kSlatesOffered = 2, kDrawsOffered = 4;

// The value that decides a question about a game. The first choice wins if this is above the question's mark.
int32_t measure(Kind kind, Score score) {
  return kind == kTotal ? score[kHome] + score[kAway] : score[kHome] - score[kAway];
}

Question aboutGame(const sports::Game& game, Kind kind, std::string_view stLocale) {
  std::vector<int32_t> measures;
  for (Score score : game.forecast()) measures.push_back(measure(kind, score));
  // Open bets are judged by this mark, too. So it always rests on the same replays, however many the odds rest on.
  constexpr std::ptrdiff_t kReplaysForMark = 200;
  // Sorts just the first 200 replays, so there must be at least that many. The count for the odds
  // below covers all replays and doesn't depend on their order.
  std::ranges::sort(measures.begin(), measures.begin() + kReplaysForMark);
  // The median plus a half can't be hit exactly, so no bet ends in a tie: with a median of 43 the
  // mark is 43.5, and 44 is over. For the margin, a median of -1 gives -0.5, which is then tripled
  // to -1.5.
  double mark = kind == kWinner ? 0 : measures[kReplaysForMark / 2] + 0.5;
  // No game is tied, so a smaller margin would be the question about the winner again.
  if (kind == kMargin && std::abs(mark) < 1) mark *= 3;
  // Replays may go one way by luck, so a few that end evenly are added. Otherwise outsiders would pay too much.
  constexpr double kEven = 40;
  auto cfirst = double(std::ranges::count_if(measures, [&](int32_t each) { return each > mark; }));
  // If all of 200 replays went to the first choice, the chance would be 220/240, or about 0.92,
  // instead of 1.
  double chance = (cfirst + kEven / 2) / (double(measures.size()) + kEven);

  using enum bz::KquestionType;
  auto say = [&](std::string_view st, const std::vector<std::string>& params = {}) {
    return standin::say(stLocale, text("qy.zurozur.game", st), params);
  };
  // The maximum of 1000 is a tenth of the balance. `drawn` allows 10'000, which is all of it.
  Question question{.idEvent = game.id(),
                    .category = bz::KquestionCategory::Sports,
                    .type = game.ksport == KSport::ProBaseball   ? MLB
                            : game.ksport == KSport::ProFootball ? NFL
                                                                 : NBA,
                    .stEvent = say("", {game.away().stFullName, game.home().stFullName}),
                    .maximum = 1000,
                    .dateStart = game.dateScheduled,
                    .dateDecided = game.dateEnd()};
  if (kind == kTotal) {
    std::string_view stUnit = game.ksport == KSport::ProBaseball ? ".runs" : ".points";
    question.stLong = say(text(".total", stUnit));
    question.stShort = say(".total");
    for (const char* st : {".over", ".under"})
      question.choices.push_back(
          {say(text(st, stUnit), {written(stLocale, mark)}), say(st, {written(stLocale, mark)})});
  } else {
    std::string_view stAsked = kind == kWinner ? ".winner" : ".margin";
    question.stLong = say(text(stAsked, ".question"));
    question.stShort = say(stAsked);
    for (sports::Side side : {kHome, kAway}) {
      // The home side comes first and wins if its lead is above the mark. A mark of 7.5 thus reads
      // as -7.5 for the home side and +7.5 for the other. A minus comes with the written number; a
      // plus has to be added.
      double handicap = side == kHome ? -mark : mark;
      std::string stHandicap = kind == kWinner ? "" : text(handicap > 0 ? " +" : " ", written(stLocale, handicap));
      question.choices.push_back(
          {game.teams[side]->stFullName + stHandicap, game.teams[side]->stName + stHandicap, 0, side == kHome});
    }
  }
  question.choices[0].line = lineFor(chance);
  question.choices[1].line = lineFor(1 - chance);
  // Without a winner the question counts as called off. The choices and their lines are still
  // there.
  if (game.fCalledOff) return question;
  sports::State last = game.state(sports::kForever);
  // The final score is measured just like the replays. This sets the winner even before the game
  // is over, so callers have to hold it back until `dateDecided`.
  question.iwinner = measure(kind, {last.score[kAway], last.score[kHome]}) > mark ? 0 : 1;
  return question;
}

using Lines = std::vector<std::vector<std::string>>;

// The lines of a file that begin with a word, cut at their bars.
Lines linesOf(std::string_view stWord, std::string_view stFile) {
  Lines lines;
  std::string all = dataText(stFile);
  for (const auto& line : HelperString::split(all, '\n')) {
    if (!line.starts_with(stWord)) continue;
    auto cells = HelperString::split(line, '|');
    // Drops the word itself: "pop|A|B|Yes|60|No|40" leaves six cells, from "A" to "40".
    lines.emplace_back(cells.begin() + 1, cells.end());
  }
  return lines;
}

// What isn't translated reads in English.
const Lines& linesOf(Kind kind, std::string_view stLocale) {
  // Keeps the lines of each kind and language after the first reading. Entries of a map don't
  // move, so `drawn` can hold two of these references at once.
  static std::map<std::pair<Kind, std::string>, Lines> s_read;
  auto [entry, fNew] = s_read.try_emplace({kind, std::string(stLocale)});
  std::string_view stWord = kind == kPopCulture ? "pop|" : "news|";
  if (fNew) entry->second = linesOf(stWord, text("questions_", stLocale, ".txt"));
  if (entry->second.empty()) entry->second = linesOf(stWord, "questions.txt");
  return entry->second;
}

Question drawn(int64_t number, Kind kind, std::string_view stLocale) {
  bool fPop = kind == kPopCulture;
  const Lines& lines = linesOf(kind, "en");
  // The questions take turns by number. The count and the percentages come from the English lines,
  // the words from the translation, which needs the same lines in the same order with as many
  // cells; otherwise `at` throws.
  std::size_t iline = number % std::ssize(lines);
  const std::vector<std::string>&cells = lines[iline], &told = linesOf(kind, stLocale).at(iline);
  Question question{.category = fPop ? bz::KquestionCategory::PopCulture : bz::KquestionCategory::CurrentEvents,
                    .type = fPop ? bz::KquestionType::PopCulture : bz::KquestionType::CurrentEvents,
                    .stEvent = told[0],
                    .stLong = told[1],
                    .stShort = told[0],
                    .maximum = 10'000,
                    .dateStart = {double(number) * kMsBetweenDraws},
                    .dateDecided = {double(number) * kMsBetweenDraws + kMsUntilDrawn}};
  // The dice are seeded with the number and the kind, so an id has the same result on each call
  // and in each language.
  int32_t lot = sports::Dice({number, kind}).below(100);
  for (std::size_t i = 2; i + 1 < cells.size(); i += 2) {
    int32_t percent = std::stoi(cells[i + 1]);
    // With shares of 60 and 40, a lot of 75 misses the first and drops to 15, which is within the
    // second. After a hit the lot is negative, so no later choice can win. If the shares add up to
    // less than 100, there may be no winner.
    if (lot >= 0 && lot < percent) question.iwinner = int32_t(question.choices.size());
    lot -= percent;
    question.choices.push_back({told.at(i), told.at(i), lineFor(percent / 100.)});
  }
  return question;
}

}  // namespace board_cpp

int32_t lineFor(double chance) {
  // A chance of 0.5 is priced at 0.524, which gives -110. The upper limit keeps the price below 1,
  // where the division would fail: 0.9 gives -1650. The lower one, 0.05, gives 1810.
  double priced = std::clamp(chance, 0.05, 0.9) * 110 / 105;
  double line = priced >= 0.5 ? -100 * priced / (1 - priced) : 100 * (1 - priced) / priced;
  int32_t rounded = 5 * int32_t(std::lround(line / 5));
  return rounded == -100 ? 100 : rounded;  // -100 and 100 are the same odds, but people write 100
}

std::vector<int64_t> idsOffered(World& world) {
  using namespace board_cpp;
  std::vector<int64_t> ids;
  if (world.setting("questions") == "none") return ids;
  Date now = world.date();
  for (const KSport* ksport : sports::offered(world)) {
    for (const sports::Game& game :
         sports::gamesBetween(world, ksport, now, {now.milliseconds + kSlatesOffered * sports::kMsBetweenSlates})) {
      for (Kind kind : {kWinner, kTotal, kMargin}) ids.push_back(int64_t(game.id()) * kKinds + kind);
    }
  }
  for (Kind kind : {kPopCulture, kCurrentEvents}) {
    // Starts at 1 because betting on the current quarter's draw has already closed. Seven minutes
    // into a quarter, the four draws close in 8, 23, 38 and 53 minutes.
    for (int32_t i = 1; i <= kDrawsOffered; ++i)
      ids.push_back((int64_t(now.milliseconds / kMsBetweenDraws) + i) * kKinds + kind);
  }
  return ids;
}

std::optional<Question> findQuestion(World& world, int64_t id, std::string_view stLocale) {
  using namespace board_cpp;
  if (id <= 0) return std::nullopt;
  // The reverse of `idsOffered`: 5017 is kind 2, the margin, of number 1003. A new kind would
  // change `kKinds` and with it the meaning of all ids in use.
  auto kind = Kind(id % kKinds);
  std::optional<Question> question;
  if (kind >= kPopCulture) {
    question = drawn(id / kKinds, kind, stLocale);
  } else if (std::optional<sports::Game> game = sports::findGame(world, id / kKinds)) {
    question = aboutGame(*game, kind, stLocale);
  }
  if (question) question->id = id;
  return question;
}

}  // namespace standin::book
