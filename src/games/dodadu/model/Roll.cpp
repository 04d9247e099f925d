/*
 * Splits the dice of a roll into scoring combinations and keeps them as lists of slots, the
 * positions in the roll. A slot belongs to at most one Score, because combinations are built only
 * from dice that are free. Points are worked out once, when add stores a combination, so changing
 * a triple means removing it and adding new ones.
 */
#include "games/dodadu/model/Roll.h"

#include <algorithm>

namespace dodadu {
namespace roll_cpp {

constexpr int32_t kPointsStraight = 3000;

bool fScoresAlone(int32_t face) {
  return face == 1 || face == 5;
}

}  // namespace roll_cpp

int32_t pointsOfCombination(Faces faces) {
  std::ranges::sort(faces);
  if (faces.size() == 1) return faces[0] == 1 ? 100 : faces[0] == 5 ? 50 : 0;
  // The faces are sorted, so an equal first and last die mean three of a kind: 4, 4, 4 gives 400,
  // but 1, 1, 1 gives 1000.
  if (faces.size() == 3 && faces[0] == faces[2]) return faces[0] == 1 ? 1000 : 100 * faces[0];
  return faces == Faces{1, 2, 3, 4, 5, 6} ? roll_cpp::kPointsStraight : 0;
}

Faces Roll::facesOf(const Score& score) const {
  Faces faces;
  for (int slot : score.slots) faces.push_back(m_faces[slot]);
  return faces;
}

int32_t Roll::points() const {
  int32_t points = 0;
  for (const Score& score : m_scores) points += score.points;
  return points;
}

bool Roll::fSelected(int slot) const {
  for (const Score& score : m_scores) {
    if (std::ranges::count(score.slots, slot)) return true;
  }
  return false;
}

int Roll::cdieSelected() const {
  int cdie = 0;
  for (const Score& score : m_scores) cdie += int(score.slots.size());
  return cdie;
}

void Roll::selectAll() {
  // Goes first, as the loops below would find only 150 points in a straight.
  if (selectStraight()) return;
  for (int32_t face : {1, 6, 5, 4, 3, 2}) {
    std::vector<int> slots = unselected(face);
    for (std::size_t i = 0; i + 3 <= slots.size(); i += 3) add({slots[i], slots[i + 1], slots[i + 2]});
  }
  for (int32_t face : {1, 5}) {
    for (int slot : unselected(face)) add({slot});
  }
}

void Roll::select(int slot) {
  // selectStraight acts as well as tests: if nothing is selected yet, one die takes the whole
  // straight along.
  if (slot >= int(m_faces.size()) || fSelected(slot) || selectStraight()) return;
  int32_t face = m_faces[slot];
  std::vector<int> others = unselected(face);
  std::erase(others, slot);
  if (others.size() >= 2) return add({slot, others[0], others[1]});
  if (!roll_cpp::fScoresAlone(face)) return;

  // If the player has selected two single dice of this face, they become three of a kind with this one.
  std::vector<int> singles;
  for (const Score& score : m_scores) {
    if (score.slots.size() == 1 && m_faces[score.slots[0]] == face) singles.push_back(score.slots[0]);
  }
  if (singles.size() < 2) return add({slot});
  // The singles must go before the triple is added, or their dice would count twice: 100 + 100
  // becomes 1000, not 1200.
  deselect(singles[0]);
  deselect(singles[1]);
  add({singles[0], singles[1], slot});
}

void Roll::deselect(int slot) {
  auto found =
      std::ranges::find_if(m_scores, [&](const Score& score) { return std::ranges::count(score.slots, slot); });
  if (found == m_scores.end()) return;
  std::vector<int> slots = found->slots;
  m_scores.erase(found);
  // A triple of 1s or 5s leaves two singles, so 1000 falls to 200; other triples and the straight
  // go as a whole.
  if (slots.size() != 3 || !roll_cpp::fScoresAlone(m_faces[slot])) return;
  for (int other : slots) {
    if (other != slot) add({other});
  }
}

std::vector<int> Roll::unselected(int32_t face) const {
  std::vector<int> slots;
  for (int slot = 0; slot < int(m_faces.size()); ++slot) {
    if (m_faces[slot] == face && !fSelected(slot)) slots.push_back(slot);
  }
  return slots;
}

bool Roll::selectStraight() {
  if (!m_scores.empty() || pointsOfCombination(m_faces) != roll_cpp::kPointsStraight) return false;
  std::vector<int> slots(m_faces.size());
  // Orders the slots by face. Each place is filled because the faces are 1 to 6, once each.
  for (int slot = 0; slot < int(m_faces.size()); ++slot) slots[m_faces[slot] - 1] = slot;
  add(slots);
  return true;
}

void Roll::add(std::vector<int> slots) {
  Score score{std::move(slots)};
  score.points = pointsOfCombination(facesOf(score));
  m_scores.push_back(std::move(score));
}

}  // namespace dodadu
