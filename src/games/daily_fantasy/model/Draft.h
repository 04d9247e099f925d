#pragma once

#include "games/daily_fantasy/model/RosterData.h"

namespace daily_fantasy {

// A line-up in the making: a slot for each position, and a salary cap for all athletes together.
struct Draft {
  Draft(std::vector<std::string> rgstDraftPosition, int32_t cSalaryCap)
      : rgstDraftPosition(std::move(rgstDraftPosition)),
        cSalaryCap(cSalaryCap),
        slots(this->rgstDraftPosition.size()) {}

  int32_t cSlots() const { return int32_t(slots.size()); }
  int32_t cSlotsFilled() const;
  bool fFull() const { return cSlotsFilled() == cSlots(); }
  std::vector<int32_t> rgiUndraftedSlotIndex() const;
  // The next open slot after this one, going round the list; -1 if all are taken.
  int32_t iNextUndraftedItem(int32_t islot) const;
  // The slot that an athlete has taken, or -1.
  int32_t slotOf(const RosterData& athlete) const;
  // True if this row of the roster has been picked. An athlete who plays two games has two rows, of which only one can
  // be picked.
  bool fPicked(const RosterData& athlete) const;
  bool fAccepts(int32_t islot, const RosterData& athlete) const {
    return DFSCommon::containsPosition(rgstDraftPosition[islot], athlete.stPosition);
  }

  int64_t cSalaryDrafted() const;
  int64_t cSalaryRemaining() const { return cSalaryCap - cSalaryDrafted(); }
  // What an athlete in this slot may cost, if he replaces whoever has it.
  int64_t cSalaryAvailable(int32_t islot) const {
    return cSalaryRemaining() + (slots[islot] ? slots[islot]->salary : 0);
  }

  // Takes over a saved line-up. Slots of invalid athletes stay open. If it doesn't fit, returns false and changes
  // nothing.
  bool load(const Roster& lineup);
  void clear() { slots.assign(slots.size(), nullptr); }

  std::vector<std::string> rgstDraftPosition;
  int32_t cSalaryCap;
  Roster slots;  // none for an open slot
};

}  // namespace daily_fantasy
