#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace slotmachine {
using namespace app;

class BonusGame;
class MavRoomSlotMachine;
class SlotMachine;
class SlotStatBar;
class SlotTopBar;

// The room's view. It loads the machine and its bonus games, and shows one of them at a time below the top bar.
class ViewRoomSlotMachine : public ViewRoom {
 public:
  // `functionOnLoaded` is called once, when the machine can be shown completely.
  ViewRoomSlotMachine(Autocleaner* owner, MavRoomSlotMachine* mav, const Callback<void(ViewRoom*)>& functionOnLoaded);
  ~ViewRoomSlotMachine() override;

  bool fRevealed() const { return !m_functionOnLoaded; }

 private:
  void onDispose() override;
  void loadMachine();
  void onSlotReady();
  void onProgressiveChange();
  void onSlotRefused();
  void reveal();
  void showBonusGame(BonusGame* bonusGame);
  void showSlotMachine();
  void onCharmgift();
  void onKey(int code);
  void onTopBarTouched(glaze::TouchEvent& event);
  void onDebugPlays();
  void updateDebug();

  const Ref<MavRoomSlotMachine> m_mav;
  KeptCallback<void(ViewRoom*)> m_functionOnLoaded;
  Ref<SlotMachine> m_slotMachine;
  Ref<BonusGame> m_bonusGameShown;
  Ref<SlotTopBar> m_topBar;
  Ref<SlotStatBar> m_slotStatBar;
};

}  // namespace slotmachine
