/*
 * Checks of charms, favors, outfits and clothes, which really buy and wear things for the
 * signed-in player. The purchases choose an article with fMayBuy() or cheapest(), let the store
 * begin, and leave the rest to confirmPurchase(). The clothes checks use a FittingRoom: enter()
 * must be awaited first, because it fills the lists that wearOnly() and leave() work from. Answers
 * from the caches arrive through Reply objects.
 */
#include <algorithm>

#include "avatar/views/SpriteAvatarDynamic.h"
#include "developer/test_runner/tests/CommonSteps.h"
#include "developer/test_runner/tests/HelperAutotest.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "features/charm_store/MavCharmStore.h"
#include "features/food_store/MavFoodStore.h"
#include "features/outfit_store/mavs/MavOutfitStore.h"
#include "server/charm_interface/CacheCharmsOwned.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace developer {

namespace itemChecks_cpp {

using Items = std::vector<Ref<Item>>;

// Tests the sale flag, the player's level and the elite restriction, but not whether the player
// can afford it.
bool fMayBuy(const DefItemShop* def) {
  const PlayerMe* me = Pcache::playerMe();
  return def->fForSale && def->levelMinimumToBuy <= me->level() && (!def->fEliteOnlyCanBuy() || me->fPlatinum());
}

// Finds the cheapest article that the player may buy. Articles for coins come before those for gems.
DefItemShop* cheapest(const Ref<MvectorDefItem_RO>& rgdefForSale) {
  DefItemShop* found = nullptr;
  // Pairs compare the gems first: 0 gems and 900 coins come before 1 gem and 0 coins. Of equal
  // prices the first one found stays.
  auto price = [](const DefItemShop* def) { return std::pair(def->gemBuyPrice, def->coinBuyPrice); };
  for (DefItemShop* def : *held(rgdefForSale)) {
    if (fMayBuy(def) && (!found || price(def) < price(found))) found = def;
  }
  Autotest::require(found, "Nothing is for sale");
  return found;
}

// Confirms the purchase that a store has begun.
Steps confirmPurchase(Autotest& test) {
  // The caller must have told a store to buy. The first entry of the shell's list is taken as that
  // purchase, and the reference keeps it readable after it is closed.
  MvectorOf_RO<MavBuyItem>* rgmavBuyItem = test.mavShell->rgmavBuyItem();
  co_await test.until("the question whether to buy", [&] { return rgmavBuyItem->length() > 0; });
  Ref<MavBuyItem> purchase = rgmavBuyItem->getAt(0);
  co_await test.pause();
  const DefItemShop* def = purchase->options.def;
  // Worked out before the transaction. If the article costs no gems, the balance must stay the
  // same. Coins aren't compared.
  int32_t gemAfter = Pcache::playerMe()->gemBalance() - def->gemBuyPrice;
  // The purchase may have been closed during the pause, which held() turns into a failure.
  held(purchase)->command_doTransaction();
  co_await test.until("the purchase", [&] { return !purchase->fPurchaseInProgress(); });
  // Closed before the result is tested, so that it doesn't stay open when the check fails.
  purchase->command_close();
  test.require(purchase->fPurchased(), def->name.toString(), " wasn't bought. ",
               purchase->error() ? purchase->error()->stError.toString() : "");
  test.require(Pcache::playerMe()->gemBalance() == gemAfter, "The gems are wrong after buying ", def->name.toString());
}

// Acts only if the charm isn't yet in the wanted state, since act() takes no direction. Then it
// waits until the state is right and no change is pending.
Steps setEquipped(Autotest& test, MavTabMyCharms* mav, Ref<Charm> charm, bool fEquipped) {
  if (charm->fEquipped() != fEquipped) mav->act(charm);
  co_await test.until(text("the charm of rank ", charm->rank, fEquipped ? " to be put on" : " to be taken off"),
                      [&] { return charm->fEquipped() == fEquipped && !charm->fEquipChangePending(); });
  co_await test.pause();
}

// Adds up stacks: a stack of 3 and a single charm of the same itemid make 4.
int32_t ccharmOf(int32_t itemid) {
  int32_t ccharm = 0;
  for (const Charm* charm : *CacheCharmsOwned::instance()->rgcharmOwned()) {
    if (charm->def()->itemid == itemid) ccharm += charm->stackcharm();
  }
  return ccharm;
}

// Shows the player's avatar in front of everything until the check ends. Then it wears its original clothes again.
class FittingRoom {
 public:
  // The avatar's parent is the check, whose children are disposed when the run ends, whether it
  // passes or fails. On a stage of 1000 by 800 it stands at 450, 600.
  explicit FittingRoom(Autotest& test) : avatar(make<SpriteAvatarDynamic>(&test, Pcache::playerMe(), 2)), m_test(test) {
    const glaze::Stage& stage = *SpriteGlazeRoot::instance()->stage();
    avatar->setPosition(0.45 * stage.stageWidth(), 0.75 * stage.stageHeight());
    SpriteGlazeRoot::instance()->addChild(avatar);
  }

