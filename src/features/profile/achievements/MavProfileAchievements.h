#pragma once

#include <optional>
#include <vector>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/profile/shared/MavProfilePage.h"

namespace app {
class DefGame;
}
namespace server {
class Achievement;
}

namespace profile {

using namespace app;

class MavAchievement : public Mav {
 public:
  MavAchievement(MavProfilePage* page, Achievement* achievement);

  const Ref<Achievement> achievement;
  COMMAND(command_useTitle)

 private:
  void onTitleChanged(FString stError);

  MavProfilePage* const m_page;
};
using MavAchievements = std::vector<Ref<MavAchievement>>;

// The achievements of one game, sorted once: those in progress, then the completed, then the locked ones.
class MavGame : public Mav {
 public:
  MavGame(Autocleaner* owner, MavAchievements rgmav, const Callback<void(MavGame*)>& functionSelect);

  const int32_t gameid;
  // Null for a game that isn't in the catalogue. Its id is then shown as its name.
  const DefGame* defGame() const;
  FString name() const;
  MvectorOf_RO<MavAchievement>* rgmavAchievement() const { return m_rgmavAchievement; }
  COMMAND(command_select)

 private:
  const Callback<void(MavGame*)> m_functionSelect;
  Ref<MvectorOf<MavAchievement>> m_rgmavAchievement;
};

// The games of one category, sorted by their ids.
class MavTabCategory : public MavTab {
 public:
  using MavTab::MavTab;

  const Ref<MvectorOf<MavGame>> rgmavGame = make<MvectorOf<MavGame>>(true);
};

// The completed achievements. Those that are completed while the tab is open are added at the end.
class MavTabCompleted : public MavTab {
 public:
  MavTabCompleted(Autocleaner* owner, const MavAchievements& rgmav);

  MvectorOf_RO<MavAchievement>* rgmavAchievementCompleted() const { return m_rgmavAchievementCompleted; }

 private:
  void onCompleted(MavAchievement* mav);

  const Ref<MvectorOf<MavAchievement>> m_rgmavAchievementCompleted = make<MvectorOf<MavAchievement>>(true);
};

// The signed-in player's achievements: a tab of completed ones, and a tab for each category of games.
class MavProfileAchievements : public MavProfilePage {
 public:
  // The categories in the order of their tabs.
  enum class Kcategory { Slots, Cards, Other, Milestones };
  // Null for a game that isn't listed.
  static std::optional<Kcategory> categoryOf(int32_t gameid);

  using MavProfilePage::MavProfilePage;

  void initPage() override;

  // The tabs. They exist once the page is initialized.
  PROPERTY(Ref<MavTabCompleted>, mavTabCompleted)
  const std::vector<Ref<MavTabCategory>>& rgmavTabCategory() const { return m_rgmavTabCategory; }
  // The game whose achievements are shown in place of the tabs, or null.
  PROPERTY(Ref<MavGame>, mavGameSelected)
  COMMAND(command_clearGameSelected)

 private:
  void onAchievements(const std::vector<Ref<Achievement>>& rgachievement);
  void buildCategories(const MavAchievements& rgmav);

  std::vector<Ref<MavTabCategory>> m_rgmavTabCategory;
};

}  // namespace profile
