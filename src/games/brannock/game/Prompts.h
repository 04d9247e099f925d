#pragma once

#include "games/brannock/game/GameModel.h"
#include "games/brannock/shared/CardSprite.h"
#include "games/brannock/shared/Layers.h"

namespace brannock {

// The base of the prompts that ask for a move. A prompt closes when the move is made or no longer wanted, and decides
// by itself when the play clock runs out.
class DecisionPrompt : public FullScreenPrompt {
 public:
  virtual void decideByDefault() = 0;
  void onKey(int code) override;

 protected:
  explicit DecisionPrompt(Context& context) : FullScreenPrompt(context) {}
  const MatchState& state() const { return model<GameModel>().state; }
  // Shows the play clock. Called once the buttons are there.
  void showPlayClock();
};

// A row of cards, some of which are chosen by a tap or by the keys of their numbers.
class CardPickerPrompt : public DecisionPrompt {
 public:
  void decideByDefault() override { decide(); }
  void onKey(int code) override;

 protected:
  CardPickerPrompt(Context& context, std::string_view stKey, const Effect& choice);
  virtual void decide() = 0;
  CardIds chosen() const;

 private:
  void onCardClicked(std::size_t icard);
  void toggle(std::size_t icard);

  const std::string m_stKey;
  const std::size_t m_cchoiceMost;
  std::vector<CardSprite*> m_rgcard;
  std::vector<std::size_t> m_rgicardChosen;
  ButtonText* m_button;
};

class MulliganPrompt : public CardPickerPrompt {
 public:
  explicit MulliganPrompt(Context& context);

 private:
  void decide() override;
};

class EffectPrompt : public CardPickerPrompt {
 protected:
  explicit EffectPrompt(Context& context);

 private:
  void decide() override;
};

template <Kpower>
struct PromptOfPower : EffectPrompt {
  explicit PromptOfPower(Context& context) : EffectPrompt(context) {}
};
using DiscardCardsPrompt = PromptOfPower<Kpower::DiscardCards>;
using DiscardForFVPrompt = PromptOfPower<Kpower::DiscardForFV>;
using OpponentRevealPrompt = PromptOfPower<Kpower::OpponentReveal>;
using OpponentRevealAndDiscardPrompt = PromptOfPower<Kpower::OpponentRevealAndDiscard>;
using RevealPositionsForFVPrompt = PromptOfPower<Kpower::RevealPositionsForFV>;
using RevealAndSetPlayerForFVPrompt = PromptOfPower<Kpower::RevealAndSetPlayerForFV>;
using SwapSetPlayerPrompt = PromptOfPower<Kpower::SwapSetPlayer>;
ViewClass promptFor(Kpower power);

// Asks on fourth down whether to play, punt or kick, with graphs of the chances.
class SpecialTeamsPrompt : public DecisionPrompt {
 public:
  explicit SpecialTeamsPrompt(Context& context);
  void decideByDefault() override;

 private:
  void addGraphs(int32_t band);
  void call(Kcall call);
};

class TouchdownPrompt : public DecisionPrompt {
 public:
  explicit TouchdownPrompt(Context& context);
  void decideByDefault() override;
};

template <class V>
void DecisionPromptMediator(Mediator& mediator, V& view) {
  mediator.on(UIEvent::CLOSE_PROMPT, {&view, &FullScreenPrompt::close});
  mediator.on(GameEvent::PLAYCLOCK_COMPLETE, {&view, &DecisionPrompt::decideByDefault});
}

// The following prompts only inform, and close at the end of the match at the latest.

struct AFKPrompt : FullScreenPrompt {
  explicit AFKPrompt(Context& context);
};
struct ExitPrompt : FullScreenPrompt {
  explicit ExitPrompt(Context& context);
};
struct MatchUpPrompt : FullScreenPrompt {
  explicit MatchUpPrompt(Context& context);
};
struct QuickHelpPrompt : FullScreenPrompt {
  explicit QuickHelpPrompt(Context& context);
};

template <class V>
void NoticePromptMediator(Mediator& mediator, V& view) {
  mediator.on(GameEvent::GAME_OVER, {&view, &FullScreenPrompt::close});
}

struct GameOverPrompt : FullScreenPrompt {
  explicit GameOverPrompt(Context& context);
};
void GameOverPromptMediator(Mediator& mediator, GameOverPrompt& view);

}  // namespace brannock
