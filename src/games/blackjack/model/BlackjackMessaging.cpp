/*
 * Translates between the classic table's XML and the structs of the game. The request methods
 * write one message each, with its type, the session and a child element per value. For the other
 * direction messagesOf splits a batch, and the parse methods turn single messages into plain
 * values. No state is kept between calls. Content that doesn't fit is replaced or cut, mostly with
 * a warning, so that one odd value doesn't cost the rest of the message.
 */
#include "games/blackjack/model/BlackjackMessaging.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "gamekit/cards/model/Card.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

namespace blackjackMessaging_cpp {

constexpr const char* kSource = "BlackjackMessaging";
// The most cards that are read for a hand. With so many, any hand would be bust.
constexpr std::size_t kCcardMost = 22;

// One child element to write. The name is a view, so its text must live until write returns, as
// the literals used here do.
struct Child {
  std::string_view stName;
  TextPart value;
};

std::string write(std::string_view type, int32_t sessionID, std::initializer_list<Child> children) {
  Xml message("message");
  message.set("type", type).set("sessionID", sessionID);
  for (const Child& child : children) message.add(child.stName).setText(child.value);
  return message.write(2);
}

// NaN and infinity become 0, so callers can calculate with the result and convert it without
// checking.
double number(const Xml& element) {
  double value = HelperNumber::parse(element.text());
  return std::isfinite(value) ? value : 0;
}

}  // namespace blackjackMessaging_cpp

std::string BlackjackMessaging::requestTableInformation(int32_t sessionID, std::string_view tableID) {
  return blackjackMessaging_cpp::write(TABLE, sessionID, {{"tableID", tableID}});
}

// The name is sent twice, as playerName and as clientStatus.
std::string BlackjackMessaging::playerBuyIn(std::string_view playerName, std::string_view tableID, int32_t sessionID,
                                            int32_t seat) {
  return blackjackMessaging_cpp::write(
      "buyin", sessionID,
      {{"tableID", tableID}, {"playerName", playerName}, {"seat", seat}, {"clientStatus", playerName}});
}

// All five values are written whatever the player chose, so a choice shows in the values and not
// in which elements are there.
std::string BlackjackMessaging::sendPlayerAction(int32_t sessionID, std::string_view tableID,
                                                 const Decision& decision) {
  return blackjackMessaging_cpp::write(PLAYER_ACTION, sessionID,
                                       {{"tableID", tableID},
                                        {"bet", decision.bet},
                                        {"stand", decision.stand},
                                        {"hit", decision.hit},
                                        {"insurance", decision.insurance},
                                        {"split", decision.split}});
}

std::string BlackjackMessaging::reBuyIn(int32_t sessionID, std::string_view tableID) {
  return blackjackMessaging_cpp::write("rebuyin", sessionID, {{"tableID", tableID}});
}

std::string BlackjackMessaging::sendPlayerTimeout(int32_t sessionID, std::string_view tableID) {
  return blackjackMessaging_cpp::write("timeout", sessionID, {{"tableID", tableID}});
}

std::vector<Xml> BlackjackMessaging::messagesOf(std::string_view stBatch) {
  // An empty batch is no error, and returns before the parser could cause a warning.
  if (stBatch.empty()) return {};
  std::vector<Xml> messages;
  try {
    // Assigned only once the whole batch has been read, so a broken one yields no messages at all
    // rather than the first few.
    messages = Xml::parse(stBatch).children("message");
  } catch (const Error& error) {
    Output::warn(blackjackMessaging_cpp::kSource, "A batch can't be read: ", error.what());
  }
  // Moves the players' actions to the front. Status, action A, result, action B become A, B,
  // status, result. The partition must be stable, because VisitClassic depends on the order in
  // which stakes, results and new rounds follow each other.
  std::ranges::stable_partition(messages,
                                [](const Xml& message) { return message.attribute("type") == PLAYER_ACTION; });
  return messages;
}

int32_t BlackjackMessaging::integer(const Xml& element) {
  // Read as a double first, so that a number beyond 32 bits still reaches wrapToInt as a number.
  return HelperNumber::wrapToInt(blackjackMessaging_cpp::number(element));
}

bool BlackjackMessaging::flag(const Xml& element) {
  std::string st = element.text();
  // Other text counts as true, such as "1", "true" or "yes"; empty text is false.
  return !st.empty() && st != "0" && st != "false" && st != "no";
}

std::vector<int32_t> BlackjackMessaging::integers(const Xml& parent, std::string_view stName) {
  std::vector<int32_t> values;
  for (const Xml& child : parent.children(stName)) values.push_back(integer(child));
  return values;
}

std::vector<int32_t> BlackjackMessaging::parseCards(const Xml& parent) {
  using namespace blackjackMessaging_cpp;
  std::vector<int32_t> cards = integers(parent, "card");
  // The minimum keeps this from ever lengthening the hand: 30 cards become 22, while 5 stay 5.
  cards.resize(std::min(cards.size(), kCcardMost));
  for (int32_t& card : cards) {
    // A face-down card is a proper value though it isn't a known card, so it is tested apart and
    // causes no warning.
    if (card == Card::kFaceDown || Card(card).fKnown()) continue;
    Output::warn(kSource, "There is no card ", card);
    // Replaced rather than removed, so the hand keeps its number of cards and their order.
    card = Card::kFaceDown;
  }
  return cards;
}

