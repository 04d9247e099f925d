#pragma once

#include "games/daily_fantasy/model/DailyFantasyEvent.h"
#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// A contest. A touch of a cell explains it.
class SpriteEventListItem : public SpriteOddEvenListItem {
 public:
  static std::vector<SpriteHeaderBar::Column> columns();
  SpriteEventListItem(ViewRoomDailyFantasy* room, LazyimgTabPanelEntry& entry);

  // The counts, and whether the player can afford it.
  void refresh();
  Button* buttonEventType() const { return m_rgcell[DailyFantasyEvent::kType]; }
  Button* buttonEnterEvent() const { return m_buttonEnter; }

 private:
  const Ref<DailyFantasyEvent> m_event;
  std::vector<Ref<ButtonText>> m_rgcell;
  Ref<Button> m_buttonEnter;
};

}  // namespace daily_fantasy
