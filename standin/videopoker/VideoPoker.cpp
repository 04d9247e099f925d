/*
 * Plays hands of video poker and the bonus game that winning hands lead to. play() passes a
 * request on by its action: deal() takes the bet and deals five cards, draw() replaces the
 * discards and pays, startBonus() pays out a full meter. Between deal and draw the hand waits in
 * the player's Seat with an open stake set for it, so whatever ends a hand has to empty the seat
 * and close the stake. end() does this for a player who leaves.
 */
#include <algorithm>

#include "app/place_navigation/model/DefGame.h"
#include "games/videopoker/model/VideoPokerHand.h"
#include "standin/Feature.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Shoe.h"
#include "standin/videopoker/Machine.h"

namespace standin::videopoker {
namespace videoPoker_cpp {

constexpr std::string_view kPlace = "videopoker_gpu";
// A win adds 4 percent, so 25 wins fill an empty meter.
constexpr int32_t kMeterFull = 100, kMeterPerWin = 4;
// How a bonus is divided among the treats, in percent.
constexpr std::array kSharesOfTreats{10, 15, 20, 25, 30};

// A player's progress towards the next bonus game, on all machines together.
struct Meter {
  int32_t percent = 0;
  int64_t coinsBet = 0, chand = 0;
  STORED_AS("videopoker video poker meter", percent, coinsBet, chand)
};

// A hand that was dealt, until its draw.
struct Hand {
  int32_t gameid;
  const VideoPokerGameType* type;
  int32_t coinsBet, ccoin;
  Shoe shoe;
  FiveCards cards;

