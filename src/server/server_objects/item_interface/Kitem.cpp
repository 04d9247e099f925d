/*
 * Defines the fixed rows for the servers' item words and makes new rows for words that aren't
 * among them. Lookups try the existing rows first, so code can compare categories and types by
 * pointer. A new row needs a text that outlives it, which `keep` provides.
 */
#include "server/server_objects/item_interface/Kitem.h"

#include <deque>

#include "base/Text.h"

namespace server {

const Kitemcat Kitemcat::Clothing{"c", "Clothing"}, Kitemcat::Skin{"s", "Skin"}, Kitemcat::Money{"m", "Money"},
    Kitemcat::Furniture{"f", "Furniture"}, Kitemcat::Animation{"a", "Animation"},
    Kitemcat::Executable{"x", "Executable"}, Kitemcat::ExecutableFurniture{"xf", "Executable Furniture"},
    Kitemcat::EvolBox{"magi", "Evolution Box"}, Kitemcat::MysteryBox{"myst", "Mystery Box"},
    Kitemcat::MysteryCondoBox{"mysc", "Mystery Condo Box"}, Kitemcat::Badge{"b", "Badge"},
    Kitemcat::Stackable{"e", "Stackable"}, Kitemcat::Gift{"g", "Gift"}, Kitemcat::Template{"r", "Template"},
    Kitemcat::Charm{"tote", "Charm"};

const Kitemtype Kitemtype::NotSpecified{""}, Kitemtype::Underwear{"unde"}, Kitemtype::CharmFood{"fd"},
    Kitemtype::FoodBox{"food"}, Kitemtype::FoodBoxElite{"elfd"}, Kitemtype::Hair{"hair"}, Kitemtype::Head{"head"},
    Kitemtype::Eyes{"eyes"}, Kitemtype::Eyebrow{"brow"}, Kitemtype::Mouth{"mout"}, Kitemtype::Nose{"nose"},
    Kitemtype::Gift{"gi"}, Kitemtype::Emoticon{"emot"};

const Kshopgroup Kshopgroup::Unknown{-1}, Kshopgroup::Clothing{1};

const Kitemstatus Kitemstatus::Unknown{"?", "Unknown"}, Kitemstatus::Worn{"w", "Worn"},
    Kitemstatus::Carried{"c", "Carried"}, Kitemstatus::Sold{"s", "Sold"};

namespace kitem_cpp {

// Stores a text for good, since rows don't copy theirs.
std::string_view keep(std::string_view st) {
  // A deque doesn't move its elements when it grows at the end, so the views handed out stay
  // valid; a vector would move short texts along with their strings. It is never deleted, so rows
  // can still be read while the program shuts down.
  static auto& rgst = *new std::deque<std::string>;
  return rgst.emplace_back(st);
}

}  // namespace kitem_cpp

const Kitemcat* Kitemcat::fromDbvalue(std::string_view dbvalue) {
  if (dbvalue.empty()) return nullptr;
  const Kitemcat* kitemcat = find(dbvalue);
  // The new row is never freed, so pointers to it stay valid. A word such as "hat9" gets the name
  // "Unknown: hat9".
  return kitemcat ? kitemcat : new Kitemcat(kitem_cpp::keep(dbvalue), text("Unknown: ", dbvalue));
}

const Kitemtype* Kitemtype::fromDbvalue(std::string_view dbvalue) {
  const Kitemtype* kitemtype = find(dbvalue);
  return kitemtype ? kitemtype : new Kitemtype(kitem_cpp::keep(dbvalue));
}

}  // namespace server
