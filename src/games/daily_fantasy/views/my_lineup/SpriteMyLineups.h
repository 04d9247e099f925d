#pragma once

#include "games/daily_fantasy/mavs/MavMyLineups.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace daily_fantasy {

// The player's saved line-ups, as cards.
class SpriteMyLineups : public SpriteBasicView {
 public:
  SpriteMyLineups(ViewRoomDailyFantasy* room, MavMyLineups* mav);
  ~SpriteMyLineups() override;

 private:
  void onLoading();
  void showLineups();
  void lineupsRetrieved();
  Ref<DisplayObject> createCard(LazyimgTabPanelEntry& entry);
  void onCloseClicked() override { m_mav->mavRoom->command_closeMyLineups(); }

  const Ref<MavMyLineups> m_mav;
  Ref<ListboxLazy> m_listbox;
  Ref<Label> m_labelCount;
};

}  // namespace daily_fantasy
