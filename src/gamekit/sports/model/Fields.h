#pragma once

#include <algorithm>

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"

// Readers for fields that the sports servers may leave out.
namespace gamekit {

inline bool fHasAll(const MessageBody& body, std::initializer_list<Tag> rgtag) {
  return std::ranges::all_of(rgtag, [&](Tag tag) { return body.fHasField(tag); });
}

// Reads an enumeration from 0 to `last`. Any other number gives its first value.
template <class Enum>
Enum enumFromValue(int32_t value, Enum last) {
  return Enum(value >= 0 && value <= int32_t(last) ? value : 0);
}

}  // namespace gamekit
