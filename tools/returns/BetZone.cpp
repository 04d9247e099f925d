#include <algorithm>
#include <cmath>

#include "games/bet_zone/model/Odds.h"
#include "standin/bet_zone/Board.h"
#include "tools/returns/Learner.h"

// Bets on who wins a game of the past. It is played many times, so that luck counts less.
namespace returns {
namespace betZone_cpp {

using namespace standin::sports;
using standin::book::Question;

constexpr double kCoins = 1'000'000;
constexpr int32_t kRoundsNoted = 300;  // about a week

// A game with its odds. The home team is the first choice.
struct Match {
  Match(Guest& guest, const KSport* ksport)
      : ksport(ksport),
        game(standin::sports::game(
            guest.world, ksport,
            (slateAt(ksport, guest.world.date()) - 100 - guest.world.pick(100'000)) * kGamesInSlate)) {
    constexpr int32_t kKinds = 5, kReplays = 1000;
    const Question question = *standin::book::findQuestion(guest.world, int64_t(game.id()) * kKinds);
    int32_t cwon = 0;
    // The first replays are those of the odds.
    for (int32_t i = 0; i < kReplays; ++i) {
      State last = game.replay(Date{}, Game::kReplays + i).back().after;
      cwon += last.score[kHome] > last.score[kAway];
    }
    for (int32_t i : {0, 1}) {
      gross[i] = bet_zone::getGrossCoinsWon(question.choices[i].line, kCoins) / kCoins;
      chance[i] = double(i == 0 ? cwon : kReplays - cwon) / kReplays;
    }
  }

  const KSport* ksport;
  Game game;
  double gross[2], chance[2];
};

void playBetZone(Guest& guest, Way way, int64_t) {
  if (way > Way::Simple) return;
  const Match match(guest, leagues()[guest.world.pick(leagues().size())].ksport);
  const int32_t favourite = match.gross[0] < match.gross[1] ? 0 : 1;
  const int32_t ichoice = way == Way::Offered ? 0 : way == Way::Thoughtful ? favourite : 1 - favourite;
  book(guest, kCoins, kCoins * match.chance[ichoice] * match.gross[ichoice]);
}

// Who has noted for a week by how much the teams have won or lost.
struct NotedMatch : Match {
  NotedMatch(Guest& guest, const KSport* ksport) : Match(guest, ksport) {
    for (Side side : {kAway, kHome}) {
      for (int32_t round = game.round() - kRoundsNoted; round < game.round(); ++round) {
        Game other = gameOf(guest.world, *game.teams[side], round);
        const Side sideThen = other.sideOf(*game.teams[side]);
        State last = other.state(kForever);
        leads[side].push_back(last.score[sideThen] - last.score[standin::sports::other(sideThen)]);
      }
    }
  }

  double meanLead(Side side, int32_t cround) const {
    double sum = 0;
    for (int32_t i = 0; i < cround; ++i) sum += leads[side][kRoundsNoted - 1 - i];
    return sum / cround;
  }

  std::vector<int32_t> leads[2];
};

struct Bettor {
  int32_t rounds;
  double trust, promise, grossLeast, grossMost;

  static std::vector<Knob<Bettor>> knobs() {
    return {{"notes so many rounds", &Bettor::rounds, 10, kRoundsNoted, true},
            {"trusts these notes by", &Bettor::trust, 0, 1},
            {"bets if that promises", &Bettor::promise, 0.8, 1.2},
            {"on what pays at least", &Bettor::grossLeast, 1, 6, true},
            {"and at most", &Bettor::grossMost, 1.2, 20, true}};
  }

  // It takes long to note a game, so a learner gets the same ones again and again. He is judged by new ones, or he
  // would be praised for having learned them by heart.
  static const NotedMatch& anyMatch(Guest& guest) {
    static std::array<std::unique_ptr<NotedMatch>, 400> s_matches;
    std::size_t index = guest.world.pick(s_matches.size());
    if (!s_matches[index] || !fLearning())
      s_matches[index] = std::make_unique<NotedMatch>(guest, leagues()[index % leagues().size()].ksport);
    return *s_matches[index];
  }

  void play(Guest& guest, Total& total) const {
    const NotedMatch& match = anyMatch(guest);
    // How far a game's lead is from what the teams' strengths promise, and what the home ground is worth of that.
    const double spread = match.ksport == &KSport::ProBaseball ? 4.5 : 15, kHomeGround = 0.12;
    double lead = match.meanLead(kHome, rounds) - match.meanLead(kAway, rounds);
    double chanceNoted = 0.5 * std::erfc(-(lead / spread + kHomeGround) / std::sqrt(2));
    for (int32_t i : {0, 1}) {
      double chanceOfOdds = 1 / match.gross[i] / (1 / match.gross[0] + 1 / match.gross[1]);
      double chance = trust * (i == 0 ? chanceNoted : 1 - chanceNoted) + (1 - trust) * chanceOfOdds;
      if (chance * match.gross[i] >= promise && match.gross[i] >= grossLeast && match.gross[i] <= grossMost)
        total.add(1, match.chance[i] * match.gross[i]);
    }
  }
};

const standin::Feature feature{Returns{"Bet zone", "", &playBetZone}, Learner<Bettor>{"sports book"}};

}  // namespace betZone_cpp
}  // namespace returns
