/*
 * Writes a board into a message and reads it back. Both directions use the same tags, so a field
 * has to be changed in both. Reading also establishes what the rest of the game relies on:
 * distinct cards within reach, sorted from the bottom up, amounts within limits and a draw pile
 * that isn't empty. A board that breaks these rules throws, while an unknown power-up is merely
 * dropped.
 */
#include "games/solitaire/lilypond/model/Wire.h"

#include <algorithm>

#include "base/Error.h"
#include "games/solitaire/lilypond/model/KmapData.h"
#include "games/solitaire/model/Bets.h"
#include "server/gameserver/messages/Tag.h"

namespace solitaire::lilypond {
namespace wire_cpp {

// kTagPowerup has two roles: it marks a child for each power-up that the player has, and the
// number inside such a child or a card's.
constexpr Tag kTagBoardCard = Tag::kTagBoard, kTagPileCard = Tag::kTagCard, kTagWinnings = Tag::kDBPrize,
              kTagPowerup = Tag::kDBPowerID, kTagClearBonus = Tag::kTagBonus;
// The area for the middles of cards, in units of the layout. There they can all be reached.
constexpr Rect kPond{-60, 0, 880, 460};
// Limits the draw pile. The board's cards need no such limit, since no two may be the same.
constexpr std::size_t kCardsMost = 100;

// Reads a power-up. An unknown one gives none.
Ksolitairepowerup readPowerup(const MessageBody& body) {
  auto kpowerup = Ksolitairepowerup(body.getInteger(kTagPowerup));
  // Undo isn't dealt, so it becomes none here too.
  return std::ranges::count(kPowerupsDealt, kpowerup) ? kpowerup : Ksolitairepowerup::none;
}

CardDatas readBoardCards(const MessageBody& body) {
  CardDatas cards;
  for (const MessageBody& child : body.getChildren(kTagBoardCard)) {
    CardDataLilypond card{.card = Card(child.getInteger(Tag::kDBValue)),
                          .cardName = child.getString(Tag::kDBName),
                          .x = child.getInteger(Tag::kDBX),
                          .y = child.getInteger(Tag::kDBY),
                          .z = child.getInteger(Tag::kDBZ),
                          .rotation = child.getInteger(Tag::kTagFacing),
                          .powerUp = readPowerup(child)};
    // A board card needs a known rank, since only the open card may be wild. The middle is tested
    // rather than x and y, which are a corner that may lie elsewhere once the card is turned.
    if (card.fWild() || !kPond.contains(card.center())) throw Error(card.cardName, " can't lie on the board");
    // Names must differ because getCardByName() and removeCard() take the first match. Comparing
    // with the cards read so far covers each pair once.
    for (const CardDataLilypond& other : cards) {
      if (other.cardName == card.cardName || other.card == card.card) throw Error(card.cardName, " is there twice");
    }
    cards.push_back(card);
  }
  // Restores the order that rgCardData promises, whatever the order in the message. Cards of equal
  // height keep theirs.
  std::ranges::stable_sort(cards, {}, &CardDataLilypond::z);
  return cards;
}

}  // namespace wire_cpp

// Accepts 0 up to and including kCoinsMost. The board's amounts pass through here, as do the deck
// bonus and the refund in the server's answers.
int64_t readCoins(const MessageBody& body, Tag tag) {
  int64_t coins = body.getLong(tag).toInt64();
  if (coins < 0 || coins > kCoinsMost) throw Error("No board pays ", coins);
  return coins;
}

DataBoard DataBoard::read(const MessageBody& body) {
  using namespace wire_cpp;
  DataBoard board{{.id = body.getInteger(Tag::kDBID),
                   .rgCardData = readBoardCards(body),
                   .clearBonus = readCoins(body, kTagClearBonus)}};
  // The order counts: the front amount is due for the next card removed.
  for (const MessageBody& child : body.getChildren(kTagWinnings))
    board.layout.rgcoinWinnings.push_back(readCoins(child, Tag::kDBLongCoins));
  for (const MessageBody& child : body.getChildren(kTagPowerup)) board.layout.rgpowerup.push_back(readPowerup(child));
  // Drops what readPowerup() didn't recognize, so that the player's list has no empty entries.
  std::erase(board.layout.rgpowerup, Ksolitairepowerup::none);
  // The first card becomes the open one. Unlike on the board, a card without a known rank is
  // allowed here, as a wild card.
  for (const MessageBody& child : body.getChildren(kTagPileCard))
    board.drawPile.push_back({Card(child.getInteger(Tag::kDBValue)), child.getInteger(Tag::kDBPosition)});

  // 0 is valid: it is the tutorial.
  if (board.layout.id < 0 || board.layout.id > kLevels) throw Error("There is no level ", board.layout.id);
  // topCardData() takes the front of the pile without a check, so one card is the least. With just
  // that one, numCardsLeft() is 0. A cleared board can't be read either.
  if (board.layout.rgCardData.empty() || board.drawPile.empty() || board.drawPile.size() > kCardsMost)
    throw Error("A board needs cards, and a draw pile");
  return board;
}

// Checks nothing, since the rules are applied in read(). The deck bonus and the refund aren't part
// of the board, so a sender adds them to the same message itself.
void DataBoard::write(MessageBody& body) const {
  using namespace wire_cpp;
  body.addInteger(Tag::kDBID, layout.id);
  body.addLong(kTagClearBonus, Long::fromInt64(layout.clearBonus));
  for (const CardDataLilypond& card : layout.rgCardData) {
    MessageBody child = body.createChild(kTagBoardCard);
    child.addInteger(Tag::kDBValue, card.card.code());
    child.addString(Tag::kDBName, card.cardName);
    child.addInteger(Tag::kDBX, card.x);
    child.addInteger(Tag::kDBY, card.y);
    child.addInteger(Tag::kDBZ, card.z);
    child.addInteger(Tag::kTagFacing, card.rotation);
    child.addInteger(kTagPowerup, int32_t(card.powerUp));
  }
  for (int64_t coins : layout.rgcoinWinnings)
    body.createChild(kTagWinnings).addLong(Tag::kDBLongCoins, Long::fromInt64(coins));
  for (Ksolitairepowerup kpowerup : layout.rgpowerup)
    body.createChild(kTagPowerup).addInteger(kTagPowerup, int32_t(kpowerup));
  // The pile is written from the open card on, and its order is the order of drawing. cardIndex
  // goes along as the card's identity, not its place in the pile.
  for (const CardDataLilypond& card : drawPile) {
    MessageBody child = body.createChild(kTagPileCard);
    child.addInteger(Tag::kDBValue, card.card.code());
    child.addInteger(Tag::kDBPosition, card.cardIndex);
  }
}

}  // namespace solitaire::lilypond
