/*
 * Loads the achievements and sorts them into the tabs of the page. Each achievement gets one
 * MavAchievement, which the completed tab and the game it belongs to share. Achievements are
 * grouped by game id, and categoryOf() picks the tab for each game or leaves the game out. All
 * tabs are built before setInitialized() is called, because the view reads them from then on.
 * Selecting a game goes through a callback that sets mavGameSelected on the page.
 */
#include "features/profile/achievements/MavProfileAchievements.h"

#include <algorithm>
#include <map>

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "server/server_objects/achievements/Achievement.h"
#include "server/server_objects/achievements/CacheAchievement.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace mavProfileAchievements_cpp {

// The number of prerequisites before an achievement. The limit is there for a chain that the server has closed to a
// ring.
int32_t depthOf(const Achievement* achievement) {
  constexpr int32_t kDepthMax = 1000;
  int32_t depth = 0;
  while ((achievement = achievement->achievementLockedBy()) && depth < kDepthMax) ++depth;
  // For C locked by B, and B locked by A, the depth of C is 2 and that of A is 0.
  return depth;
}

// The key by which achievements are sorted: first the group, then the largest id in the chain of prerequisites, so that
// a prerequisite always comes first.
std::tuple<int, int32_t, int32_t, int32_t> orderOf(const MavAchievement* mav) {
  const Achievement* achievement = mav->achievement;
  // What is neither in progress nor locked goes in the middle, as completed.
  int group = achievement->fInProgress() ? 0 : achievement->fLocked() ? 2 : 1;
  int32_t depth = depthOf(achievement), idLargest = achievement->achievementid;
  const Achievement* before = achievement;
  // `depth` counts the steps that found a prerequisite, so the walk stops before the null at the
  // end of the chain, and a ring can't keep it going.
  for (int32_t i = 0; i < depth; ++i)
    idLargest = std::max(idLargest, (before = before->achievementLockedBy())->achievementid);
  // Take a chain of ids 12, 5, 9 in one group, each locked by the one before. All three get 12 as
  // their largest id, and the depths 0, 1, 2 keep them in that order. A lone achievement 10 of the
  // group comes before them, a lone 13 after them.
  return {group, idLargest, depth, achievement->achievementid};
}

}  // namespace mavProfileAchievements_cpp

MavAchievement::MavAchievement(MavProfilePage* page, Achievement* achievement)
    : Mav(page), achievement(achievement), m_page(page) {}

void MavAchievement::command_useTitle() {
  Pcache::playerMe()
      ->changeSettings(this, {this, &MavAchievement::onTitleChanged})
      .achievementTitle(achievement->achievementid, achievement->name)
      .finish();
}

void MavAchievement::onTitleChanged(FString stError) {
  // Only a failure needs handling here. A new title reaches the rows through the player's
  // prop_stTitle.
  if (stError) m_page->showError(stError);
}

// `rgmav` must not be empty, as the game's id is read from its first entry. buildCategories()
// keeps to this, since it makes a group only by adding to it. The vector is taken by value, so
// sorting leaves the caller's order alone.
MavGame::MavGame(Autocleaner* owner, MavAchievements rgmav, const Callback<void(MavGame*)>& functionSelect)
    : Mav(owner), gameid(rgmav.front()->achievement->gameid), m_functionSelect(functionSelect) {
  std::ranges::sort(rgmav, {}, &mavProfileAchievements_cpp::orderOf);
  m_rgmavAchievement = make<MvectorOf<MavAchievement>>(true, rgmav);
}

const DefGame* MavGame::defGame() const {
  return DefGame::fromGameid(gameid);
}

FString MavGame::name() const {
  return defGame() ? defGame()->nameDisplay() : FS(text(gameid));
}

void MavGame::command_select() {
  m_functionSelect(this);
}

MavTabCompleted::MavTabCompleted(Autocleaner* owner, const MavAchievements& rgmav)
    : MavTab(owner, LS("qy.profile.achievements.completed")) {
  for (MavAchievement* mav : rgmav) {
    Achievement* achievement = mav->achievement;
    // The handler also runs at once, so the achievements already completed are added during this
    // loop, in the order of `rgmav`.
    subscribe(achievement, achievement->prop_fCompleted, {this, &MavTabCompleted::onCompleted, mav}, true);
  }
}

