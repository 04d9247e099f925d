#pragma once

#include <vector>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "core/display_strings/HasNameUI.h"
#include "display/dropdowns/Dropdown.h"

namespace display {
class SpriteXAbstract;
class StyleDropdown;
}  // namespace display

namespace profile {

using namespace app;

// One of the choices of a drop-down list.
class MavOption : public Mav, public HasNameUI {
 public:
  MavOption(Autocleaner* owner, const FString& name, bool fChosenAtFirst, const Callback<void()>& functionSelect)
      : Mav(owner), fChosenAtFirst(fChosenAtFirst), m_name(name), m_functionSelect(functionSelect) {}

  const bool fChosenAtFirst;
  FString nameUI() const override { return m_name; }
  COMMAND(command_select)

 private:
  const FString m_name;
  const Callback<void()> m_functionSelect;
};
using Options = std::vector<Ref<MavOption>>;

// Makes a drop-down of the options. Picking one runs its command.
Ref<Dropdown> mkChooser(SpriteXAbstract* sprite, const Ref<StyleDropdown>& style, double width,
                        const Options& rgmavOption);

}  // namespace profile
