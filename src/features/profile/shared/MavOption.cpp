#include "features/profile/shared/MavOption.h"

#include <algorithm>

#include "display/SpriteX.h"
#include "display/dropdowns/StyleDropdown.h"
#include "display/styles/KstyleGame.h"

namespace profile {

void MavOption::command_select() {
  m_functionSelect();
}

Ref<Dropdown> mkChooser(SpriteXAbstract* sprite, const Ref<StyleDropdown>& style, double width,
                        const Options& rgmavOption) {
  constexpr double kHeightListMax = 620;
  // The style for lists that open upwards has no scroll bar, since they are usually short. This one needs one.
  Ref<StyleDropdown> styleLong = style->clone().styleScrollbar(KstyleGame::Dropdown->styleScrollbar()).finish();
  Ref<Dropdown> dropdown = sprite->mkDropdown(styleLong, width, -1, kHeightListMax);
  for (MavOption* mav : rgmavOption) dropdown->addValue(mav, mav->nameUI());
  auto chosen = std::ranges::find_if(rgmavOption, [](MavOption* mav) { return mav->fChosenAtFirst; });
  if (chosen != rgmavOption.end()) dropdown->setValueSelected(chosen->get());

  auto onPicked = [](Dropdown* dropdown) { dropdown->valueSelected().as<MavOption*>()->command_select(); };
  dropdown->listeners().add(dropdown->prop_valueSelected, dropdown, {dropdown.get(), onPicked});
  return dropdown;
}

}  // namespace profile
