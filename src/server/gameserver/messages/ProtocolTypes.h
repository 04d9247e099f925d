#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// The three sets of names that the client shares with the game server, without their hundreds of rows. Headers need no
// more; a source that uses a row includes Tag.h, MsgTag.h or Kserror.h.
//
// Tag{} and MsgTag{} stand for unknown numbers. They are equal to no row.
enum class Tag : int32_t;      // names a field, or a child body's role in its parent
enum class MsgTag : int32_t;   // the type of a message
enum class Kserror : int32_t;  // the result of a request

Tag makeTag(int32_t value);
constexpr int32_t getValue(Tag tag) {
  return int16_t(tag);
}
std::string toString(Tag tag);
// The row's name, such as "kTagStatus".
std::string_view toDebugString(Tag tag);
// Whether the field's value is a password, session id or the like, which must not be logged.
bool fSecret(Tag tag);

MsgTag makeMsgTag(int32_t value);
constexpr int32_t getValue(MsgTag msgtag) {
  return int32_t(msgtag);
}
std::string toString(MsgTag msgtag);
std::string_view toDebugString(MsgTag msgtag);

// Kserror::Unknown if no row has that code.
Kserror kserrorFromCode(int32_t code);
constexpr int32_t getCode(Kserror kserror) {
  return int32_t(kserror);
}
constexpr bool fSuccess(Kserror kserror) {
  return kserror == Kserror{};
}
std::string toString(Kserror kserror);

}  // namespace server