  Steps enter() {
    CacheClothing::instance()->getItemsWorn(&m_test, Pcache::playerMe(), false, nullptr);
    auto inventory = make<Reply<MvectorItem_RO*>>();
    CacheInventory::getInventory(&m_test, true, inventory->callback());
    co_await inventory->come(m_test, "the inventory");
    co_await m_test.until("the avatar", [&] { return avatar->fAvatarBuilt(); });
    for (Item* item : *inventory->value) {
      if (!item->def->dbvalueLocation.empty()) rgitemWearable.push_back(item);
      // Remembered before anything is changed, for leave() to put on again.
      if (item->kitemstatus() == Kitemstatus::Worn) m_rgitemBefore.push_back(item);
    }
  }

  // Puts items on, and checks that the server accepts them.
  Steps wear(Items rgitem) {
    for (Item* item : rgitem) avatar->wearItem(item);
    co_await m_test.until("the avatar's clothes", [&] { return avatar->fAvatarBuilt(); });
    auto synced = make<Reply<bool>>();
    // Until here the clothes have changed on the avatar. The test below reads the server's status
    // of each item, so it has to wait for this reply.
    CacheInventory::syncItemstatus(&m_test, true, synced->callback());
    co_await synced->come(m_test, "the server to take the clothes");
    for (const Item* item : rgitem) {
      m_test.require(item->kitemstatusServer() == Kitemstatus::Worn, item->def->name.toString(), " isn't worn");
    }
    co_await m_test.pause();
  }

  // This isn't a coroutine: the clothes come off as soon as it is called, and only the returned
  // steps wait.
  Steps wearOnly(Items rgitem) {
    for (Item* item : rgitemWearable) {
      // Items of another kitemtype are left as they are.
      if (item->def->kitemtype == Kitemtype::NotSpecified) avatar->takeOffItem(item);
    }
    // wear() takes its items by value, so the coroutine has its own copy when this parameter is
    // gone.
    return wear(rgitem);
  }

  Steps leave() { return wearOnly(m_rgitemBefore); }

  const Ref<Avatarmgr> avatar;
  Items rgitemWearable;

 private:
  Autotest& m_test;
  Items m_rgitemBefore;
};

}  // namespace itemChecks_cpp

Steps AutotestActionsEquipCharms(Autotest& test) {
  using Kaction = MavTabMyCharms::Kaction;
  test.mavShell->command_openCharmManager();
  Ref<MavTabMyCharms> mav = held(test.mavShell->mavCharmManager())->mavTabMyCharms;
  co_await test.waitField(mav, "rgcharm");
  // Food is left out: it is split off its stack when it is worn, and fills free slots by itself.
  std::vector<Ref<Charm>> rgcharm = held(mav->rgcharm())->vectorClone();
  std::erase_if(rgcharm, [&](Charm* charm) {
    return charm->def()->fFood() ||
           (mav->kactionFor(charm) != Kaction::Equip && mav->kactionFor(charm) != Kaction::Unequip);
  });
  test.require(!rgcharm.empty(), "The player has no charm to wear");
  for (Charm* charm : rgcharm) {
    // Read once before both calls, because the first one reverses it and the second one has to
    // restore it.
    bool fEquipped = charm->fEquipped();
    co_await itemChecks_cpp::setEquipped(test, mav, charm, !fEquipped);
    co_await itemChecks_cpp::setEquipped(test, mav, charm, fEquipped);
  }
  test.mavShell->command_closeCharmManager();
}

Steps AutotestActionsBuyPartyFavor(Autotest& test) {
  using namespace itemChecks_cpp;
  co_await openDialog(test, Kcomponent::FoodStore, {test.mavShell, &MavShellZV::command_openFoodStore});
  auto mav = mavOf<food_store::MavFoodStore>(test, Kcomponent::FoodStore);
  co_await test.waitField(mav, "rgdefForSale");
  // Taken before buying, so that the new favor can be told apart by not being in it.
  std::vector<Ref<Charm>> rgcharmBefore = CacheCharmsOwned::instance()->rgcharmOwned()->vectorClone();
  mav->buy(cheapest(mav->rgdefForSale()));
  co_await confirmPurchase(test);
  co_await test.until("the favor", [&] {
    return std::ranges::any_of(CacheCharmsOwned::instance()->rgcharmOwned()->vectorClone(),
                               [&](const Ref<Charm>& charm) { return !std::ranges::count(rgcharmBefore, charm); });
  });
  co_await test.until("the store to close", [&] { return mav->fDisposed(); });
}

