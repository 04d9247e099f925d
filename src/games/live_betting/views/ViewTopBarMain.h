#pragma once

#include "games/live_betting/views/ViewScoreboard.h"

namespace live_betting {

class MavRoomLiveBetting;

// The bar at the top: a tab for each sport, the buttons for entries and help, and below them the scoreboard.
class ViewTopBarMain : public SpriteView {
 public:
  ViewTopBarMain(Autocleaner* owner, MavRoomLiveBetting* mav);
  ~ViewTopBarMain() override;

  Button* buttonMyEntries() const { return m_buttonMyEntries; }

 private:
  void update();
  void onEntryUpdates();

  const Ref<MavRoomLiveBetting> m_mav;
  Ref<DisplayObject> m_backgroundOfFootball;
  std::vector<Ref<Button>> m_rgtab;
  Ref<ViewScoreboard> m_scoreboard;
  Ref<Button> m_buttonMyEntries;
  Ref<Container> m_counter;
  Ref<LabelNumber> m_labelCount;
};

}  // namespace live_betting
