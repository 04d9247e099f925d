#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace standin {

// The contents of all data files with this name, "looks.txt" for one: first data/, then the features' folders in the
// order of their names, and last the lines that features make.
std::string dataText(std::string_view stFile);

// A row for lines of a data file that are made from a feature's tables: manifests, looks, texts.
struct DataLines {
  std::string_view stFile;
  std::string (*make)();

  void add() const;
};

// A row for the texts that are made from a feature's tables, for each language.
struct DataTexts {
  std::string (*make)(std::string_view stLocale);

  void add() const;
};

// Whether a name fits a pattern, in which '*' stands for any characters.
bool fMatches(std::string_view pattern, std::string_view name);

}  // namespace standin
