#pragma once

#include <optional>
#include <string_view>

#include "standin/sound/Score.h"

namespace standin {

// How long a `track` is: the radio plays them by the clock.
constexpr int kSecondsRadioTrack = 64;

// The beginning of a piece, up to the end of a phrase.
struct Excerpt {
  Score score;
  double seconds = 0;
};

// Each lasts for at least `seconds`, if the piece does. Nothing if there is none of that name.
std::optional<Excerpt> composedPiece(std::string_view name, double seconds, int tone);
std::optional<Excerpt> groove(std::string_view name, double seconds, int tone);

}  // namespace standin
