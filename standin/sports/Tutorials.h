#pragma once

#include "standin/Feature.h"

// The hints that a player has seen: a bit for each, in `tutorials` of what a sports game keeps of him.
namespace standin::sports {

template <class Kept>
void updateTutorials(Call& call) {
  call.player.state<Kept>().tutorials = call.request.getLong(Tag::kDBTutorial).toInt64();
}

// `set tutorials=seen`
template <class Kept>
void seeTutorials(Player& player, const Setting&) {
  player.state<Kept>().tutorials = 0xFFFF;
}

}  // namespace standin::sports
