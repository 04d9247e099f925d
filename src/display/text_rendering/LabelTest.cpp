/*
 * Checks the text labels through what they report and through the pixels they draw: size and
 * wrapping, shrinking for phones, alignment, redrawing, number formats, bitmap fonts, effects and
 * disposal. The fixture runs an engine in an offscreen window, and frame() draws the stage and
 * returns its picture. The fixture is itself the Autocleaner that the labels end with; shown()
 * makes a label and puts it on the stage. Pixel positions must be doubled to compare them with
 * positions of labels.
 */
#include "display/text_rendering/Label.h"

#include <gtest/gtest.h>
#include <algorithm>

#include "display/SpriteX.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Textrenderer.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/BitmapFont.h"
#include "platform/glaze/Filter.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace display {

// Two units of the stage make a pixel.
class LabelTest : public testing::Test, public Autocleaner {
 protected:
  // 400 by 200 pixels show a stage of 800 by 400 units, hence two units to a pixel.
  LabelTest() {
    init->init(window, 800, 400, nullptr);
    platform::frameEvent().fire();
    root = SpriteGlazeRoot::instance();
  }
  ~LabelTest() override {
    m_autoclean.dispose(m_owner);
    init->dispose();
  }
  Autoclean& autoclean() override { return m_autoclean; }

  template <class L, class... Args>
  Ref<L> shown(Args&&... args) {
    Ref<L> label = make<L>(this, std::forward<Args>(args)...);
    root->addChild(label);
    return label;
  }
  // The label's first child is its text renderer, which knows the laid-out text and the scale it
  // was last drawn at.
  static TextrendererGlaze& field(const LabelBase& label) {
    return dynamic_cast<TextrendererGlaze&>(*label.childAt(0));
  }
  platform::Picture frame() { return init->engine()->capture(); }

  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 400, .height = 200, .fOffscreen = true});
  Ref<HelperGlazeInit> init = make<HelperGlazeInit>();
  SpriteGlazeRoot* root = nullptr;
  Ref<StyleText> style = StyleText::build().size(60).finish();

 private:
  struct Owner : virtual Object {};
  // m_autoclean takes this owner in its initialiser, so the owner must be declared first.
  Ref<Owner> m_owner = make<Owner>();
  Autoclean m_autoclean{nullptr, m_owner};
};

TEST_F(LabelTest, isAsLargeAsItsTextOrItsBox) {
  Ref<LabelString> free = shown<LabelString>("Daily bonus", style), empty = shown<LabelString>("", style);
  double width = free->width(), height = free->height();
  EXPECT_GT(width, 250);
  EXPECT_LT(width, 400);
  EXPECT_GT(height, 60);
  EXPECT_LT(height, 90);
  EXPECT_EQ(empty->width(), 10);  // an empty text has its border alone: 5 by 4 pixels
  EXPECT_EQ(empty->height(), 8);
  // The second line is the shorter one, so the width stays. The border counts once for both lines,
  // so the height is a little less than double.
  free->setSt("Daily bonus\nDaily");
  EXPECT_EQ(free->width(), width);
  EXPECT_GT(free->height(), 1.8 * height);
  free->setScale(0.5);
  EXPECT_EQ(free->width(), width / 2);  // in the parent's units

  Ref<LabelString> boxed = shown<LabelString>("Collect your daily bonus", style, 300);
  EXPECT_EQ(boxed->width(), 300);
  EXPECT_GT(boxed->height(), 1.8 * height);
  EXPECT_LE(boxed->rcTextBounds().right(), 300);
  boxed->setStyleText(style->clone().ktextfit(Ktextfit::Shrink).finish());
  EXPECT_EQ(boxed->height(), height);

  testing::Log log;
  free->setWidthLayout(100);
  EXPECT_TRUE(log.took("It does not make sense to set widthLayout when we are autosizing width.  Turn"));
  EXPECT_GT(free->width(), 100);
  free->setStyleText(nullptr);
  EXPECT_TRUE(log.took("Cannot set style to null"));
}

