#pragma once

#include "app/model_view/Mav.h"

#include <string>
#include <vector>

namespace server {
class Kgender;
}

namespace profile {

using namespace app;

// A category of the wardrobe, with the subtypes of the items that it holds.
struct Invcat {
  std::string stkeyName, txname;
  std::vector<std::string_view> rgstSubtype;
  bool fNeverShowSubtypesIndividually = false;
};

// The categories for a player of that gender. Ten list their subtypes; "Other" takes the rest.
std::vector<Invcat> inventoryCategories(const Kgender* kgender);

}  // namespace profile
