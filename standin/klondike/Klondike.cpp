// Klondike: the deal, and the pay for each card that is turned and for a victory.

#include "standin/klondike/Klondike.h"

#include <algorithm>

#include "core/helpers/HelperString.h"
#include "games/solitaire/klondike/model/Wire.h"
#include "games/solitaire/model/Bets.h"
#include "standin/Feature.h"
#include "standin/tables/OpenStakes.h"

namespace standin {

namespace klondike_cpp {

using namespace solitaire::klondike;
using namespace klondike_rules;

constexpr int32_t kGameid = 458;
constexpr std::string_view kPlace = "solitaire_klondike_gpu";

struct Game {
  int64_t bet = 0;
  std::unique_ptr<KlondikeTable> table;
  Deal deal;
};

KlondikeTable::Move greedyMove(const KlondikeTable& table) {
  for (CardDataKlondike* head : table.columns()) {
    CardDataKlondike* record = head->getCardBottom();
    while (record->cardAbove && record->cardAbove->fFaceUp) record = record->cardAbove;
    CardDataKlondike* target = record == head ? nullptr : table.getDestination(record);
    if (target) return {target, record};
  }
  return table.getHint();
}

Deal dealOf(Player& player) {
  std::array deck = Card::deck();
  Random random = player.world.random(player, kGameid);
  random.shuffle(deck);
  return {deck.begin(), deck.end()};
}

// A deal that is easy to win. From right to left, each column can go straight to the foundations. The first drawn card
// fits on the third column's.
Deal easyDeal() {
  Deal deal;
  for (std::string_view st : HelperString::split("Ks Qs Js 10s 9s 8s 4c 3c 2c Ac 5d 4d 3d 2d Ad 6h 5h 4h 3h 2h Ah "
                                                 "7s 6s 5s 4s 3s 2s As",
                                                 ' '))
    deal.push_back(Card::parse(st));
  Card drawnFirst = Card::parse("7h");
  for (Card card : Card::deck()) {
    if (!std::ranges::count(deal, card) && card != drawnFirst) deal.push_back(card);
  }
  deal.push_back(drawnFirst);
  return deal;
}

// What a player gets who leaves a game: it is played to its end as a simple player would, and a won one pays for its
// victory.
int64_t coinsOfRest(Game& game) {
  int32_t cturned = game.table->cardsFlipped();
  playGreedily(*game.table);
  int64_t hundredths = payForCards(game.table->cardsFlipped()) - payForCards(cturned);
  return game.bet * (hundredths + (game.table->won() ? kPayForVictory : 0)) / 100;
}

void end(Player& player) {
  Game game = std::exchange(player.state<Game>(), {});
  if (game.table) closeStakeOfAbsent(player, kGameid, coinsOfRest(game));
}

void start(Call& call) {
  int64_t bet = call.request.getLong(Tag::kDBBet).toInt64();
  if (!std::ranges::count(solitaire::BET_AMOUNTS, bet)) return call.refuse(Kserror::InvalidBet);
  end(call.player);
  if (!openStake(call.player, kGameid, bet)) return call.refuse(Kserror::InsufficientMoney);
  bool fScripted = call.world.takeSetting("next", "scripted");
  Deal deal = fScripted || call.world.takeSetting("next", "easy") ? easyDeal() : dealOf(call.player);
  call.player.state<Game>() = {bet, std::make_unique<KlondikeTable>(deal), deal};
  writeDeal(call.ok(), deal);
  if (!fScripted) return;
  KlondikeTable rehearsal(deal);
  for (const DataMove& move : playGreedily(rehearsal)) writeMove(call.answer.createChild(Tag::kTagMoving), move);
}

void dealAgain(Call& call) {
  const Game& game = call.player.state<Game>();
  if (!game.table) return call.refuse(Kserror::InvalidState);
  writeDeal(call.ok(), game.deal);
}

void pay(Call& call, int64_t hundredths) {
  int64_t coins = call.player.state<Game>().bet * hundredths / 100;
  if (coins) winFromStake(call.player, kGameid, coins);
  call.ok().addLong(Tag::kDBWin, Long::fromInt64(coins));
}

void draw(Call& call) {
  KlondikeTable* table = call.player.state<Game>().table.get();
  if (!table) return call.refuse(Kserror::InvalidState);
  table->draw();
  pay(call, 0);
}

void move(Call& call) {
  KlondikeTable* table = call.player.state<Game>().table.get();
  if (!table) return call.refuse(Kserror::InvalidState);
  KlondikeTable::Move move = table->resolve(readMove(call.request));
  if (!move) return call.refuse(Kserror::NotPossible);
  int64_t hundredths = -payForCards(table->cardsFlipped());
  table->move(move);
  pay(call, hundredths + payForCards(table->cardsFlipped()));
}

// Ends a game. The moves of the automatic finish aren't reported, so a game counts as won when all cards have been
// turned.
void finish(Call& call) {
  Game& game = call.player.state<Game>();
  bool fVictory = call.request.getBoolean(Tag::kTagResult);
  if (!game.table || (fVictory && !game.table->won())) return call.refuse(Kserror::InvalidState);
  int64_t coins = coinsOfRest(game);
  game = {};
  closeStake(call.player, kGameid);
  call.player.win(kGameid, coins);
  call.ok().addLong(Tag::kDBWin, Long::fromInt64(coins));
}

void leave(Room&, Player& player) {
  end(player);
}

const Feature feature{
    town(MsgTagKlondike::StartGame, &start).in(kPlace),
    town(MsgTagKlondike::GetDeal, &dealAgain).in(kPlace),
    town(MsgTagKlondike::TurnCards, &draw).in(kPlace),
    town(MsgTagKlondike::MoveCards, &move).in(kPlace),
    town(MsgTagKlondike::FinishGame, &finish).in(kPlace),
    Place{.url = kPlace, .leave = &leave},
    setting("next", "easy|scripted", "Klondike's next deal is a known one; with scripted it plays itself"),
};

}  // namespace klondike_cpp

std::vector<solitaire::klondike::DataMove> klondike_rules::playGreedily(solitaire::klondike::KlondikeTable& table) {
  std::vector<solitaire::klondike::DataMove> moves;
  for (std::size_t cdraw = 0; !table.won() && cdraw <= table.undrawn().size() + table.drawn().size();) {
    if (auto move = klondike_cpp::greedyMove(table)) {
      moves.push_back(table.describe(move));
      table.move(move);
      cdraw = 0;
    } else {
      table.draw();
      ++cdraw;
    }
  }
  return moves;
}

}  // namespace standin
