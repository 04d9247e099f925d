#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace walker {

using namespace base;

struct Word {
  std::string st;
  bool fQuoted = false;
};

// A line of a walk. Its words are taken one by one from the left. If a word is missing or can't be read, this throws.
class Step {
 public:
  // An empty line, or a comment, gives a step without words.
  Step(std::string stPlace, std::string stLine);
  // Makes a step from the words of a command line.
  explicit Step(const std::vector<std::string>& rgst);
  std::string stPlace;  // file and line: "walks/shell/menu.walk:12"
  std::string stLine;

  bool fEmpty() const { return m_rgword.empty(); }
  const Word& peek() const;
  Word take();
  // Takes the next word and returns true, if it is this one and isn't quoted.
  bool fTake(std::string_view st);
  double takeNumber();
  // Takes the next word if it is a number, or else returns null.
  std::optional<double> takeNumberIfAny();
  // Takes a time such as "2", "1.5s", "300ms", "10min", "4h" or "1d". Returns milliseconds.
  double takeTime();
  std::vector<std::string> takeRest();

 private:
  std::deque<Word> m_rgword;
};

struct Script {
  // Reads a walk; "-" is the standard input. Included files are inserted into the steps.
  static Script read(const std::string& stPath);

  std::string stPath;
  std::string stName;  // "shell-menu", with which the names of its pictures begin
  std::vector<Step> rgstep;
};

}  // namespace walker
