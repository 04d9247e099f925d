#include "games/poker/model/TableState.h"

#include <algorithm>
#include <numeric>

#include "core/data_structures/Long.h"

namespace poker {
namespace tableState_cpp {

constexpr int64_t kAmountMost = int64_t(1) << 50;

int64_t readAmount(const MessageBody& body, Tag tag) {
  return std::clamp<int64_t>(body.getLong(tag).toInt64(), 0, kAmountMost);
}

void addAmount(MessageBody body, Tag tag, int64_t amount) {
  body.addLong(tag, Long::fromInt64(amount));
}

int32_t readSeat(const MessageBody& body, Tag tag) {
  int32_t iseat = body.getInteger(tag);
  return iseat >= 0 && iseat < kSeats ? iseat : kNobody;
}

}  // namespace tableState_cpp

Cards readCards(const MessageBody& msgbody, std::size_t ccardMost) {
  Cards cards;
  for (char code : msgbody.getByteArray(Messages::kCards)) {
    Card card(code);
    if (card.fKnown() && cards.size() < ccardMost && !std::ranges::count(cards, card)) cards.push_back(card);
  }
  return cards;
}

void addCards(MessageBody& msgbody, const Cards& cards) {
  std::string codes;
  for (Card card : cards) codes += char(card.code());
  msgbody.addByteArray(Messages::kCards, codes);
}

std::string stkeyOf(gamekit::Kpokerhand kind) {
  constexpr const char* kNames[] = {"high_card", "one_pair",   "two_pair",       "three_of_a_kind", "straight",
                                    "flush",     "full_house", "four_of_a_kind", "straight_flush"};
  return std::string("qy.poker_gpu.") + kNames[int(kind)];
}

std::string stkeyHandOf(const Cards& cards) {
  using gamekit::Kpokerhand;
  if (cards.size() >= 5) return stkeyOf(gamekit::PokerValue(cards).kind());
  return stkeyOf(cards[0].rank() == cards[1].rank() ? Kpokerhand::Pair : Kpokerhand::HighCard);
}

std::optional<TableState> TableState::fromMessage(const MessageBody& msgbody) {
  using namespace tableState_cpp;
  TableState read{.handId = msgbody.getInteger(Messages::kHandId),
                  .street = Kstreet(msgbody.getInteger(Messages::kStreet)),
                  .bigBlind = readAmount(msgbody, Messages::kBigBlind),
                  .button = readSeat(msgbody, Messages::kButton),
                  .turn = readSeat(msgbody, Messages::kTurn),
                  .dtickLeft = msgbody.getInteger(Tag::kTagTime),
                  .dtickTurn = msgbody.getInteger(Messages::kTurnLength),
                  .call = readAmount(msgbody, Messages::kCall),
                  .leastRaise = readAmount(msgbody, Messages::kLeastRaise),
                  .board = readCards(msgbody, 5),
                  .houseShare = readAmount(msgbody, Messages::kHouseShare)};
  for (const MessageBody& body : msgbody.getChildren(Messages::kPot)) {
    read.pots.push_back(readAmount(body, Tag::kTagMoney));
  }
  Cards seen = read.board;
  for (const MessageBody& body : msgbody.getChildren(Messages::kSeat)) {
    int32_t iseat = readSeat(body, Tag::kTagSlot);
    auto action = Kaction(body.getInteger(Tag::kTagAction));
    if (iseat == kNobody || action < Kaction::None || action > Kaction::BigBlind) return std::nullopt;
    read.seats[iseat] = {body.getInteger(Tag::kTagUser),
                         body.getString(Tag::kTagName),
                         readAmount(body, Tag::kTagMoney),
                         readAmount(body, Messages::kBet),
                         action,
                         body.getBoolean(Messages::kInHand),
                         readCards(body, 2)};
    if (read.seats[iseat].shown.size() == 1) return std::nullopt;
    for (Card card : read.seats[iseat].shown) {
      if (std::ranges::count(seen, card)) return std::nullopt;
      seen.push_back(card);
    }
  }
  for (const MessageBody& body : msgbody.getChildren(Messages::kAward)) {
    Award award{readSeat(body, Tag::kTagSlot), body.getInteger(Messages::kPot), readAmount(body, Tag::kTagMoney)};
    if (award.iseat == kNobody || award.ipot < 0 || award.ipot >= std::ssize(read.pots)) return std::nullopt;
    read.results.push_back(award);
  }
  bool fSound = read.street >= Kstreet::Waiting && read.street <= Kstreet::Result && read.bigBlind > 0 &&
                read.pots.size() <= kSeats && read.results.size() <= kSeats * kSeats;
  return fSound ? std::optional(read) : std::nullopt;
}

void TableState::addToMessage(MessageBody& msgbody) const {
  using tableState_cpp::addAmount;
  msgbody.addInteger(Messages::kHandId, handId);
  msgbody.addInteger(Messages::kStreet, int32_t(street));
  addAmount(msgbody, Messages::kBigBlind, bigBlind);
  msgbody.addInteger(Messages::kButton, button);
  msgbody.addInteger(Messages::kTurn, turn);
  msgbody.addInteger(Tag::kTagTime, dtickLeft);
  msgbody.addInteger(Messages::kTurnLength, dtickTurn);
  addAmount(msgbody, Messages::kCall, call);
  addAmount(msgbody, Messages::kLeastRaise, leastRaise);
  addCards(msgbody, board);
  addAmount(msgbody, Messages::kHouseShare, houseShare);
  for (int64_t pot : pots) addAmount(msgbody.createChild(Messages::kPot), Tag::kTagMoney, pot);
  for (int32_t iseat = 0; const Seat& seat : seats) {
    MessageBody body = msgbody.createChild(Messages::kSeat);
    body.addInteger(Tag::kTagSlot, iseat++);
    body.addInteger(Tag::kTagUser, seat.userid);
    body.addString(Tag::kTagName, seat.name);
    addAmount(body, Tag::kTagMoney, seat.stack);
    addAmount(body, Messages::kBet, seat.bet);
    body.addInteger(Tag::kTagAction, int32_t(seat.lastAction));
    body.addBoolean(Messages::kInHand, seat.fInHand);
    addCards(body, seat.shown);
  }
  for (const Award& award : results) {
    MessageBody body = msgbody.createChild(Messages::kAward);
    body.addInteger(Tag::kTagSlot, award.iseat);
    body.addInteger(Messages::kPot, award.ipot);
    addAmount(body, Tag::kTagMoney, award.amount);
  }
}

int32_t TableState::seatOf(int32_t userid) const {
  auto found = std::ranges::find(seats, userid, &Seat::userid);
  return found == seats.end() ? kNobody : int32_t(found - seats.begin());
}

int64_t TableState::potTotal() const {
  int64_t total = std::accumulate(pots.begin(), pots.end(), int64_t(0));
  for (const Seat& seat : seats) total += seat.bet;
  return total;
}

Cards TableState::cardsOf(int32_t iseat) const {
  Cards cards = seats[iseat].shown;
  cards.insert(cards.end(), board.begin(), board.end());
  return cards;
}

}  // namespace poker
