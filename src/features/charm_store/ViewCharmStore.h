#pragma once

#include "app/model_view/SpriteView.h"

namespace charm_store {

using namespace app;

class MavCharmStore;

// The charm store: the mascot, the time until the selection changes, and twelve charms.
class ViewCharmStore : public SpriteView {
 public:
  ViewCharmStore(Autocleaner* owner, MavCharmStore* mav, double width, double height);

 private:
  void onSeconds();
  void onLoading();
  void onCharms();
  void popIn();

  const Ref<MavCharmStore> m_mav;
  const Rect m_rcTiles;
  const Ref<Container> m_tiles = make<Container>();
  Ref<Label> m_labelTime;
  bool m_fShownBefore = false;
};

}  // namespace charm_store