void MavTabCompleted::onCompleted(MavAchievement* mav) {
  if (mav->achievement->fCompleted()) return void(m_rgmavAchievementCompleted->push(mav));
  // Reaching this line is normal for an achievement that isn't completed yet. It is an error only
  // if it is already in the list, since a completed one isn't expected to be taken back.
  if (m_rgmavAchievementCompleted->fContains(mav)) Output::error(this, "How did we get here?");
}

std::optional<MavProfileAchievements::Kcategory> MavProfileAchievements::categoryOf(int32_t gameid) {
  using G = KgameCorvella;
  using K = KgamecatCorvella;
  const DefGame* defGame = DefGame::fromGameid(gameid);
  // A game missing from the catalogue is left out, but in developer mode it is put under Other so
  // that it can be seen.
  if (!defGame) return Debugging::fDevDebugMode ? std::optional(Kcategory::Other) : std::nullopt;
  // The first match wins, so a game that is listed both here and under cards is a slot.
  if (K::Slots.fLists(defGame) || defGame == &G::Slots::PUPDNSFW) return Kcategory::Slots;
  for (const Gamecat* gamecat : {&K::Blackjack, &K::Solitaire, &K::VideoPoker, &K::Poker}) {
    if (gamecat->fLists(defGame)) return Kcategory::Cards;
  }
  // Milestones are recognised by a range of ids that includes both ends.
  bool fMilestone = gameid >= G::MilestoneWealth.gameid && gameid <= G::MilestoneLevelUp.gameid;
  return fMilestone ? Kcategory::Milestones : Kcategory::Other;
}

void MavProfileAchievements::initPage() {
  if (HelperViewDebugger::fShowingMav()) HelperViewDebugger::showDebugmav(this);
  CacheAchievement::instance()->getAchievements(this, {this, &MavProfileAchievements::onAchievements});
}

void MavProfileAchievements::onAchievements(const std::vector<Ref<Achievement>>& rgachievement) {
  // The callback also comes when loading failed, so the cache is asked before the list is used.
  if (!CacheAchievement::instance()->fLoaded()) return setLoadFailed();
  MavAchievements rgmav;
  for (Achievement* achievement : rgachievement) rgmav.push_back(make<MavAchievement>(this, achievement));
  mavTabCompleted_(make<MavTabCompleted>(this, rgmav));
  buildCategories(rgmav);

  auto rgmavTab = make<MvectorOf<MavTab>>(true);
  rgmavTab->push(mavTabCompleted());
  for (MavTab* mavTab : m_rgmavTabCategory) rgmavTab->push(mavTab);
  // The helper gets the completed tab and the four categories, so that selecting one unselects the
  // rest. It is made before the first tab is selected.
  make<HelperMutuallyExclusiveMav>(this, rgmavTab.get());
  mavTabCompleted()->command_select();
  setInitialized();
}

void MavProfileAchievements::buildCategories(const MavAchievements& rgmav) {
  // The order must match Kcategory, whose value is used as the index below: Cards is 1 and so the
  // second tab.
  for (const char* st : {"slots", "cards", "other", "milestones"}) {
    m_rgmavTabCategory.push_back(make<MavTabCategory>(this, LS(text("qy.profile.achievements.", st))));
  }
  // The map's order by key is what sorts the games of a tab by their ids.
  std::map<int32_t, MavAchievements> mp_gameid_rgmav;
  for (MavAchievement* mav : rgmav) mp_gameid_rgmav[mav->achievement->gameid].push_back(mav);

  Callback<void(MavGame*)> functionSelect{this, &MavProfileAchievements::mavGameSelected_};
  for (const auto& [gameid, rgmavOfGame] : mp_gameid_rgmav) {
    std::optional<Kcategory> kcategory = categoryOf(gameid);
    // The achievements of such a game can still appear in the completed tab, which was given the
    // whole list.
    if (!kcategory) continue;
    MavTabCategory* mavTab = m_rgmavTabCategory[std::size_t(*kcategory)];
    mavTab->rgmavGame->push(make<MavGame>(mavTab, rgmavOfGame, functionSelect));
  }
}

void MavProfileAchievements::command_clearGameSelected() {
  mavGameSelected_(nullptr);
}

}  // namespace profile
