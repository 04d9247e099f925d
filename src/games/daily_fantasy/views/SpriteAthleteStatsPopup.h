#pragma once

#include "games/daily_fantasy/model/RosterData.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace gamekit {
class LazyimgTabPanelEntry;
class SpriteTabButton;
class SpriteTabWidget;
}  // namespace gamekit

namespace daily_fantasy {

// An athlete's card: who he is, whether he is fit, and tabs with his statistics and news. Before his details are known
// it has no tabs.
class SpriteAthleteStatsPopup : public SpritePopup {
 public:
  // If `functionDraft` is given, the card has a button that picks the athlete.
  SpriteAthleteStatsPopup(SpriteScreen* screen, const RosterData& athlete, const Callback<void()>& functionClose,
                          const Clicked& functionDraft = nullptr);
  ~SpriteAthleteStatsPopup() override;

  void disableDraftButton();
  void selectPlayerNewsTab();

 private:
  // Adds the title. Returns the box of its band.
  Rect addTitle(const RosterData& athlete, const Clicked& functionDraft);
  void addBand(const RosterData& athlete, const Rect& band);
  void addFigure(const Rect& box, const FString& stHeader, const std::string& stStat, const FString& stHelp,
                 uint32_t color);
  void addHeadline(const RosterData& athlete, const Rect& band, double yTabBar);
  void addTabs(const RosterData& athlete, double y);
  void addStatsTab(const FString& stName, const std::vector<StatsRow>& rgrow, const Ref<StyleListbox>& styleListbox);
  SpriteTabButton* addNewsTab(const FString& stName, const std::vector<NewsEntry>& rgnews);
  Ref<DisplayObject> createStatsRow(LazyimgTabPanelEntry& entry);
  Ref<DisplayObject> createNews(LazyimgTabPanelEntry& entry);
  Clicked explains(const FString& stHelp);

  ViewRoomDailyFantasy* const m_room;
  std::span<const StatColumn> m_columns;
  Ref<Button> m_buttonDraft;
  Ref<SpriteTabWidget> m_tabs;
  SpriteTabButton* m_tabPlayerNews = nullptr;
};

}  // namespace daily_fantasy
