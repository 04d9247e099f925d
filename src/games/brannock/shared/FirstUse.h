#pragma once

#include <set>

#include "games/brannock/shared/Context.h"

// The tutorial. It has parts of a few steps each. The lobby's parts lead to a first match, in which a part begins
// whenever something new is asked of the player.
namespace brannock {

class FUELayer;
struct FUEStep;

class FUEModel : public Model {
 public:
  using Model::Model;

  // True during the player's first match.
  bool fActive = false;
  std::set<std::string> partsBegun;
  // The current step; none between two parts.
  const FUEStep* step = nullptr;
};

void SetFUEModeCommand(Context& context, const Record& record);
void RetrieveFUEProgressCommand(Context& context, const Record&);
// Starts the part whose `name` the record has.
void StartFUEPartCommand(Context& context, const Record& record);
void FUETaskCompleteCommand(Context& context, const Record&);
void RecordFUEProgressCommand(Context& context, const Record& record);
void FUEManagerMediator(Mediator& mediator, FUELayer& view);

}  // namespace brannock