// On a phone, letters that would be too small only get narrower, but not so much that they look squeezed.
TEST_F(LabelTest, isShrunkIntoItsPlaceAndCanStillBeRead) {
  // `part` is the scale that the width limit asks for, `scaleY` the expected scale of the height.
  // On the phone the height stops at 0.75 while the letters get narrower, as for 0.6. At 0.3 that
  // would squeeze them too much, so the width is kept at 0.75 of the height: 0.3 / 0.75 = 0.4. The
  // tablet scales both sides alike.
  struct {
    const Kdevprofile* kdevprofile;
    double part, scaleY;
  } cases[] = {{&Kdevprofile::PhoneiPhone7, 0.8, 0.8},
               {&Kdevprofile::PhoneiPhone7, 0.6, 0.75},
               {&Kdevprofile::PhoneiPhone7, 0.3, 0.4},
               {&Kdevprofile::TabletiPad3, 0.6, 0.6}};
  for (auto [kdevprofile, part, scaleY] : cases) {
    testing::GameContext context;
    Plat::initDeviceValues(kdevprofile, Kdistributor::WebStore);
    Ref<LabelString> label = shown<LabelString>("Achievements", style);
    HelperDob::shrinkToFit(label, part * label->width(), -1);
    EXPECT_NEAR(label->scaleX(), part, 1e-9);
    EXPECT_NEAR(label->scaleY(), scaleY, 1e-9);
    label->setScale(1);
    HelperDob::shrinkToFit(label, -1, 0.6 * label->height());
    EXPECT_NEAR(label->scaleX(), kdevprofile == &Kdevprofile::TabletiPad3 ? 0.6 : 0.75, 1e-9);
  }
}

TEST_F(LabelTest, getsNarrowRatherThanTakeALineForWhichThereIsNoRoomOnAPhone) {
  testing::GameContext context;
  Plat::initDeviceValues(&Kdevprofile::PhoneiPhone7, Kdistributor::WebStore);
  Ref<LabelString> word = shown<LabelString>("Keep", style), two = shown<LabelString>("Keep Keep", style);
  // The box is a tenth too narrow for both words, so they wrap. The assertion makes sure of it,
  // since a single line would leave nothing to test.
  Ref<LabelString> label = shown<LabelString>("Keep Keep", style, 0.9 * two->width());
  ASSERT_GT(label->height(), word->height());
  double width = label->width();
  HelperDob::shrinkToFit(label, -1, word->height());
  // Two lines would have to shrink to about half to fit the height of one. The label keeps its
  // width and gets the scale 0.75 instead.
  EXPECT_NEAR(label->width(), width, 1e-9);
  EXPECT_NEAR(label->scaleY(), 0.75, 1e-9);
}

TEST_F(LabelTest, standsWhereItsStyleSays) {
  struct Case {
    const Kalign *kalignX, *kalignY;
    double x, y;  // as shares of the free room
  } cases[] = {{Kalign::Left, Kalign::Top, 0, 0},
               {Kalign::Center, Kalign::Center, 0.5, 0.5},
               {Kalign::Right, Kalign::Bottom, 1, 1}};
  Ref<LabelString> label = shown<LabelString>("100", style, 400, 200);
  for (const Case& expected : cases) {
    label->setStyleText(style->clone().kalignX(expected.kalignX).kalignY(expected.kalignY).finish());
    Rect bounds = label->rcTextBounds();
    // A border of 4 units on each side leaves 400 - 8 by 200 - 8 for the text. A centred text 100
    // wide would start at 4 + 0.5 * 292 = 150.
    EXPECT_NEAR(bounds.x, 4 + expected.x * (400 - 8 - bounds.width), 1e-6);
    EXPECT_NEAR(bounds.y, 4 + expected.y * (200 - 8 - bounds.height), 1e-6);
    // The picture has letters, and has them only within the bounds.
    platform::Picture picture = frame();
    Rect drawn;
    for (int y = 0; y < 120; ++y) {
      for (int x = 0; x < 220; ++x) {
        // The stage is opaque black, so a colour byte tells letters from ground, not alpha. The
        // scan reaches 440 by 240 units, beyond the label, to find letters that stray.
        if (picture.pixel(x, y) & 0xFF) drawn = drawn.united({x * 2., y * 2., 2, 2});
      }
    }
    // An empty frame would pass the next check, so the letters must have some width first.
    EXPECT_GT(drawn.width, 80);
    EXPECT_EQ(drawn, drawn.intersection(bounds.grown(4, 4)));
  }
  testing::Log log;
  // Kalign::Top is no horizontal alignment. It is logged, and the text is centred, at 400 / 2 =
  // 200.
  label->setStyleText(style->clone().kalignX(Kalign::Top).finish());
  EXPECT_TRUE(log.took("Unknown Kalign: Top"));
  EXPECT_NEAR(label->rcTextBounds().center().x, 200, 1e-6);
}

