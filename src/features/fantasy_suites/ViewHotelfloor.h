#pragma once

#include "app/model_view/SpriteView.h"

namespace fantasy_suites {

using namespace app;

class MavHotelfloor;

// A floor of the hotel: the suite behind its window, and beside it the name, the reward, the friends who live there,
// and the button to move in or the condition for it.
class ViewHotelfloor : public SpriteView {
 public:
  static constexpr double widthRow = 2720, heightRow = 570, xBuilding = 388;

  ViewHotelfloor(Autocleaner* owner, MavHotelfloor* mav);

 private:
  void addWindow();
  void addName();
  void addEnter();
  void addPrice();
  void showFriends();

  const Ref<MavHotelfloor> m_mav;
  const Ref<Container> m_friends = make<Container>();
};

}  // namespace fantasy_suites
