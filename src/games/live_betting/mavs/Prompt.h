#pragma once

#include "core/display_strings/FString.h"

namespace live_betting {

using namespace gamekit;

// The contents of the room's only dialog.
struct Prompt {
  enum Kind {
    None,
    Notice,
    Error,
    Welcome,
    Question,  // this kind and the next are described by the `MavBet`
    Stake,
    Submitting,
    Submitted,
    Refused,
    FetchingDetails,
  };

  Kind kind = None;
  FString stMessage;
  FString stHeader;  // replaces the header that the kind has
};

}  // namespace live_betting
