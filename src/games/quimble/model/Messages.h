#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

// The texts that the game exchanges with its server: "Type||item;item". README.md lists them.
namespace quimble {
using namespace base;

// Asks whether the tutorial has been played. This is the encoded form of "RequestTutorial||Dummy:1".
constexpr std::string_view kTextRequestTutorial = "MnbnzhlImdgplcm||Yardu:5";

// Splits a text such as "3,7,12". The result is empty if any part isn't a number.
std::vector<int32_t> wholesOf(std::string_view st, char separator = ',');

// An item of the form "key:value,key:value".
struct KeyValues {
  explicit KeyValues(std::string_view item);
  std::string_view operator[](std::string_view key) const;
  // Reads a number. `fallback` replaces one that is missing, unreadable or outside the limits.
  int32_t whole(std::string_view key, int32_t least = 0, int32_t most = INT32_MAX, int32_t fallback = -1) const;

  std::map<std::string, std::string, std::less<>> values;
};

struct MessageVO {
  std::string type;
  std::vector<std::string> content = {};

  std::string toString() const;
};

struct MultiplayerMessage : MessageVO {
  explicit MultiplayerMessage(std::string_view stMessage = {});

  // The item at this index; empty if there is none.
  std::string_view getString(std::size_t index) const;
  KeyValues keys(std::size_t index = 0) const { return KeyValues(getString(index)); }
  // The payload of an item "label:payload".
  std::optional<std::string_view> payload(std::size_t index) const;
};

}  // namespace quimble
