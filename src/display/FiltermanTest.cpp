/*
 * Follows three filters through a `Filterman`: one that stays until the owner ends, one destroyed
 * early, and one that was not handed over. Each misuse must leave its message in the log.
 */
#include "display/Filterman.h"

#include <gtest/gtest.h>

#include "display/SpriteX.h"
#include "platform/glaze/Filter.h"
#include "testing/Log.h"

namespace display {

TEST(FiltermanTest, disposesItsFiltersOnceWithTheirOwner) {
  testing::Log log;
  struct Owner : Object {};
  auto object = make<Owner>();
  Autoclean owner(nullptr, object);
  auto filterman = make<Filterman>(&owner);
  struct Sprite : SpriteX {
    using SpriteX::mkFilter, SpriteX::SpriteX;
  };
  auto sprite = make<Sprite>(&owner, nullptr, filterman), plain = make<Sprite>(&owner, nullptr);
  Ref<glaze::Filter> kept = glaze::Filter::glow(), given = glaze::Filter::glow(), foreign = glaze::Filter::glow();
  sprite->setFilter(sprite->mkFilter(kept));
  EXPECT_EQ(sprite->filter(), kept.get());
  // The second call reports an error and still returns the filter, so the caller can go on.
  EXPECT_EQ(sprite->mkFilter(kept), kept.get());
  EXPECT_TRUE(log.took("more than once"));

  filterman->destroy(sprite->mkFilter(given));
  EXPECT_TRUE(given->fDisposed());
  filterman->destroy(foreign);
  EXPECT_TRUE(foreign->fDisposed());
  EXPECT_TRUE(log.took("aren't tracking"));

  EXPECT_EQ(plain->mkFilter(foreign), nullptr);
  EXPECT_TRUE(log.took("without filters"));

  // The filter must have outlived the calls of `destroy`, or the last check would prove nothing
  // about the owner.
  EXPECT_FALSE(kept->fDisposed());
  owner.dispose(object);
  EXPECT_TRUE(kept->fDisposed());
}

}  // namespace display
