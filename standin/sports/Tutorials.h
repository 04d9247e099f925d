#pragma once

#include "standin/Feature.h"

// The tutorials that a player has seen: one bit for each, in the member `tutorials` of what a sports game stores about
// him.
namespace standin::sports {

template <class Kept>
void updateTutorials(Call& call) {
  call.player.state<Kept>().tutorials = call.request.getLong(Tag::kDBTutorial).toInt64();
}

// Marks all tutorials as seen, for the setting `tutorials=seen`.
template <class Kept>
void seeTutorials(Player& player, const Setting&) {
  player.state<Kept>().tutorials = 0xFFFF;
}

}  // namespace standin::sports
