#include "display/coin_animation/Coinbeam.h"

#include <gtest/gtest.h>

#include "platform/glaze/Shapes.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

TEST(CoinbeamTest, letsCoinsFlyToTheCounter) {
  testing::Log log;
  testing::Textures textures;
  textures.add("shared/icons/coin_medium", 40, 40);
  textures.loadManifest();
  auto owner = make<testing::Owner>();
  auto source = make<glaze::Quad>(10, 10), destination = make<glaze::Quad>(10, 10);
  struct Layer : glaze::Container {};
  auto layer = make<Layer>();
  glaze::Container& stage = textures.engine->stage();
  for (glaze::DisplayObject* dob : std::initializer_list<glaze::DisplayObject*>{source, destination, layer}) {
    stage.addChild(dob);
  }
  source->setPosition(100, 50);
  destination->setPosition(500, 50);
  layer->setX(30);

  auto nowhere = make<Coinbeam>(owner, source, 0, 0);
  EXPECT_TRUE(log.took("Invalid dobCoinDest"));
  EXPECT_TRUE(log.took("Invalid dobcParent"));
  nowhere->start();
  EXPECT_FALSE(nowhere->fEmitting());

  Coinbeam::dobCoinDestDefault = destination.get();
  auto beam = make<Coinbeam>(owner, source, 4, 5, nullptr, layer);
  beam->start();
  beam->start();
  ASSERT_EQ(layer->cchild(), 1);
  EXPECT_EQ(layer->childAt(0)->x(), 74);
  EXPECT_EQ(layer->childAt(0)->y(), 55);
  textures.frames.pass(100);  // a coin starts slowly
  EXPECT_EQ(layer->cchild(), 2);
  EXPECT_GT(layer->childAt(0)->x(), 80);
  EXPECT_LT(layer->childAt(0)->x(), 270);
  textures.frames.pass(90);
  EXPECT_EQ(layer->cchild(), 3);
  textures.frames.pass(20);  // the first coin lands after half a millisecond for each unit of its way
  EXPECT_EQ(layer->cchild(), 2);
  beam->stop();
  beam->start();
  EXPECT_EQ(layer->cchild(), 3);
  beam->stop();
  textures.frames.pass(300);
  EXPECT_EQ(layer->cchild(), 0);

  // A beam that was started for a given time ends by itself.
  Weak<Coinbeam> brief = make<Coinbeam>(owner, source, 4, 5, nullptr, layer).get();
  brief->startFor(100);
  textures.frames.pass(150);
  EXPECT_EQ(layer->cchild(), 2);
  textures.frames.pass(200);
  EXPECT_EQ(layer->cchild(), 0);
  EXPECT_FALSE(brief);

  beam->start();
  owner->dispose();
  EXPECT_EQ(layer->cchild(), 0);
  textures.frames.pass(300);
  EXPECT_EQ(layer->cchild(), 0);
  Coinbeam::dobCoinDestDefault = nullptr;
}

}  // namespace display
