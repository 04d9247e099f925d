/*
 * Paints one large sheet with samples of fonts, paragraphs, effects and shapes, for a person to
 * judge by eye. The checks cover little: that the fonts can be registered and that the sheet keeps
 * its width. Each drawing function has its own area at fixed coordinates, the fonts on the left
 * and the rest from x = 920. Where a Canvas is needed, the sheet is moved into it and has to be
 * taken back with finish() before anything else is drawn.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <fstream>

#include "base/Text.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/Effects.h"
#include "platform/picture/PictureFile.h"
#include "platform/text/TextLayout.h"

namespace platform {

namespace sampleSheetTest_cpp {

// New samples must fit in here: the columns on the right end at 1490 and the lowest shapes at 820.
constexpr int kWidth = 1500, kHeight = 850;

void write(Picture& sheet, int x, int y, std::string_view text, const TextFormat& format,
           double width = TextLayout::kUnbounded) {
  TextLayout layout;
  layout.setText(text, format, width, TextLayout::Wrap::Words);
  layout.draw(sheet, x, y);
}

void drawFamilies(Picture& sheet) {
  int y = 4;
  for (const ShippedFont& font : shippedFonts()) {
    // Registers the font before its family is used in the sample below.
    EXPECT_TRUE(FontFaces::instance().addShipped(font.name));
    write(sheet, 4, y + 10, font.name, {.size = 13, .color = 0x888888});
    // Digits, Greek, Cyrillic, symbols and an emoji show which characters come from another font.
    write(sheet, 190, y, "Daily Bonus! 1,234:567 Ωδή Жыд ♠♥ ★ 😀",
          {.stFont = font.family, .size = 30, .color = 0x202020, .style = font.style});
    y += 42;
  }
  for (const ShippedFont& font : deviceFonts()) {
    // fRegistered() just looks and loads nothing. The device's fonts are added inside find() and
    // findFor(), so this check relies on the texts drawn above.
    EXPECT_TRUE(FontFaces::instance().fRegistered(font.family)) << font.file << " is missing";
  }
  // With a single face in a family, nearest() returns it for all four styles, so bold and slant in
  // the right column must be made from its outlines. The underline is shown once, in the plain
  // row.
  for (FontStyle style : {FontStyle{}, FontStyle{true, false}, FontStyle{false, true}, FontStyle{true, true}}) {
    write(sheet, 190, y, "Arial: 16 px, the quick brown fox, Привет, Καλημέρα",
          {.size = 16, .color = 0, .style = style, .fUnderline = style == FontStyle{}});
    write(sheet, 640, y, "Synthetic styles of a face that has none",
          {.stFont = "Verveine", .size = 16, .color = 0x803000, .style = style});
    y += 24;
  }
}

void drawParagraphs(Picture& sheet) {
  // Has a hyphenated word, a word too long for the column and a line break, which are the hard
  // cases for wrapping.
  constexpr std::string_view kText =
      "Collect your daily bonus, invite your friends and spin the wheel-of-fortune together. "
      "Supercalifragilisticexpialidocious\nSecond paragraph.";
  int x = 920;
  for (TextAlign align : {TextAlign::Left, TextAlign::Center, TextAlign::Right}) {
    // The background is exactly as wide as the text's limit, so wrong alignment or overflow can be
    // seen.
    sheet.fill({double(x), 8, 180, 230}, 0xFFE8E8F4);
    write(sheet, x, 8, kText,
          {.stFont = "Aller Regular",
           .size = 17,
           .color = 0x303060,
           .align = align,
           .leading = align == TextAlign::Center ? 6. : 0.},
          180);
    x += 190;
  }
  TextLayout html;
  // Covers alignment, absolute and relative sizes, colour, entities and nesting. The `a` element
  // has no effect on the format, but has to be closed properly around the font.
  html.setHtml(
      "<p align='center'><font size='22' color='#D15C0D'>You won <b>5,000</b> coins!</font></p>"
      "<p>3 &lt; 5 &amp; <i>italic</i>, <u>underlined</u>, <a href='x'><font face='CurseCasual' "
      "size='+8'>linked</font></a></p>",
      {.stFont = "Aller Regular", .size = 17}, 560, TextLayout::Wrap::Words);
  html.draw(sheet, 920, 250);
}

void drawEffects(Picture& sheet) {
  struct Sample {
    const char* text;
    uint32_t color;
    Effect effect;
  };
  const Sample samples[] = {{"Glow", 0xFFFFFF, Effect::glow(0xFF6000, 1, 14)},
                            {"Strong", 0xFFFFFF, Effect::glow(0x0040FF, 3, 14)},
                            {"Outline", 0xFFE82E, Effect::glow(0x000000, 8, 4)},
                            {"Shadow", 0xCE3B17, Effect::dropShadow(5, 45, 0, 0.7, 5)},
                            {"Blur", 0x000000, Effect::blur(5)}};
  int x = 920, y = 330;
  for (const Sample& sample : samples) {
    // The word gets a picture of its own, so the effect works on its letters and not on the sheet.
    // Starting at 12, 12 leaves room for a glow around it.
    Picture picture(190, 80);
    write(picture, 12, 12, sample.text, {.stFont = "CurseCasual", .size = 44, .color = sample.color});
    applyEffect(picture, sample.effect);
    Canvas canvas(std::move(sheet));
    canvas.draw(picture, Matrix::translation(x, y));
    sheet = canvas.finish();
    x += 190;
    // Three samples fit in a row, at 920, 1110 and 1300; then x is 1490 and the next row begins.
    if (x > 1300) x = 920, y += 80;
  }
}

void drawShapes(Picture& sheet) {
  // Red grows to the right, green downwards, and blue alternates in squares of 10 pixels, so that
  // scaling, turning and colour changes are easy to recognize. The pixel at 80, 60 has red 127,
  // green 127 and blue 60.
  Picture photo(160, 120);
  for (int y = 0; y < 120; ++y) {
    for (int x = 0; x < 160; ++x)
      photo.setPixel(x, y,
                     0xFF000000 | uint32_t(x * 255 / 160) << 16 | uint32_t(y * 255 / 120) << 8 |
                         ((x / 10 + y / 10) % 2 ? 200u : 60u));
  }
  Canvas canvas(std::move(sheet));
  // The two rows of effects end at 330 + 2 * 80 = 490, so the shapes begin just below.
  canvas.transform(Matrix::translation(920, 510));
  canvas.fill(Path::roundedRect({0, 0, 160, 60}, 16),
              Paint::linear({0, 0}, {0, 60}, {{0, 0xFFE070}, {0.5, 0xF0A020}, {1, 0xB06000}}));
  // The path is inset by half the line's width, so the border's outer edge meets that of the
  // filled rectangle.
  canvas.stroke(Path::roundedRect({1.5, 1.5, 157, 57}, 15), 3, Paint(0x704000));
  canvas.fill(Path::ellipse({180, 0, 90, 90}),
              Paint::radial({215, 30}, 60, {{0, 0xFFFFFF}, {0.3, 0x60C0FF}, {1, 0x003070}}));
  Path star;
  // Steps of 144 degrees go to every second corner, so the five lines cross and form a star. It
  // begins at the top, since y grows downwards.
  for (int i = 0; i < 5; ++i)
    star.lineTo(Point{330, 46} + Point{std::sin(i * 4 * M_PI / 5), -std::cos(i * 4 * M_PI / 5)} * 46);
  canvas.fill(star.close(), Paint(0xCE3B17));
  Path wave;
  wave.moveTo({390, 60}).curveTo({420, -40}, {450, 120}, {480, 20}).curveTo({500, 0}, {540, 60});
  canvas.stroke(wave, 6, Paint::linear({390, 0}, {540, 0}, {{0, 0x00A040}, {1, 0x8000C0}}));

  canvas.transform(Matrix::translation(0, 110));
  // The outer group holds the photo, so that the mask and the erased hole act on it and not on the
  // sheet below.
  canvas.beginGroup();
  canvas.draw(photo);
  canvas.beginGroup();
  canvas.fill(Path::ellipse({10, 5, 140, 110}), Paint(0));
  canvas.endGroup({.blend = Blend::Mask});
  canvas.fill(Path::ellipse({60, 40, 40, 40}), Paint(0), Blend::Erase);
  canvas.endGroup();
  // Scaled and turned about its own corner first, then moved; in another order the rotation would
  // shift it too.
  canvas.draw(photo, Matrix::scaling(0.8, 0.8).then(Matrix::rotation(0.4)).then(Matrix::translation(220, 0)),
              {.alpha = 0.6});
  canvas.draw(photo, Matrix::translation(340, 0), {.colors = {.red = 0.2, .green = 0.2, .blueOffset = 60}});
  // 20 pixels are two squares of the pattern, so the squares continue across the edges of the
  // tiles.
  canvas.fill(Path({510, 0, 50, 120}), Paint::pattern(photo.cropped({0, 0, 20, 20}), Matrix::scaling(0.5, 0.5)));

  Blend blends[] = {Blend::Normal,  Blend::Add,        Blend::Multiply, Blend::Screen,
                    Blend::Overlay, Blend::Difference, Blend::Erase};
  double x = 0;
  for (Blend blend : blends) {
    // Two colours lie under each ellipse, with their border at its middle, so every blend is seen
    // on a dark and a light ground.
    canvas.fill(Path({x, 140, 70, 30}), Paint(0x4080C0));
    canvas.fill(Path({x, 170, 70, 30}), Paint(0xE0E0A0));
    canvas.fill(Path::ellipse({x + 10, 145, 50, 50}), Paint(0xC04040), blend);
    x += 80;
  }
  sheet = canvas.finish();
}

}  // namespace sampleSheetTest_cpp

// Draws samples of texts and shapes, to be looked at: PICTURES=/tmp build/san/tests --gtest_filter='SampleSheet*'
// writes /tmp/text.png.
TEST(SampleSheet, showsTextAndShapes) {
  using namespace sampleSheetTest_cpp;
  Picture sheet(kWidth, kHeight, 0xFFFFFFFF);
  drawFamilies(sheet);
  drawParagraphs(sheet);
  drawEffects(sheet);
  drawShapes(sheet);
  // Fails if the sheet was lost on its way through a Canvas.
  ASSERT_EQ(sheet.width(), kWidth);
  // Without the variable the test writes no file.
  if (const char* stFolder = std::getenv("PICTURES")) {
    std::ofstream(text(stFolder, "/text.png"), std::ios::binary) << writePng(sheet);
  }
}

}  // namespace platform
