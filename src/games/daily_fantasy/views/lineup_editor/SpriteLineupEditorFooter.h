#pragma once

#include "games/daily_fantasy/views/Styles.h"

namespace daily_fantasy {

class MavLineupEditor;
class ViewRoomDailyFantasy;

// What is left of the budget, and the two ways out of the editor.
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
