#pragma once

#include "app/model_view/SpriteView.h"

namespace server {
class Player;
}

namespace gamekit {

class BarCountdown;
class LabelWinnings;

// The plate of a seat: the player's name, optionally his coins, and in his turn the time that he has left. The
// signed-in player's own has a golden rim. Its origin is its top left corner; its pictures are in the manifest
// "games/shared".
class NamePlate : public app::SpriteView {
 public:
  NamePlate(Autocleaner* owner, bool fMe, double width = 400, double height = 130);
  ~NamePlate() override;

  // Shows a player's name, also when he changes it. Until he is loaded, it is this one.
  void setPlayer(int32_t userid, std::string_view name);
  // Shows the player's coins. Until then the name fills the plate.
  void setCoins(double coins, int32_t dtickCount = 0);
  // The countdown along the lower edge. It is hidden at first.
  BarCountdown* bar() const { return m_bar; }

 private:
  void onPlayer(server::Player* player);
  void showName(std::string_view name);
  void placeName();

  const double m_width, m_height;
  int32_t m_userid = 0;
  Ref<server::Player> m_player;
  Ref<Cancellable> m_loading;
  Ref<LabelString> m_labelName;
  Ref<LabelWinnings> m_labelCoins;
  Ref<BarCountdown> m_bar;
};

}  // namespace gamekit
