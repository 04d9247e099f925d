#include "standin/klondike/Klondike.h"

#include "games/solitaire/klondike/server/SreqKlondike.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace klondike_cpp {

using namespace solitaire::klondike;
using Record = KlondikeTable::Record;
using Move = KlondikeTable::Move;

// All cards that could be moved. The draw pile may be turned over as often as the player likes, so each of its cards is
// included. They are sorted, wherever the pile stands, so that a game that was tried out can be repeated.
KlondikeTable::Records cardsToMove(const KlondikeTable& table) {
  KlondikeTable::Records cards = table.undrawn();
  cards.insert(cards.end(), table.drawn().begin(), table.drawn().end());
  std::ranges::sort(cards, {}, [](Record* record) { return record->card.code(); });
  for (Record* head : table.columns()) {
    for (Record* record = head->cardBelow; record; record = record->cardBelow) {
      if (record->fFaceUp) cards.push_back(record);
    }
  }
  return cards;
}

bool fFits(const Record& target, Record moving) {
  moving.fFaceUp = true;
  return KlondikePileData::fLegalMove(target, moving);
}

// Whether a run that covers hidden cards could be moved onto this card.
bool fAwaited(const KlondikeTable& table, const Record& card) {
  return std::ranges::any_of(cardsToMove(table), [&](Record* moving) {
    return moving->cardAbove && !moving->cardAbove->fFaceUp && moving->value() + 1 == card.value() &&
           moving->card.fRed() != card.card.fRed();
  });
}

// How good a move is; 0 for one that brings nothing.
int appealOf(const KlondikeTable& table, Move move) {
  auto [target, moving] = move;
  const Record* above = moving->cardAbove;
  int lowest = Record::kKing;
  for (Record* head : table.foundations()) lowest = std::min(lowest, head->getCardBottom()->value());
  bool fToFoundation = target->pile().fSuitPile();
  if (fToFoundation && moving->value() <= lowest + 2) return 1000;
  if (above && !above->fFaceUp) return 600 + 10 * above->iPosition();
  if (fToFoundation) return 50;
  if (!above) return fAwaited(table, *moving) ? 400 : 100;
  Record freed = *above;
  freed.cardBelow = nullptr;
  auto fAwaits = [&](Record* head) { return fFits(*head->getCardBottom(), freed); };
  return !above->fPileCard() && std::ranges::any_of(table.foundations(), fAwaits) ? 200 : 0;
}

Move choose(const KlondikeTable& table, core::PRandom& random, int whim) {
  Move best;
  int appealBest = 0;
  KlondikeTable::Records targets = table.targets();
  for (Record* moving : cardsToMove(table)) {
    for (Record* target : targets) {
      if (!fFits(*target, *moving)) continue;
      int appeal = appealOf(table, {target, moving});
      if (appeal > 0) appeal += random.nextIntRange(whim);
      if (appeal > appealBest) best = {target, moving}, appealBest = appeal;
    }
  }
  return best;
}

int64_t worthOf(const KlondikeTable& table) {
  using namespace standin::klondike_rules;
  return payForCards(table.cardsFlipped()) + (table.won() ? kPayForVictory : 0);
}

// How much chance changes the choice of moves. The first seed nearly always follows `appealOf`, the last one hardly.
int whimOf(int32_t seed) {
  return 1 + 25 * (seed - 1);
}

// Finds the best seed for a player who knows the deal: he tries the game in many ways before he begins.
int32_t bestSeed(const Deal& deal) {
  int32_t seedBest = 1;
  int64_t worthBest = -1;
  for (int32_t seed = 1; seed <= 40; ++seed) {
    KlondikeTable table(deal);
    core::PRandom random(seed);
    for (int cmove = 0; cmove < 300 && !table.won(); ++cmove) {
      Move move = choose(table, random, whimOf(seed));
      if (!move) break;
      table.move(move);
    }
    if (worthOf(table) > worthBest) worthBest = worthOf(table), seedBest = seed;
  }
  return seedBest;
}

void send(Guest& guest, KlondikeTable& table, const DataMove& data, Way way) {
  for (std::size_t cdraw = 0; !table.resolve(data) && cdraw < 60; ++cdraw) {
    guest.ask(SreqTurnCardsFromDrawPile());
    table.draw();
  }
  guest.ask(SreqMoveCards(data));
  if (way == Way::Cheating) guest.ask(SreqMoveCards(data));
  table.move(table.resolve(data));
}

void play(Guest& guest, Way way, int64_t bet) {
  guest.goTo(app::KgameCorvella::SolitaireKlondike);
  KlondikeTable table(guest.ask(SreqStartGameKlondike(int32_t(bet))).deal);
  if (way == Way::Offered) {
    KlondikeTable rehearsal(guest.ask(SreqGetDeal()).deal);
    for (const DataMove& move : standin::klondike_rules::playGreedily(rehearsal)) send(guest, table, move, way);
  } else if (way != Way::Simple) {
    int32_t seed = way == Way::Foreseeing ? bestSeed(guest.ask(SreqGetDeal()).deal) : 1;
    core::PRandom random(seed);
    for (int cmove = 0; cmove < 300 && !table.won(); ++cmove) {
      Move move = choose(table, random, whimOf(seed));
      if (!move) break;
      send(guest, table, KlondikeTable::describe(move), way);
      if (way == Way::Leaving && cmove == 40 && table.cardsFlipped() < 12) return guest.loseLine();
    }
  }
  if (way == Way::Cheating) guest.ask(SreqFinishGame(true));
  guest.ask(SreqFinishGame(table.won()));
}

const standin::Feature feature{Returns{"Klondike", "", &play, 100'000}};

}  // namespace klondike_cpp
}  // namespace returns
