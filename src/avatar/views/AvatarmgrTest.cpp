#include "avatar/views/Avatarmgr.h"

#include <gtest/gtest.h>

#include "avatar/animation/AnimationManager.h"
#include "avatar/bitmap/SpriteAvatarDynamic.h"
#include "avatar/clothing/ClothingManager.h"
#include "avatar/outfits/MavOpenOutfitSetBox.h"
#include "avatar/person/Person.h"
#include "avatar/static_images/SpritePlayerBody.h"
#include "avatar/views/SpriteAvatarDynamic.h"
#include "platform/glaze/Engine.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "services/loading/Qloadmgr.h"
#include "standin/DataFiles.h"
#include "standin/items/ItemTable.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace avatar {

// A test with the signed-in player's avatar, with the stand-in's clothes and art.
class AvatarmgrTest : public testing::Test {
 protected:
  AvatarmgrTest() {
    engine->makeContext();
    engine->setViewport({0, 0, 300, 400});
    engine->start();
  }
  ~AvatarmgrTest() override { engine->dispose(); }

  template <class Condition>
  void until(Condition condition) {
    // The comma steps the frames before the condition is looked at. A failed ASSERT leaves only
    // this function, which must return void for it, and the calling test goes on.
    ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(10), condition(); }));
  }
  template <class Sprite = SpriteAvatarDynamic>
  Ref<Avatarmgr> built() {
    Ref<Avatarmgr> avatar = make<Sprite>(in.owner, in.me());
    // The avatar is about 600 high, so with its feet at 700 it reaches from about 100 to 700 of
    // the engine's 800.
    avatar->setPosition(300, 700);
    engine->stage().addChild(avatar);
    until([&] { return avatar->fAvatarBuilt(); });
    engine->rehearse();
    return avatar;
  }
  void untilDressed(Avatarmgr* avatar) {
    // `wear` returns before the art has loaded, so the tests wait here before they look at the
    // clothes.
    until([&] { return !avatar->person()->fAddingItems; });
  }
  platform::Picture stored(const char* stFile) {
    std::optional<platform::Picture> picture;
    testing::Calls onPicture([&](const Asset& asset) { picture = asset.operator const platform::Picture&(); });
    // The address contains the present picture version, so after an upload this must be called
    // once the version has risen.
    Qloadmgr::addFile(urlPlayerPicture(in.me()->url(), stFile, in.me()->versionImage()), onPicture);
    until([&] { return picture.has_value(); });
    return *picture;
  }

  // The order of these members matters: the engine is made from the window.
  testing::SignedIn in;
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 300, .height = 400, .fOffscreen = true});
  Ref<glaze::Engine> engine = make<glaze::Engine>(window, 600, 800);
};

TEST_F(AvatarmgrTest, bothRenderersStandOnTheOriginAsThePictureDid) {
  Ref<Avatarmgr> picture = make<SpriteAvatarDynamic>(in.owner, in.me(), 1, true);
  // The flag alone wouldn't show that the picture has a size, so the wait is for its bounds.
  until([&] { return picture->getBounds().height > 0; });
  EXPECT_TRUE(picture->fAvatarBuilt());
  EXPECT_EQ(picture->person(), nullptr);
  EXPECT_NEAR(picture->getBounds().y, -600, 1);

  // The list keeps both avatars alive during the loop. They are finished before the first round
  // starts.
  for (Avatarmgr* avatar : {built(), built<bitmap::SpriteAvatarDynamic>()}) {
    // Measured in the avatar's own coordinates, so its place on the stage doesn't count and the
    // feet should be at 0.
    Rect standing = avatar->getBounds(avatar);
    EXPECT_NEAR(standing.center().x, 0, 5);
    EXPECT_NEAR(standing.bottom(), 0, 8);
    EXPECT_NEAR(standing.height, 600, 30);
    // Longer legs must raise the head and leave the feet where they were. The expected 42 is what
    // a lower leg of 140 gains at 1.3: 0.3 × 140.
    avatar->setMetric(Kavatarmetric::LegsLowerScale, 1.3);
    in.frames.next();
    EXPECT_NEAR(avatar->getBounds(avatar).bottom(), standing.bottom(), 2);
    EXPECT_NEAR(avatar->yTopOfHead(), standing.height + 42, 3);
    avatar->krefpt(KrefptAvatar::Head);
    EXPECT_NEAR(avatar->getBounds(avatar).y, 0, 8);
  }
}

TEST_F(AvatarmgrTest, aWalkOutlastsTheBuildAndAChangeOfClothes) {
  Ref<Avatarmgr> avatar = make<SpriteAvatarDynamic>(in.owner, in.me());
  // The person exists from the first clothes message, before it is built. A walk that starts in
  // this gap must not be replaced by the static animation in `onBuilt`.
  until([&] { return avatar->person(); });
  avatar->startWalkAnimation();
  until([&] { return avatar->fAvatarBuilt(); });
  avatar->clothingManager()->wear(URLs::urlImage() + "i/zv/avatars/attire/outfit_001/fdress1", "full");
  untilDressed(avatar);
  avatar->setColor(Kavatarcolor::Hair, 0x123456);
  in.pass(500);
  EXPECT_EQ(avatar->person()->animations().active()->name, "walk_001");
  EXPECT_TRUE(avatar->person()->animations().active()->isAnimating());
}

