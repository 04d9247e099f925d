#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "gamekit/cards/model/PokerHand.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// No-limit hold'em for nine players: what client and server tell each other. README.md describes the messages.
namespace poker {
using namespace app;
using gamekit::Card;

constexpr int32_t kSeats = 9, kNobody = -1;
// The limits of a buy-in and the amount that is proposed, in big blinds.
constexpr int32_t kBlindsLeast = 20, kBlindsPreset = 100, kBlindsMost = 200;
// The house's share of each pot. It takes nothing if the hand ends before the flop.
constexpr int32_t kPercentOfHouse = 10;

struct Messages {
  static constexpr MsgTag kCustomMessageGetGameState = MsgTag::kTagMessageCustomGame1,
                          kCustomMessageHoleCards = MsgTag::kTagMessageCustomGame2,
                          kCustomMessageWatch = MsgTag::kTagMessageCustomGame3,
                          kCustomMessageBuyIn = MsgTag::kTagMessageCustomGame4,
                          kCustomMessageAct = MsgTag::kTagMessageCustomGame5,
                          kCustomMessageCashOut = MsgTag::kTagMessageCustomGame6;
  static constexpr Tag kHandId = Tag::kTagCustomGame1, kStreet = Tag::kTagCustomGame2, kButton = Tag::kTagCustomGame3,
                       kCards = Tag::kTagCustomGame4, kPot = Tag::kTagCustomGame5, kSeat = Tag::kTagCustomGame6,
                       kTurn = Tag::kTagCustomGame7, kTurnLength = Tag::kTagCustomGame8, kCall = Tag::kTagCustomGame9,
                       kLeastRaise = Tag::kTagCustomGame10, kBigBlind = Tag::kTagCustomGame11,
                       kBet = Tag::kTagCustomGame12, kInHand = Tag::kTagCustomGame13, kAward = Tag::kTagCustomGame14,
                       kHouseShare = Tag::kTagCustomGame15;
};

enum class Kstreet { Waiting, Preflop, Flop, Turn, River, Result };
// The actions that are shown at the table. Players can ask for those from Fold to Raise.
enum class Kaction { None, Fold, Check, Call, Raise, Bet, AllIn, SmallBlind, BigBlind };

using Cards = std::vector<Card>;
// Reads cards. Values that aren't a card, and duplicates, are left out.
Cards readCards(const MessageBody& msgbody, std::size_t ccardMost);
void addCards(MessageBody& msgbody, const Cards& cards);

// The key of the text for a hand of two cards or more.
std::string stkeyHandOf(const Cards& cards);
std::string stkeyOf(gamekit::Kpokerhand kind);

// The table as everybody may see it.
struct TableState {
  struct Seat {
    int32_t userid = 0;  // 0 for a free seat
    std::string name;
    int64_t stack = 0, bet = 0;
    Kaction lastAction = Kaction::None;
    bool fInHand = false;
    Cards shown;
  };
  // What a player gets of one pot.
  struct Award {
    int32_t iseat, ipot;
    int64_t amount;
  };

  // Reads a state; none if it makes no sense.
  static std::optional<TableState> fromMessage(const MessageBody& msgbody);
  void addToMessage(MessageBody& msgbody) const;

  int32_t handId = 0;
  Kstreet street = Kstreet::Waiting;
  int64_t bigBlind = 0;
  int32_t button = kNobody, turn = kNobody;
  int32_t dtickLeft = 0, dtickTurn = 0;
  // The price of a call for the player whose turn it is, and the least bet to which he may raise, or 0 if he may not.
  int64_t call = 0, leastRaise = 0;
  Cards board;
  // The pots, the main pot first, without the bets of this street; and in a result also without the house's share.
  std::vector<int64_t> pots;
  int64_t houseShare = 0;
  std::array<Seat, kSeats> seats;
  std::vector<Award> results;

  int32_t seatOf(int32_t userid) const;
  // The sum of all pots and bets.
  int64_t potTotal() const;
  // The cards that are known of a seat's hand: the board, and the cards that the seat shows.
  Cards cardsOf(int32_t iseat) const;
};

}  // namespace poker
