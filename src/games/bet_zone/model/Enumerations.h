#pragma once

#include <string>

#include "core/display_strings/FString.h"

namespace bet_zone {

using namespace gamekit;

enum class KanswerStatus { Undecided, NoWinner, Lost, Won };

enum class KquestionCategory { None, Sports, PopCulture, CurrentEvents };

enum class KquestionStatus {
  CancelledBeforeBets = -5,
  CancelledAfterBets,
  CancelledAfterBetsAllRefunded,
  InitialEntry = 1,
  OpenForBets,
  NoMoreBets,
  Ended,
  WinnerEntered,
  WinnerVerified,
  PaidOut = 10,
};

// clang-format off
enum class KquestionType {
  Unknown, NFL, CollegeFootball, PopCulture, CurrentEvents, MLB, MLS, FIFA, NHL, NBA, CollegeBasketball, Olympics,
  WorldSports, EnglishPremierLeague,
};
// clang-format on

// Unknown numbers give the first status.
KquestionStatus kquestionStatusFromID(int32_t id);

FString nameUI(KquestionCategory category);
FString nameUI(KquestionType type);

// The full name of one of the game's textures.
std::string tx(std::string_view name);
// The texture of a type's icon; empty for a type without one.
std::string txname(KquestionType type);

}  // namespace bet_zone
