/*
 * Draws tables of text styles into a window off the screen, one sheet for each table, and checks a
 * few sizes on the way. A row of a sheet shows the style's font and size, then a free text and a
 * boxed number in that style. The expectations catch only gross errors of width and height; the
 * rest is left to the eye, in the pictures. All sheets share one stage, so it is emptied before
 * each of them.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "display/glazembx/HelperGlazeInit.h"
#include "display/styles/KbrannockShellStyleText.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "platform/clock/Clock.h"
#include "platform/picture/PictureFile.h"
#include "platform/text/FontFaces.h"
#include "testing/Calls.h"

namespace display {

namespace styleSheetTest_cpp {

using Row = StyleRow<StyleText>;

struct Sheet {
  const char* name;
  std::vector<const Row*> rgrow;
};

// Takes the same rows from whichever table is named, in the same order, so that two sheets can be
// compared row by row. A row that is missing from one of the tables stops the build.
#define ROWS(K)                                                                                                     \
  &K::H1, &K::H2, &K::B1, &K::B2, &K::B3, &K::T1, &K::T2, &K::T3, &K::N1, &K::S1, &K::S2, &K::DialogHeader,         \
      &K::DialogSubheader, &K::StandardButton, &K::InteractiveText, &K::SmallButton, &K::BodyLarge, &K::BodyMedium, \
      &K::BodySmall, &K::TextLinkLarge, &K::MenuListItem, &K::ListItem, &K::TextEntryUp, &K::TextEntryOver,         \
      &K::TextEntryInput, &K::TabLabelUp, &K::TabLabelOver, &K::TabLabelSelected, &K::ComboboxLabelUp,              \
      &K::ComboboxLabelOver, &K::ComboboxListItem, &K::CalloutLarge, &K::CalloutMedium, &K::BigMoney

using D = KstyleTextDialog;
const Sheet kSheets[] = {
    {"styles", {ROWS(KstyleText)}},
    {"styles_brannock", {ROWS(KbrannockShellStyleText)}},
    {"styles_dialog",
     {&D::DIALOG_HEADER_RED, &D::DIALOG_SUBHEADER_CHARCOAL_GRAY_MONEY, &D::LARGE_ALLER_BOLD_ORANGE,
      &D::MEDIUM_ALLER_BOLD_WHITE_ABBREVIATE, &D::EXTRA_BIG_MONEY_INTEGER_YELLOW, &D::INTERACTIVE_TEXT_BLACK_ALPHA,
      &D::SMALL_BUTTON_WHITE_MONEY, &D::BODY_LARGE_WHITE_ALPHA_CENTERED, &D::DAILYCOINS_LARGE_BLUE,
      &D::LARGE_LOCALIZED_WHITE_CENTERED, &D::BODY_MEDIUM_YELLOW_MONEY_ABBREVIATE, &D::BODY_VERY_SMALL_WHITE_CENTERED,
      &D::BIG_MONEY_INTEGER_GOLD}},
};
#undef ROWS

constexpr int kWidth = 2880, kHeight = 3800;

}  // namespace styleSheetTest_cpp

// Draws every standard style, to be looked at: PICTURES=/tmp build/san/tests --gtest_filter='StyleSheet*' writes
// /tmp/styles*.png. The labels' boxes are red; the last one has the height of its letters.
TEST(StyleSheet, showsEveryStyleInThreeLanguages) {
  using namespace styleSheetTest_cpp;
  for (const platform::ShippedFont& font : platform::shippedFonts())
    platform::FontFaces::instance().addShipped(font.name);
  // The window gets half of each length, 1440 by 1900, while the engine below is given the full
  // 2880 by 3800.
  auto window = make<platform::Window>(
      platform::WindowSettings{.title = "", .width = kWidth / 2, .height = kHeight / 2, .fOffscreen = true});
  auto init = make<HelperGlazeInit>();
  init->init(window, kWidth, kHeight, nullptr);
  platform::frameEvent().fire();
  for (const Sheet& sheet : kSheets) {
    SpriteGlazeRoot* root = SpriteGlazeRoot::instance();
    root->removeChildren(true);
    init->engine()->stage().setBackgroundColor(0x8090A0);
    double y = 0;
    for (const Row* row : sheet.rgrow) {
      const StyleText& style = *row->ref();
      // The caption has a small style of its own, so it stays readable and fits its column of 330
      // units whatever the row looks like.
      auto name = make<LabelString>(nullptr, text(style.ktypeface()->nameVellumFont, " ", style.size()),
                                    KstyleText::BodySmall->clone().size(28).color(0).finish());
      name->setY(y);
      auto free = make<LabelString>(nullptr, "Größe Ágy Ψηφίο 1,234", *row);
      free->setPosition(330, y);
      auto boxed = make<LabelNumber>(nullptr, 1234567.8, *row, 600, style.size());
      // The box starts 40 units after the free text, whose width differs from row to row: a text
      // 500 wide puts it at 870.
      boxed->setPosition(370 + free->width(), y);
      // The text has 21 characters, so even a narrow font should exceed five times the size, which
      // is 120 at size 24.
      EXPECT_GT(free->width(), style.size() * 5);
      EXPECT_EQ(boxed->height(), style.size());
      // The casts give both pointers one type, without which the list in the loop can't be
      // deduced.
      for (LabelBase* label : {(LabelBase*)free.get(), (LabelBase*)boxed.get()})
        label->setFShowDebugLayoutRectangle(true);
      root->addChild(name), root->addChild(free), root->addChild(boxed);
      y += free->height() + 8;
    }
    platform::Picture picture = init->engine()->capture();
    EXPECT_FALSE(picture.fEmpty());
    // Without the variable no file is written, and only the expectations count.
    if (const char* stFolder = std::getenv("PICTURES")) {
      std::ofstream(text(stFolder, "/", sheet.name, ".png"), std::ios::binary) << writePng(picture);
    }
  }
  init->dispose();
}

}  // namespace display
