#pragma once

#include <cstdint>
#include <vector>

namespace dodadu {

// What dice show, from 1 to 6.
using Faces = std::vector<int32_t>;

// What these dice are worth as one combination: a single 1 or 5, three of a kind, or the straight. 0 for all else.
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
  // In the order in which they were made.
  const std::vector<Score>& scores() const { return m_scores; }
  int32_t points() const;
  bool fSelected(int slot) const;
  int cdieSelected() const;
  bool fStraight() const { return m_scores.size() == 1 && cdieSelected() == 6; }

  // Everything that scores, for the most points.
  void selectAll();
  // A die takes along those that it needs to score; one that can't stays as it is.
  void select(int slot);
  // A die takes along those that don't score without it.
  void deselect(int slot);

 private:
  std::vector<int> unselected(int32_t face) const;
  bool selectStraight();
  void add(std::vector<int> slots);

  Faces m_faces;
  std::vector<Score> m_scores;
};

}  // namespace dodadu
