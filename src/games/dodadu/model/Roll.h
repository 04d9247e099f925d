#pragma once

#include <cstdint>
#include <vector>

namespace dodadu {

// Numbers on dice, from 1 to 6.
using Faces = std::vector<int32_t>;

// The points of dice as one combination: a single 1 or 5, three of a kind, or the straight. Anything else gives 0.
int32_t pointsOfCombination(Faces faces);

// The dice of one roll, and the combinations that the player has made of them.
class Roll {
 public:
  struct Score {
    std::vector<int> slots;
    int32_t points = 0;
  };

  Roll() = default;
  explicit Roll(Faces faces) : m_faces(std::move(faces)) {}

  const Faces& faces() const { return m_faces; }
  Faces facesOf(const Score& score) const;
  // The combinations, in the order in which they were made.
  const std::vector<Score>& scores() const { return m_scores; }
  int32_t points() const;
  bool fSelected(int slot) const;
  int cdieSelected() const;
  bool fStraight() const { return m_scores.size() == 1 && cdieSelected() == 6; }

  // Selects all dice that score, in the combinations with the most points.
  void selectAll();
  // Selects a die, together with those that it needs to score. A die that can't score isn't selected.
  void select(int slot);
  // Deselects a die, together with those that don't score without it.
  void deselect(int slot);

 private:
  std::vector<int> unselected(int32_t face) const;
  bool selectStraight();
  void add(std::vector<int> slots);

  Faces m_faces;
  std::vector<Score> m_scores;
};

}  // namespace dodadu
