#pragma once

#include "standin/daily_fantasy/Book.h"

namespace standin::fantasy {

constexpr std::string_view kPlace = "daily_fantasy";
constexpr int32_t kGameid = 571;

// Tells a player in the room how the contests that he has been shown stand now; and his own numbers, if they have
// changed.
void pushNews(Player& player);

}  // namespace standin::fantasy
