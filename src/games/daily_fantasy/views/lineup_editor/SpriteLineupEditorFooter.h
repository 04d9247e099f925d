#pragma once

#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

class MavLineupEditor;
class ViewRoomDailyFantasy;

// The editor's footer: what is left under the salary cap, and the buttons that submit or cancel.
class SpriteLineupEditorFooter : public SpriteView {
 public:
  static constexpr double kHeight = 150;
  SpriteLineupEditorFooter(ViewRoomDailyFantasy* room, MavLineupEditor* mav);

  Button* buttonSalaryTotalRemaining() const { return m_buttonTotal; }

 private:
  void updateFooterStrings();

  ViewRoomDailyFantasy* const m_room;
  MavLineupEditor* const m_mav;
  Ref<ButtonText> m_buttonAverage, m_buttonTotal, m_buttonSubmit;
};

}  // namespace daily_fantasy
