#pragma once

#include "app/model_view/SpriteView.h"

namespace fantasy_suites {

using namespace app;

class MavHotelfloor;

// A storey of the hotel: the suite behind its window, and beside that its name, its reward, the friends who live there,
// and the way in or what it takes.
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
