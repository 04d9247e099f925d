#pragma once

#include "games/daily_fantasy/mavs/MavMyEntries.h"
#include "games/daily_fantasy/views/SpriteScreen.h"

namespace daily_fantasy {

// The player's entries, with a tab for each sport.
class SpriteMyEntries : public SpriteBasicView {
 public:
  SpriteMyEntries(ViewRoomDailyFantasy* room, MavMyEntries* mav);
  ~SpriteMyEntries() override;

 private:
  void onLoading();
  void entryHistoryRetrieved();
  void addTabs();
  void fillList();
  Ref<DisplayObject> createRow(LazyimgTabPanelEntry& entry);
  void onResults();
  void onCloseClicked() override;

  const Ref<MavMyEntries> m_mav;
  Ref<SpriteHeaderBar> m_header;
  Ref<ListboxLazy> m_listbox;
  std::vector<std::pair<const KSport*, Ref<Button>>> m_rgtab;
};

}  // namespace daily_fantasy
