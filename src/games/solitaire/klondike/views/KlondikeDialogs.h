#pragma once

#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"
#include "games/solitaire/views/GspriteMoney.h"

namespace solitaire::klondike {

class MavRoomKlondike;

// Shows the rules over the room, until they are closed or their owner ends.
void showRules(Autocleaner* owner);

class BetMenu : public ViewPanel {
 public:
  BetMenu(Autocleaner* owner, MavRoomKlondike* mav, KlondikeAssetManager* assets);
};

// Shows what the game has paid. It also credits the clear bonus.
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
