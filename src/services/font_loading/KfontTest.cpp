#include "services/font_loading/Kfont.h"

#include <gtest/gtest.h>

#include "platform/text/FontFaces.h"
#include "testing/Calls.h"
#include "testing/Frames.h"

namespace services {

TEST(Kfont, isThereWhenItCallsBack) {
  ::testing::Frames frames;
  auto& faces = platform::FontFaces::instance();
  int ccalled = 0;
  ::testing::Calls called([&] {
    ++ccalled;
    EXPECT_TRUE(faces.fRegistered("Aller Bold") && faces.fRegistered("Verveine"));
  });
  for (int i = 0; i < 2; ++i) {
    Kfont::ensureMultipleRegister({Kfont::AllerBold, Kfont::Verveine}, called);
    EXPECT_EQ(ccalled, i);
    frames.next();
    EXPECT_EQ(ccalled, i + 1);
  }
  // Every row stands for a font that the client brings along.
  for (const Kfont& kfont : Kfont::rows()) kfont.ensureRegistered(nullptr);
  for (const platform::ShippedFont& font : platform::shippedFonts()) {
    EXPECT_EQ(faces.fRegistered(font.family), true) << font.family;
  }
}

}  // namespace services
