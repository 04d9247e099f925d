#pragma once

#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"
#include "games/solitaire/views/GspriteMoney.h"

namespace solitaire::klondike {

class MavRoomKlondike;

// Over the room, until it is closed or its owner ends.
void showRules(Autocleaner* owner);

class BetMenu : public ViewPanel {
 public:
  BetMenu(Autocleaner* owner, MavRoomKlondike* mav, KlondikeAssetManager* assets);
};

// What the game that is over has paid. It credits the clear bonus.
class EndGameDialog : public ViewPanel {
 public:
  EndGameDialog(Autocleaner* owner, MavRoomKlondike* mav, KlondikeAssetManager* assets);

 private:
  Ref<GspriteMoney> addMoneyRow(int irow, const FString& st, double sizeText, double sizeMoney);
  void addClearBonus(double coins);
  void countDeckCycles(int32_t deckCycles);

  Ref<GspriteMoney> m_moneyClear, m_moneyTotal;
  Ref<LabelWinnings> m_labelDeckCycles;
};

}  // namespace solitaire::klondike
