/*
 * Reads the game state that the server pushes into plain data and works out what a seat gets back.
 * A state without dealer or time-outs is refused; other values out of range are clamped or
 * replaced, mostly with a warning, so that later code can rely on their limits. Reading goes from
 * the state down to seats, hands and cards.
 */
#include "games/blackjack/server/ServerpushGameState.h"

#include <algorithm>

#include "core/debugging/Output.h"

namespace blackjack::second {

namespace serverpushGameState_cpp {

constexpr const char* kSource = "ServerpushGameState";
// A card that lies face up counts at least 1, so 22 of them are already past 21.
constexpr std::size_t kCcardMost = 22;
constexpr int32_t kSecondsMost = 3600;
// A double holds whole numbers of this size exactly, and five times as much still fits the 64-bit
// sums of the payouts.
constexpr double kCoinsMost = 1e12;

// Both bounds are included, and a number outside them gives the first value.
template <class Enum>
Enum readEnum(const MessageBody& body, Tag tag, Enum first, Enum last) {
  int32_t value = body.getInteger(tag);
  if (value >= int32_t(first) && value <= int32_t(last)) return Enum(value);
  Output::warn(kSource, "Unknown value for enum: ", value);
  return first;
}

std::vector<MessageBody> children(const MessageBody& body, Tag tag, std::size_t cmost) {
  std::vector<MessageBody> list = body.getChildren(tag);
  if (list.size() <= cmost) return list;
  Output::warn(kSource, list.size(), " entries where there can be ", cmost);
  list.resize(cmost);
  return list;
}

double readCoins(const MessageBody& body, Tag tag) {
  return std::clamp(body.getLong(tag).toNumber(), 0., kCoinsMost);
}

DataHand readHand(const MessageBody& body) {
  DataHand hand;
  // Without the field the bet stays unset, which differs from a bet of 0; coinsReturned treats
  // both as 0.
  if (body.fHasField(Tag::kDBBet)) hand.coinBet = readCoins(body, Tag::kDBBet);
  for (const MessageBody& card : children(body, Messaging::kCustomTagCard, kCcardMost)) {
    int32_t id = card.getInteger(Tag::kDBValue);
    if (id < 0) Output::warn(kSource, "There is no card ", id);
    // Every negative code becomes -1, a card that lies face down and counts nothing.
    hand.rgid.push_back(std::max(id, -1));
  }
  return hand;
}

DataSeat readSeat(const MessageBody& body) {
  DataSeat seat{.iseat = std::clamp(body.getInteger(Tag::kDBPosition), 0, kCseat - 1),
                .userid = body.getInteger(Tag::kDBUserId)};
  // User 0 means an empty seat, which keeps its position and the defaults for the rest.
  if (!seat.userid) return seat;
  seat.kplayerstatus = readEnum(body, Messaging::kCustomTagStatus, Kplayerstatus::StandingUp, Kplayerstatus::Finished);
  seat.coinInsurance = readCoins(body, Messaging::kCustomTagInsurance);
  seat.ihand = body.getInteger(Tag::kDBActive);
  for (const MessageBody& hand : children(body, Messaging::kCustomTagHand, kChandMost)) {
    seat.hands.push_back(readHand(hand));
  }
  MessageBody actions = body.getChildByTag(Messaging::kCustomTagPossibleActions);
  for (const MessageBody& action : actions.getChildren(Messaging::kCustomTagPossible)) {
    seat.actions.push_back(readEnum(action, Tag::kDBAction, Kplayeraction::SplitYes, Kplayeraction::Stand));
  }
  return seat;
}

}  // namespace serverpushGameState_cpp

// Adds up insurance and hands. Against a dealer's natural, an insurance of 50 returns 150, and a
// lost bet of 100 adds nothing.
double DataSeat::coinsReturned(Cards cardsDealer) const {
  int64_t coins = coinsReturnedOfInsurance(int64_t(coinInsurance), cardsDealer);
  for (const DataHand& hand : hands) {
    // More than one hand means a split, so an ace with a ten then counts as plain 21 and not as a
    // blackjack.
    Khandresult khandresult = resultOf(hand.rgid, hands.size() > 1, cardsDealer);
    // The namespace is needed because the method's own name hides the function.
    coins += blackjack::coinsReturned(khandresult, int64_t(hand.coinBet.value_or(0)));
  }
  return double(coins);
}

std::optional<DataGameState> DataGameState::read(const MessageBody& msgbody) {
  using namespace serverpushGameState_cpp;
  MessageBody timeout = msgbody.getChildByTag(Messaging::kCustomTagTimeout);
  MessageBody dealer = msgbody.getChildByTag(Messaging::kCustomTagDealer);
  if (!timeout || !dealer) {
    Output::warn(kSource, "A game state without dealer or time-outs is dropped");
    return std::nullopt;
  }
  DataGameState state{.kgamestatus = readEnum(msgbody, Messaging::kCustomTagStatus, Kgamestatus::WaitingForPlayers,
                                              Kgamestatus::HandOverNormally),
                      .iseatActive = std::clamp(msgbody.getInteger(Tag::kDBActive), -1, kCseat - 1),
                      .secondsSolo = std::clamp(timeout.getInteger(Messaging::kCustomTagSolo), 0, kSecondsMost),
                      .secondsGroup = std::clamp(timeout.getInteger(Messaging::kCustomTagGroup), 0, kSecondsMost),
                      .dealer = readHand(dealer)};
  // There is a gap in the numbers of the statuses.
  if (stName(state.kgamestatus).empty()) state.kgamestatus = Kgamestatus::WaitingForPlayers;
  // Seats are stored in the order of the message, so a seat's place at the table is its iseat and
  // not its index here.
  for (const MessageBody& seat : children(msgbody, Messaging::kCustomTagSeat, kCseat)) {
    state.seats.push_back(readSeat(seat));
  }
  return state;
}

}  // namespace blackjack::second
