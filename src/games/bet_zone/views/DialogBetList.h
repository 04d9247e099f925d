#pragma once

#include "core/helpers/Delayer.h"
#include "games/bet_zone/mavs/MavBetList.h"
#include "games/bet_zone/views/DialogBetZone.h"

namespace bet_zone {

// The bet list. It shows one pane at a time: the events, the questions of one, or the stake.
class DialogBetList : public DialogBetZone {
 public:
  DialogBetList(Autocleaner* owner, MavBetList* mav);

 private:
  void onInitialized();
  void onPane();
  void updateQuestionList();
  void showQuestions();
  Ref<DisplayObject> createGroupRow(LazyimgTabPanelEntry& entry);
  Ref<DisplayObject> createQuestionRow(LazyimgTabPanelEntry& entry);
  void onSuccessfulBet();
  Ref<Dialog> mkNotice(Kserror kserror);

  const Ref<MavBetList> m_mav;
  Ref<PaneList> m_paneGroups, m_paneQuestions;
  Ref<DisplayObject> m_paneStake, m_paneSuccess, m_labelTitle;
  Ref<Dropdown> m_dropdown;
  Ref<Button> m_buttonBack;
  Timer m_timerSuccess{this};
};

}  // namespace bet_zone
