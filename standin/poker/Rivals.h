#pragma once

#include "games/poker/model/TableState.h"
#include "standin/Random.h"

// How residents play: from their own two cards and what all can see, and from nothing else.
namespace standin::rivals {

struct Move {
  poker::Kaction action;
  int64_t raiseTo = 0;
};

// For the seat whose turn it is.
Move choose(const poker::TableState& state, const poker::Cards& hole, Random& random);

}  // namespace standin::rivals
