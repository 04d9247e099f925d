#include "tools/walker/Script.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <utility>

#include "base/Error.h"

namespace walker {

namespace script_cpp {

void readSteps(const std::filesystem::path& path, std::vector<Step>& rgstep, int depth) {
  std::ifstream file(path);
  if (path != "-" && !file) throw Error("There is no walk ", path.string());
  if (depth > 10) throw Error(path.string(), " includes itself");
  std::istream& input = path == "-" ? std::cin : file;
  std::string stLine;
  std::vector<std::pair<std::size_t, int>> rgrepeat;  // the index of the first step, and the number of repetitions
  for (int iline = 1; std::getline(input, stLine); ++iline) {
    Step step(text(path.string(), ":", iline), stLine);
    if (step.fTake("include")) {
      readSteps((path.parent_path() / step.take().st).lexically_normal(), rgstep, depth + 1);
    } else if (step.fTake("repeat")) {
      rgrepeat.emplace_back(rgstep.size(), int(step.takeNumber()));
    } else if (!rgrepeat.empty() && step.fTake("end")) {
      auto [istep, count] = rgrepeat.back();
      rgrepeat.pop_back();
      const std::vector<Step> round(rgstep.begin() + std::ptrdiff_t(istep), rgstep.end());
      while (--count > 0) rgstep.insert(rgstep.end(), round.begin(), round.end());
    } else if (!step.fEmpty()) {
      rgstep.push_back(std::move(step));
    }
  }
  if (!rgrepeat.empty()) throw Error(path.string(), ": a repeat has no end");
}

}  // namespace script_cpp

Step::Step(std::string stPlaceGiven, std::string stLineGiven)
    : stPlace(std::move(stPlaceGiven)), stLine(std::move(stLineGiven)) {
  for (std::size_t i = 0; i < stLine.size() && stLine[i] != '#';) {
    if (std::isspace(uint8_t(stLine[i]))) {
      ++i;
      continue;
    }
    Word word{.fQuoted = stLine[i] == '"'};
    bool fInQuotes = false;
    for (; i < stLine.size() && (fInQuotes || !std::isspace(uint8_t(stLine[i]))); ++i) {
      if (stLine[i] == '"') {
        fInQuotes = !fInQuotes;
      } else if (stLine[i] == '\\' && i + 1 < stLine.size()) {
        word.st += stLine[++i] == 'n' ? '\n' : stLine[i];
      } else {
        word.st += stLine[i];
      }
    }
    if (fInQuotes) throw Error(stPlace, ": a quote isn't closed");
    m_rgword.push_back(std::move(word));
  }
}

Step::Step(const std::vector<std::string>& rgst) {
  for (const std::string& st : rgst) m_rgword.push_back({st});
}

const Word& Step::peek() const {
  if (fEmpty()) throw Error("Something is missing at the end of the line");
  return m_rgword.front();
}

Word Step::take() {
  Word word = peek();
  m_rgword.pop_front();
  return word;
}

bool Step::fTake(std::string_view st) {
  if (fEmpty() || peek().fQuoted || peek().st != st) return false;
  take();
  return true;
}

std::optional<double> Step::takeNumberIfAny() {
  if (fEmpty() || peek().fQuoted) return std::nullopt;
  char* end = nullptr;
  double number = std::strtod(peek().st.c_str(), &end);
  if (*end || !std::isfinite(number)) return std::nullopt;
  take();
  return number;
}

double Step::takeNumber() {
  if (std::optional<double> number = takeNumberIfAny()) return *number;
  throw Error(peek().st, " is no number");
}

double Step::takeTime() {
  static constexpr std::pair<std::string_view, double> kUnits[] = {
      {"", 1000}, {"ms", 1}, {"s", 1000}, {"min", 60'000}, {"h", 3'600'000}, {"d", 86'400'000}};
  std::string st = take().st;
  char* end = nullptr;
  double number = std::strtod(st.c_str(), &end);
  for (auto [unit, ms] : kUnits) {
    if (end != st.c_str() && number >= 0 && unit == end) return number * ms;
  }
  throw Error(st, " is no time such as 2, 300ms, 10min, 4h or 1d");
}

std::vector<std::string> Step::takeRest() {
  std::vector<std::string> rgst;
  while (!fEmpty()) rgst.push_back(take().st);
  return rgst;
}

Script Script::read(const std::string& stPath) {
  Script script{.stPath = stPath, .stName = "walk"};
  script_cpp::readSteps(stPath, script.rgstep, 0);
  if (stPath == "-") return script;
  std::filesystem::path path = std::filesystem::absolute(stPath).lexically_normal();
  script.stName = path.stem().string();
  if (path.parent_path().parent_path().filename() == "walks") {
    script.stName = text(path.parent_path().filename().string(), "-", script.stName);
  }
  return script;
}

}  // namespace walker
