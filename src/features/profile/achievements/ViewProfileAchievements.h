#pragma once

#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileAchievements;

// Five tabs; or, in their place, the achievements of one game.
class ViewProfileAchievements : public ViewProfilePage {
 public:
  ViewProfileAchievements(Autocleaner* owner, MavProfileAchievements* mav, double width, double height);

 private:
  void buildUI();
  void onGameSelected();

  const Ref<MavProfileAchievements> m_mav;
  const Ref<Container> m_tabs = make<Container>();
  Ref<DisplayObject> m_viewGame;
};

}  // namespace profile
