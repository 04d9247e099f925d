/*
 * Wires the match together: the context ties events to commands and view classes to mediator
 * functions, and then the root gets its own mediator. INITIALIZE_APP, sent by the root's init,
 * adds the layers and asks for the card data. When these have arrived the GameScreen is opened; if
 * they fail to load, the match is given up. Server messages come in through the root as
 * MESSAGE_RECEIVED and are handled by MessageReceivedCommand.
 */
#include "games/brannock/game/BrannockGame.h"

#include "games/brannock/game/CardMat.h"
#include "games/brannock/game/Clash.h"
#include "games/brannock/game/FootballField.h"
#include "games/brannock/game/GameCommands.h"
#include "games/brannock/game/GameScreen.h"
#include "games/brannock/game/Hands.h"
#include "games/brannock/game/Prompts.h"
#include "games/brannock/game/Scoreboard.h"
#include "games/brannock/shared/FUELayer.h"
#include "games/brannock/shared/FirstUse.h"
#include "games/brannock/shared/Models.h"

namespace brannock {
namespace brannockGame_cpp {

// Adds the layers from back to front, so that prompts lie over the screen, contextual popups over
// the prompts and the FUELayer over them all. The events follow when the layers are there to hear
// them.
void initialize(BrannockGame* root) {
  Context& context = root->context();
  root->addChild(make<ScreenLayer>(context));
  root->addChild(make<PromptsLayer>(context));
  root->addChild(make<ContextualPopupLayer>(context));
  root->addChild(make<FUELayer>(context));
  // Sent for other game types too, with a false flag, and before the card data are asked for, so
  // that the mode is settled when CARD_DATA_LOADED opens the screen.
  context.send(FUEEvent::SET_FUE_MODE, {.flag = context.cache().gameType == Kgame::FirstUse});
  context.send(DataEvent::LOAD_CARD_DATA);
}

void BrannockGameMediator(Mediator& mediator, BrannockGame& root) {
  mediator.on(GameEvent::INITIALIZE_APP, {&root, &initialize});
  // The screen has to wait for the card data, because views such as CardMat look cards up by id as
  // they draw.
  mediator.on(DataEvent::CARD_DATA_LOADED, {&root, [](BrannockGame* root) {
                                              root->send(UIEvent::OPEN_SCREEN, {.promptClass = &classOf<GameScreen>});
                                            }});
  mediator.on(DataEvent::DATA_LOAD_FAILED,
              {&root, [](BrannockGame* root) { giveUpMatch(root->context(), say("game.no_match.cards")); }});
}

class BrannockContext : public Context {
 public:
  // Fills the maps during construction, before the root asks for its mediator and before a view is
  // added, so that both find their entries.
  BrannockContext(BrannockGame* root, BrannockAssetManager* assets) : Context(root, assets) {
    mapCommands();
    mapBoard();
    mapPrompts();
    mediate<BrannockGame>(&BrannockGameMediator);
  }

 private:
  // A command need not be the sole listener to its event. CLIENT_READY, for example, runs
  // SendClientReady here, while CardMat clears its values and the holders refresh on the same
  // event.
  void mapCommands() {
    command(DataEvent::LOAD_CARD_DATA, &LoadCardDataCommand);
    command(FUEEvent::SET_FUE_MODE, &SetFUEModeCommand);
    command(FUEEvent::START_FUE_PART, &StartFUEPartCommand);
    command(FUEEvent::STEP_COMPLETE, &FUETaskCompleteCommand);
    command(FUEEvent::FUE_COMPLETED, &RecordFUEProgressCommand);
    command(FUEEvent::FUE_GAME_STATE_UPDATE, &ProcessFUEGamestateCommand);
    command(GameEvent::NO_EFFECT_ACTION, &SendNoEffectActionCommand);
    command(GameEvent::EFFECT_ACTION, &SendEffectActionCommand);
    command(GameEvent::EFFECT_ACTION_REQUEST, &ParseEffectActionRequestCommand);
    command(GameEvent::JOIN_GAME, &SendJoinGameCommand);
    command(GameEvent::PLAYER_ACTION, &SendPlayerActionCommand);
    command(GameEvent::PLAY_COMPLETED, &PlayResolutionBeganCommand);
    command(GameEvent::CLIENT_READY, &SendClientReady);
    command(GameEvent::SPECIAL_TEAMS_PLAY, &SendSpecialTeamsActionCommand);
    command(GameEvent::KICK_TO_LOBBY, &KickToLobbyCommand);
    command(GameEvent::SET_CARD, &SetPlayerActiveCommand);
    command(ServerEvent::MESSAGE_RECEIVED, &MessageReceivedCommand);
    command(ServerEvent::ADD_MESSAGE_LOCK, &AddMessageLockCommand);
    command(ServerEvent::REMOVE_MESSAGE_LOCK, &RemoveMessageLockCommand);
    command(UIEvent::MY_CARD_MOVE, &SendCardMovementCommand);
  }

