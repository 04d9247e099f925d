/*
 * Turns the hall's answers and pushes into the structs that the client works with. The
 * constructors run when an answer arrives and drop or clamp entries that don't fit, so that the
 * views needn't check them again. Power-up answers all pass through
 * `PowerupInventory::fromMessage`, with a reading that suits the message.
 */
#include "games/bingo/hall/server/SreqBingo.h"

#include <algorithm>

namespace bingo::hall {

CardsInPlay CardsInPlay::fromMessage(const MessageBody& msgbody) {
  CardsInPlay cards;
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBItems)) {
    int32_t cardid = child.getInteger(Tag::kDBID);
    // A fifth card or a repeated id is skipped whole, flag and squares included.
    if (cards.rgcardid.size() == kCardsMost || std::ranges::count(cards.rgcardid, cardid)) continue;
    cards.rgcardid.push_back(cardid);
    if (child.getBoolean(Tag::kDBSpecial)) cards.setcardidSpecial.insert(cardid);
    // `rgcard` may be shorter than `rgcardid`, as an item without children gives an id but no
    // card. An index fits both lists only if each item kept has squares.
    if (child.hasChildren()) cards.rgcard.push_back(Card::fromMessage(child));
  }
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBPowerID)) {
    // A value of 0 or less is left out, but a positive one that no kind has becomes `NoPowerup`
    // and keeps its place in the queue.
    if (int32_t dbvalue = child.getInteger(Tag::kDBValue); dbvalue > 0)
      cards.rgPowerupQueue.push_back(fromValue(dbvalue));
  }
  return cards;
}

SretvalPowerupInventory::SretvalPowerupInventory(const Sretval& sretval) : SretvalBingo{sretval} {
  powerupInventory.fromMessage(msgbody);
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBItems)) {
    PowerupPack pack{child.getInteger(Tag::kDBID), child.getInteger(Tag::kDBPrice), child.getInteger(Tag::kDBCount)};
    // `itier` indexes `kTiers`, so a pack outside 0 to 2 must not get into the store.
    bool fSound = pack.itier >= 0 && pack.itier < std::ssize(kTiers) && pack.gems >= 0 && pack.count > 0;
    if (fSound && powerupStore.size() < kTiers.size()) powerupStore.push_back(pack);
  }
}

SretvalCollectPowerupBonus::SretvalCollectPowerupBonus(const Sretval& sretval) : SretvalBingo{sretval} {
  for (const MessageBody& child : msgbody.getChildren(KmsgtagBingo::TagPowerupFromCard)) {
    powerupInventoryNew.fromMessage(child.getChildByTag(Tag::kDBNew), PowerupInventory::Additive);
    powerupInventoryAll.fromMessage(child.getChildByTag(Tag::kDBTotal), PowerupInventory::OnlyAssignIfIncrease);
    if (std::optional<Cardslot> cardslot = Cardslot::fromMessage(child)) {
      // A negative amount counts as 0, so a square can't lower the sum in `coinsOfSquares`.
      cardslot->powerupCoins = std::max(0, int32_t(child.getLong(Tag::kDBCoins).getLower()));
      rgCardslot.push_back(*cardslot);
    }
  }
}

double SretvalCollectPowerupBonus::coinsOfSquares() const {
  double coins = 0;
  for (const Cardslot& cardslot : rgCardslot) coins += cardslot.powerupCoins;
  return coins;
}

SretvalUsePowerup::SretvalUsePowerup(const Sretval& sretval) : SretvalBingo{sretval} {
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBPowerID)) {
    if (std::optional<Cardslot> cardslot = Cardslot::fromMessage(child)) rgCardslot.push_back(*cardslot);
  }
}

}  // namespace bingo::hall
