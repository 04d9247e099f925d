#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// Which characters a player may enter: "0-9\-" allows digits and the minus sign, "^@" everything but that sign. A
// pattern lists characters and ranges; behind a ^ stand those that are refused, and a backslash takes what follows as
// it is. The empty pattern allows everything.
bool fMayEnter(std::string_view pattern, char32_t character);

// A text that is being edited: its selection, and what the keys of a text field do to it. Showing it is somebody
// else's.
//
// Places are bytes of the text, and never lie inside a character or between a letter and its accent. What the player
// enters is held to the limits; what the program sets isn't.
class EditableText {
 public:
  std::string stRestrict;    // as `fMayEnter` knows it
  std::size_t ccharMax = 0;  // in 16-bit code units; 0 is no limit
  bool fOneLine = false;     // line breaks turn into spaces

  const std::string& text() const { return m_state.text; }
  // The selection stays where it was, as far as there is text. Nothing can be undone any more.
  void setText(std::string_view text);

  // The selection goes from where it began to the caret. Places are brought to the nearest character.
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
  // What a double click there selects: a word, or what stands between two.
  void selectWordAt(std::size_t place);

  // Takes the place of the selection. Both say whether the text has changed.
  bool enter(std::string_view text);
  // Without a selection: what lies up to that place.
  bool erase(std::size_t upTo);

  // What was typed or erased in one go is undone in one go.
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
  Step m_stepLast = Step::Other;  // goes on until the caret is moved
};

}  // namespace platform
