/*
 * Checks that fonts are registered by the time the callback runs, and that shipped families are
 * found by name.
 */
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
  // In the second round the fonts are already registered, yet the callback still comes once, and
  // not before the next frame.
  for (int i = 0; i < 2; ++i) {
    Kfont::ensureMultipleRegister({Kfont::AllerBold, Kfont::Verveine}, called);
    EXPECT_EQ(ccalled, i);
    frames.next();
    EXPECT_EQ(ccalled, i + 1);
  }
  for (const Kfont& kfont : Kfont::rows()) kfont.ensureRegistered(nullptr);
  // These are family names, which can differ from the row's text: `FontDigital` registers
  // "Digital-7".
  for (const char* family : {"AHDN", "Vinque", "Digital-7", "NeuzeitGroLig", "CalibriRegular"}) {
    EXPECT_TRUE(faces.fRegistered(family)) << family;
  }
}

TEST(Kfont, aShippedFamilyNeedsNoRow) {
  for (const platform::ShippedFont& font : platform::shippedFonts()) {
    // Compares the family, since a missing font would give the device's plain one instead.
    EXPECT_EQ(platform::FontFaces::instance().find(font.family, font.style)->stFamily(), font.family);
  }
}

}  // namespace services
