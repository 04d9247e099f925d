#pragma once

#include "display/SpriteX.h"

namespace gamekit {

class BarCountdown;
class LabelWinnings;

// The plate of a seat: the player's name, optionally his coins, and in his turn the time that he has left. The
// signed-in player's own has a golden rim. Its origin is its top left corner; its pictures are in the manifest
// "games/shared".
class NamePlate : public SpriteX {
 public:
  NamePlate(Autocleaner* owner, Txman* txman, bool fMe, double width = 400, double height = 130);
  ~NamePlate() override;

  // Sets the name. A long one is shrunk to fit.
  void setName(std::string_view name);
  // Shows the player's coins. Until then the name fills the plate.
  void setCoins(double coins, int32_t dtickCount = 0);
  // The countdown along the lower edge. It is hidden at first.
  BarCountdown* bar() const { return m_bar; }

 private:
  void placeName();

  const double m_width, m_height;
  Ref<LabelString> m_labelName;
  Ref<LabelWinnings> m_labelCoins;
  Ref<BarCountdown> m_bar;
};

}  // namespace gamekit
