/*
 * Checks the pattern matcher and the editing model by calling them directly, as keys and clicks
 * would. Expected positions count UTF-8 bytes, whereas the length limit counts UTF-16 units, so
 * the two differ for accents and emoji.
 */
#include "platform/text/EditableText.h"

#include <gtest/gtest.h>

namespace platform {

using Unit = EditableText::Unit;

TEST(EditableTextTest, knowsWhichCharactersMayBeEntered) {
  struct {
    const char* pattern;
    const char32_t* yes;
    const char32_t* no;
  } const rgcase[] = {
      {"", U"a@ψ ", U""},
      {"0-9", U"059", U"a-. "},
      {"0-9\\-.", U"07-.", U",a\\"},
      {"^@", U"aψ9 ^", U"@"},
      {"0-9a-zA-Z \\-", U"5gG -", U"_ä,"},
      {"a-z^q", U"az", U"q^"},
      {"\\^\\\\", U"^\\", U"a"},
      {"α-ω", U"ψ", U"a"},
      {"ab-", U"ab-", U"c"},
  };
  for (const auto& row : rgcase) {
    for (const char32_t* character = row.yes; *character; ++character)
      EXPECT_TRUE(fMayEnter(row.pattern, *character)) << row.pattern << " " << int(*character);
    for (const char32_t* character = row.no; *character; ++character)
      EXPECT_FALSE(fMayEnter(row.pattern, *character)) << row.pattern << " " << int(*character);
  }
}

TEST(EditableTextTest, movesByCharactersAndWords) {
  EditableText text;
  // A combining accent, an invalid byte and an emoji of three parts.
  text.setText("Ὦ e\u0301t\xC3, ok👩‍🚀!");
  std::string places, words, back;
  for (std::size_t place = 0; place < text.text().size(); places += std::to_string(place) + " ")
    place = text.placeBehind(place, Unit::Character);
  // The first letter has 3 bytes, the accented e has 1 + 2, the invalid byte stands alone, and the
  // emoji has 4 + 3 + 4, from 13 to 24.
  EXPECT_EQ(places, "3 4 7 8 9 10 11 12 13 24 25 ");
  for (std::size_t place = text.text().size(); place > 0; back = std::to_string(place) + " " + back)
    place = text.placeBefore(place, Unit::Character);
  EXPECT_EQ(back, "0 3 4 7 8 9 10 11 12 13 24 ");
  text.select(5, 20);  // inside the accented letter and the emoji, so both positions are moved
  // Bytes 5 and 20 each begin a character of their own, the accent and the last part of the emoji.
  // They move only because these are joined to what precedes them.
  EXPECT_EQ(text.begin(), 4u);
  EXPECT_EQ(text.end(), 13u);

  text.setText("two words, here");
  for (std::size_t place = 0; place < 15; words += std::to_string(place) + " ")
    place = text.placeBehind(place, Unit::Word);
  EXPECT_EQ(words, "4 11 15 ");
  EXPECT_EQ(text.placeBefore(15, Unit::Word), 11u);
  EXPECT_EQ(text.placeBefore(11, Unit::Word), 4u);
  text.selectWordAt(6);
  EXPECT_EQ(text.selected(), "words");
  text.selectWordAt(15);
  EXPECT_EQ(text.selected(), "here");
  text.selectWordAt(10);
  EXPECT_EQ(text.selected(), ", ");

  // A very long sequence of accents must neither take long nor use up the stack.
  std::string accents = "e";
  for (int i = 0; i < 50000; ++i) accents += "\u0301";
  text.setText(accents);
  // Each accent joins the one before it, so all 100,001 bytes count as one character.
  EXPECT_EQ(text.placeBehind(0, Unit::Character), accents.size());
  EXPECT_EQ(text.placeBefore(accents.size(), Unit::Character), 0u);
}

TEST(EditableTextTest, entersWithinItsLimits) {
  EditableText text;
  text.setText("12345678");
  text.ccharMax = 5;
  EXPECT_FALSE(text.enter("9"));  // the text was longer before the limit was set
  text.select(0, 6);
  EXPECT_TRUE(text.enter("a😀bc"));  // the emoji counts as two code units
  EXPECT_EQ(text.text(), "a😀78");
  EXPECT_EQ(text.caret(), 5u);
  text.select(0, 7);
  // Everything is replaced, so there is room for 5 units. The letters take 4, and the emoji, which
  // needs 2, is left out whole.
  text.enter("abcd😀");
  EXPECT_EQ(text.text(), "abcd");

  text.ccharMax = 0;
  text.stRestrict = "0-9";
  text.select(4, 4);
  text.enter("a1b\n2");
  // The pattern drops the letters and the line break from the input, but not the letters that are
  // already there.
  EXPECT_EQ(text.text(), "abcd12");
  text.stRestrict.clear();
  text.select(0, 6);
  text.enter("one\r\ntwo\rthree\x07");
  EXPECT_EQ(text.text(), "one\ntwo\nthree");
  text.fOneLine = true;
  text.select(0, 13);
  text.enter("one\r\ntwo\rthree");
  EXPECT_EQ(text.text(), "one two three");
}

TEST(EditableTextTest, undoesWhatWasDoneInOneGo) {
  EditableText text;
  for (const char* st : {"H", "e", "l", "l", "o"}) text.enter(st);
  // The caret doesn't move, but selecting still ends the typing step, so "!" is undone on its own.
  text.select(5, 5);
  text.enter("!");
  // The change from typing to erasing begins a new step, which the second erasure joins.
  text.erase(text.placeBefore(text.caret(), Unit::Character));
  text.erase(text.placeBefore(text.caret(), Unit::Character));
  EXPECT_EQ(text.text(), "Hell");
  EXPECT_TRUE(text.undo());
  EXPECT_EQ(text.text(), "Hello!");
  text.undo();
  EXPECT_EQ(text.text(), "Hello");
  text.undo();
  EXPECT_EQ(text.text(), "");
  EXPECT_FALSE(text.undo());
  text.redo();
  EXPECT_EQ(text.text(), "Hello");
  text.select(0, 4);
  // With a selection, the argument is ignored and the four selected letters go.
  text.erase(0);
  EXPECT_EQ(text.text(), "o");
  EXPECT_FALSE(text.redo());
  // The stored state includes the selection, so undoing brings it back with the text.
  text.undo();
  EXPECT_EQ(text.selected(), "Hell");
  text.setText("fresh");
  EXPECT_FALSE(text.undo());
}

}  // namespace platform
