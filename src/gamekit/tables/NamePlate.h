#pragma once

#include "display/SpriteX.h"

namespace gamekit {

class BarCountdown;
class LabelWinnings;

// Who sits at a seat: his name, perhaps his coins, and in his turn the time that he has left. The player's own is
// rimmed with gold. Its origin is its top left corner; its pictures are those of the manifest "games/shared".
class NamePlate : public SpriteX {
 public:
  NamePlate(Autocleaner* owner, Txman* txman, bool fMe, double width = 400, double height = 130);
  ~NamePlate() override;

  // A long one is made smaller.
  void setName(std::string_view name);
  // Without any the name has the plate to itself.
  void setCoins(double coins, int32_t dtickCount = 0);
  // Along the lower edge, and hidden at first.
  BarCountdown* bar() const { return m_bar; }

 private:
  void placeName();

  const double m_width, m_height;
  Ref<LabelString> m_labelName;
  Ref<LabelWinnings> m_labelCoins;
  Ref<BarCountdown> m_bar;
};

}  // namespace gamekit
