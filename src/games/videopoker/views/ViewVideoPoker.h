#pragma once

#include "games/videopoker/views/ViewOfTable.h"

namespace videopoker {

class DialogPayTable;
class ViewBonusGame;

// The table: its scenery, header and buttons, with all its other views in their order from the back to the front.
class ViewVideoPoker : public ViewOfTable {
 public:
  ViewVideoPoker(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound);
  ~ViewVideoPoker() override;

  // Deals, draws or feeds, as the step has it.
  void pressSpace();
  void closePayTable();

 private:
  void buildGameDetails();
  void addButtons();
  void showStep(Kstep kstep) override;
  void updateButtons();
  void togglePayTable();

  Ref<ViewBonusGame> m_viewBonusGame;
  Ref<DialogPayTable> m_dialogPayTable;  // while it is open
  Ref<Button> m_buttonDeal, m_buttonDraw;
  Ref<ImageX> m_imageGlow;
  Ref<Label> m_labelHelp;
};

}  // namespace videopoker
