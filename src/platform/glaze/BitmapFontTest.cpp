/*
 * Checks how a font turns a text into quads, and how fonts are registered and read from a
 * description. The fixture gives each test its own texture, font and batch. Its fill() lays out a
 * text and returns the batch, whose number of quads and bounds are compared with lengths that
 * follow from the fixture's round numbers. The registry is static and so outlasts a test, which is
 * why the fixture unregisters its font at the end.
 */
#include "platform/glaze/BitmapFont.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Shapes.h"
#include "testing/Log.h"

namespace glaze {

namespace bitmapFontTest_cpp {

// One pixel per unit and a frame from 0 to 100 keep the expected bounds in plain units. There is
// no page, since the tests look only at the batch and never draw it.
struct PlainTexture : Texture {
  PlainTexture() {
    m_width = m_height = 100;
    m_frame = {0, 0, 100, 100};
  }
  Texture* root() override { return this; }
  double pixelsPerUnit() const override { return 1; }
  TexturePage* page() const override { return nullptr; }
};

}  // namespace bitmapFontTest_cpp

class BitmapFontTest : public testing::Test {
 protected:
  // A font whose letters are 28 wide, 30 apart, and as high as the line. The space draws nothing.
  BitmapFontTest() {
    font->setTexture(texture);
    for (char letter : {'a', 'b'}) font->setLetter(char32_t(letter), {{0, 0, 28, 50}, 0, 0, 30});
    font->setLetter(' ', {{0, 0, 0, 0}, 0, 0, 30});
  }
  // Runs after each test, also when the font was never registered or is unregistered already, so
  // an unknown name must do no harm.
  ~BitmapFontTest() override { BitmapFont::unregisterBitmapFont("Digits"); }
  QuadBatch& fill(std::string_view text, const BitmapFont::Layout& layout = {}) {
    // Without the reset, quads of an earlier call would count as well. The returned batch is the
    // shared one, so a result must be checked before the next call.
    batch->reset();
    font->fill(*batch, text, layout);
    return *batch;
  }

