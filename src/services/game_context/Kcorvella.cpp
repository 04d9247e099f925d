/*
 * Finds the brand from the world and the environment. Both must be set before the first call of
 * Kcorvella::current(), which keeps its answer.
 */
#include "services/game_context/Kcorvella.h"

#include "core/debugging/Output.h"

namespace services {

const Kworld Kworld::Corvella{"corvella"};

const Kworld* Kworld::forName(std::string_view name) {
  const Kworld* kworld = find(name);
  if (!kworld) Output::error("Kworld", "unknown world named: ", name);
  return kworld;
}

void Kworld::init(const Kworld* kworld) {
  if (!kworld) Output::error("Kworld", "Illegal world value of null");
  if (s_current) Output::error("Kworld", "Cannot set world twice");
  // Stores the value even after an error: null leaves the world unset, and a second world replaces
  // the first.
  s_current = kworld;
}

const Kcorvella Kcorvella::Not{"Not corvella", 0, false};
const Kcorvella Kcorvella::Default{"Default", 1, true};
const Kcorvella Kcorvella::Pellory{"Pellory", 2, true};
const Kcorvella Kcorvella::CasinoZone{"Casino Zone", 4, false};
const Kcorvella Kcorvella::Ferrowick{"Ferrowick", 8, true};
// Shares bit 1 with Default, so a mask can't tell these two apart.
const Kcorvella Kcorvella::Halvane{"Halvane", 1, true};
const Kcorvella Kcorvella::SiblingBrand{"Sibling Brand", 16, true};

const Kcorvella* Kcorvella::current() {
  if (s_current) return s_current;
  const Kenv* kenv = Kenv::current();
  // The world comes first: while it is unset, the brand is Not in every environment.
  if (Kworld::current() != Kworld::Corvella) {
    s_current = Not;
  } else if (kenv == Kenv::Pellory) {
    s_current = Pellory;
  } else if (kenv == Kenv::CasinoZone) {
    s_current = CasinoZone;
  } else if (kenv == Kenv::Halvane) {
    s_current = Halvane;
  } else {
    s_current = Default;
  }
  return s_current;
}

}  // namespace services
