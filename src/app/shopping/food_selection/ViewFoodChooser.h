#pragma once

#include "app/model_view/SpriteView.h"

namespace app {

class MavFoodChooser;

// A grid of food with the selected one highlighted. It needs the shell's textures.
class ViewFoodChooser : public SpriteView {
 public:
  ViewFoodChooser(Autocleaner* owner, MavFoodChooser* mav, int32_t ccolumn, double widthCell = 480,
                  double heightCell = 380);

 private:
  void onLoading();
  void onMenu();
  void build();

  const Ref<MavFoodChooser> m_mav;
  const int32_t m_ccolumn;
  const double m_widthCell, m_heightCell;
};

}  // namespace app