  Ref<bitmapFontTest_cpp::PlainTexture> texture = make<bitmapFontTest_cpp::PlainTexture>();
  Ref<BitmapFont> font = make<BitmapFont>("Digits", 40, 50);
  Ref<QuadBatch> batch = make<QuadBatch>();
};

TEST_F(BitmapFontTest, breaksLines) {
  // A letter at place i of a line covers 30 * i to 30 * i + 28, so "abab" ends at 90 + 28 = 118.
  // In a box of 100 the third letter still fits, as it ends at 88, and the fourth goes to the next
  // line. "\r" and "\n" each end a line, which puts the "b" of "a\r\nb" on the third one, from 100
  // to 150. The bounds cover quads only, so a final "\n" adds no height.
  struct Case {
    const char* text;
    double width, height;
    int cletter;
    Rect bounds;
  } cases[] = {
      {"abab", -1, -1, 4, {0, 0, 118, 50}},
      {"abab", 100, -1, 4, {0, 0, 88, 100}},   // breaks in the middle of a word
      {"ab ab", 100, -1, 4, {0, 0, 58, 100}},  // breaks at the space
      {"a\nb", -1, -1, 2, {0, 0, 28, 100}},
      {"a\r\nb", -1, -1, 2, {0, 0, 28, 150}},
      {"a\n", -1, -1, 1, {0, 0, 28, 50}},
      {"a\nb", -1, 50, 1, {0, 0, 28, 50}},  // the line that exceeds the height is left out
      {"a\nb", -1, 0, 1, {0, 0, 28, 50}},
      {"a", -1, 49, 0, {}},
      {"a", 20, -1, 0, {}},  // the letter is wider than the box
      {"", 100, 100, 0, {}},
  };
  for (const Case& expected : cases) {
    QuadBatch& filled = fill(expected.text, {.width = expected.width, .height = expected.height});
    EXPECT_EQ(filled.cquad(), expected.cletter) << expected.text << " in " << expected.width;
    EXPECT_EQ(filled.getBounds(), expected.bounds) << expected.text << " in " << expected.width;
  }
}

TEST_F(BitmapFontTest, alignsAndScales) {
  using platform::TextAlign;
  using platform::TextValign;
  // Alignment counts the advance of 30, not the picture's 28: the centre is at (100 - 30) / 2 =
  // 35, and the right edge leaves 70. The odd height shows the rounding, as (101 - 50) / 2 = 25.5
  // becomes 25.
  BitmapFont::Layout layout{.width = 100, .height = 101, .align = TextAlign::Center, .valign = TextValign::Center};
  EXPECT_EQ(fill("a", layout).getBounds(), (Rect{35, 25, 28, 50}));
  layout.align = TextAlign::Right, layout.valign = TextValign::Bottom;
  EXPECT_EQ(fill("a", layout).getBounds(), (Rect{70, 51, 28, 50}));
  // Lines are aligned to the widest one if the box follows the text.
  EXPECT_EQ(fill("a\nab", {.align = TextAlign::Right}).getBounds(), (Rect{0, 0, 58, 100}));
  // Half of the font's size halves each length: the second letter starts at 15 and is 14 wide,
  // which makes 29.
  EXPECT_EQ(fill("ab", {.size = 20}).getBounds(), (Rect{0, 0, 29, 25}));
  // At full size one line is 50 high, so nothing would fit into 30; both letters must be there
  // after scaling.
  EXPECT_EQ(fill("ab", {.width = 30, .height = 30, .fAutoScale = true}).cquad(), 2);
  // The second letter moves from 30 to 25 and so ends at 53.
  font->setKerning('a', 'b', -5);
  EXPECT_EQ(fill("ab").getBounds().width, 53);
  EXPECT_EQ(fill("ab", {.fKerning = false}).getBounds().width, 58);
}

TEST_F(BitmapFontTest, saysOnceWhichLettersItLacks) {
  testing::Log log;
  EXPECT_EQ(fill("aλb").cquad(), 2);
  // The log names the character by its code point: λ is 955. The letters around it are still
  // drawn.
  EXPECT_TRUE(log.took("Missing character: 955"));
  fill("λ");
  EXPECT_FALSE(log.took("Missing character"));
}

TEST_F(BitmapFontTest, isFoundByItsNameInAnyCase) {
  EXPECT_EQ(BitmapFont::getBitmapFont("digits"), nullptr);
  EXPECT_EQ(BitmapFont::registerBitmapFont(font), "Digits");
  EXPECT_EQ(BitmapFont::getBitmapFont("digITS"), font.get());
  // False keeps the font from being disposed, which the last check needs.
  BitmapFont::unregisterBitmapFont("DIGITS", false);
  EXPECT_EQ(BitmapFont::getBitmapFont("Digits"), nullptr);
  EXPECT_FALSE(font->fDisposed());
}

TEST_F(BitmapFontTest, readsItsDescription) {
  auto read = [&](std::string_view description) {
    return BitmapFont::read(texture, platform::Xml::parse(description));
  };
  font = read(R"(<font name="n" size="40" lineHeight="50">
      <letter character="1" x="10" y="0" width="20" height="40" left="2" top="5" advance="24"/>
      <letter character="€" x="40" width="20" height="40" advance="20"/>
      <kerning before="1" character="€" move="-4"/></font>)");
  // The "1" covers 2 to 22 across and 5 to 45 down. The "€" starts at 24 - 4 = 20 and covers 20 to
  // 40 and 0 to 40, so together they are 38 wide and 45 high.
  EXPECT_EQ(fill("1€").getBounds(), (Rect{2, 0, 38, 45}));
  // Refused are a missing line height, a size of 0, and a letter entry that has two characters.
  EXPECT_THROW(read("<font size='40'/>"), Error);
  EXPECT_THROW(read("<font size='0' lineHeight='50'/>"), Error);
  EXPECT_THROW(read("<font size='40' lineHeight='50'><letter character='12'/></font>"), Error);
}

}  // namespace glaze
