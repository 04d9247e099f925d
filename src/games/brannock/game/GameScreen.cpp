/*
 * Puts the match screen together and joins it to the game's events. ScreenManagerMediator swaps
 * whole screens, GameScreen lays out the background, the corner buttons and one PlayArea, and
 * PlayArea holds the board's views and the pass button. Game events, corner buttons and keys open
 * prompts by the same route, an OPEN_PROMPT event that carries the prompt's class. The end of the
 * play clock becomes a card or a pass, depending on the phase.
 */
#include "games/brannock/game/GameScreen.h"

#include "app/room_interface/views/ViewRoom.h"
#include "games/brannock/game/CardMat.h"
#include "games/brannock/game/Clash.h"
#include "games/brannock/game/FootballField.h"
#include "games/brannock/game/Hands.h"
#include "games/brannock/game/Prompts.h"
#include "games/brannock/game/Scoreboard.h"
#include "platform/window/Input.h"

namespace brannock {
namespace gameScreen_cpp {

// The prompt's type is a template argument, so each instance is a plain function that needs only
// the context and can serve both as a button's action and as an event's handler.
template <class Prompt>
void open(Context* context) {
  context->send(UIEvent::OPEN_PROMPT, {.promptClass = &classOf<Prompt>});
}

void onStart(Context* context) {
  auto& sounds = static_cast<BrannockGameSoundManager&>(*context->assets->sounds);
  sounds.play(sounds.lightsOn);
  sounds.play(sounds.crowdCheerIntro);
  sounds.loop(context->cache().gameType == Kgame::QuickPlay ? sounds.ambience : sounds.gymTone);
}

// Tests for equality, so the prompt opens only at one missed play below the limit: with a limit of
// 3 it opens at 2, but not at 1 or 3.
void warnIfIdle(Context* context) {
  int32_t cmissed = context->get<GameModel>().state.sides[kMe].cmissed;
  if (cmissed == StaticSettings::MISSED_PLAYS_TO_KICK_PLAYER - 1) open<AFKPrompt>(context);
}

void onKey(Context* context, const Record& key) {
  if (key.id == platform::key::Escape) open<ExitPrompt>(context);
  if (key.id == 'H') open<QuickHelpPrompt>(context);
  if (key.id == 'M') open<MatchUpPrompt>(context);
}

}  // namespace gameScreen_cpp

void ScreenManagerMediator(Mediator& mediator, ScreenLayer& view) {
  mediator.on(UIEvent::OPEN_SCREEN, {&view, [](ScreenLayer* layer, const Record& record) {
                                       // A reference to the model's own handle, so the assignment
                                       // below also records the new screen there. The handle is
                                       // weak and tests false when no screen is left to remove.
                                       Weak<View>& screen = layer->model<ScreenModel>().screen;
                                       if (screen) screen->removeFromParent(true);
                                       layer->addChild(screen = record.promptClass(layer->context, record));
                                     }});
}

PlayArea::PlayArea(Context& context) : GameView(context) {
  add<FootballField>({});
  add<Scoreboard>({});
  add<OpponentCardHand>({});
  add<TurnTimer>({});
  for (int seat : {kMe, kOpponent}) add<MomentumMeter>({}, seat);
  add<DeckIcon>({});
  add<CardHistoryTicker>({});
  add<PlayerStatusMessage>({});
  m_buttonPass =
      addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("game.pass"), Board::kRcPass, {this, &PlayArea::pass});
  addMediated<CardMat>({});
  add<ClashLayer>({});
  add<MyCardHand>({});
  addMediated<PlayOutcomeUIMessage>({});
  addMediated<PlayRecap>({});
}

// Runs on PAUSE_PLAYCLOCK as well as on new states, because visibility depends on the lock and not
// just on the phase.
void PlayArea::refresh() {
  m_buttonPass->setVisible(state().phase == Kphase::Action && !model<BrannockPlayLockManager>().fLocked);
}

// Checks the phase itself, since the space bar and the play clock come here without the button.
void PlayArea::pass() {
  if (state().phase == Kphase::Action) send(GameEvent::PLAYER_ACTION, {.id = int32_t(Kaction::Pass)});
}

void PlayAreaMediator(Mediator& mediator, PlayArea& view) {
  mediator.follow(GameEvent::GAME_STATE_UPDATED, {&view, &PlayArea::refresh});
  mediator.on(GameEvent::PAUSE_PLAYCLOCK, {&view, &PlayArea::refresh});
  // In the playbook phase the hand answers AUTO_SET_CARD with its first player card. In other
  // phases pass() decides, and it does nothing outside of the action phase.
  mediator.on(GameEvent::PLAYCLOCK_COMPLETE, {&view, [](PlayArea* view) {
                                                view->model<GameModel>().state.phase == Kphase::Playbook
                                                    ? view->send(GameEvent::AUTO_SET_CARD)
                                                    : view->pass();
                                              }});
  mediator.on(UIEvent::KEY_PRESSED, {&view, [](PlayArea* view, const Record& key) {
                                       if (key.id == platform::key::Space) view->pass();
                                     }});
}

GameScreen::GameScreen(Context& context) : GameView(context) {
  using namespace gameScreen_cpp;
  double width = BrannockStage::stageWidth();
  addImage("frame/game_background", {width / 2, 0, -1, -1})->alignPivot(0.5, 0);
  // Shifts the area so that the board's middle falls on the stage's: were the stage 3000 wide and
  // kXMiddle 1440, x would be 60.
  add<PlayArea>({width / 2 - Board::kXMiddle, 0});
  addButton(KstyleButtonStyles::MOBILE_MENU_CLOSE, {60, 140, 170, 170}, {&context, &open<ExitPrompt>})->setName("exit");
  addButton(KstyleButtonStyles::MATCH_UPS, {width - 375, 150, 150, 150}, {&context, &open<MatchUpPrompt>});
  addButton(KstyleButtonStyles::HELP, {width - 200, 150, 150, 150}, {&context, &open<QuickHelpPrompt>});
}

void GameScreenMediator(Mediator& mediator, GameScreen&) {
  using namespace gameScreen_cpp;
  Context* context = &mediator.context;
  mediator.on(GameEvent::START_GAME, {context, &onStart});
  mediator.on(GameEvent::MULLIGAN_CARDS, {context, &open<MulliganPrompt>});
  mediator.on(GameEvent::FOURTH_DOWN, {context, &open<SpecialTeamsPrompt>});
  mediator.on(GameEvent::KICK_PAT, {context, &open<TouchdownPrompt>});
  mediator.on(GameEvent::PLAYBOOK_PHASE, {context, &warnIfIdle});
  mediator.on(GameEvent::GAME_OVER, {context, &open<GameOverPrompt>});
  mediator.on(UIEvent::KEY_PRESSED, {context, &onKey});
  // Comes last, so that the handlers above are in place before the first events of the match.
  context->send(GameEvent::JOIN_GAME);
}

}  // namespace brannock