TEST_F(LabelTest, showsWholeLines) {
  // `top` and `bottom` count lines from the top of the text: 1 and 2 mean that only the middle one
  // of three shows. Where a line fits, those cut by the box are left out; where none fits, as with
  // two lines centred in 60, they are drawn nonetheless.
  struct Case {
    const char* st;
    double height;
    const Kalign* kalignY;
    double top, bottom;  // of the lines that are drawn
  } cases[] = {{"O", 40, Kalign::Center, 0, 1},
               {"O\nO\nO", 150, Kalign::Top, 0, 2},
               {"O\nO\nO", 70, Kalign::Center, 1, 2},
               {"O\nO", 60, Kalign::Center, 0, 2},
               {"O\nO\nO", 70, Kalign::Bottom, 2, 3}};
  Ref<LabelString> label = shown<LabelString>("O", style, 100);
  double line = label->height() - 8;
  for (const Case& expected : cases) {
    label->removeFromParent(true);
    label = shown<LabelString>(expected.st, style->clone().kalignY(expected.kalignY).finish(), 100, expected.height);
    // The label moves down so that lines drawn above its top edge would still be in the picture.
    label->setY(200);
    double top = 1e9, bottom = 0;
    platform::Picture picture = frame();
    for (int y = 0; y < 200; ++y) {
      for (int x = 0; x < 50; ++x) {
        if (picture.pixel(x, y) & 0xFF) top = std::min(top, y * 2.), bottom = y * 2. + 2;
      }
    }
    double text = 200 + label->rcTextBounds().y;
    // An O fills its line from about 0.2 to 0.8 of the height. For the middle line of three, that
    // is from 1.2 to 1.8 lines below the top of the text.
    EXPECT_NEAR(top, text + (expected.top + 0.2) * line, 0.15 * line) << expected.st << " in " << expected.height;
    EXPECT_NEAR(bottom, text + (expected.bottom - 0.2) * line, 0.15 * line) << expected.st << " in " << expected.height;
  }
}

TEST_F(LabelTest, drawsAnewOnlyWhenSomethingChanges) {
  Ref<LabelString> label = shown<LabelString>("100", style);
  uint32_t version = label->version();
  auto fChanged = [&] { return std::exchange(version, label->version()) != version; };
  label->setSt("100");
  label->setStyleText(style);
  EXPECT_FALSE(fChanged());
  // A copy is expected to count as a change, even though compare() finds it equal.
  Ref<StyleText> other = style->clone().finish();
  EXPECT_TRUE(other->compare(style));
  label->setStyleText(other);
  EXPECT_TRUE(fChanged());

  label->pauseRendering();
  label->setSt("Paused");
  EXPECT_FALSE(fChanged());
  testing::Log log;
  frame();
  EXPECT_TRUE(log.took("Rendering should still not be paused at the time of rendering the display.  pause/resume"));
  label->resumeRendering();
  EXPECT_TRUE(fChanged());
  label->resumeRendering();
  EXPECT_TRUE(log.took("pauseRendering/resumeRendering mismatch"));
  label->setSt("Goes on");
  EXPECT_TRUE(fChanged());
}

