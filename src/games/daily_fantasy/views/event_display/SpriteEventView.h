#pragma once

#include "games/daily_fantasy/model/DailyFantasyEvent.h"
#include "games/daily_fantasy/views/Styles.h"

namespace gamekit {
class SpriteTabWidget;
}

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// The main screen: the open contests of the current sport. One tab shows all, and one each those of the next start
// times.
class SpriteEventView : public SpriteView {
 public:
  explicit SpriteEventView(ViewRoomDailyFantasy* room);
  ~SpriteEventView() override;

  // Called when the screen is visible again after another one.
  void madeVisible();

 private:
  void addFooter(double y);
  void onSportChanged();
  void updateBackground();
  void addTab(const EventSummary& summary, const std::vector<Ref<DailyFantasyEvent>>& rgevent);
  Ref<DisplayObject> createRow(LazyimgTabPanelEntry& entry);
  void onTabClicked(int32_t itab);
  // Removes the events that have closed, and updates the other rows.
  void refreshRows();

  ViewRoomDailyFantasy* const m_room;
  std::vector<EventSummary> m_rgeventSummary;  // one for each tab
  int32_t m_itab = 0;
  Ref<DisplayObject> m_header;
  Ref<SpriteTabWidget> m_spriteTabContainer;
  Ref<Label> m_labelFooterGames, m_labelFooter, m_labelEmpty;
};

}  // namespace daily_fantasy
