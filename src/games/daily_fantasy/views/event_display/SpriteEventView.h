#pragma once

#include "games/daily_fantasy/model/DailyFantasyEvent.h"
#include "games/daily_fantasy/views/Styles.h"

namespace gamekit {
class SpriteTabWidget;
}

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// The main screen: the open contests of the current sport, on a tab for all times and on one for each of the next.
class SpriteEventView : public SpriteView {
 public:
  explicit SpriteEventView(ViewRoomDailyFantasy* room);
  ~SpriteEventView() override;

  // After another screen.
  void madeVisible();

 private:
  void addFooter(double y);
  void onSportChanged();
  void updateBackground();
  void addTab(const EventSummary& summary, const std::vector<Ref<DailyFantasyEvent>>& rgevent);
  Ref<DisplayObject> createRow(LazyimgTabPanelEntry& entry);
  void onTabClicked(int32_t itab);
  // Takes out what has closed, and brings the other rows up to date.
  void refreshRows();

  ViewRoomDailyFantasy* const m_room;
  std::vector<EventSummary> m_rgeventSummary;  // of the tabs
  int32_t m_itab = 0;
  Ref<DisplayObject> m_header;
  Ref<SpriteTabWidget> m_spriteTabContainer;
  Ref<Label> m_labelFooterGames, m_labelFooter, m_labelEmpty;
};

}  // namespace daily_fantasy
