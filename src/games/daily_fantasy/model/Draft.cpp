/*
 * Answers questions about a line-up by going through its slots each time: which are open, who has
 * them and what they cost. No count or sum is stored, so AutoDraft can write to the slots directly
 * and the answers still agree with them.
 */
#include "games/daily_fantasy/model/Draft.h"

namespace daily_fantasy {

int32_t Draft::cSlotsFilled() const {
  return cSlots() - int32_t(rgiUndraftedSlotIndex().size());
}

std::vector<int32_t> Draft::rgiUndraftedSlotIndex() const {
  std::vector<int32_t> rgislot;
  for (int32_t islot = 0; islot < cSlots(); ++islot) {
    if (!slots[islot]) rgislot.push_back(islot);
  }
  return rgislot;
}

// The steps run from 1 to cSlots() - 1, so the given slot itself is never returned, even if it is
// open. With five slots, a start at 3 looks at 4, 0, 1 and 2.
int32_t Draft::iNextUndraftedItem(int32_t islot) const {
  for (int32_t step = 1; step < cSlots(); ++step) {
    if (int32_t inext = (islot + step) % cSlots(); !slots[inext]) return inext;
  }
  return -1;
}

// Compares the athlete and not the row, so either row of an athlete with two games finds his slot.
// fPicked then compares the row.
int32_t Draft::slotOf(const RosterData& athlete) const {
  for (int32_t islot = 0; islot < cSlots(); ++islot) {
    if (slots[islot] && slots[islot]->stUUIDAthlete == athlete.stUUIDAthlete) return islot;
  }
  return -1;
}

bool Draft::fPicked(const RosterData& athlete) const {
  int32_t islot = slotOf(athlete);
  return islot >= 0 && slots[islot]->idAthleteInDatabase == athlete.idAthleteInDatabase;
}

int64_t Draft::cSalaryDrafted() const {
  int64_t salary = 0;
  for (const RosterData* athlete : slots) salary += athlete ? athlete->salary : 0;
  return salary;
}

// Checks all slots before the second loop writes any, which is why a line-up that doesn't fit
// changes nothing. The salary cap isn't checked. The entries must not be null.
bool Draft::load(const Roster& lineup) {
  if (lineup.size() != slots.size()) return false;
  for (int32_t islot = 0; islot < cSlots(); ++islot) {
    if (!lineup[islot]->fInvalid && !fAccepts(islot, *lineup[islot])) return false;
  }
  for (int32_t islot = 0; islot < cSlots(); ++islot) slots[islot] = lineup[islot]->fInvalid ? nullptr : lineup[islot];
  return true;
}

}  // namespace daily_fantasy