TEST_F(AvatarmgrTest, ownedThingsGoOnAndOffInTheCacheToo) {
  Ref<Avatarmgr> avatar = built();
  Ref<Item> top;
  testing::Calls onWorn([&](MvectorItem_RO*, MvectorItem_RO* rgitem) {
    // Keeps the item found so far when another one isn't a top.
    for (Item* item : *rgitem) top = item->def->dbvalueLocation == "top" ? item : top.get();
  });
  CacheClothing::instance()->getItemsWorn(in.owner, in.me(), false, onWorn);
  until([&] { return bool(top); });
  // The top is worn at first, so the first toggle takes it off and the second puts it on again.
  for (bool fWorn : {false, true}) {
    avatar->toggleWearItem(top);
    untilDressed(avatar);
    EXPECT_EQ(avatar->person()->isWearingItem(top->def->urlRoot()), fWorn);
    EXPECT_EQ(top->kitemstatus() == Kitemstatus::Worn, fWorn);
  }
  // The top is worn already and also in the new list, so it must come off and go on again. Hair
  // stays because of the `false`, and the shoes go, as they aren't in the list.
  avatar->wearOutfitItems(in.owner, {top}, false);
  in.settle();
  untilDressed(avatar);
  EXPECT_TRUE(avatar->clothingManager()->isWearingItemAtLocation("hair"));
  EXPECT_TRUE(avatar->person()->isWearingItem(top->def->urlRoot()));
  EXPECT_FALSE(avatar->clothingManager()->isWearingItemAtLocation("shoe"));
}

TEST_F(AvatarmgrTest, whatIsLentOrTriedOnTakesNothingOffInTheCache) {
  for (const standin::ItemRow& row : standin::itemTable())
    if (row.url.ends_with("outfit_001/fcoat1")) standin::giveItems(in.player(), row);
  // The coat must be marked as worn before `built`, since the avatar is dressed by what the server
  // says.
  for (standin::OwnedItem& item : in.player().items())
    if (standin::findRow(item.itemid)->url.ends_with("/fcoat1")) item.status = "w";
  CacheClothing::instance()->getItemsWorn(in.owner, in.me(), true, nullptr);
  Ref<Avatarmgr> avatar = built();
  ClothingManager* clothes = avatar->clothingManager();
  ASSERT_TRUE(clothes->isWearingItemAtLocation("coat"));

  std::string urlFolder = URLs::urlImage() + "i/zv/avatars/attire/outfit_002/";
  clothes->wear(urlFolder + "fshirt2", "top", {.replaceWithUnderwearUntilLoads = false, .isTryingOn = true});
  clothes->wear(urlFolder + "fpants2", "bott", {.isTryingOn = true, .special = true});
  untilDressed(avatar);
  // The coat has left the person, but the cache must have nothing to send, or trying on would
  // change what the player wears.
  EXPECT_FALSE(clothes->isWearingItemAtLocation("coat"));
  EXPECT_FALSE(CacheClothing::instance()->fNeedToSyncWithServer());
}

TEST_F(AvatarmgrTest, ofTwoSetsTheLaterIsTriedOn) {
  std::vector<int32_t> rgitemid;
  for (const standin::ItemRow& row : standin::itemTable())
    if (row.action.starts_with("set(") && row.fFits(false) && rgitemid.size() < 2) rgitemid.push_back(row.itemid);
  ASSERT_EQ(rgitemid.size(), 2u);
  Ref<Avatarmgr> avatar = built();
  std::vector<int32_t> rgitemidSet;
  testing::Calls onDefs([&](const VectorDefItemShop& rgdef) {
    // Both sets are tried on in one go, so the second cancels the first before its pieces have
    // come.
    for (DefItemShop* def : rgdef) avatar->tryOnDefItem(def);
    rgitemidSet = rgdef[1]->rgitemidClothingSetBox();
  });
  CacheDefItem::getDefsFull(in.owner, rgitemid, onDefs);
  in.settle();
  untilDressed(avatar);
  std::vector<int32_t> rgitemidTried;
  for (ClothingItem* entry : avatar->clothingManager()->getTryOnClothes()) rgitemidTried.push_back(entry->id);
  // The order may differ but not the number, so a piece left over from the first set fails here.
  EXPECT_TRUE(std::ranges::is_permutation(rgitemidTried, rgitemidSet));
}

