#pragma once

#include "games/brannock/shared/Context.h"

namespace brannock {

// From the bottom: background, pages, tab selection, dialogs, wait indicator, prompts, bubbles, first use.
class BrannockLobby : public Root {
 public:
  BrannockLobby(Autocleaner* owner, BrannockAssetManager* assets);
  // Once it is on the stage.
  void init();

  // The upper layers, and the load of card data and collection; the others once those are in.
  void startLayerInit(bool showTitleScreen);
  void finalizeLayers();

  void testGoToAIGame() { send(KlobbyCommandEvent::kPlayGameVsAI); }
  void onPossibleMatch(const MessageBody& body) { send(KlobbyEvent::kServerPush, {.messageBody = body}); }
  void guestStatusChanged() { send(KlobbyEvent::GUEST_STATUS_CHANGED); }

  bool fFinalized() const { return m_fFinalized; }
  // The title screen has gone.
  bool fUncovered = false;

 private:
  void onDispose() override;

  bool m_fFinalized = false;
};

}  // namespace brannock