TEST_F(LabelTest, isSharpOnceItsScaleHoldsStill) {
  Ref<Container> parent = make<Container>();
  root->addChild(parent);
  Ref<LabelString> label = make<LabelString>(this, "100", style);
  parent->addChild(label);
  // The label is drawn anew when its scale is the same in two frames running. 0.9 and the first
  // 0.8 keep the drawing at 0.5 pixels to a unit; the second 0.8 brings 0.8 * 0.5 = 0.4, and the
  // later moves keep that.
  double scales[] = {1, 0.9, 0.8, 0.8, 0.80001, 0.00001};
  double drawn[] = {0.5, 0.5, 0.5, 0.4, 0.4, 0.4};  // pixels to a unit when the label was last drawn
  for (int iframe = 0; iframe < 6; ++iframe) {
    parent->setScale(scales[iframe]);
    frame();
    EXPECT_NEAR(field(*label).pctTextureScale(), drawn[iframe], 1e-4) << iframe;
  }
  parent->setScale(1);
  parent->setRotation(1);
  label->setScale(2);  // its own scale counts too
  // The first frame sees the new scale, the second finds it unchanged and draws. 1 * 2 * 0.5 makes
  // 1; the rotation has no part in it.
  frame(), frame();
  EXPECT_NEAR(field(*label).pctTextureScale(), 1, 1e-4);
}

TEST_F(LabelTest, showsStarsAndCapitals) {
  Ref<LabelString> label = shown<LabelString>("Größe φως ёж", style->clone().fAllCaps(true).finish());
  EXPECT_EQ(field(*label).layout().text(), "GRÖSSE ΦΩΣ ЁЖ");
  // The stars count the 12 characters of the text as given, spaces included, not the 13 of its
  // capitals.
  label->setStyleText(label->styleText()->clone().fShowAsPassword(true).finish());
  EXPECT_EQ(field(*label).layout().text(), "************");
}

TEST_F(LabelTest, countsWithoutMakingTextures) {
  struct Case {
    const Numformat* numformat;
    const char* st;
  } cases[] = {{nullptr, "1250.5"},
               {Knumformat::Integer, "1,250"},
               {Knumformat::Abbreviate, "1.2K"},
               {Knumformat::AbbreviateToFourDigits, "1,250.5"}};
  for (const Case& expected : cases) {
    Ref<StyleText> money = style->clone().numformat(expected.numformat).finish();
    // Abbreviating cuts digits off: 1.2505 thousand gives 1.2K, not 1.3K.
    EXPECT_EQ(LabelNumber::formatNumber(1250.5, money), expected.st);
  }
  // This number has all ten digits, so they have been drawn before the textures are counted. Fifty
  // further values with a texture each would go past the limit of 30.
  Ref<LabelNumber> counter = shown<LabelNumber>(1234567890., style);
  frame();
  int ctexture = init->engine()->gpu().ctexture();
  for (int value = 0; value < 50; ++value) {
    counter->setValue(value * 7919);
    frame();
  }
  // Each digit is drawn a few times, for its places between two pixels.
  EXPECT_LE(init->engine()->gpu().ctexture(), ctexture + 30);
}

TEST_F(LabelTest, composesTextsInRegisteredBitmapFonts) {
  auto texture = glaze::GpuTexture::fromColor(0xFF00FF00, 30, 50);
  auto font = make<glaze::BitmapFont>("Payout_Number", 50, 50);
  font->setTexture(texture);
  font->setLetter('7', {{0, 0, 30, 50}, 0, 0, 40});
  glaze::BitmapFont::registerBitmapFont(font);
  static const Ktypeface ktypeface("payout_number");
  Ref<LabelNumber> label = shown<LabelNumber>(77., StyleText::build().ktypeface(ktypeface).size(100).finish());
  // Size 100 doubles the font's 50. The first 7 takes its advance of 40, the second its width of
  // 30: 2 * 70 = 140.
  EXPECT_EQ(label->width(), 140);
  EXPECT_EQ(label->height(), 100);
  EXPECT_EQ(frame().pixel(5, 5), 0xFF00FF00);
  glaze::BitmapFont::unregisterBitmapFont("payout_number");
  texture->dispose();
  EXPECT_EQ(frame().pixel(5, 5), 0xFF000000);
  // The bitmap font "mini" is built in.
  static const Ktypeface ktypefaceMini("mini");
  label->setStyleText(StyleText::build().ktypeface(ktypefaceMini).size(20).finish());
  EXPECT_GT(label->width(), 10);
}

