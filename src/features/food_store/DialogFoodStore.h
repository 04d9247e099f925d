#pragma once

#include "app/model_view/DialogView.h"

namespace food_store {

using namespace app;

class MavFoodStore;

// The store of party favours: the regular food in a grid, the elite food along the bottom, and the mascot beside it.
class DialogFoodStore : public DialogView {
 public:
  DialogFoodStore(Autocleaner* owner, MavFoodStore* mav);

 private:
  void addHeadings();
  void onLoading();
  void onMenu();
  void buildTiles();
  void showMascot(DisplayObject* mascot);

  const Ref<MavFoodStore> m_mav;
  const Ref<Container> m_tiles = make<Container>();
};

}  // namespace food_store
