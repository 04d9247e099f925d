/*
 * Splits the game's texts into a type, items and pairs of key and value, and joins them again for
 * sending. Bad input gives an empty result or a fallback here, and it is left to the caller to
 * refuse the message.
 */
#include "games/quimble/model/Messages.h"

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"

namespace quimble {

std::vector<int32_t> wholesOf(std::string_view st, char separator) {
  std::vector<int32_t> values;
  for (std::string_view piece : core::HelperString::split(st, separator)) {
    std::optional<int32_t> value = core::HelperNumber::parseWhole(piece);
    // One bad part empties the whole result, so callers can refuse it by its size.
    if (!value) return {};
    values.push_back(*value);
  }
  return values;
}

KeyValues::KeyValues(std::string_view item) {
  for (std::string_view pair : core::HelperString::split(item, ',')) {
    std::vector<std::string_view> halves = core::HelperString::split(pair, ':');
    // A part without a colon is left out. If a key is repeated, its last value counts.
    if (halves.size() > 1) values[std::string(halves[0])] = halves[1];
  }
}

// The view is valid only as long as this object. A missing key looks the same as an empty value.
std::string_view KeyValues::operator[](std::string_view key) const {
  auto found = values.find(key);
  return found == values.end() ? std::string_view() : found->second;
}

int32_t KeyValues::whole(std::string_view key, int32_t least, int32_t most, int32_t fallback) const {
  std::optional<int32_t> value = core::HelperNumber::parseWhole((*this)[key]);
  return value && *value >= least && *value <= most ? *value : fallback;
}

std::string MessageVO::toString() const {
  std::string st = type + "||";
  for (std::size_t i = 0; i < content.size(); ++i) st += (i ? ";" : "") + content[i];
  return st;
}

MultiplayerMessage::MultiplayerMessage(std::string_view stMessage) {
  std::size_t end = stMessage.find("||");
  type = stMessage.substr(0, end);
  // "Islands||" has a type but no items, so its content stays empty, which is what onIslandList
  // tests for.
  if (end == stMessage.npos || end + 2 == stMessage.size()) return;
  for (std::string_view item : core::HelperString::split(stMessage.substr(end + 2), ';')) content.emplace_back(item);
}

std::string_view MultiplayerMessage::getString(std::size_t index) const {
  return index < content.size() ? content[index] : std::string_view();
}

std::optional<std::string_view> MultiplayerMessage::payload(std::size_t index) const {
  std::vector<std::string_view> pieces = core::HelperString::split(getString(index), ':');
  // The label is dropped without a check, and so is anything after a second colon.
  if (pieces.size() < 2) return {};
  return pieces[1];
}

}  // namespace quimble
