#pragma once

#include "app/room_interface/views/ViewRoom.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

class SpriteBonus;
class SpriteSandbox;
class SpriteSlotMachine;

// The screen on which one scene is played: the machine, the scene beside it, and the bonus games over both.
class SpriteIngame : public SpriteUI {
 public:
  // Once, when the player goes on from the pop-up. `completion()` tells the rest.
  static constexpr std::string_view SANDBOX_COMPLETED = "sandbox-completed";

  // It adds itself to the room once its textures are there, and then calls the first function. The bet level must be
  // one that the details have bets for.
  SpriteIngame(ViewRoom* room, SHOAssetManager* assets, int bookId, int betLevel,
               const SretvalGetSlotMachineDetails& details, const SretvalSceneParameters& scene,
               const Callback<void()>& onIngameStarted, const Callback<void()>& onIngameExit);
  ~SpriteIngame() override;

  const int bookId, sceneId;
  const std::optional<SceneCompletion>& completion() const { return m_completion; }
  // The server may have unlocked a book, and the player has not been shown that.
  bool fProgressUntold() const;
  void onSpace();

  // For the machine.
  bool fInSight() { return stage() && m_room->fUncovered(); }
  void openPayTable(int32_t betPerLine);
  void playBonus();
  // True if the spin has uncovered an object.
  bool onSpinShown(const SretvalSpin& spin);
  void onAnswerLost();
  void onIngameExit() { m_functionExit(); }

 private:
  void onLoaded(const Callback<void()>& onIngameStarted);
  void onBonusLoaded();
  void onBonusEnded();
  void onSandboxObjectsCompleted();
  void onNextScene(Triggering* button);

  ViewRoom* const m_room;
  const Paytable m_paytable;
  const Callback<void()> m_functionExit;
  Ref<SpriteSlotMachine> m_slotMachine;
  Ref<SpriteSandbox> m_sandbox;
  Ref<SpriteBonus> m_bonus;
  std::optional<SceneCompletion> m_completion;
};

}  // namespace slotmachine::hidden
