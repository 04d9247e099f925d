/*
 * Checks the dialog and picture helpers on a small display tree with test textures. The second
 * test builds its view step by step, and later checks rest on earlier ones: one quad of 300 by 40
 * gives the points, the divider's width and the bounds to draw.
 */
#include <gtest/gtest.h>

#include <set>

#include "display/SpriteX.h"
#include "display/helper/DialogHelper.h"
#include "display/helper/ImageHelper.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

TEST(FeatureHelpers, drawNumbersAndFollowLinks) {
  std::set<int32_t> setdrawn;
  for (int i = 0; i < 1000; ++i) setdrawn.insert(DialogHelper::randomInt(1, 6));
  // Equality proves both that nothing falls outside the range and that its two ends are reached.
  EXPECT_EQ(setdrawn, (std::set<int32_t>{1, 2, 3, 4, 5, 6}));
  EXPECT_EQ(DialogHelper::randomInt(3, 3), 3);

  testing::Log log;
  SystemLinkHelper::SystemLink("findFriends");
  SystemLinkHelper::SystemLink("TEMP charm party");
  EXPECT_TRUE(log.took("Need to implement SystemLink:findFriends"));
  EXPECT_TRUE(log.took("Could not recognize SystemLink:TEMP charm party"));
}

TEST(FeatureHelpers, showPicturesOnceTheyAreThere) {
  testing::Textures textures;
  textures.add("shared/ui/dialogs/standard/divider", 200, 10, 0xFFFF8000);
  textures.loadManifest();
  auto owner = make<testing::Owner>();
  auto txman = make<Txman>(owner);
  auto view = make<SpriteX>(owner, txman);
  auto box = make<glaze::Container>();
  box->setPosition(100, 50);
  box->setScale(2);
  view->addChild(box);
  box->addChild(make<glaze::Quad>(300, 40));
  glaze::DisplayObject* quad = box->childAt(0);
  quad->setPosition(10, 5);
  quad->alignPivot();
  EXPECT_EQ(DialogHelper::topLeftPoint(quad), std::nullopt);
  textures.engine->stage().addChild(view);
  // The box doubles the quad's offset: 100 + 2 * 10 = 120 and 50 + 2 * 5 = 60. The pivot is the
  // quad's middle, so its corner lies 2 * 150 and 2 * 20 units before that, at -180 and 20.
  EXPECT_EQ(DialogHelper::registrationPoint(quad), (Point{120, 60}));
  EXPECT_EQ(DialogHelper::topLeftPoint(quad), (Point{-180, 20}));
  EXPECT_EQ(DialogHelper::registrationPoint(view), (Point{0, 0}));

  // Without a width the view's own counts: 300 units in a box of scale 2 make 600.
  Ref<glaze::Image> divider = ImageHelper::buildDivider(view);
  EXPECT_EQ(divider->width(), 600);
  EXPECT_EQ(divider->height(), 10);
  EXPECT_EQ(ImageHelper::buildDivider(view, 90)->width(), 90);
  bool fShown = false;
  // Records the visibility at the moment of the call, so the view must be shown before the
  // callback runs.
  testing::Calls shown([&] { fShown = view->fVisible(); });
  ImageHelper::displayWhenReady(view, txman, shown);
  EXPECT_FALSE(view->fVisible());
  textures.settle();
  EXPECT_TRUE(fShown);

  ImageHelper::showBounds(box, 0x00FF00, 1);
  ImageHelper::showBounds(textures.engine->stage().topmost());
  EXPECT_EQ(textures.engine->capture().pixel(100, 40), 0xFF00FF00);

  // A callback that comes after everything has been closed does no harm.
  owner->dispose();
  owner = nullptr;
  txman = nullptr;
  view->mkImage("shared/ui/dialogs/standard/divider");
  view->mkTweener(view, 100)->tweenTo("x", 5)->start();
  textures.settle();
}

}  // namespace display
