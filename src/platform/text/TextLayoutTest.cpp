/*
 * Checks how texts are broken into lines, measured, aligned, ordered and drawn, and how markup
 * becomes formatted runs. Most tests get a finished layout from `layOut` and then compare its
 * lines, bounds, carets or glyphs, or the ink in a picture it was drawn into. Many expected sizes
 * come from other layouts, such as the width of "word", so they follow the font rather than fixed
 * numbers. Characters are named by the byte where they begin, so a Hebrew letter advances the
 * position by two.
 */
#include "platform/text/TextLayout.h"

#include <gtest/gtest.h>

#include <limits>
#include <string>

#include "base/Text.h"
#include "testing/Log.h"

namespace platform {

namespace textLayoutTest_cpp {

const TextFormat kAller{.stFont = "Aller Regular", .size = 20};

// Wraps at words by default, unlike `setText`. Without a width, only the line breaks in the text
// itself begin a new line.
TextLayout layOut(std::string_view text, const TextFormat& format = kAller, double width = TextLayout::kUnbounded,
                  TextLayout::Wrap wrap = TextLayout::Wrap::Words) {
  // Adding the font on every call lets each test run alone and in any order.
  FontFaces::instance().addShipped("FontAllerRegular");
  TextLayout layout;
  layout.setText(text, format, width, wrap);
  return layout;
}

// Ends each line with "|", so that empty lines can be seen: the breaks in "\n\r\nword\rword\n"
// give five lines, written as "||word|word||".
std::string linesOf(const TextLayout& layout) {
  std::string lines;
  for (const TextLine& line : layout.lines()) lines += layout.text().substr(line.begin, line.end - line.begin) + "|";
  return lines;
}

}  // namespace textLayoutTest_cpp

using namespace textLayoutTest_cpp;

TEST(TextLayout, breaksLines) {
  double word = layOut("word").width();
  // The insets are added because they don't count as room for text. What remains fits two words
  // and a space, but not three words.
  double box = word * 2.2 + 2 * TextLayout::kInset;
  struct {
    const char* text;
    const char* lines;
  } cases[] = {
      {"word word word", "word word |word|"},  {"word wo", "word wo|"},
      {"wordwordword", "wordword|word|"},      {"word word-word", "word |word-word|"},
      {"word-word-word", "word-|word-word|"},  {"wo word-123", "wo |word-123|"},
      {"word word -5", "word word |-5|"},      {"word      word", "word      |word|"},
      {"\n\r\nword\rword\n", "||word|word||"}, {"", "|"},
      {"word 你好你好", "word 你好|你好|"},    {"word 你好。", "word 你|好。|"},
  };
  // A space stays on the line before the break. A hyphen allows a break after it, but not before a
  // digit, so "word-123" stays whole. Chinese characters can be separated anywhere, except that
  // "。" can't begin a line and takes the character before it along.
  for (auto& [text, lines] : cases) {
    EXPECT_EQ(linesOf(layOut(text, kAller, box)), lines);
    EXPECT_LE(layOut(text, kAller, box).width(), word * 2.2);
  }
  EXPECT_EQ(linesOf(layOut("word word word", kAller, box, TextLayout::Wrap::None)), "word word word|");
  // A line takes at least one character, even if the box has no room for it; otherwise the layout
  // would never get to the end of the text.
  EXPECT_EQ(linesOf(layOut("ab", kAller, 0)), "a|b|");
}

TEST(TextLayout, measuresAndAligns) {
  TextLayout empty = layOut("");
  EXPECT_EQ(empty.width(), 0);
  EXPECT_EQ(empty.height(), 0);
  double line = empty.lines()[0].height;
  EXPECT_NEAR(line, 24, 2);

  TextFormat format = kAller;
  format.leading = 7;
  // Leading goes between lines and not after the last one: three lines have two gaps of 7.
  EXPECT_EQ(layOut("a\nb\nc", format).height(), 3 * line + 2 * 7);
  EXPECT_EQ(layOut("a\nb\nc", format).lines()[1].y, TextLayout::kInset + line + 7);

  TextFormat spaced = kAller;
  spaced.letterSpacing = 3;
  // The spacing is added after every letter, including the last: 4 * 3 = 12.
  EXPECT_NEAR(layOut("abcd", spaced).width(), layOut("abcd").width() + 12, 0.01);
  TextFormat loose = kAller;
  loose.fKerning = false;
  // Kerning moves pairs such as "AV" closer together, so the text without it must be wider by more
  // than a pixel.
  EXPECT_LT(layOut("AVATAR").width(), layOut("AVATAR", loose).width() - 1);

  // In a box of 200, the inset of 2 shifts the text at the left and right edge. When it is
  // centered, the insets on both sides cancel out.
  double width = layOut("won").width();
  struct {
    TextAlign align;
    double x;
  } cases[] = {{TextAlign::Left, 2}, {TextAlign::Center, (200 - width) / 2}, {TextAlign::Right, 200 - 2 - width}};
  for (auto& [align, x] : cases) {
    format.align = align;
    TextLayout layout = layOut("won", format, 200);
    EXPECT_NEAR(layout.lines()[0].x, x, 0.01);
    Picture picture(200, 30);
    layout.draw(picture, 0, 0);
    // The ink only roughly matches the layout, since a letter's advance width includes some empty
    // space and glyphs are placed on whole pixels.
    EXPECT_NEAR(picture.visibleBounds().x, x, 2);
    EXPECT_NEAR(picture.visibleBounds().width, width, 3);
    // A line that is wider than its box begins at the left, and so does one in a box without a width.
    EXPECT_EQ(layOut("won", format, width / 2, TextLayout::Wrap::None).lines()[0].x, 2);
    EXPECT_EQ(layOut("won", format).lines()[0].x, 2);
  }
}

TEST(TextLayout, findsCharactersAndCarets) {
  // A ligature, a combining accent, letters from fallback fonts, an emoji with a variant, and two lines.
  std::string text = "office e\u0301 \u03A9\u0416 \U0001F44D\U0001F3FD end\nnext";
  TextLayout layout = layOut(text);
  ASSERT_EQ(layout.lines().size(), 2u);
  double right = 0;
  for (std::size_t position = 0; position < text.size();) {
    std::size_t next = position;
    nextCharacter(text, next);
    Rect bounds = layout.characterBounds(position);
    if (text[position] == '\n') {
      // A click far to the right of the first line puts the caret before its line break, and not
      // at the start of the next line. Then `right` starts again for that line.
      EXPECT_EQ(layout.caretAt({1e9, bounds.y}), position);
      right = 0;
    } else if (bounds.width > 0) {
      // Characters without a width, such as the accent, skip this branch. The others must not
      // overlap the one before.
      EXPECT_GE(bounds.x, right - 0.01) << position;
      right = bounds.right();
      // A quarter of the way in is nearer to the character's left edge, so the caret goes before
      // it and not after it.
      EXPECT_EQ(layout.caretAt({bounds.x + bounds.width / 4, bounds.center().y}), position);
      EXPECT_EQ(layout.characterBounds(next - 1), bounds);
    }
    position = next;
  }
  EXPECT_EQ(layout.characterBounds(text.find("\u0301")).width, 0);
  EXPECT_EQ(layout.characterBounds(text.size()).x, layout.lines()[1].x + layout.lines()[1].width);
  EXPECT_EQ(layout.caretAt({1e9, 1e9}), text.size());
}

TEST(TextLayout, readsFromRightToLeft) {
  // Hebrew words next to others and to numbers, with the letters in their order from left to right.
  struct {
    // In the first case, the Hebrew letters begin at 3, 5, 8 and 10, and the space between the
    // words is at 7. From left to right they appear as 10, 8, 7, 5, 3. In the second case, the
    // number at 8 and 9 keeps its own order, but stands to the left of the word it follows.
    std::string text;
    std::vector<std::size_t> order;
  } cases[] = {{"ab \u05E9\u05DC \u05D8\u05D1, cd", {0, 1, 2, 10, 8, 7, 5, 3, 12, 13, 14, 15}},
               {"ab \u05E9\u05DC 12 cd", {0, 1, 2, 8, 9, 7, 5, 3, 10, 11, 12}},
               {"\u05E9\u05DC ab, 12", {5, 6, 7, 8, 9, 10, 4, 2, 0}},
               {"(\u05E9\u05DC) ab", {7, 8, 6, 5, 3, 1, 0}}};
  for (const auto& [text, order] : cases) {
    TextLayout layout = layOut(text);
    double x = layout.lines()[0].x;
    for (std::size_t position : order) {
      Rect bounds = layout.characterBounds(position);
      EXPECT_NEAR(bounds.x, x, 0.01) << text << position;
      x = bounds.right();
      double xCaret = layout.caretBounds(position).x;
      // The caret before a Hebrew letter is at its right edge. Halfway from the caret to the
      // letter's center is nearest to that edge in either direction of writing, so one formula
      // serves both.
      EXPECT_EQ(layout.caretAt({xCaret + (bounds.center().x - xCaret) / 2, bounds.y}), position) << text;
    }
  }
  // The first letter is at the right.
  TextLayout word = layOut("\u05E9\u05DC");
  ASSERT_EQ(word.glyphs().size(), 2u);
  // Only the low 16 bits of the keys, the glyph's index, are compared. Glyphs stay in the order of
  // the text, so the first one is the first letter although it is placed further right.
  EXPECT_EQ(word.glyphs()[0].key & 0xFFFF, layOut("\u05E9").glyphs()[0].key & 0xFFFF);
  EXPECT_GT(word.glyphs()[0].x, word.glyphs()[1].x);

  // In a text with only Hebrew words, brackets are mirrored, and the text ends at the left.
  std::string text = "(\u05E9\u05DC)?";
  TextLayout layout = layOut(text);
  const TextLine& line = layout.lines()[0];
  double x = line.x + line.width;
  // Walks from the right end to the left: the left edge of each character must be the caret's
  // place before the next one.
  for (std::size_t position : {0, 1, 3, 5, 6}) {
    EXPECT_NEAR(layout.caretBounds(position).x, x, 0.01) << position;
    x = layout.characterBounds(position).x;
  }
  EXPECT_NEAR(x, line.x, 0.01);
  EXPECT_EQ(layout.caretBounds(text.size()).x, line.x);
  EXPECT_EQ(layout.caretAt({line.x - 1, line.y}), text.size());
  EXPECT_EQ(layout.caretAt({line.x + line.width + 1, line.y}), 0u);
  EXPECT_EQ(layout.glyphs()[0].key & 0xFFFF, layOut(")").glyphs()[0].key & 0xFFFF);
}

TEST(TextLayout, borrowsLettersAndFonts) {
  ::testing::Log log;
  FontFaces::instance().addShipped("FontCurseCasual");
  TextFormat script{.stFont = "CurseCasual", .size = 40};
  // A glyph with the index 0 would be the sign for a missing character.
  for (const char* text : {"A", "\u03A9", "\u0416", "\u2660", "\U0001F600", "好", "あ", "한", "ก", "न"}) {
    TextLayout layout = layOut(text, script);
    ASSERT_EQ(layout.glyphs().size(), 1u);
    EXPECT_NE(layout.glyphs()[0].key & 0xFFFF, 0u) << text;
    Picture letter = glyph(layout.glyphs()[0].key).picture();
    EXPECT_GT(letter.visibleBounds().height, 15) << text;
  }
  EXPECT_TRUE(glyph(layOut("\U0001F600", script).glyphs()[0].key).fColored());

  TextFormat unknown{.stFont = "Nobody's font", .size = 20}, plain{.stFont = "Arial", .size = 20};
  EXPECT_EQ(layOut("text", unknown).width(), layOut("text", plain).width());
  EXPECT_TRUE(log.took("Nobody's font"));
  // The first check takes the message from the log, so this one shows that the font was reported
  // only once.
  EXPECT_FALSE(log.took("Nobody's font"));
  EXPECT_FALSE(FontFaces::instance().addFile("Broken", {}, "/nowhere.ttf"));
  EXPECT_FALSE(FontFaces::instance().addShipped("FontNobody"));
  EXPECT_FALSE(FontFaces::instance().fRegistered("Broken"));
}

// A font without Romanian letters shows its plain letters with marks.
TEST(TextLayout, marksPlainLetters) {
  FontFaces::instance().addShipped("FontCurseCasual");
  // Returns the bounds of the visible pixels, and the layout's width through `width`. Every text
  // is drawn at the same place, so the bounds can be compared directly.
  auto inkOf = [](std::string_view text, double& width) {
    TextLayout layout = layOut(text, {.stFont = "CurseCasual", .size = 40});
    width = layout.width();
    Picture picture(200, 100);
    layout.draw(picture, 20, 20);
    return picture.visibleBounds();
  };
  double widthPlain, widthMarked;
  Rect plain = inkOf("sa", widthPlain), below = inkOf("șa", widthMarked), above = inkOf("să", widthMarked);
  EXPECT_EQ(widthMarked, widthPlain);
  // A mark adds ink on one side only: the one below must leave the top unchanged, and the one
  // above must leave the bottom unchanged.
  EXPECT_EQ(below.y, plain.y);
  EXPECT_GT(below.bottom(), plain.bottom() + 3);
  EXPECT_EQ(above.bottom(), plain.bottom());
  EXPECT_LT(above.y, plain.y - 3);

  // The font draws "os" as one.
  inkOf("os", widthPlain), inkOf("oș", widthMarked);
  EXPECT_NEAR(widthMarked, widthPlain, 3);
}

TEST(TextLayout, readsMarkup) {
  // Anything that isn't a complete tag or a known entity stays in the text as it is. A ">" inside
  // a quoted attribute doesn't end the tag, and a closing tag without an opening one is dropped.
  struct {
    const char* html;
    const char* text;
  } cases[] = {
      {"a<br/>b<BR>c", "a\nb\nc"},
      {"<p>one</p><p>two</p>three", "one\ntwo\nthree"},
      {"&lt;b&gt; &amp;&#65;&#x42;&nbsp;&unknown; & &#0;", "<b> &AB\u00A0&unknown; & &#0;"},
      {"3 < 5 > 4 <3 <", "3 < 5 > 4 <3 <"},
      {"<b>open <font color=\"#FF0000", "open <font color=\"#FF0000"},
      {"</i>x</b><span title='a>b'>y</span>", "xy"},
  };
  std::vector<TextRun> runs;
  for (auto& [html, text] : cases) {
    EXPECT_EQ(readHtml(html, {}, 1, runs), text);
    // The last run must reach the end of the text, also when tags are left open.
    EXPECT_EQ(runs.back().end, std::string_view(text).size());
  }

  readHtml("a<b>b<i>c</b>d</i><font face='F' size='20' color='#102030'><u>e</u></font><font size='+2'>f</font>", {},
           0.5, runs);
  // One run for each letter from a to f. `</b>` also ends the italics opened inside it, so "d" is
  // plain again and the later `</i>` has no effect. The scale halves the size 20 to 10, but leaves
  // the format passed in as it is.
  ASSERT_EQ(runs.size(), 6u);
  EXPECT_EQ(runs[1].format.style, (FontStyle{true, false}));
  EXPECT_EQ(runs[2].format.style, (FontStyle{true, true}));
  EXPECT_EQ(runs[3].format, TextFormat());
  EXPECT_EQ(runs[4].format, (TextFormat{.stFont = "F", .size = 10, .color = 0x102030, .fUnderline = true}));
  EXPECT_EQ(runs[5].format.size, 13);

  TextLayout layout;
  layout.setHtml("go <a href='place:7'><u>there</u></a>", kAller);
  ASSERT_EQ(layout.rules().size(), 1u);
  EXPECT_NEAR(layout.rules()[0].rect.width, layOut("there").width(), 2);
}

TEST(TextLayout, survivesWhateverPeopleSend) {
  double kNaN = std::numeric_limits<double>::quiet_NaN();
  Picture picture(50, 50);
  std::string noise, markup;
  unsigned random = 1;
  for (int i = 0; i < 100000; ++i) {
    // The fixed start value gives the same noise in every run. The upper bits are used because the
    // low bits of such a generator repeat after a few steps.
    random = random * 1103515245 + 12345;
    noise += char(random >> 16);
    // The shift comes before the mask, which picks one of the 16 characters in the string.
    markup += "<a x='>&#;/pb \"="[random >> 16 & 15];
  }
  TextLayout layout;
  for (const std::string& text :
       {noise, markup, std::string(100000, 'x'), std::string(100000, ' '), std::string(100000, '\n')}) {
    if (text == markup) {
      layout.setHtml(text, kAller, 300, TextLayout::Wrap::Words);
    } else {
      layout.setText(text, kAller, 300, TextLayout::Wrap::Words);
    }
    // There is nothing to expect but that the calls return. The offsets put much of the text
    // outside the picture, so drawing has to clip it.
    layout.draw(picture, -100, -1000);
    layout.caretAt({kNaN, kNaN});
  }
  std::string nested;
  for (int i = 0; i < 20000; ++i) nested += "<b><i x=";
  layout.setHtml(nested, kAller);
  for (double odd : {kNaN, 0., -5., 1e300}) {
    // Each odd number serves as size, leading, spacing and box width at once, and the byte 0xFF is
    // never valid in UTF-8.
    layout.setText("odd \xFF", {.size = odd, .leading = odd, .letterSpacing = odd}, odd, TextLayout::Wrap::Words);
    layout.draw(picture, std::numeric_limits<int>::max(), std::numeric_limits<int>::min());
    layout.draw(picture, 0, 0);
  }
}

}  // namespace platform
