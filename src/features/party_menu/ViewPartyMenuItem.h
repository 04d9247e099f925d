#pragma once

#include "app/model_view/SpriteView.h"

namespace party_menu {

using namespace app;

class MavPartyMenuItem;

// A row of the list: the type of party, its name and place, when it can be joined, and what that costs.
class ViewPartyMenuItem : public SpriteView {
 public:
  static constexpr double heightRow = 250;

  ViewPartyMenuItem(Autocleaner* owner, MavPartyMenuItem* mav, double width);

 private:
  void addType();
  void addDescription();
  void addEntrance();
  void addReportOrDelete();
  void showStatus();
  void ask();

  const Ref<MavPartyMenuItem> m_mav;
  const Ref<Container> m_status = make<Container>();
};

}  // namespace party_menu
