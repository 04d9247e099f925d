/*
 * Keeps a UTF-8 text with its selection and changes it as the keys of a text field do. enter()
 * filters its input through allowed(), erase() chooses a range, and both end in replace(), which
 * records the state for undo. Undo and redo exchange whole states between two lists. select()
 * passes both positions through settled(), and also ends the current undo step.
 */
#include "platform/text/EditableText.h"

#include <utility>

#include "base/Text.h"
#include "platform/text/TextLayout.h"

namespace platform {

namespace editableText_cpp {

constexpr std::size_t kMostUndo = 100;

// The character that ends at that position; `begin` is set to its beginning.
char32_t characterBefore(std::string_view text, std::size_t place, std::size_t& begin) {
  // A character has at most four bytes. The longest length is tried first: for "é" after "a",
  // three bytes decode to "a" and end too early, and two end exactly at `place`. Starting with one
  // byte would take the last byte of "é" for an invalid character.
  for (std::size_t length = std::min<std::size_t>(4, place); length > 0; --length) {
    std::size_t end = begin = place - length;
    char32_t character = nextCharacter(text, end);
    if (end == place) return character;
  }
  return 0;
}

bool fInWord(char32_t character) {
  if (character < 0x80) return fDigit(character) || fLetter(character) || character == '_';
  return character != 0xA0 && !(character >= 0x2000 && character <= 0x206F) && character != 0x3000;
}

}  // namespace editableText_cpp

bool fMayEnter(std::string_view pattern, char32_t character) {
  // The last range that contains the character decides, and each unescaped ^ switches between
  // allowing and forbidding. For "a-z^q" and q, the range first allows it, then the q after the ^
  // forbids it.
  bool fAllowed = pattern.empty() || pattern[0] == '^', fAllows = true;
  for (std::size_t position = 0; position < pattern.size();) {
    char32_t first = nextCharacter(pattern, position);
    if (first == '^') {
      fAllows = !fAllows;
      continue;
    }
    if (first == '\\' && position < pattern.size()) first = nextCharacter(pattern, position);
    char32_t last = first;
    // A hyphen makes a range only if something follows it, so the one that ends "ab-" stands for
    // itself.
    if (position + 1 < pattern.size() && pattern[position] == '-') {
      last = nextCharacter(pattern, ++position);
      if (last == '\\' && position < pattern.size()) last = nextCharacter(pattern, position);
    }
    if (character >= first && character <= last) fAllowed = fAllows;
  }
  return fAllowed;
}

// The nearest valid position for the caret, at or before the given one.
std::size_t EditableText::settled(std::size_t place) const {
  if (place >= text().size()) return text().size();
  std::size_t begin = place;
  while (begin > 0 && begin + 3 > place && (text()[begin] & 0xC0) == 0x80) --begin;
  std::size_t end = begin;
  char32_t character = nextCharacter(text(), end);
  // If the character found by stepping back ends at or before `place`, it doesn't contain it. In
  // "a\x80" with place 1, the search goes back to "a", which ends at 1, so 1 remains.
  if (end <= place) begin = place;  // an invalid byte
  for (std::size_t before = 0; begin > 0; begin = before) {
    char32_t characterBefore = editableText_cpp::characterBefore(text(), begin, before);
    if (!TextLayout::fJoined(characterBefore, character)) break;
    character = characterBefore;
  }
  return begin;
}

void EditableText::setText(std::string_view text) {
  m_state.text = text;
  select(m_state.anchor, m_state.caret);
  m_rgundo.clear();
  m_rgredo.clear();
}

void EditableText::select(std::size_t anchor, std::size_t caret) {
  m_state.anchor = settled(anchor);
  m_state.caret = settled(caret);
  m_stepLast = Step::Other;
}

std::size_t EditableText::placeBefore(std::size_t place, Unit unit) const {
  using namespace editableText_cpp;
  // Moving by words first skips what lies between words, then the word itself: in "two words,
  // here", 11 goes back over ", " to 9 and over "words" to 4.
  std::size_t begin = 0;
  if (unit == Unit::Character) return place == 0 ? 0 : (characterBefore(text(), place, begin), settled(begin));
  while (place > 0 && !fInWord(characterBefore(text(), place, begin))) place = begin;
  while (place > 0 && fInWord(characterBefore(text(), place, begin))) place = begin;
  return settled(place);
}

std::size_t EditableText::placeBehind(std::size_t place, Unit unit) const {
  using namespace editableText_cpp;
  // Moves `place` past each character that passes the test; it stays in front of the first one
  // that doesn't.
  auto skip = [&](auto&& fSkipped) {
    for (std::size_t next = place; place < text().size(); place = next) {
      if (!fSkipped(nextCharacter(text(), next))) return;
    }
  };
  if (unit == Unit::Word) {
    skip([](char32_t character) { return fInWord(character); });
    skip([](char32_t character) { return !fInWord(character); });
    return place;
  }
  if (place >= text().size()) return text().size();
  char32_t last = nextCharacter(text(), place);
  skip([&](char32_t character) { return TextLayout::fJoined(std::exchange(last, character), character); });
  return place;
}

void EditableText::selectWordAt(std::size_t place) {
  using namespace editableText_cpp;
  if (text().empty()) return;
  std::size_t begin = place = std::min(place, text().size()), end = place, before = 0;
  // At the end of the text, the last word is selected.
  bool fWord = fInWord(end < text().size() ? nextCharacter(text(), end) : characterBefore(text(), place, before));
  while (begin > 0 && fInWord(characterBefore(text(), begin, before)) == fWord) begin = before;
  // `end` already lies behind the character at `place`, because nextCharacter() has moved it.
  for (std::size_t next = end; end < text().size(); end = next) {
    if (fInWord(nextCharacter(text(), next)) != fWord) break;
  }
  select(begin, end);
}

std::string EditableText::allowed(std::string_view text) const {
  std::string result;
  for (std::size_t position = 0; position < text.size();) {
    char32_t character = nextCharacter(text, position);
    if (character == '\r') {
      if (position < text.size() && text[position] == '\n') continue;
      character = '\n';
    }
    // This comes before the pattern is applied, so the pattern decides about the space and not
    // about the line break.
    if (character == '\n' && fOneLine) character = ' ';
    bool fControl = character < ' ' && character != '\n' && character != '\t';
    if (!fControl && character != 0x7F && fMayEnter(stRestrict, character)) appendCharacter(result, character);
  }
  if (ccharMax == 0) return result;
  // The selection will be replaced, so it doesn't count. With 8 units, 6 of them selected, and a
  // limit of 5, 2 are kept and 3 may be entered. A text already over the limit leaves room for 0;
  // the subtraction would wrap around.
  std::size_t ccharKept = countCodeUnits(this->text()) - countCodeUnits(selected());
  return std::string(firstCodeUnits(result, ccharMax > ccharKept ? ccharMax - ccharKept : 0));
}

bool EditableText::enter(std::string_view entered) {
  std::string text = allowed(entered);
  // Input that is filtered out entirely leaves the selection as it is.
  if (text.empty()) return false;
  replace(begin(), end(), text, Step::Typing);
  return true;
}

bool EditableText::erase(std::size_t upTo) {
  if (fSelected()) {
    replace(begin(), end(), {}, Step::Other);
    return true;
  }
  upTo = settled(upTo);
  if (upTo == caret()) return false;
  replace(std::min(upTo, caret()), std::max(upTo, caret()), {}, Step::Erasing);
  return true;
}

void EditableText::replace(std::size_t begin, std::size_t end, std::string_view text, Step step) {
  // A state for undo is stored only when a new step begins.
  if (step == Step::Other || step != m_stepLast || fSelected()) {
    if (m_rgundo.size() == editableText_cpp::kMostUndo) m_rgundo.erase(m_rgundo.begin());
    m_rgundo.push_back(m_state);
  }
  m_rgredo.clear();
  m_state.text.replace(begin, end - begin, text);
  select(begin + text.size(), begin + text.size());
  // This must follow select(), which resets the step; otherwise each typed character would be
  // undone separately.
  m_stepLast = step;
}

bool EditableText::restore(std::vector<State>& rgfrom, std::vector<State>& rgto) {
  if (rgfrom.empty()) return false;
  rgto.push_back(std::exchange(m_state, std::move(rgfrom.back())));
  rgfrom.pop_back();
  m_stepLast = Step::Other;
  return true;
}

}  // namespace platform