TEST_F(LabelTest, endsWithItsOwnerAndMayStillBeCalled) {
  Ref<SpriteX> sprite = make<SpriteX>(this, nullptr);
  Ref<LabelString> label = sprite->mkLabelString("100", style);
  Ref<Label> sized = sprite->mkLabel(FS("Daily bonus"), style, 500);
  EXPECT_EQ(sized->width(), 500);
  root->addChild(label);
  autoclean().disposeChildren();
  EXPECT_TRUE(label->fDisposed() && sized->fDisposed());
  // The owner has ended both labels, and these calls must still return.
  label->setSt("200");
  label->setStyleText(style->clone().finish());
  label->rcTextBounds();
  EXPECT_GE(label->width(), 0);
  frame();
}

TEST_F(LabelTest, takesAnyText) {
  // \xFF can't occur in UTF-8, and \xE2\x82 is a character that lacks its last byte.
  Ref<LabelString> label = shown<LabelString>("\xFF broken \xE2\x82", style, 300, 100);
  frame();
  std::string st;
  for (int i = 0; i < 20000; ++i) st += "coin ";
  label->setSt(st);
  frame();
  EXPECT_EQ(label->getBounds(), (Rect{0, 0, 300, 100}));
}

TEST_F(LabelTest, fieldsDrawEffectsBordersAndSmallerLetters) {
  Ref<TextfieldPP> text = make<TextfieldPP>();
  root->addChild(text);
  TextfieldPP::Look look{.format = {.size = 60, .color = 0xFFFFFF}};
  text->setPosition(200, 200);
  text->show("lll", look, 300, 100, 0.5);
  double left = text->textBounds().x;
  auto colors = [&] {
    int cred = 0, cwhite = 0;
    platform::Picture picture = frame();
    // The scan covers the field's box, 100 to 250 by 100 to 150 pixels, and 20 pixels around it,
    // where the glow falls.
    for (int y = 80; y < 170; ++y) {
      for (int x = 80; x < 270; ++x) {
        uint32_t color = picture.pixel(x, y);
        cwhite += color == 0xFFFFFFFF;
        cred += (color >> 16 & 0xFF) > 100 && (color & 0xFF) < 50;
      }
    }
    return std::pair(cred, cwhite);
  };
  auto [cred, cwhite] = colors();
  EXPECT_EQ(cred, 0);
  EXPECT_GT(cwhite, 50);
  look.rgeffect = {platform::Effect::glow(0xFF0000, 2, 20)};
  text->show("lll", look, 300, 100, 0.5);
  EXPECT_GT(colors().first, 100);
  // The text moves away from the edge by whole pixels, so that its glow has room.
  EXPECT_NEAR(text->textBounds().x, left + 12, 1.01);
  text->show("lll", look, -1, -1, 0.5);
  cred = colors().first;
  root->setMask(make<glaze::Quad>(2000, 2000).get());
  EXPECT_NEAR(colors().first, cred, 5);  // a wide mask cuts nothing off
  root->setMask(nullptr);

  look = {.format = {.size = 60}, .fAutoScale = true, .fBorder = true};
  text->show("Much too long a text", look, 300, 100, 0.5);
  EXPECT_LE(text->textBounds().width, 300);
  EXPECT_GT(text->textBounds().width, 200);
  // The text is empty, so the red comes from the border, which takes the text's colour. Around 150
  // by 50 pixels it has about 400 of them.
  look.format.color = 0xFF0000;
  text->show("", look, 300, 100, 0.5);
  EXPECT_GT(colors().first, 300);
}

TEST_F(LabelTest, underAGlowItIsNotDrawnAnewWhileItsScaleMoves) {
  Ref<LabelString> label = shown<LabelString>("Jackpot", StyleText::build().size(60).finish());
  Ref<glaze::Filter> glow = glaze::Filter::glow();
  label->setFilter(glow);
  frame();
  for (int i = 1; i < 10; ++i) {
    label->setScale(1 + i * 0.1);
    glow->setBlur(i);
    frame();
    EXPECT_EQ(field(*label).pctTextureScale(), 0.5);
  }
  // The scale holds at 1.9 for a second frame, so the label is drawn at 1.9 * 0.5 = 0.95.
  frame();
  EXPECT_NEAR(field(*label).pctTextureScale(), 0.95, 0.001);
}

}  // namespace display
