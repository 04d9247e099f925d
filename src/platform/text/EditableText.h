#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// Whether a player may enter the character. The pattern lists allowed characters and ranges; after a ^ it lists
// forbidden ones, and a backslash escapes the next character. "0-9\-" allows digits and the minus sign, "^@" everything
// except that sign. An empty pattern allows everything.
bool fMayEnter(std::string_view pattern, char32_t character);

// The model of a text field: a text, its selection, and the operations of the keys. It doesn't draw anything.
//
// Positions are byte offsets, and are never inside a character, or between a letter and its accent. The restrictions
// apply to what the player enters, not to what the program sets.
class EditableText {
 public:
  std::string stRestrict;    // a pattern for `fMayEnter`
  std::size_t ccharMax = 0;  // in UTF-16 code units; 0 is no limit
  bool fOneLine = false;     // replaces line breaks by spaces

  const std::string& text() const { return m_state.text; }
  // Keeps the selection as far as the text reaches, and clears the undo history.
  void setText(std::string_view text);

  // The selection goes from the anchor, where it began, to the caret. Positions are moved to the nearest character.
  std::size_t caret() const { return m_state.caret; }
  std::size_t begin() const { return std::min(m_state.anchor, m_state.caret); }
  std::size_t end() const { return std::max(m_state.anchor, m_state.caret); }
  bool fSelected() const { return m_state.anchor != m_state.caret; }
  std::string_view selected() const { return std::string_view(text()).substr(begin(), end() - begin()); }
  void select(std::size_t anchor, std::size_t caret);
  void moveCaret(std::size_t caret, bool fExtends) { select(fExtends ? m_state.anchor : caret, caret); }

  enum class Unit { Character, Word };
  std::size_t placeBefore(std::size_t place, Unit unit) const;
  std::size_t placeBehind(std::size_t place, Unit unit) const;
  // Selects like a double click at that position: a word, or the characters between two words.
  void selectWordAt(std::size_t place);

  // These replace the selection, and return whether the text has changed.
  bool enter(std::string_view text);
  // If nothing is selected, erases the text between the caret and `upTo`.
  bool erase(std::size_t upTo);

  // Text that was typed or erased without interruption is undone in one step.
  bool undo() { return restore(m_rgundo, m_rgredo); }
  bool redo() { return restore(m_rgredo, m_rgundo); }

 private:
  struct State {
    std::string text;
    std::size_t anchor = 0, caret = 0;
  };

  std::size_t settled(std::size_t place) const;
  std::string allowed(std::string_view text) const;
  enum class Step { Other, Typing, Erasing };
  void replace(std::size_t begin, std::size_t end, std::string_view text, Step step);
  bool restore(std::vector<State>& rgfrom, std::vector<State>& rgto);

  State m_state;
  std::vector<State> m_rgundo, m_rgredo;
  Step m_stepLast = Step::Other;  // ends when the caret is moved
};

}  // namespace platform