Steps AutotestActionsBuyCharm(Autotest& test) {
  using namespace itemChecks_cpp;
  test.mavShell->command_openCharmStore();
  Ref<MavComponentMav> holder = held(test.mavShell->mavCharmManager())->mavTabCharmStore->holder;
  co_await test.waitField(holder, "mav");
  Ref<charm_store::MavCharmStore> mav = static_cast<charm_store::MavCharmStore*>(held(holder->mav()).get());
  co_await test.waitField(mav, "rgdefForSale");
  Ref<DefItemShop> def = cheapest(mav->rgdefForSale());
  int32_t ccharmBefore = ccharmOf(def->itemid);
  mav->buy(def);
  // Read without waiting, so buy() must have added the purchase by now. It is kept here because
  // confirmPurchase() closes it, and the charm is read from it afterwards.
  Ref<MavBuyItem> purchase = test.mavShell->rgmavBuyItem()->getAt(0);
  co_await confirmPurchase(test);
  test.require(ccharmOf(def->itemid) == ccharmBefore + 1, "The charm isn't among the player's");
  const Charm* charm = purchase->charmPurchased();
  // No step here puts the charm on. The check waits for that to follow from the purchase.
  co_await test.until("the charm to be worn", [&] { return charm->fEquipped() && !charm->fEquipChangePending(); });
  test.mavShell->command_closeCharmManager();
}

Steps AutotestBuyAllOutfits(Autotest& test) {
  using namespace itemChecks_cpp;
  using namespace outfit_store;
  auto outfits = make<Reply<MvectorOutfit_RO*>>();
  CacheOutfits::getOutfits(&test, outfits->callback());
  co_await outfits->come(test, "the player's outfits");
  co_await openDialog(test, Kcomponent::OutfitStore, {test.mavShell, &MavShell::command_openOutfitStore});
  auto mav = mavOf<MavOutfitStore>(test, Kcomponent::OutfitStore);
  co_await test.waitField(mav, "rgitemcartWishlist");

  // The reply holds a pointer to the player's list, so its length can be read again after each
  // purchase. With 4 outfits before, it must be 6 after the second one.
  int32_t coutfitBefore = outfits->value->length(), cbought = 0;
  for (MavShopcat* mavShopcat : mav->rgmavShopcatOutfit) {
    held(mav)->mavShopcatSelected(mavShopcat);
    mavShopcat->command_load();
    co_await test.waitField(mavShopcat, "rggroup");
    for (DefItemGroup* group : *mavShopcat->rggroup()) {
      // Groups whose default article isn't a clothing set box are passed over, as are those that
      // the player may not buy.
      if (!group->defDefault()->fClothingSetBox() || !fMayBuy(group->defDefault())) continue;
      held(mav)->select(group);
      // The command does nothing while the avatar is still being dressed, so it is repeated.
      co_await test.until("the store's avatar", [&] {
        mav->command_buySelectedItem();
        return mav->fCapturingAvatarBitmap();
      });
      co_await confirmPurchase(test);
      test.require(outfits->value->length() == coutfitBefore + ++cbought, group->defDefault()->name.toString(),
                   " isn't among the player's outfits");
    }
    mav->command_clearSelectedShopcat();
  }
  // Without this, a store that offers nothing suitable would let the check pass.
  test.require(cbought > 0, "No outfit is for sale");
  test.mavShell->command_closeOutfitStore();
}

Steps AutotestEquipEachItem(Autotest& test) {
  itemChecks_cpp::FittingRoom room(test);
  co_await room.enter();
  test.require(!room.rgitemWearable.empty(), "The player owns no clothes");
  for (const Ref<Item>& item : room.rgitemWearable) {
    // Taken off first, so that an item that the player already wears is put on anew as well.
    room.avatar->takeOffItem(item);
    itemChecks_cpp::Items rgitem{item};
    co_await room.wear(rgitem);
    // A vehicle can't be worn together with gloves, so it is taken off again.
    if (item->def->dbvalueLocation == "vehi") room.avatar->takeOffItem(item);
  }
  co_await room.leave();
}

Steps AutotestPhotographEachOutfit(Autotest& test) {
  auto outfits = make<Reply<MvectorOutfit_RO*>>();
  CacheOutfits::getOutfits(&test, outfits->callback());
  co_await outfits->come(test, "the player's outfits");
  const std::vector<Ref<Outfit>> rgoutfit = outfits->value->vectorClone();
  test.require(!rgoutfit.empty(), "The player has no outfit");
  using Pieces = Reply<const itemChecks_cpp::Items&>;
  // Adapts a callback with an additional bool, which is ignored, to the single value that a Reply
  // takes.
  auto onPieces = [](Pieces* items, const itemChecks_cpp::Items& rgitem, bool) { items->callback()(rgitem); };
  itemChecks_cpp::FittingRoom room(test);
  co_await room.enter();
  for (Outfit* outfit : rgoutfit) {
    // Each outfit needs a new Reply. One that has received its value stays that way, so come()
    // would end at once with the pieces of the previous outfit.
    auto items = make<Pieces>();
    outfit->getItems(&test, {items.get(), onPieces});
    co_await items->come(test, "the pieces of an outfit");
    co_await room.wearOnly(items->value);
    co_await takePhoto(test);
  }
  // Reached only when all photos have succeeded, since a failure above leaves by an exception.
  co_await room.leave();
}

}  // namespace developer
