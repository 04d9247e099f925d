#pragma once

#include "games/poker/model/TableState.h"
#include "standin/Random.h"

// How residents play poker. They only use their own cards, and what everybody can see.
namespace standin::rivals {

struct Move {
  poker::Kaction action;
  int64_t raiseTo = 0;
};

// The cards that somebody doesn't know who sees these.
poker::Cards unseenBy(const poker::Cards& hole, const poker::Cards& board);

// Chooses a move for the seat whose turn it is.
Move choose(const poker::TableState& state, const poker::Cards& hole, Random& random);

}  // namespace standin::rivals
