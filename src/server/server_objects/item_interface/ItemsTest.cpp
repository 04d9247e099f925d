/*
 * Signs a player in to simulated servers and drives the item caches through whole exchanges:
 * catalogue, clothes, sales, outfits, wishes, gifts and emoticons. Every test builds its own
 * `SignedIn`, some with a script of refusals, and compares what the caches hold with what the
 * server side recorded. Answers come later than the question, so most questions go through
 * `await`, which lets the exchange settle first. The lists that the caches hand out are live:
 * tests keep one and expect later changes to show up in it without asking again.
 */
#include <gtest/gtest.h>

#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/gifts/CacheItemgift.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/shopping_carts/CacheCart.h"
#include "standin/items/Gifts.h"
#include "standin/items/ItemTable.h"
#include "standin/web/Content.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace server {

namespace itemsTest_cpp {

using testing::Calls;
using testing::SignedIn;

// Returns the result that a cache calls back with, and checks that this doesn't happen inside the call.
template <class T, class Ask>
T await(SignedIn& in, Ask ask) {
  // Stays empty until the callback runs, so that the check right after `ask` can tell a deferred
  // answer from one given inside the call.
  std::optional<T> result;
  // Some caches pass further arguments. The pack takes them in, and only the first one is kept.
  Calls got([&](const auto& value, auto&&...) { result = T(value); });
  ask(got);
  EXPECT_FALSE(result.has_value());
  in.settle();
  testing::waitUntil([&] { return result.has_value(); });
  // `value()` throws if there is still no answer, so the test ends here instead of using an empty
  // result.
  return result.value();
}

Ref<MvectorItem_RO> inventory(SignedIn& in, bool fVisible) {
  return await<Ref<MvectorItem_RO>>(in, [&](auto& got) { CacheInventory::getInventory(in.owner, fVisible, got); });
}

// Worn items are skipped, so the result can be put on or sold. It throws where nothing fits, which
// lets callers use the pointer unchecked. The pointer is raw: the list or a `Ref` has to keep the
// item alive.
Item* itemOf(MvectorItem_RO* rgitem, std::string_view subtype) {
  for (Item* item : *rgitem) {
    if (item->def->dbvalueSubtype == subtype && item->kitemstatus() == Kitemstatus::Carried) return item;
  }
  throw Error("no item of the subtype ", subtype);
}

TEST(CacheDefItem, cataloguesAndAnswersAgreeOnEveryArticle) {
  SignedIn in;
  // No article has the id 4711. It comes first to show that an unknown id leaves a null in its own
  // place, so that answer i still belongs to id i.
  std::vector<int32_t> rgitemid{4711};
  for (const standin::ItemRow& row : standin::itemTable()) rgitemid.push_back(row.itemid);
  auto rgdef = await<VectorDefItemShop>(in, [&](auto& got) { CacheDefItem::getDefsFull(in.owner, rgitemid, got); });
  EXPECT_FALSE(rgdef[0]);
  for (std::size_t i = 1; i < rgdef.size(); ++i) ASSERT_EQ(rgdef[i]->itemid, rgitemid[i]);

  for (const char* stFile : {"styl", "fun", "beac", "hats", "neck", "spor", "vip", "fhai", "lhai", "shai", "xhai"}) {
    std::string bytes = standin::contentOf(text("/qy/items/male/all/", stFile, ".dat"))->stBody;
    VectorDefItemShop rgdefFile = HelperDefItem::parseRgDefItemShopBinary(bytes);
    EXPECT_FALSE(rgdefFile.empty()) << stFile;
    for (DefItemShop* def : rgdefFile) {
      // These are pointers, so a count of 1 means that the file and the answer led to the very
      // same object, and that it is in the answer once.
      EXPECT_EQ(std::count(rgdef.begin(), rgdef.end(), def), 1);
      for (int32_t itemid : def->rgitemidClothingSetBox()) EXPECT_TRUE(HelperDefItem::getFromCache(itemid).get());
    }
    // One byte less leaves the last record incomplete. The parser has to throw then, not return
    // the records before it.
    bytes.pop_back();
    EXPECT_THROW(HelperDefItem::parseRgDefItemShopBinary(bytes), Error);
  }
  // A record without texts is 104 bytes long. This one contradicts the one before.
  std::string record(104, '\0');
  // The first object stays held while a second record is read that differs in the last byte alone.
  // The values read first are expected to stand, and the difference to be logged.
  Ref<DefItemShop> def = HelperDefItem::parseRgDefItemShopBinary(record)[0];
  record.back() = 1;
  EXPECT_FALSE(HelperDefItem::parseRgDefItemShopBinary(record)[0]->fNew || def->kitemcat);
  EXPECT_TRUE(in.log.took("Property mismatch"));
}

TEST(CacheClothing, theServerGetsWhatWasSentAndNothingThatItRefused) {
  // The script has one update of the clothes refused, so the first `sync` below fails and the
  // later ones get through.
  SignedIn in({"UpdateClothes 1 error:1"});
  CacheClothing* clothing = CacheClothing::instance();
  Ref<MvectorItem_RO> rgitemWorn, rgitemClothes;
  Calls worn([&](MvectorItem_RO* all, MvectorItem_RO* clothes) { rgitemWorn = all, rgitemClothes = clothes; });
  clothing->getItemsWorn(in.owner, in.me(), false, worn);
  // Waiting for the inventory also gives the question about the worn items time to be answered.
  // Both worn lists are therefore set before the next line reads them.
  Ref<MvectorItem_RO> rgitem = inventory(in, true);
  EXPECT_EQ(rgitemWorn->length() - rgitemClothes->length(), 5) << "the face";
  auto sync = [&] { return await<bool>(in, [&](auto& got) { CacheInventory::syncItemstatus(in.owner, true, got); }); };
  // Reads the server's own record of the item, not the client's `Item`, and so shows what has
  // really arrived there.
  auto status = [&](Item* item) { return in.player().findItem(item->def->itemid, item->rank)->status; };

  Item* hat = itemOf(rgitem, "hats");
  // Putting the hat on changes both lists at once, before the server knows of it. The refusal that
  // follows doesn't undo this; the change just remains to be sent.
  clothing->notifyWearItem(hat);
  EXPECT_TRUE(rgitemWorn->fContains(hat) && rgitemClothes->fContains(hat));
  EXPECT_FALSE(sync());
  EXPECT_TRUE(clothing->fNeedToSyncWithServer());

  // The item is taken off again while the server is still answering that it was put on.
  CacheInventory::syncItemstatus(in.owner, true);
  // A single frame lets the request go out with the hat worn. Settling here would finish the
  // exchange, and the hat would no longer be taken off in the middle of it.
  in.frames.next();
  clothing->notifyCarryItemByItemId(hat->def->itemid);
  in.settle();
  // The server has stored the older state, "w". Its late answer confirms only what was sent, so
  // taking the hat off still counts as unsent and needs another sync.
  EXPECT_EQ(status(hat), "w");
  EXPECT_TRUE(clothing->fNeedToSyncWithServer() && !rgitemClothes->fContains(hat));
  EXPECT_TRUE(sync());
  EXPECT_EQ(status(hat), "c");
  // With nothing left to send, `sync` gives false as well, so false doesn't by itself mean a
  // refusal.
  EXPECT_FALSE(clothing->fNeedToSyncWithServer() || sync());
}

TEST(Item, isSoldOnlyWhenTheServerAgrees) {
  SignedIn in({"SellItems 1 error:8"});
  Ref<MvectorItem_RO> rgitem = inventory(in, true), rgitemAll = inventory(in, false);
  // Held by a `Ref` because the sale takes the boots out of both lists, and the test still reads
  // their price afterwards.
  Ref<Item> boots = itemOf(rgitem, "boot");
  auto sell = [&] { return await<Kserror>(in, [&](auto& got) { boots->sell(in.owner, got); }); };
  EXPECT_EQ(sell(), Kserror::NotAllowedToSell);
  // After a refusal the item is still listed and no longer marked as being sold, so the same
  // object can be offered again below.
  EXPECT_TRUE(rgitem->fContains(boots) && !boots->fSellInProgress());

  // An item that is named twice isn't sold at all.
  SreqSellItems twice(boots->def->itemid, boots->rank);
  // The constructor has already added a row for the boots, and this adds the same row again.
  addItemChild(twice.msg, boots->def->itemid, boots->rank);
  twice.send(in.owner, {}, Sreq::kIgnoreNoAnswer);
  in.settle();
  // The request was sent without `Item::sell`, which books the coins. Had the server sold the
  // boots for either row, the two balances would now differ.
  in.expectBalancesAgree();

  EXPECT_EQ(sell(), Kserror::Success);
  EXPECT_FALSE(rgitem->fContains(boots) || rgitemAll->fContains(boots));
  // The price has been added once to the million from the start, so neither the refused sale nor
  // the doubled request brought any coins.
  EXPECT_EQ(in.me()->coinBalance(), 1'000'000 + boots->def->coinSellPrice);
  in.expectBalancesAgree();
}

TEST(Outfit, isSavedWornAndDeleted) {
  SignedIn in;
  auto rgoutfit = await<Ref<MvectorOutfit_RO>>(in, [&](auto& got) { CacheOutfits::getOutfits(in.owner, got); });
  ASSERT_EQ(rgoutfit->length(), 2);
  Ref<MvectorItem_RO> rgitem = inventory(in, false);
  Item* hat = itemOf(rgitem, "hats");
  // The hat is named twice, 4711 is unknown, and the loop adds the inventory's skin items. The
  // saved outfit is expected to give back the hat alone, and once.
  std::vector<int32_t> rgitemid{hat->def->itemid, 4711, hat->def->itemid};
  for (Item* item : *rgitem) {
    if (item->def->kitemcat == Kitemcat::Skin) rgitemid.push_back(item->def->itemid);
  }
  auto save = [&](const char* name) {
    return await<Kserror>(in, [&](auto& got) { Outfit::saveCurrent(in.owner, name, "picture", rgitemid, got); });
  };
  EXPECT_EQ(save("badword"), Kserror::BadWords);
  EXPECT_EQ(save("Hat"), Kserror::Success);
  // The list from the start of the test already has the new outfit, at its front.
  Ref<Outfit> outfit = rgoutfit->getAt(0);
  EXPECT_EQ(await<std::vector<Ref<Item>>>(in, [&](auto& got) { outfit->getItems(in.owner, got); }),
            std::vector<Ref<Item>>{hat});
  // Loads the picture back from the outfit's address as plain bytes, to show that the upload
  // arrived unchanged.
  EXPECT_EQ(await<std::string>(
                in, [&](auto& got) { Qloadmgr::addFile(outfit->urlImage(), got, {.kfiletype = Kfiletype::Binary}); }),
            "picture");

  // The outfit is marked at once, but the list is checked only after the exchange has settled.
  outfit->deleteFromInventory();
  EXPECT_TRUE(outfit->fDeleteInProgress());
  in.settle();
  // 2 at the start, 1 saved and 1 deleted make 2 again, so the save with the refused name has left
  // nothing behind.
  EXPECT_EQ(rgoutfit->length(), 2);
}

TEST(CacheCart, wishesAreAddedAndRemovedAndTheOwnListIsNeverDropped) {
  SignedIn in({"RemoveShoppingCart 1 error:1"});
  CacheCart* carts = CacheCart::instance();
  auto wishes = [&](int32_t userid) {
    return await<Ref<MvectorItemcart_RO>>(in,
                                          [&](auto& got) { carts->getCart(in.owner, Kcart::Wishlist, userid, got); });
  };
  Ref<MvectorItemcart_RO> mine = wishes(1001), first = wishes(101);
  // Four more players' lists are enough to push out the one of 101, while the player's own list
  // has to stay.
  for (int32_t userid : {102, 103, 104, 105}) wishes(userid);
  EXPECT_EQ(wishes(1001), mine);
  // `first` is still held, so the new list can't lie at the old one's address and pass for it.
  EXPECT_NE(wishes(101), first);

  DefItemShop* def = first->getAt(1)->def;
  EXPECT_EQ(await<Kserror>(in, [&](auto& got) { carts->addToCart(in.owner, Kcart::Wishlist, def, got); }),
            Kserror::Success);
  // The first removal is refused by the script and leaves the 1 wish in the list; the second
  // brings it to 0. The entry is looked up anew each time.
  for (int cleft : {1, 0}) {
    Itemcart* itemcart = carts->getItemcartForDef(Kcart::Wishlist, 1001, def);
    await<Kserror>(in, [&](auto& got) { carts->removeFromCart(in.owner, Kcart::Wishlist, itemcart, got); });
    EXPECT_EQ(mine->length(), cleft);
  }
}

TEST(CacheItemgift, asksForMoreOnlyWhileThereAreMore) {
  SignedIn in;
  auto give = [&] { return standin::recordGift(in.servers.world.player(101), in.player(), 26000); };
  give();
  auto gifts = [&](int32_t count) {
    return await<Ref<MvectorItemgift_RO>>(in,
                                          [&](auto& got) { CacheItemgift::getGifts(in.owner, in.me(), count, got); });
  };
  // A gift's rank also serves as the number of gifts so far, which is why it can be compared with
  // the length of the list below.
  int32_t cgift = give();
  Ref<MvectorItemgift_RO> rggift = gifts(1);
  EXPECT_EQ(rggift->length(), 1);
  EXPECT_EQ(gifts(100)->length(), cgift);
  int32_t rank = give();
  // The server has one gift more by now, but the list was already complete, so the cache doesn't
  // ask again and the length stays at `cgift`.
  EXPECT_EQ(gifts(100)->length(), cgift);
  // Only this notice makes the cache fetch the new gift, which then stands at the front of the
  // list handed out earlier.
  CacheItemgift::notifyGiftAdded(in.me(), rank);
  in.settle();
  EXPECT_EQ(rggift->getAt(0)->rank, rank);
  EXPECT_EQ(rggift->getAt(0)->nameFrom, "Amelia");
  EXPECT_EQ(CacheItemgift::getTotalOwned(in.me()), cgift + 1);
}

TEST(CacheActionitem, listsMovesAndCountsEmoticons) {
  SignedIn in;
  CacheActionitem* cache = CacheActionitem::instance();
  auto moves = await<Ref<MvectorActionitem_RO>>(in, [&](auto& got) { cache->getDancemoves(in.owner, 1001, got); });
  ASSERT_EQ(moves->length(), 12);
  EXPECT_TRUE(moves->getAt(0)->def->urlRoot().ends_with("/female/dance_001"));
  auto emoticons = await<Ref<MvectorActionitem_RO>>(in, [&](auto& got) { cache->getEmoticons(in.owner, got); });
  // The purchase is announced after the list was fetched, and the counts are read from the objects
  // already in it.
  ActionitemStack::notifyPurchase(26003, 5);
  std::string counts;
  // The cast is unchecked and relies on every emoticon being an `ActionitemStack`. Joining the
  // counts in list order lets one comparison check them all.
  for (Actionitem* emoticon : *emoticons) counts += text(static_cast<ActionitemStack*>(emoticon)->count());
  EXPECT_EQ(counts, "0055000000005");
}

}  // namespace itemsTest_cpp

}  // namespace server
