/*
 * Pins the generator's exact output for known seeds, since choices repeated on another device
 * depend on these numbers.
 */
#include "core/helpers/PRandom.h"

#include <gtest/gtest.h>

#include "base/Error.h"

namespace core {

TEST(PRandom, repeatsItsSequence) {
  PRandom random(1);
  for (int32_t expected : {270369, 67601921, 1815334946, -792396775, -1481077510}) {
    EXPECT_EQ(random.nextInt(), expected);
  }
  random.setSeed(1);
  for (int32_t expected : {69, 21, 46}) EXPECT_EQ(random.nextIntRange(100), expected);
  EXPECT_EQ(random.getCallsSinceSeeded(), 3);
  PRandom clone = random.clone();
  EXPECT_EQ(clone.getCallsSinceSeeded(), 0);
  // The fourth value, -792396775, gives 75 because the sign is dropped before the remainder.
  for (int32_t expected : {75, 10}) EXPECT_EQ(clone.nextIntRange(100), expected);
  // This is 2^32 + 1, whose low 32 bits are 1.
  EXPECT_EQ(PRandom(4294967297.0).nextInt(), 270369);
  // Shifts and exclusive-ors never leave zero.
  EXPECT_EQ(PRandom(0).nextInt(), 0);
  EXPECT_THROW(random.nextIntRange(0), Error);
}

}  // namespace core
