#pragma once

#include "games/daily_fantasy/model/RosterData.h"

namespace daily_fantasy {

// A line-up in the making: a slot for each position, and a cap on what its athletes cost together.
struct Draft {
  Draft(std::vector<std::string> rgstDraftPosition, int32_t cSalaryCap)
      : rgstDraftPosition(std::move(rgstDraftPosition)),
        cSalaryCap(cSalaryCap),
        slots(this->rgstDraftPosition.size()) {}

  int32_t cSlots() const { return int32_t(slots.size()); }
  int32_t cSlotsFilled() const;
  bool fFull() const { return cSlotsFilled() == cSlots(); }
  std::vector<int32_t> rgiUndraftedSlotIndex() const;
  // The next open slot after that one, round the list; -1 if there is none.
  int32_t iNextUndraftedItem(int32_t islot) const;
  // -1 if he is in none.
  int32_t slotOf(const RosterData& athlete) const;
  // This row of the roster has been picked. An athlete who plays twice has two, of which only one can be.
  bool fPicked(const RosterData& athlete) const;
  bool fAccepts(int32_t islot, const RosterData& athlete) const {
    return DFSCommon::containsPosition(rgstDraftPosition[islot], athlete.stPosition);
  }

  int64_t cSalaryDrafted() const;
  int64_t cSalaryRemaining() const { return cSalaryCap - cSalaryDrafted(); }
  // For whoever takes a slot, in place of who is there.
  int64_t cSalaryAvailable(int32_t islot) const {
    return cSalaryRemaining() + (slots[islot] ? slots[islot]->salary : 0);
  }

  // Takes a saved line-up; the slots of its invalid athletes stay open. False, and nothing changes, if it doesn't fit.
  bool load(const Roster& lineup);
  void clear() { slots.assign(slots.size(), nullptr); }

  std::vector<std::string> rgstDraftPosition;
  int32_t cSalaryCap;
  Roster slots;  // none where one is open
};

}  // namespace daily_fantasy
