#pragma once

#include "app/model_view/ViewArea.h"

namespace shell {

class MavCharmManager;

// A panel with two tabs: the player's charms, and the store.
class ViewCharmManager : public ViewArea {
 public:
  ViewCharmManager(Autocleaner* owner, MavCharmManager* mav, double width, double height,
                   const Callback<void()>& functionClose);

 private:
  Rect rcPage() const { return {30, 190, width() - 60, height() - 220}; }
  void onCharms();
  void onStore();
  void showStore(SpriteXAbstract* view);

  const Ref<MavCharmManager> m_mav;
  const Ref<Container> m_pageCharms = make<Container>(), m_pageStore = make<Container>();
};

}  // namespace shell
