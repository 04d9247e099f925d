#pragma once

#include <set>

#include "games/brannock/shared/Context.h"

// The first use: parts of a few steps each. The lobby's leads to a first match, in which a part begins whenever
// something new is asked of the player.
namespace brannock {

class FUELayer;
struct FUEStep;

class FUEModel : public Model {
 public:
  using Model::Model;

  // The match is the first.
  bool fActive = false;
  std::set<std::string> partsBegun;
  // None between parts.
  const FUEStep* step = nullptr;
};

void SetFUEModeCommand(Context& context, const Record& record);
void RetrieveFUEProgressCommand(Context& context, const Record&);
// By its name.
void StartFUEPartCommand(Context& context, const Record& record);
void FUETaskCompleteCommand(Context& context, const Record&);
void RecordFUEProgressCommand(Context& context, const Record& record);
void FUEManagerMediator(Mediator& mediator, FUELayer& view);

}  // namespace brannock
