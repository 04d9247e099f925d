#pragma once

#include "games/bet_zone/mavs/MavTickets.h"
#include "games/bet_zone/views/DialogBetZone.h"

namespace bet_zone {

// The player's tickets: a tab for the open bets and one for the results.
class DialogTickets : public DialogBetZone {
 public:
  DialogTickets(Autocleaner* owner, MavTickets* mav);

 private:
  enum Tab { kOpen, kResults };

  void addTab(Tab tab, const FString& stTitle);
  void showTab(Tab tab);
  void onInitialized();
  void celebrate();
  Ref<DisplayObject> createTicketRow(LazyimgTabPanelEntry& entry);
  Ref<DisplayObject> createWinningsRow(LazyimgTabPanelEntry& entry);

  const Ref<MavTickets> m_mav;
  Ref<Button> m_rgbutton[2];
  Ref<PaneList> m_rgpane[2];
};

}  // namespace bet_zone
