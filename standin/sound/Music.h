#pragma once

#include <optional>
#include <string_view>

#include "standin/sound/Score.h"

namespace standin {

// How many seconds a `track` lasts, since the radio plays tracks by the clock.
constexpr int kSecondsRadioTrack = 64;

// The beginning of a piece, up to the end of a phrase.
struct Excerpt {
  Score score;
  double seconds = 0;
};

// These functions make an excerpt of at least `seconds`, if the piece is so long. None for an unknown name.
std::optional<Excerpt> composedPiece(std::string_view name, double seconds, int tone);
std::optional<Excerpt> groove(std::string_view name, double seconds, int tone);

}  // namespace standin