  void mapBoard() {
    mediate<PlayerStatusMessage>(&PlayerStatusMessageMediator);
    mediate<CardHistoryTicker>(&CardHistoryTickerMediator);
    mediate<CardMat>(&CardMatMediator, Manual, Manual);
    mediate<ClashLayer>(&ClashManagerMediator);
    mediate<ContextualPopupLayer>(&ContextualPopupManagerMediator);
    mediate<DeckIcon>(&DeckIconMediator);
    mediate<FootballField>(&FootballFieldMediator);
    mediate<MyCardHand>(&MyCardHandMediator);
    mediate<OpponentCardHand>(&OpponentCardHandMediator);
    mediate<PlayArea>(&PlayAreaMediator);
    mediate<PlayOutcomeUIMessage>(&shownWithResult, Manual, Manual);
    mediate<PlayRecap>(&shownWithResult, Manual, Auto);
    // The holders are not added like ordinary children: CardMat makes its four with addMediated.
    mediate<SetCardHolder>(&SetCardHolderMediator, Manual, Manual);
    mediate<Scoreboard>(&ScoreboardMediator);
    mediate<TurnTimer>(&TurnTimerMediator);
    mediate<MomentumMeter>(&MomentumMeterMediator);
    mediate<ScreenLayer>(&ScreenManagerMediator);
    mediate<GameScreen>(&GameScreenMediator);
  }

  // The mapping goes by class, so a new prompt needs its own line here even if it shares a
  // mediator function with others. Prompts that merely inform share NoticePromptMediator, those
  // that ask for a choice share DecisionPromptMediator, and GameOverPrompt has one to itself.
  void mapPrompts() {
    mediate<PromptsLayer>(&PromptsManagerMediator);
    mediate<FUELayer>(&FUEManagerMediator);
    mediate<AFKPrompt>(&NoticePromptMediator);
    mediate<ExitPrompt>(&NoticePromptMediator);
    mediate<MatchUpPrompt>(&NoticePromptMediator);
    mediate<QuickHelpPrompt>(&NoticePromptMediator);
    mediate<GameOverPrompt>(&GameOverPromptMediator);
    mediate<MulliganPrompt>(&DecisionPromptMediator);
    mediate<DiscardCardsPrompt>(&DecisionPromptMediator);
    mediate<DiscardForFVPrompt>(&DecisionPromptMediator);
    mediate<OpponentRevealPrompt>(&DecisionPromptMediator);
    mediate<OpponentRevealAndDiscardPrompt>(&DecisionPromptMediator);
    mediate<RevealPositionsForFVPrompt>(&DecisionPromptMediator);
    mediate<RevealAndSetPlayerForFVPrompt>(&DecisionPromptMediator);
    mediate<SwapSetPlayerPrompt>(&DecisionPromptMediator);
    mediate<SpecialTeamsPrompt>(&DecisionPromptMediator);
    mediate<TouchdownPrompt>(&DecisionPromptMediator);
  }
};

}  // namespace brannockGame_cpp

// The order matters: createMediator relies on the entry for BrannockGame that the context's
// constructor has made. The mediator must also be listening before init sends INITIALIZE_APP, or
// the layers would not be added.
BrannockGame::BrannockGame(Autocleaner* owner, BrannockAssetManager* assets) : Root(owner) {
  m_context = make<brannockGame_cpp::BrannockContext>(this, assets);
  m_context->createMediator(this);
}

}  // namespace brannock
