/*
 * Keeps the table from names to blend modes, which starts with the three built-in ones and grows
 * by registration. Callers get pointers that they may keep and compare, so a mode is never moved
 * or changed once it is handed out.
 */
#include "platform/glaze/BlendMode.h"

#include <map>
#include <string>
#include <utility>

namespace glaze {

const BlendMode BlendMode::normal{Factor::One, Factor::OneMinusSourceAlpha};
const BlendMode BlendMode::none{Factor::One, Factor::Zero};
const BlendMode BlendMode::add{Factor::One, Factor::One};

namespace blendMode_cpp {

// The table is made at the first call, so it can be used while other static objects are still
// being set up. The comparator `std::less<>` lets a string_view be looked up without a copy.
std::map<std::string, const BlendMode*, std::less<>>& modes() {
  static std::map<std::string, const BlendMode*, std::less<>> modes = {
      {"normal", &BlendMode::normal}, {"none", &BlendMode::none}, {"add", &BlendMode::add}};
  return modes;
}

}  // namespace blendMode_cpp

const BlendMode* BlendMode::get(std::string_view name) {
  auto found = blendMode_cpp::modes().find(name);
  return found == blendMode_cpp::modes().end() ? nullptr : found->second;
}

const BlendMode* BlendMode::registerMode(std::string_view name, Factor source, Factor destination) {
  // A new name gets a null entry here, which is filled below. A known name with other factors is
  // pointed to another mode, while the old mode stays as it was for those who hold it.
  const BlendMode*& mode = blendMode_cpp::modes()[std::string(name)];
  if (!mode || mode->source != source || mode->destination != destination) {
    // New modes are kept by their factors, so two names with equal factors can share one. Nodes of
    // a map stay in place when others are inserted, which keeps the addresses valid.
    static std::map<std::pair<Factor, Factor>, BlendMode> registered;
    mode = &registered.insert({{source, destination}, {source, destination}}).first->second;
  }
  return mode;
}

}  // namespace glaze
