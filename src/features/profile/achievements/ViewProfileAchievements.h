#pragma once

#include "app/model_view/ViewTabs.h"
#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileAchievements;

// Shows five tabs, or the achievements of one game.
class ViewProfileAchievements : public ViewProfilePage {
 public:
  ViewProfileAchievements(Autocleaner* owner, MavProfileAchievements* mav, double width, double height);

 private:
  void buildUI();
  void onGameSelected();

  const Ref<MavProfileAchievements> m_mav;
  Ref<ViewTabs> m_tabs;
  Ref<DisplayObject> m_viewGame;
};

}  // namespace profile
