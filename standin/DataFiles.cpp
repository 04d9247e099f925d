#include "standin/DataFiles.h"

#include <vector>

#include "base/Text.h"
#include "platform/storage/Folder.h"

namespace standin {
namespace dataFiles_cpp {

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
template <class Row>
std::vector<Row>& rows() {
  static std::vector<Row> rows;
  return rows;
}

}  // namespace dataFiles_cpp

void DataLines::add() const {
  dataFiles_cpp::rows<DataLines>().push_back(*this);
}

void DataTexts::add() const {
  dataFiles_cpp::rows<DataTexts>().push_back(*this);
}

std::string dataText(std::string_view stFile) {
  platform::Folder data = platform::programFolder("standin/data");
  platform::Folder top(data.path().substr(0, data.path().rfind('/')));
  std::string all = data.read(stFile).value_or("") + "\n";
  for (const platform::FileEntry& entry : top.list()) {
    if (entry.fFolder && entry.name != "data") all += top.read(base::text(entry.name, "/", stFile)).value_or("") + "\n";
  }
  for (const DataLines& row : dataFiles_cpp::rows<DataLines>()) {
    if (row.stFile == stFile) all += row.make() + "\n";
  }
  if (constexpr std::string_view kTexts = "strings_"; stFile.starts_with(kTexts)) {
    for (const DataTexts& row : dataFiles_cpp::rows<DataTexts>())
      all += row.make(stFile.substr(kTexts.size(), 2)) + "\n";
  }
  return all;
}

bool fMatches(std::string_view pattern, std::string_view name) {
  std::size_t istar = pattern.find('*');
  if (istar == std::string_view::npos) return pattern == name;
  if (!name.starts_with(pattern.substr(0, istar))) return false;
  name.remove_prefix(istar);
  pattern.remove_prefix(istar + 1);
  while ((istar = pattern.find('*')) != std::string_view::npos) {
    std::size_t ifound = name.find(pattern.substr(0, istar));
    if (ifound == std::string_view::npos) return false;
    name.remove_prefix(ifound + istar);
    pattern.remove_prefix(istar + 1);
  }
  return name.ends_with(pattern);
}

}  // namespace standin
