/*
 * Builds the card layout of each level, and works out from the cleared levels which maps and
 * levels a player can go to. Small helpers make lists of places, which shapeOf() joins into one
 * shape per level. placesOfLevel() then sorts a shape from the bottom up, names its cards and
 * turns their middles into corners. The questions about maps all come down to levelsUncleared(),
 * so the set of cleared levels is the only progress to keep.
 */
#include "games/solitaire/lilypond/model/KmapData.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Text.h"
#include "core/helpers/PRandom.h"

namespace solitaire::lilypond {
namespace kmapData_cpp {

using base::Matrix;
using base::Point;

// The shapes below have the middles of their cards. x is measured from the middle of the pond, and y is between 50 and
// 390.
constexpr double kXMiddle = 380, kPitch = 84;

// Holds a card's middle, not its corner, so that both() can mirror a shape by changing signs.
struct Place {
  Point center;
  int32_t z;
  // Clockwise. It may go beyond a half turn, since placesOfLevel() brings it between -90 and 90.
  double degrees = 0;
};
using Places = std::vector<Place>;

// Leaves every z as it is, so the parts share one scale: a card at 4 in one part lies over a card
// at 0 in another where they meet.
Places operator+(Places places, const Places& more) {
  places.insert(places.end(), more.begin(), more.end());
  return places;
}

Matrix turned(double degrees) {
  return Matrix::rotation(degrees * std::numbers::pi / 180);
}

// Cards side by side.
Places row(int32_t z, Point middle, int count, double pitch = kPitch) {
  Places places;
  // Dividing by 2. keeps the halves: two cards lie at -42 and 42 from the middle, three at -84, 0
  // and 84.
  for (int i = 0; i < count; ++i) places.push_back({{middle.x + (i - (count - 1) / 2.) * pitch, middle.y}, z});
  return places;
}

// Rows of cards, each of which lies on the row before it.
Places rows(Point first, double dy, std::initializer_list<int> counts) {
  Places places;
  int32_t z = 0;
  for (int count : counts) {
    // A negative dy builds the rows upwards. Rows whose counts differ by one are shifted by half a
    // pitch against each other.
    places = places + row(z, {first.x, first.y + z * dy}, count);
    ++z;
  }
  return places;
}

// A pile in which each card lies on the one before it.
Places pile(Point first, Point step, int count, double degrees = 0, int32_t z = 0) {
  Places places;
  for (int i = 0; i < count; ++i) places.push_back({first + step * i, z + i, degrees});
  return places;
}

// Cards around a point, clockwise from the top, each lying on the one before it.
Places fan(int32_t z, Point hub, double radius, double degreesFirst, double degreesStep, int count) {
  Places places;
  for (int i = 0; i < count; ++i) {
    double degrees = degreesFirst + i * degreesStep;
    // y grows downwards, so -radius is above the hub. The card turns by the same angle as its
    // place, so its top points away from the hub.
    places.push_back({hub + turned(degrees).apply(Point{0, -radius}), z + i, degrees});
  }
  return places;
}

// A full circle of cards at the same height.
Places ring(int32_t z, Point hub, double radius, int count, double degreesFirst = 0) {
  Places places = fan(z, hub, radius, degreesFirst, 360. / count, count);
  // Levels the heights that fan() has stacked. The cards must be far enough apart then, since
  // equal heights don't cover each other.
  for (Place& place : places) place.z = z;
  return places;
}

// The places, followed by their mirror image.
Places both(const Places& places) {
  Places mirrored;
  // A card at x = 0 would land on itself and be there twice, so middle columns are added outside
  // both().
  for (const Place& place : places) mirrored.push_back({{-place.center.x, place.center.y}, place.z, -place.degrees});
  return places + mirrored;
}

Places shapeOf(int32_t idLevel) {
  // The tutorial is at index 0, followed by six levels for each map. From level 1 on, the tests
  // demand 18 to 32 cards and no overlap at equal z. Level 1 has 5 + 6 + 7 = 18.
  const Places shapes[kLevels + 1] = {
      rows({0, 190}, 60, {2, 3}),

      rows({0, 160}, 60, {5, 6, 7}),
      both(pile({60, 160}, {0, 60}, 3) + pile({180, 160}, {0, 60}, 3) + pile({300, 160}, {0, 60}, 3)),
      both(rows({180, 130}, 60, {1, 2, 3, 4})),
      row(0, {0, 70}, 8) + both(fan(0, {205, 430}, 180, -34, 17, 5)) + pile({0, 300}, {0, 60}, 2, 0, 5),
      rows({0, 70}, 60, {1, 2, 3, 4, 5, 6}),
      row(0, {0, 130}, 3, 3 * kPitch) + row(1, {0, 190}, 2) + both(row(1, {3 * kPitch, 190}, 2)) + row(2, {0, 250}, 9) +
          row(3, {0, 310}, 10),

      rows({0, 70}, 50, {2, 3, 4, 5}) + rows({0, 370}, -50, {2, 3, 4}),
      both(pile({300, 110}, {0, 55}, 5)) + rows({0, 90}, 55, {5, 4}) + rows({0, 295}, 55, {4, 3}),
      ring(0, {0, 220}, 165, 8) + ring(1, {0, 220}, 95, 4, 45) + row(2, {0, 220}, 1) +
          both(pile({310, 130}, {0, 60}, 4)),
      both(pile({80, 130}, {-8, 58}, 4, 8) + pile({205, 130}, {-12, 58}, 4, 12) + pile({335, 140}, {-16, 58}, 4, 16)),
      rows({0, 60}, 50, {5, 4, 3}) + rows({0, 380}, -50, {5, 4, 3}) + both(row(0, {270, 220}, 1)),
      rows({0, 130}, 60, {7, 8, 7, 8}),

      both(fan(0, {70, 220}, 210, 50, 20, 5) + fan(5, {30, 220}, 140, 60, 30, 3)) + pile({0, 100}, {0, 60}, 5),
      pile({0, 60}, {0, 54}, 7) + both(pile({110, 114}, {0, 54}, 5) + pile({220, 168}, {0, 54}, 3)) +
          both(pile({330, 195}, {0, 54}, 2)),
      both(ring(0, {215, 220}, 135, 6) + pile({215, 175}, {0, 45}, 3, 0, 1)) + pile({0, 60}, {0, 330}, 2, 0, 4),
      pile({0, 70}, {0, 50}, 7) + both(pile({340, 100}, {-55, 10}, 5, 80) + pile({340, 320}, {-55, -10}, 5, 100)),
      both(pile({84, 210}, {0, -60}, 3, 0, 2) + pile({252, 210}, {12, -60}, 3, 10, 2)) + rows({0, 280}, 70, {7, 8}),
      rows({0, 70}, 60, {2, 3, 4, 3, 4, 6}) + both(pile({320, 100}, {0, 60}, 5)),
  };
  return shapes[idLevel];
}

}  // namespace kmapData_cpp

// The level must be from 0 to kLevels. The cards get no rank or suit here, and DataBoard::read()
// refuses a board until they have one.
CardDatas placesOfLevel(int32_t idLevel) {
  using namespace kmapData_cpp;
  Places places = shapeOf(idLevel);
  // Sorting comes before naming, so card0 is at the bottom. Being stable, the sort gives a level
  // the same names each time.
  std::ranges::stable_sort(places, {}, &Place::z);
  CardDatas cards;
  for (Place place : places) {
    place.degrees = std::remainder(place.degrees, 180);  // so that no card is upside down
    // A card turns around its corner, so the way from corner to middle has to be turned too before
    // it is subtracted. Upright it is (40, 50): the tutorial's first card, with its middle at
    // (-42, 190), gets x = 380 - 42 - 40 = 298 and y = 140.
    Point toMiddle = turned(place.degrees).apply(Point{CardDataLilypond::kWidth / 2, CardDataLilypond::kHeight / 2});
    cards.push_back({.cardName = base::text("card", cards.size()),
                     .x = int32_t(std::lround(kXMiddle + place.center.x - toMiddle.x)),
                     .y = int32_t(std::lround(place.center.y - toMiddle.y)),
                     .z = place.z,
                     .rotation = int32_t(place.degrees)});
  }
  return cards;
}

// Stops at the first gap: with levels 1 to 6 cleared it gives map 2, whatever is cleared beyond.
// The last map is returned even if it is cleared, which hasClearedAllMaps() relies on.
KmapData KmapData::getFurthest(LevelsCleared cleared) {
  KmapData map{1, cleared};
  while (map.id < kMaps && map.fCleared()) ++map.id;
  return map;
}

// The map may be cleared already, so check fCleared() before asking it for an uncleared level.
KmapData KmapData::getRandomUnlockedMapInfo(LevelsCleared cleared) {
  return {1 + core::randomIndex(getFurthest(cleared).id), cleared};
}

int32_t KmapData::getRandomUnclearedLevelID() const {
  std::vector<int32_t> levels = levelsUncleared();
  return levels[core::randomIndex(levels.size())];
}

// The order is ascending, which idLevelCurrent() needs to get the lowest. Map 2 looks at levels 7
// to 12. Bit 0, the tutorial, belongs to no map.
std::vector<int32_t> KmapData::levelsUncleared() const {
  std::vector<int32_t> levels;
  for (int32_t idLevel = idLevelFirst(); idLevel < idLevelFirst() + kLevelsPerMap; ++idLevel) {
    if (!cleared[idLevel]) levels.push_back(idLevel);
  }
  return levels;
}

}  // namespace solitaire::lilypond
