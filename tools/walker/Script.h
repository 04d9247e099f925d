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

// One line of a walk. Its words are taken from the left; whoever misses one, or can't read it, throws.
class Step {
 public:
  // Without words for a line that is empty or a comment.
  Step(std::string stPlace, std::string stLine);
  // The words of a command line.
  explicit Step(const std::vector<std::string>& rgst);
  std::string stPlace;  // "walks/shell/menu.walk:12"
  std::string stLine;

  bool fEmpty() const { return m_rgword.empty(); }
  const Word& peek() const;
  Word take();
  // Takes the next word if it is this one, without quotes.
  bool fTake(std::string_view st);
  double takeNumber();
  // Takes the next word if it is a number.
  std::optional<double> takeNumberIfAny();
  // "2", "1.5s", "300ms", "10min", "4h", "1d", in milliseconds.
  double takeTime();
  std::vector<std::string> takeRest();

 private:
  std::deque<Word> m_rgword;
};

struct Script {
  // "-" is the standard input. The lines of the files that it includes stand in their place.
  static Script read(const std::string& stPath);

  std::string stPath;
  std::string stName;  // "shell-menu", for its pictures
  std::vector<Step> rgstep;
};

}  // namespace walker
