#include "standin/art/Signs.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "base/Error.h"
#include "base/Text.h"
#include "core/helpers/HelperString.h"
#include "standin/DataFiles.h"

namespace standin {
namespace signs_cpp {

struct Sign {
  std::string stEnglish;
  std::string told[std::size(kSignLocales)];
  std::vector<std::string> patterns;

  bool fOn(std::string_view txname) const {
    return std::ranges::any_of(patterns, [&](const std::string& pattern) { return fMatches(pattern, txname); });
  }
};

std::vector<Sign> readSigns() {
  std::vector<Sign> signs;
  std::string all = dataText("signs.txt");
  for (std::string_view line : core::HelperString::split(all, '\n')) {
    if (line.empty() || line[0] == '#') continue;
    auto parts = core::HelperString::split(line, '|');
    if (parts.size() != std::size(kSignLocales) + 2) throw base::Error("signs.txt: ", line);
    Sign& sign = signs.emplace_back(std::string(parts[0]));
    std::copy(parts.begin() + 1, parts.end() - 1, sign.told);
    for (std::string_view pattern : core::HelperString::split(parts.back(), ' ')) sign.patterns.emplace_back(pattern);
  }
  return signs;
}

const std::vector<Sign>& signs() {
  static const auto& signs = *new auto(readSigns());
  return signs;
}

std::string_view s_stLocale, s_txname;

}  // namespace signs_cpp

bool fBearsSigns(std::string_view txname) {
  return std::ranges::any_of(signs_cpp::signs(), [&](const signs_cpp::Sign& sign) { return sign.fOn(txname); });
}

SignPainter::SignPainter(std::string_view stLocale, std::string_view txname) {
  signs_cpp::s_stLocale = stLocale, signs_cpp::s_txname = txname;
}

SignPainter::~SignPainter() {
  signs_cpp::s_stLocale = signs_cpp::s_txname = {};
}

std::string SignPainter::read(std::string_view stEnglish) {
  using namespace signs_cpp;
  auto ilocale = std::ranges::find(kSignLocales, s_stLocale) - kSignLocales;
  if (ilocale == std::ssize(kSignLocales)) return std::string(stEnglish);
  for (const Sign& sign : signs()) {
    if (sign.stEnglish == stEnglish && sign.fOn(s_txname)) return sign.told[std::size_t(ilocale)];
  }
  return std::string(stEnglish);
}

}  // namespace standin
