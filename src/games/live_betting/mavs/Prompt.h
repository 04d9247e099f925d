#pragma once

#include "core/display_strings/FString.h"

namespace live_betting {

using namespace gamekit;

// What the room's one dialog shows.
struct Prompt {
  enum Kind {
    None,
    Notice,
    Error,
    Welcome,
    Question,  // this and the next are described by the `MavBet`
    Stake,
    Submitting,
    Submitted,
    Refused,
    FetchingDetails,
  };

  Kind kind = None;
  FString stMessage;
  FString stHeader;  // in place of the kind's own
};

}  // namespace live_betting
