#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// The three vocabularies that the client shares with the game server, without their hundreds of names. That is all that
// a header needs; a source that names a row includes Tag.h, MsgTag.h or Kserror.h.
//
// Tag{} and MsgTag{} are no row: what a number that nobody knows is looked up as. They equal no name.
enum class Tag : int32_t;      // names a field, or a child body's role in its parent
enum class MsgTag : int32_t;   // the type of a message
enum class Kserror : int32_t;  // the result of a request

Tag makeTag(int32_t value);
constexpr int32_t getValue(Tag tag) {
  return int16_t(tag);
}
std::string toString(Tag tag);
// The row's name, "kTagStatus".
std::string_view toDebugString(Tag tag);
// Passwords and session ids are kept out of the log.
bool fSecret(Tag tag);

MsgTag makeMsgTag(int32_t value);
constexpr int32_t getValue(MsgTag msgtag) {
  return int32_t(msgtag);
}
std::string toString(MsgTag msgtag);
std::string_view toDebugString(MsgTag msgtag);

// A code that no row carries is Kserror::Unknown.
Kserror kserrorFromCode(int32_t code);
constexpr int32_t getCode(Kserror kserror) {
  return int32_t(kserror);
}
constexpr bool fSuccess(Kserror kserror) {
  return kserror == Kserror{};
}
std::string toString(Kserror kserror);

}  // namespace server
