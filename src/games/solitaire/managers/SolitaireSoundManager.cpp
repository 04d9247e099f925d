/*
 * Starts a game's music and ambience, loads three sounds up front, and turns counts of draws and
 * matches into file names.
 */
#include "games/solitaire/managers/SolitaireSoundManager.h"

#include <algorithm>

#include "base/Text.h"

namespace solitaire {

SolitaireSoundManager::SolitaireSoundManager(Autocleaner* owner, std::string_view urlPlace)
    : Sounds(owner, text("i/zv/world/", urlPlace, "/sounds/")) {
  playMusic(music);
  loop(ambience);
  for (const char* sound : {deal, noMatch, moveCard}) load(sound);
}

void SolitaireSoundManager::playDraw(int draw) {
  // Files are numbered from 1: draw 0 plays draw1.mp3, and draw 5 or more plays draw6.mp3.
  play(text("draw", std::clamp(draw, 0, kDrawSounds - 1) + 1, ".mp3"));
}

void SolitaireSoundManager::playMatch(int match) {
  // Files 4 and 5 are swapped: match 3 plays match5.mp3.
  constexpr int kFiles[kMatchSounds] = {1, 2, 3, 5, 4, 6, 7, 8, 9};
  play(text("match", kFiles[std::clamp(match, 0, kMatchSounds - 1)], ".mp3"));
}

}  // namespace solitaire
