/*
 * Checks the life cycle of a particle system by counting particles and "complete" events after
 * steps of chosen length, and checks that unusable descriptions are refused or replaced by an
 * effect that emits nothing. No texture is needed, since nothing is drawn.
 */
#include "platform/glaze/ParticleSystem.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/Xml.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace glaze {

TEST(ParticleSystem, emitsLivesAndTellsItsEndOnce) {
  Ref<ParticleSystem> system = make<ParticleSystem>(
      ParticleSettings::read(platform::Xml::parse("<particles><emission most='100'/><life seconds='2'/></particles>")),
      nullptr);
  int ccomplete = 0;
  testing::Calls complete([&] {
    ++ccomplete;
    // Stopping from within the handler must not lead to a second event.
    system->stop(true);
  });
  system->onEvent("complete", complete);
  system->advance(1);
  EXPECT_EQ(system->cparticle(), 0);

  system->start(1);
  system->advance(0.5);
  // 100 particles living 2 seconds make 50 per second: one at once and 25 in half a second.
  EXPECT_EQ(system->cparticle(), 26);
  system->advance(1);
  // Only half a second of emission was left, so 25 more are born, not 50.
  EXPECT_EQ(system->cparticle(), 51);
  EXPECT_FALSE(system->fEmitting());
  system->advance(0.75);
  EXPECT_LT(system->cparticle(), 50);
  for (int istep = 0; istep < 3; ++istep) system->advance(1);
  EXPECT_EQ(ccomplete, 1);

  system->start();
  // About five million births are due, but `emit` skips all except the last 100.
  system->advance(100000);  // as if the machine had been asleep
  EXPECT_NEAR(system->cparticle(), 100, 1);
  for (int istep = 0; istep < 500; ++istep) system->advance(0.016);
  EXPECT_NEAR(system->cparticle(), 100, 1);
  system->stop();
  EXPECT_GT(system->cparticle(), 0);
  system->stop(true);
  EXPECT_EQ(system->cparticle(), 0);
}

TEST(ParticleSystem, givesAnEmptyEffectForABrokenDescription) {
  testing::Log log;
  for (std::string_view description : {"<particles/>", "<particles><emission most='many'/></particles>",
                                       "<particles><emission most='5'/><speed value='nan'/></particles>",
                                       "<particles><emission most='5'/><life seconds='-1'/></particles>"}) {
    EXPECT_THROW(ParticleSettings::read(platform::Xml::parse(description)), Error) << description;
  }
  Ref<ParticleSystem> system = ParticleSystem::fromDescription({}, nullptr, "shimmer.pex");
  EXPECT_TRUE(log.took("shimmer.pex"));
  // An effect without particles must also dispatch "complete".
  int ccomplete = 0;
  testing::Calls complete([&] { ++ccomplete; });
  system->onEvent("complete", complete);
  system->start(3);
  system->advance(0.1);
  EXPECT_EQ(ccomplete, 1);
}

}  // namespace glaze