TEST_F(AvatarmgrTest, aBoxIsTriedOnWithoutATraceAndOpenedForGood) {
  Ref<Avatarmgr> avatar = built();
  Ref<Item> box;
  Ref<MvectorItem_RO> inventory;
  testing::Calls onInventory([&](MvectorItem_RO* rgitem) {
    inventory = rgitem;
    for (Item* item : *rgitem) box = item->def->fClothingSetBox() ? item : box.get();
  });
  CacheInventory::getInventory(in.owner, false, onInventory);
  // No one listens to this answer. It is asked for so that the cache knows the worn items before
  // the box is tried on.
  CacheClothing::instance()->getItemsWorn(in.owner, in.me(), false, nullptr);
  in.settle();
  // The state to which `endTryOn` must return.
  std::vector<int32_t> rgitemidBefore = avatar->rgitemidWearing();
  avatar->tryOnDefItem(box->def);
  in.settle();
  EXPECT_FALSE(std::ranges::is_permutation(avatar->rgitemidWearing(), rgitemidBefore));
  avatar->endTryOn();
  EXPECT_TRUE(std::ranges::is_permutation(avatar->rgitemidWearing(), rgitemidBefore));
  EXPECT_FALSE(CacheClothing::instance()->fNeedToSyncWithServer());

  auto opening = make<MavOpenOutfitSetBox>(in.owner, box, avatar);
  // Opened twice in a row, as by a double click. The result must still be a single success.
  opening->command_open(), opening->command_open();
  until([&] { return opening->kserror().has_value(); });
  EXPECT_EQ(opening->kserror(), Kserror::Success);
  EXPECT_FALSE(inventory->fContains(box) || in.player().findItem(box->def->itemid));
  std::vector<int32_t> rgitemidWorn;
  for (const standin::OwnedItem& item : in.player().items()) {
    // Other things can have the status of worn items too, so only attire is compared with the
    // contents of the box.
    if (item.status == "w" && standin::fMatches("*/attire/*", standin::findRow(item.itemid)->url))
      rgitemidWorn.push_back(item.itemid);
  }
  EXPECT_TRUE(std::ranges::is_permutation(rgitemidWorn, box->def->rgitemidClothingSetBox()));
}

TEST_F(AvatarmgrTest, uploadsPicturesOfWhatItHasJustPutOn) {
  Ref<Avatarmgr> avatar = built();
  int32_t versionBefore = in.me()->versionImage();
  avatar->setColor(Kavatarcolor::Skin, 0x00FF00);
  // The hat is still loading when the upload is asked for below. The capture has to wait for it,
  // which the check of `isItemLoaded` confirms.
  avatar->clothingManager()->wear(URLs::urlImage() + "i/zv/avatars/attire/outfit_001/fhat1", "hat");
  bool fDone = false;
  testing::Calls done([&] { fDone = true; });
  // With no owner, only the end of the avatar could keep the callback from coming.
  avatar->updateServerImages(nullptr, done);
  until([&] { return fDone; });
  EXPECT_TRUE(avatar->person()->isItemLoaded(URLs::urlImage() + "i/zv/avatars/attire/outfit_001/fhat1"));
  in.settle();
  EXPECT_EQ(in.me()->versionImage(), versionBefore + 2);

  // 0.44 is `kBodyScaleDefault`: a person 600 high gives a picture of 264.
  EXPECT_NEAR(stored("body.png").height(), 0.44 * avatar->yTopOfHead(), 4);
  EXPECT_EQ(stored("head.png").width(), 53);
  platform::Picture head = stored("head2.png");
  // This picture is four times the size of the small head, 4 × 53 by 4 × 70. The height is
  // asserted because the count below reads 212 × 280 pixels and would otherwise run past the end
  // of a smaller one.
  ASSERT_EQ(head.height(), 280);
  // The skin was made pure green above, so opaque green pixels show that the face has the new
  // colour. 5000 is about a twelfth of the 59360 pixels.
  EXPECT_GT(std::count(head.pixels(), head.pixels() + 212 * 280, 0xFF00FF00), 5000);
}

TEST_F(AvatarmgrTest, endsCleanlyAtAnyMomentOfItsBuild) {
  int ctextureBefore = engine->gpu().ctexture();
  // Each round lets the avatar live three frames longer, from 0 to 39, so that its end falls into
  // different steps of the build.
  for (int cframe = 0; cframe < 40; cframe += 3) {
    Ref<Avatarmgr> avatar = make<SpriteAvatarDynamic>(in.owner, in.me());
    engine->stage().addChild(avatar);
    for (int i = 0; i < cframe; ++i) platform::handOverFinished(5), in.frames.next(), engine->rehearse();
    // A capture is under way at the end too. In rounds without a person this takes the path with
    // empty pictures.
    avatar->updateServerImages(nullptr);
    // Doesn't keep the person alive, so it turns null once the last real reference is gone. If
    // there was no person yet, it is null from the start.
    Weak<Person> person = avatar->person();
    takeAway(avatar);
    // Longer than the default poll interval of 500 in Avatarcap, so a capture that still waited
    // would show itself.
    in.pass(600);
    engine->advance();
    until([&] { return !Qloader::fAnyLoadingInProgress(); });
    ASSERT_FALSE(person) << cframe;
  }
  // After all the rounds no texture may be left over.
  EXPECT_EQ(engine->gpu().ctexture(), ctextureBefore);
}

}  // namespace avatar
