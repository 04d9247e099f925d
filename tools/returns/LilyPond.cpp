/*
 * Plays a solitaire on the server, level by level, and keeps a local `Sketch` of the board in step
 * with it. For each move `play` marks the free cards as seen; then, unless the first fitting card
 * is simply taken, `bestMove` tries the possible moves on copies of the sketch and finishes those
 * games at random. The chosen move goes both to the server and into the sketch, which decides what
 * fits and when the game is over.
 */
#include <algorithm>

#include "games/solitaire/lilypond/server/SreqLilypond.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace lilyPond_cpp {

using namespace solitaire::lilypond;

// A compact copy of a board, with which thousands of games can be tried out.
struct Sketch {
  explicit Sketch(const DataBoard& board) {
    const CardDatas& cards = board.layout.rgCardData;
    for (std::size_t i = 0; i < cards.size(); ++i) {
      uint64_t covers = 0;
      for (std::size_t j = 0; j < cards.size(); ++j) {
        if (cards[j].z > cards[i].z && cards[i].fOverlaps(cards[j])) covers |= uint64_t(1) << j;
      }
      coversOf.push_back(covers);
      ranks.push_back(int(cards[i].card.rank()));
      // Counted by cards taken, not by card: `take` pays `coins[0]` for the first one, whichever
      // it is.
      coins.push_back(board.layout.rgcoinWinnings[i]);
    }
    // Bit i stands for card i, so three cards give binary 111. There must be fewer than 64, as a
    // shift by 64 is undefined.
    left = (uint64_t(1) << cards.size()) - 1;
    for (const CardDataLilypond& card : board.drawPile) pile.push_back(int(card.card.rank()));
    // The next card has to be at the back, where `turn` pops it. The first is opened at once.
    std::ranges::reverse(pile);
    turn();
    coinsClear = board.layout.clearBonus;
  }

  bool fFree(int icard) const { return left >> icard & 1 && !(coversOf[icard] & left); }
  bool fFits(int icard) const {
    // Ranks form a circle: king and ace are 12 apart and fit like neighbours.
    int distance = std::abs(ranks[icard] - open);
    return fFree(icard) && (distance == 1 || distance == 12);
  }
  std::vector<int> moves() const {
    std::vector<int> moves;
    for (int i = 0; i < int(ranks.size()); ++i) {
      if (fFits(i)) moves.push_back(i);
    }
    return moves;
  }
  void take(int icard) {
    open = ranks[icard];
    left &= ~(uint64_t(1) << icard);
    won += coins[ctaken++];
    if (!left) won += coinsClear + coinsPerCardLeft * int64_t(pile.size());
  }
  bool turn() {
    if (pile.empty()) return false;
    open = pile.back();
    pile.pop_back();
    return true;
  }
  // Plays to the end at random: takes any card that fits, or else turns a new one.
  int64_t playAnyhow(core::PRandom& random) {
    while (left) {
      std::vector<int> fits = moves();
      if (!fits.empty()) {
        take(fits[random.nextIntRange(int32_t(fits.size()))]);
      } else if (!turn()) {
        break;
      }
    }
    return won;
  }

  std::vector<uint64_t> coversOf;
  std::vector<int> ranks, pile;
  std::vector<int64_t> coins;
  uint64_t left = 0;
  int64_t coinsClear = 0, coinsPerCardLeft = 0, won = 0;
  int open = 0, ctaken = 0;
};

// Replaces the cards that the player hasn't seen by a random guess.
Sketch guessed(Sketch sketch, uint64_t seen, core::PRandom& random) {
  // These point into the function's own copy. Swapping through them mixes the hidden ranks of
  // board and pile, so a guess holds exactly the cards that are still unknown.
  std::vector<int*> hidden;
  for (std::size_t i = 0; i < sketch.ranks.size(); ++i) {
    if (!(seen >> i & 1)) hidden.push_back(&sketch.ranks[i]);
  }
  for (int& rank : sketch.pile) hidden.push_back(&rank);
  for (auto count = int32_t(hidden.size()); count > 1; --count)
    std::swap(*hidden[count - 1], *hidden[random.nextIntRange(count)]);
  return sketch;
}

// The best card to take; -1 to turn a new one.
int bestMove(const Sketch& sketch, uint64_t seen, bool fKnowsAll, core::PRandom& random) {
  std::vector<int> moves = sketch.moves();
  if (moves.empty()) return -1;
  if (!sketch.pile.empty()) moves.push_back(-1);
  std::vector<int64_t> sums(moves.size());
  for (int i = 0; i < 15; ++i) {
    // All moves are tried on the same guess, so that none gains from a luckier deal.
    Sketch guess = fKnowsAll ? sketch : guessed(sketch, seen, random);
    for (std::size_t imove = 0; imove < moves.size(); ++imove) {
      Sketch trial = guess;
      moves[imove] < 0 ? void(trial.turn()) : trial.take(moves[imove]);
      sums[imove] += trial.playAnyhow(random);
    }
  }
  // On a tie the first one wins, so a card goes before turning, which is last.
  return moves[std::ranges::max_element(sums) - sums.begin()];
}

void play(Guest& guest, Way way, int64_t idLevel) {
  constexpr int32_t kBet = 100'000;
  if (guest.player.room()->place != app::KgameCorvella::SolitaireLilypond.defPlace->url) guest.world.set("levels=18");
  guest.goTo(app::KgameCorvella::SolitaireLilypond);
  auto idMap = int32_t(1 + (idLevel - 1) / kLevelsPerMap);
  SretvalGetLayout dealt = guest.ask(SreqGetLayout(KactionLayout::kActionFromMap, kBet, idMap, int32_t(idLevel)));
  if (way == Way::Simple) return;  // the next game ends this one
  Sketch sketch(dealt.board);
  sketch.coinsPerCardLeft = dealt.deckBonus;
  // Seeded from the deal, so the same deal is played the same way again.
  core::PRandom random(sketch.open * 100 + sketch.ranks[0] + 1);
  uint64_t seen = 0;
  while (sketch.left) {
    // Bits are only added: a card that has been taken remains known, and `guessed` leaves its rank
    // alone.
    for (int i = 0; i < int(sketch.ranks.size()); ++i) seen |= uint64_t(sketch.fFree(i)) << i;
    std::vector<int> moves = sketch.moves();
    int icard = way != Way::Offered ? bestMove(sketch, seen, way == Way::Foreseeing, random)
                : moves.empty()     ? -1
                                    : moves[0];
    if (icard < 0) {
      guest.ask(SreqTurnCard());
      if (!sketch.turn()) return;
    } else {
      SreqMatchCard sreq(dealt.board.layout.rgCardData[icard].cardName);
      guest.ask(sreq);
      if (way == Way::Cheating) guest.ask(sreq);
      sketch.take(icard);
    }
    // Half the bet is 50,000 coins.
    if (way == Way::Leaving && sketch.pile.size() == 5 && sketch.won < kBet / 2) return guest.loseLine();
  }
}

// One row for each level, whose number reaches `play` in place of a bet; the stake is fixed there.
struct Levels {
  void add() const {
    for (int32_t idLevel = 1; idLevel <= kLevels; ++idLevel)
      Returns{"Lily pond", base::text("level ", idLevel), &play, idLevel}.add();
  }
};
const standin::Feature feature{Levels()};

}  // namespace lilyPond_cpp
}  // namespace returns
