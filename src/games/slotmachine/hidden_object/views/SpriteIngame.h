#pragma once

#include "app/room_interface/views/ViewRoom.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

namespace slotmachine::hidden {

class SpriteBonus;
class SpriteSandbox;
class SpriteSlotMachine;

// The screen for playing a scene: the machine, the scene beside it, and bonus games over both.
class SpriteIngame : public SpriteUI {
 public:
  // This event comes once, when the player leaves the pop-up about the solved scene. `completion()` has the details.
  static constexpr std::string_view SANDBOX_COMPLETED = "sandbox-completed";

  // The screen adds itself to the room once its textures have been loaded, and then calls the first function.
  // `betLevel` must be one for which the details have bets.
  SpriteIngame(ViewRoom* room, SHOAssetManager* assets, int bookId, int betLevel,
               const SretvalGetSlotMachineDetails& details, const SretvalSceneParameters& scene,
               const Callback<void()>& onIngameStarted, const Callback<void()>& onIngameExit);
  ~SpriteIngame() override;

  const int bookId, sceneId;
  const std::optional<SceneCompletion>& completion() const { return m_completion; }
  // True if the server may have unlocked a book, and the player hasn't been told yet.
  bool fProgressUntold() const;
  void onSpace();

  // The following functions are called by the machine.
  bool fInSight() { return stage() && m_room->fUncovered(); }
  void openPayTable(int32_t betPerLine);
  void playBonus();
  // Called when the result of a spin has been shown. Returns true if it has uncovered an object.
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
