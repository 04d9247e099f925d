/*
 * Turns the server's answers into five cards with a result, and the player's choice back into a
 * request. An answer is read in a fixed order: first the cards, then the result, whose listed
 * cards are looked up among them by value, and last the holds for deuces wild, which need both.
 * Reading reports no failure itself; a hand that can't be played shows up in `fSound`.
 */
#include "games/videopoker/model/VideoPokerHand.h"

#include <algorithm>

#include "games/videopoker/model/VideoPokerWinningHand.h"
#include "server/gameserver/messages/Tag.h"

namespace videopoker {
namespace videoPokerHand_cpp {

bool fDeuce(const VideoPokerCard& card) {
  return card.value.fKnown() && card.value.rank() == gamekit::Krank::Two;
}

// Holds the deuces. Other cards are only held if they improve the hand.
void holdDeuces(VideoPokerHand& hand) {
  using Winning = VideoPokerWinningHand;
  const Winning* dealt = &Winning::fromResult(VideoPokerGameType::kDeucesWild, hand.result);
  auto cdeuce = std::ranges::count_if(hand.cards, &fDeuce);
  // Three deuces make four of a kind with any other card, and two make three of a kind, so the
  // card beside them adds nothing and is let go. Two deuces with a pair are also four of a kind,
  // but there a suggested pair stays held.
  bool fAlone = (dealt == &Winning::kFourOfKind && cdeuce == 3) || (dealt == &Winning::kThreeOfKind && cdeuce == 2);
  for (VideoPokerCard& card : hand.cards) card.fHolding = fDeuce(card) || (card.fHolding && !fAlone);
}

}  // namespace videoPokerHand_cpp

VideoPokerHand VideoPokerHand::readFromMessage(const MessageBody& msgbody) {
  VideoPokerHand hand;
  int32_t action = msgbody.getInteger(Tag::kTagAction);
  std::vector<MessageBody> cards = msgbody.getChildren(Tag::kTagCustomGame3);
  // Any other count gives the empty hand, whose five equal cards fail `fSound`.
  if (cards.size() != kCards) return hand;
  for (int i = 0; i < kCards; ++i) hand.cards[i].value = gamekit::Card(cards[i].getInteger(Tag::kTagValue));

  if (MessageBody result = msgbody.getChildByTag(Tag::kTagResult)) {
    hand.result = result.getInteger(Tag::kTagResult);
    hand.chipsWon = result.getInteger(Tag::kTagMoney);
    for (const MessageBody& listed : result.getChildren()) {
      VideoPokerCard* card = hand.getCardByValue(gamekit::Card(listed.getInteger(Tag::kTagValue)));
      if (card) *card = {card->value, action == kActionDeal, action == kActionExchange};
    }
  }
  if (action == kActionDeal && msgbody.getInteger(Tag::kTagGameID) == VideoPokerGameType::kDeucesWild.type) {
    videoPokerHand_cpp::holdDeuces(hand);
  }
  return hand;
}

void VideoPokerHand::addToMessage(MessageBody& msgbody) const {
  for (const VideoPokerCard& card : cards) {
    if (!card.fHolding) msgbody.createChild(Tag::kTagCustomGame3).addInteger(Tag::kTagValue, card.value.code());
  }
}

bool VideoPokerHand::fSound() const {
  // Each card finds itself too, so a count of 1 means that no other card equals it.
  return chipsWon >= 0 && std::ranges::all_of(cards, [&](const VideoPokerCard& card) {
           return card.value.fKnown() && std::ranges::count(cards, card.value, &VideoPokerCard::value) == 1;
         });
}

VideoPokerCard* VideoPokerHand::getCardByValue(gamekit::Card value) {
  auto found = std::ranges::find(cards, value, &VideoPokerCard::value);
  return found == cards.end() ? nullptr : &*found;
}

}  // namespace videopoker
