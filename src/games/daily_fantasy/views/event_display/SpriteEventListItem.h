#pragma once

#include "games/daily_fantasy/model/DailyFantasyEvent.h"
#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// A contest's row in the list. Touching a cell shows an explanation.
class SpriteEventListItem : public SpriteOddEvenListItem {
 public:
  static std::vector<SpriteHeaderBar::Column> columns();
  SpriteEventListItem(ViewRoomDailyFantasy* room, LazyimgTabPanelEntry& entry);

  // Updates the numbers of entries, and whether the player can afford the contest.
  void refresh();
  Button* buttonEventType() const { return m_rgcell[DailyFantasyEvent::kType]; }
  Button* buttonEnterEvent() const { return m_buttonEnter; }

 private:
  const Ref<DailyFantasyEvent> m_event;
  std::vector<Ref<ButtonText>> m_rgcell;
  Ref<Button> m_buttonEnter;
};

}  // namespace daily_fantasy