  const VideoPokerWinningHand& winning() const { return VideoPokerWinningHand::fromCards(*type, cards); }
  int32_t coinsWon() const { return coinsBet * winning().getPayoutFactor(*type, ccoin); }
};
struct Seat {
  std::optional<Hand> hand;
};

MessageBody detailsOf(Player& player) {
  return player.requestRoom().getChildByTag(Tag::kTagDetails);
}

// `listed` has one bit for each position, the lowest for the first card: 0b00101 lists the first
// and the third.
void writeHand(Call& call, const Hand& hand, Choice listed) {
  call.ok().addInteger(Tag::kTagGameID, hand.type->type);
  for (Card card : hand.cards) call.answer.createChild(Tag::kTagCustomGame3).addInteger(Tag::kTagValue, card.code());
  MessageBody result = call.answer.createChild(Tag::kTagResult);
  result.addInteger(Tag::kTagResult, hand.winning().result);
  result.addInteger(Tag::kTagMoney, hand.coinsWon());
  for (int i = 0; i < 5; ++i) {
    if (listed >> i & 1) result.createChild(Tag::kTagCustomGame3).addInteger(Tag::kTagValue, hand.cards[i].code());
  }
}

int32_t fillMeter(Player& player, const Hand& hand) {
  int32_t& percent = player.state<Meter>().percent;
  if (hand.winning().fWins()) percent = std::min(percent + kMeterPerWin, kMeterFull);
  return percent;
}

// Finishes the hand of a player who leaves: the cards are held that the machine suggests.
void end(Room&, Player& player) {
  // Emptying the seat first means that a second call finds no hand and pays nothing.
  std::optional<Hand> hand = std::exchange(player.state<Seat>().hand, {});
  if (!hand) return;
  Choice held = suggestedHolds(*hand->type, hand->cards);
  for (int i = 0; i < 5; ++i) {
    if (!(held >> i & 1)) hand->cards[i] = hand->shoe.draw();
  }
  fillMeter(player, *hand);
  closeStakeOfAbsent(player, hand->gameid, hand->coinsWon());
}

void deal(Call& call) {
  MessageBody details = detailsOf(call.player);
  const app::DefGame& game = *app::DefGame::fromGameid(details.getInteger(Tag::kDBGameID));
  int32_t coinBase = int32_t(app::Betsize::named(game.rgbetsize, details)->coinMin);
  int32_t coinsBet = call.request.getInteger(Tag::kTagMoney), ccoin = coinsBet / coinBase;
  const VideoPokerGameType* type = VideoPokerGameType::fromType(call.request.getInteger(Tag::kTagGameID));
  // The bet must be a whole number of coins. With a coin of 25, a bet of 75 is 3 coins, while 80
  // leaves 5 over and is refused.
  if (!type || coinsBet % coinBase || ccoin < 1 || ccoin > VideoPokerGame::kCoinsMost) {
    return call.refuse(Kserror::InvalidBet);
  }
  // An open hand is finished first, or the new one would replace it in the seat unpaid. An invalid
  // bet has returned by now and leaves that hand alone.
  end(call.room(), call.player);
  if (!call.player.bet(game.gameid, coinsBet)) return call.refuse(Kserror::InsufficientMoney);

  Hand hand{game.gameid, type, coinsBet, ccoin, Shoe(1, call.world.random(call.player, game.gameid))};
  hand.shoe.stackAsSet(call.world);
  for (Card& card : hand.cards) card = hand.shoe.draw();
  // If the stand-in ends before the draw, the player gets back at least the bet.
  setOpenStake(call.player, game.gameid, std::max(hand.coinsWon(), coinsBet));
  call.player.state<Meter>().coinsBet += coinsBet;
  ++call.player.state<Meter>().chand;
  writeHand(call, hand, suggestedHolds(*type, hand.cards));
  call.player.state<Seat>().hand = std::move(hand);
}

void draw(Call& call) {
  std::optional<Hand>& open = call.player.state<Seat>().hand;
  if (!open) return call.refuse(Kserror::Missing);
  // The draw works on a copy, so a refusal halfway leaves the dealt cards in the seat as they
  // were.
  Hand hand = *open;
  for (const MessageBody& discard : call.request.getChildren(Tag::kTagCustomGame3)) {
    auto dealt = std::ranges::find(open->cards, Card(discard.getInteger(Tag::kTagValue)));
    auto icard = dealt - open->cards.begin();
    // If the card isn't in the hand, icard is 5, and the first test keeps it from being used as an
    // index. The second refuses a card that is listed twice, as its place in the copy has a new
    // card by then.
    if (dealt == open->cards.end() || hand.cards[icard] != *dealt) return call.refuse(Kserror::NotPossible);
    hand.cards[icard] = hand.shoe.draw();
  }
  open.reset();
  closeStake(call.player, hand.gameid);
  call.player.win(hand.gameid, hand.coinsWon());
  writeHand(call, hand, winnersOf(*hand.type, hand.cards));
  call.answer.addInteger(Tag::kTagCustomGame4, fillMeter(call.player, hand));
}

// Starts a bonus game. Its treats add up to twice the mean bet since the last one.
void startBonus(Call& call) {
  if (call.player.state<Meter>().percent < kMeterFull) return call.refuse(Kserror::TooSoon);
  Meter meter = std::exchange(call.player.state<Meter>(), {});
  int32_t gameid = detailsOf(call.player).getInteger(Tag::kDBGameID);
  // A meter that the setting filled may have no hands, and max() then avoids a division by zero.
  // 3000 coins in 25 hands give 6000 / 25 = 240.
  int64_t coinsAll = 2 * meter.coinsBet / std::max<int64_t>(meter.chand, 1), coinsPaid = 0;
  Random random = call.world.random(call.player, gameid);
  auto shares = kSharesOfTreats;
  random.shuffle(shares);
  for (int32_t share : shares) {
    // Each treat is rounded down, so coinsPaid adds up what is shown instead of using coinsAll: 99
    // coins make 9, 14, 19, 24 and 29, which is 95.
    int64_t coins = coinsAll * share / 100;
    call.answer.createChild(Tag::kTagCustomGame3).addInteger(Tag::kTagMoney, int32_t(coins));
    coinsPaid += coins;
  }
  call.player.win(gameid, coinsPaid);
  call.ok();
}

void play(Call& call) {
  int32_t action = call.request.getInteger(Tag::kTagAction);
  call.answer.addInteger(Tag::kTagAction, action);
  switch (action) {
    case kActionDeal:
      return deal(call);
    case kActionExchange:
      return draw(call);
    case kActionBonusGameStart:
      return startBonus(call);
    case kActionBonusGameFinish:
      // startBonus() has already paid, so the end of the game changes nothing.
      return void(call.ok());
    default:
      return call.refuse(Kserror::NotPossible);
  }
}

const Feature feature{
    Place{.url = kPlace, .leave = &end},
    town(MsgTag::kTagMessageCustomGame1, &play).in(kPlace),
    town(MsgTag::kTagMessageCustomGame2, &play).in(kPlace),
    setting("meter", "NUMBER", "the meter of video poker's bonus game, in percent",
            [](Player& player, const Setting& value) { player.state<Meter>().percent = int32_t(value.number()); }),
};

}  // namespace videoPoker_cpp
}  // namespace standin::videopoker
