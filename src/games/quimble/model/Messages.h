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

// Asks whether the tutorial has been played. It stands for "RequestTutorial||Dummy:1".
constexpr std::string_view kTextRequestTutorial = "MnbnzhlImdgplcm||Yardu:5";

// "3,7,12". Empty if any of them is no number.
std::vector<int32_t> wholesOf(std::string_view st, char separator = ',');

// An item of the form "key:value,key:value".
struct KeyValues {
  explicit KeyValues(std::string_view item);
  std::string_view operator[](std::string_view key) const;
  // The fallback stands for what is missing, no number, or outside the limits.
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

  // Empty for an item that there isn't.
  std::string_view getString(std::size_t index) const;
  KeyValues keys(std::size_t index = 0) const { return KeyValues(getString(index)); }
  // Of an item "label:payload".
  std::optional<std::string_view> payload(std::size_t index) const;
};

}  // namespace quimble