std::vector<Hand> BlackjackMessaging::parseHands(const Xml& parent) {
  std::vector<Hand> hands;
  for (const Xml& hand : parent.children("hand")) {
    // The hands read so far are kept, and the rest is dropped with a single warning.
    if (hands.size() == kChandMost) {
      Output::warn(blackjackMessaging_cpp::kSource, "A seat has more than ", kChandMost, " hands");
      break;
    }
    hands.push_back(
        {integer(hand["handID"]), parseCards(hand), integer(hand["handValue"]), integer(hand["doubleBet"])});
  }
  return hands;
}

PlayerData BlackjackMessaging::parsePlayerStatusMessage(const Xml& message) {
  Xml currency = message["currency"];
  // Bet and insurance are raised to at least 0, so a negative number can't pass as a stake. The
  // bankroll stays a double and isn't wrapped to 32 bits. The hands lie within the currency
  // element, not directly in the message.
  PlayerData data{.playerID = integer(message["playerID"]),
                  .playerName = message["playerName"].text(),
                  .seat = integer(message["seat"]),
                  .bankroll = blackjackMessaging_cpp::number(currency["bankroll"]),
                  .totalBet = std::max(0, integer(currency["totalBet"])),
                  .insurance = std::max(0, integer(currency["insurance"])),
                  .clientStatus = message["clientInfo"].text(),
                  .gameStatus = integer(message["gameStatus"]),
                  .hands = parseHands(currency["hands"])};
  // Seats count from 1 to kCseat, which is six, so a 7 becomes -1. The player's other data is
  // still used. The dealer is exempt, as he has none of these seats.
  if (data.playerID != kDealerId && (data.seat < 1 || data.seat > kCseat)) {
    Output::warn(blackjackMessaging_cpp::kSource, "There is no seat ", data.seat);
    data.seat = -1;
  }
  return data;
}

// The values stay integers instead of flags, because BlackjackStatus::label compares them with 1
// and prints the amount of a bet.
BlackjackStatus BlackjackMessaging::parsePlayerActionMessage(const Xml& message) {
  return {.playerID = message.whole("senderID"),
          .playerBet = integer(message["bet"]),
          .playerStand = integer(message["stand"]),
          .playerHit = integer(message["hit"]),
          .playerInsurance = integer(message["insurance"]),
          .playerSplit = integer(message["split"]),
          .playerAllIn = integer(message["allin"])};
}

ValidTurns BlackjackMessaging::parseValidTurnsMessage(const Xml& message) {
  // The element for canBet is called canAnte; the limits are taken as they come, without a check
  // that the minimum is below the maximum.
  return {.canBet = flag(message["canAnte"]),
          .canDouble = flag(message["canDouble"]),
          .minBetAmount = integer(message["minBet"]),
          .maxBetAmount = integer(message["maxBet"]),
          .canBuyInsurance = flag(message["canBuyInsurance"]),
          .minInsuranceBet = integer(message["minInsurance"]),
          .maxInsuranceBet = integer(message["maxInsurance"]),
          .canSplit = flag(message["canSplit"])};
}

AutoTurnInfo BlackjackMessaging::parseAutoTurnInfo(const Xml& message) {
  // The message has the same elements as one about valid turns, with canHit added. The first value
  // fills the base struct.
  return {parseValidTurnsMessage(message), flag(message["canHit"])};
}

Showdown BlackjackMessaging::parseShowdownMessage(const Xml& message) {
  // Here the hands are direct children of the message, unlike in a player's status. The limits on
  // hands and cards apply in the same way.
  return {integer(message["playerID"]), parseHands(message)};
}

BlackjackResultItem BlackjackMessaging::parseResultMessage(const Xml& message) {
  // The total is net and may be below 0, so it isn't raised to 0 as the bets of a status are.
  BlackjackResultItem result{.playerID = integer(message["playerID"]),
                             .playerTake = integer(message["totalWinnings"]),
                             .insurance = integer(message["insuranceBet"]),
                             .wonInsurance = flag(message["wonInsurance"])};
  // The entries follow the order of the message. Without any hand the list stays empty, and the
  // total above still holds.
  for (const Xml& hand : message.children("hand")) {
    result.handResults.push_back({.resultMessageToPlayer = hand["resultMessage"].text(),
                                  .winnings = integer(hand["handWinAmount"]),
                                  .handValue = integer(hand["handValue"]),
                                  .initialBet = integer(hand["initialBet"]),
                                  .doubleDownBet = integer(hand["doubleDownBet"]),
                                  .didBust = flag(hand["didBust"]),
                                  .wonBlackjack = flag(hand["wonBlackjack"])});
  }
  return result;
}

}  // namespace blackjack::classic
