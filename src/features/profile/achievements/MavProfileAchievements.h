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

// The achievements of one game: those in progress, then the completed ones, then the locked. The order is set once.
class MavGame : public Mav {
 public:
  MavGame(Autocleaner* owner, MavAchievements rgmav, const Callback<void(MavGame*)>& functionSelect);

  const int32_t gameid;
  // None for a game that the catalogue doesn't know; its name is then its id.
  const DefGame* defGame() const;
  FString name() const;
  MvectorOf_RO<MavAchievement>* rgmavAchievement() const { return m_rgmavAchievement; }
  COMMAND(command_select)

 private:
  const Callback<void(MavGame*)> m_functionSelect;
  Ref<MvectorOf<MavAchievement>> m_rgmavAchievement;
};

// The games of one kind, by their ids.
class MavTabCategory : public MavTab {
 public:
  using MavTab::MavTab;

  const Ref<MvectorOf<MavGame>> rgmavGame = make<MvectorOf<MavGame>>(true);
};

// What is completed while it is open comes to its end.
class MavTabCompleted : public MavTab {
 public:
  MavTabCompleted(Autocleaner* owner, const MavAchievements& rgmav);

  MvectorOf_RO<MavAchievement>* rgmavAchievementCompleted() const { return m_rgmavAchievementCompleted; }

 private:
  void onCompleted(MavAchievement* mav);

  const Ref<MvectorOf<MavAchievement>> m_rgmavAchievementCompleted = make<MvectorOf<MavAchievement>>(true);
};

// The signed-in player's achievements: the completed ones, and all by the kind of their game.
class MavProfileAchievements : public MavProfilePage {
 public:
  // In the order of their tabs.
  enum class Kcategory { Slots, Cards, Other, Milestones };
  // None for a game that isn't listed.
  static std::optional<Kcategory> categoryOf(int32_t gameid);

  using MavProfilePage::MavProfilePage;

  void initPage() override;

  // From when it is initialized.
  PROPERTY(Ref<MavTabCompleted>, mavTabCompleted)
  const std::vector<Ref<MavTabCategory>>& rgmavTabCategory() const { return m_rgmavTabCategory; }
  // Shown in place of the tabs.
  PROPERTY(Ref<MavGame>, mavGameSelected)
  COMMAND(command_clearGameSelected)

 private:
  void onAchievements(const std::vector<Ref<Achievement>>& rgachievement);
  void buildCategories(const MavAchievements& rgmav);

  std::vector<Ref<MavTabCategory>> m_rgmavTabCategory;
};

}  // namespace profile
