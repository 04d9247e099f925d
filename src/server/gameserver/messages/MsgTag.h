#pragma once

#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

enum class MsgTag : int32_t {
#define MSGTAG(name, number, ...) name = number,
#include "server/gameserver/messages/MsgTagRows.inc"
#undef MSGTAG
};

// Whether the server answers a request of that type. Both sides must agree on it, since answers are matched by their
// order.
enum class AnswerRule { Answered, NoAnswer, GameDecides };
constexpr AnswerRule answerRule(MsgTag msgtag) {
#define MSGTAG(name, number, ...) __VA_OPT__(if (msgtag == MsgTag::name) return AnswerRule::__VA_ARGS__;)
#include "server/gameserver/messages/MsgTagRows.inc"
#undef MSGTAG
  return AnswerRule::Answered;
}

}  // namespace server
