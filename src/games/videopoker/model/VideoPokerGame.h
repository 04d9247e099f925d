#pragma once

#include <string>

#include "core/display_strings/FString.h"

namespace app {
struct Kvideopoker;
}

namespace videopoker {
using namespace app;

// A pay table. Its `type` travels with every hand, and is not the number of the room's variant.
struct VideoPokerGameType {
  static const VideoPokerGameType kJacksOrBetter, kDeucesWild, kDoubleDouble;
  // None for another number.
  static const VideoPokerGameType* fromType(int32_t type);
  static const VideoPokerGameType* fromVariant(const Kvideopoker* kvideopoker);

  FString name() const;
  FString description() const;

  int32_t type;
  std::string_view stkey, stIcon;
};

// One of the three machines with one of the three pay tables.
struct VideoPokerGame {
  static constexpr int32_t GameIdPuppy = 313, GameIdSwimsuit = 331, GameIdPorker = 627;
  // A bet is one to so many times the room's coin base.
  static constexpr int32_t kCoinsMost = 5;

  bool fPuppy() const { return !fSwimsuit() && !fPorker(); }
  bool fSwimsuit() const { return gameId == GameIdSwimsuit; }
  bool fPorker() const { return gameId == GameIdPorker; }
  std::string_view stkey() const { return fSwimsuit() ? "swimsuit" : fPorker() ? "porker" : "puppy"; }

  // The machine's own pictures, and those that all three share.
  std::string txname(std::string_view name) const;
  static std::string txnameShared(std::string_view name);
  std::string stIcon() const { return txnameShared(gameType->stIcon); }
  // Of the bonus game.
  FString stInstructions() const;

  int32_t gameId;
  const VideoPokerGameType* gameType;
};

}  // namespace videopoker
