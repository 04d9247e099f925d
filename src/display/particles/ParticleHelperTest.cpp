/*
 * Takes effects through their whole life against fake texture files: loading, starting, leaving
 * the stage, stopping and disposal. Of the three effects one has a good description, one a
 * truncated one and one none at all, and yet all must become ready.
 */
#include "display/particles/ParticleHelper.h"

#include <gtest/gtest.h>

#include "display/SpriteX.h"
#include "platform/glaze/ParticleSystem.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

TEST(ParticleHelperTest, hasEffectsReadyAlsoWhenSomeAreMissing) {
  testing::Log log;
  testing::Textures textures;
  for (const char* txname : {"p/spark", "p/cut", "p/gone"}) textures.add(txname, 8, 8);
  textures.mp_path_file["png/zv/en/2160/p/spark.pex"] = R"(<e><emission most="10"/><life seconds="0.2"/></e>)";
  textures.mp_path_file["png/zv/en/2160/p/cut.pex"] = "<e><emis";
  textures.loadManifest();
  auto owner = make<testing::Owner>();
  auto txman = make<Txman>(owner);
  auto sprite = make<SpriteX>(owner, txman);
  glaze::Stage& stage = textures.engine->stage();
  stage.addChild(sprite);
  auto particles = make<ParticleHelper>(sprite, txman);
  int cready = 0;
  testing::Calls ready([&] { ++cready; });
  particles->loadParticles({"p/spark", "p/cut", "p/gone"}, ready);
  // Nothing has arrived before settle(), so there is no effect to start yet.
  EXPECT_EQ(particles->startParticle("p/spark"), nullptr);
  textures.settle();
  EXPECT_EQ(cready, 1);
  // Loading the same name again must call back as well.
  particles->loadParticle("p/spark", ready);
  textures.settle();
  EXPECT_EQ(cready, 2);

  glaze::ParticleSystem* spark = particles->startParticle("p/spark");
  glaze::ParticleSystem* gone = particles->startParticle("p/gone");
  ASSERT_TRUE(spark && gone);
  sprite->addChild(spark);
  // Half of the 0.2 second lifetime, so the first particles are still there to be counted.
  stage.advance(0.1);
  EXPECT_GT(spark->cparticle(), 0);
  EXPECT_EQ(gone->cparticle(), 0);
  sprite->removeFromParent();
  int cparticle = spark->cparticle();
  // Off the stage time stands still for the effect, though a second would outlast its particles.
  stage.advance(1);
  EXPECT_EQ(spark->cparticle(), cparticle);
  stage.addChild(sprite);
  particles->stopParticle("p/spark");
  stage.advance(1);
  EXPECT_EQ(spark->cparticle(), 0);

  particles->disposeParticle("p/spark");
  EXPECT_EQ(sprite->cchild(), 0);
  particles->loadParticle("p/spark", ready);
  // Disposal comes while the load is still pending, so its callback must not raise the count.
  particles->dispose();
  textures.settle();
  EXPECT_EQ(cready, 2);
  owner->dispose();
}

}  // namespace display
