#pragma once

#include "games/brannock/shared/Layers.h"

namespace brannock {

// The title screen, which is shown until card data and collection have been loaded.
class TitleScreenPrompt : public FullScreenPrompt {
 public:
  explicit TitleScreenPrompt(Context& context);
  void fadeInLogo();

 private:
  DisplayObject* m_logo;
};
void TitleScreenPromptMediator(Mediator& mediator, TitleScreenPrompt& view);

// Covers the lobby while it leads the player to his match.
struct WaitingForPlayerPrompt : FullScreenPrompt {
  explicit WaitingForPlayerPrompt(Context& context);
};

struct FUEFirstGameCompletedPrompt : FullScreenPrompt {
  explicit FUEFirstGameCompletedPrompt(Context& context);
};
void FUEFirstGameCompletedPromptMediator(Mediator& mediator, FUEFirstGameCompletedPrompt& view);

// Asks for a restart after logging out, on devices where the application can't end itself.
struct RestartAppPrompt : FullScreenPrompt {
  explicit RestartAppPrompt(Context& context);
};

}  // namespace brannock
