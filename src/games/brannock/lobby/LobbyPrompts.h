#pragma once

#include "games/brannock/shared/Layers.h"

namespace brannock {

// Stands until the card data and the collection are in.
class TitleScreenPrompt : public FullScreenPrompt {
 public:
  explicit TitleScreenPrompt(Context& context);
  void fadeInLogo();

 private:
  DisplayObject* m_logo;
};
void TitleScreenPromptMediator(Mediator& mediator, TitleScreenPrompt& view);

// Covers the way to a match.
struct WaitingForPlayerPrompt : FullScreenPrompt {
  explicit WaitingForPlayerPrompt(Context& context);
};

struct FUEFirstGameCompletedPrompt : FullScreenPrompt {
  explicit FUEFirstGameCompletedPrompt(Context& context);
};
void FUEFirstGameCompletedPromptMediator(Mediator& mediator, FUEFirstGameCompletedPrompt& view);

// After logging out, where the application can't end itself.
struct RestartAppPrompt : FullScreenPrompt {
  explicit RestartAppPrompt(Context& context);
};

}  // namespace brannock
