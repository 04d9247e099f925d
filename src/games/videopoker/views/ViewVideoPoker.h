#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace videopoker {

class DialogPayTable;
class ViewBonusGame;

// The table: its scenery, header and buttons, and all its other views.
class ViewVideoPoker : public ViewOfTable {
 public:
  ViewVideoPoker(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewVideoPoker() override;

  // Does what the step asks for: deals, draws, or feeds the mascot.
  void pressSpace();
  bool fPayTableOpen() const { return bool(m_dialogPayTable); }
  void closePayTable();

 private:
  void buildGameDetails();
  void addButtons();
  void showStep(Kstep kstep) override;
  void updateButtons();
  void togglePayTable();

  Ref<ViewBonusGame> m_viewBonusGame;
  Ref<DialogPayTable> m_dialogPayTable;  // exists while it is open
  Ref<Button> m_buttonDeal, m_buttonDraw;
  Ref<ImageX> m_imageGlow;
  Ref<Label> m_labelHelp;
};

}  // namespace videopoker
