#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

// The root of the lobby. Its layers are, from the bottom: background, pages, tab selection, dialogs, wait indicator,
// prompts, help bubbles, tutorial.
class BrannockLobby : public Root {
 public:
  BrannockLobby(Autocleaner* owner, BrannockAssetManager* assets);
  // Starts the lobby. Called once the view is on the stage.
  void init();

  // First the upper layers are made, and card data and collection are loaded; the other layers follow once those are
  // there.
  void startLayerInit(bool showTitleScreen);
  void finalizeLayers();

  void testGoToAIGame() { send(KlobbyCommandEvent::kPlayGameVsAI); }
  void onPossibleMatch(const MessageBody& body) { send(KlobbyEvent::kServerPush, {.messageBody = body}); }
  void guestStatusChanged() { send(KlobbyEvent::GUEST_STATUS_CHANGED); }

  bool fFinalized() const { return m_fFinalized; }
  // True once the title screen has gone.
  bool fUncovered = false;

 private:
  void onDispose() override;

  bool m_fFinalized = false;
};

}  // namespace brannock
