/*
 * Carries the player's choices to the server and guides the client into, through and out of a
 * match. Moves go through `sendMove`, which takes the play lock and gives the callbacks the
 * current `cstate`; a newer state raises that number, so late answers to an old move do nothing. A
 * refused or unanswered move is undone by `takeBackMove`. While a play is shown, a message lock
 * holds back the server's pushes from `PlayResolutionBeganCommand` until just after
 * `SendClientReady`.
 */
#include "games/brannock/game/GameCommands.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "core/debugging/Output.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "games/brannock/game/GameModel.h"
#include "games/brannock/game/Prompts.h"
#include "games/brannock/server/Requests.h"
#include "games/brannock/shared/FirstUse.h"

namespace brannock {
namespace gameCommands_cpp {

constexpr int32_t kDtickRetry = 2000, kDtickPatience = 700;

// Takes back a move that the server hasn't accepted: the card returns to the hand, and the player is asked again. Does
// nothing if the match has gone on meanwhile.
void takeBackMove(Context* context, int32_t cstate) {
  GameModel& model = context->get<GameModel>();
  // A new state, a revealed power of the opponent or a result shows that the match has moved past
  // this move, so there is nothing to take back.
  if (model.cstate != cstate || model.mats[kOpponent].idPower || model.state.phase == Kphase::Result) return;
  Kphase phase = model.state.phase;
  // An id above zero is a real card. The opponent's player has then been revealed, so this choice
  // of players is over.
  if (phase == Kphase::Playbook && model.mats[kOpponent].idPlayer > 0) return;
  int32_t& id = phase == Kphase::Playbook ? model.mats[kMe].idPlayer : model.mats[kMe].idPower;
  // The exchange empties the place on the mat as the card goes back, so the card can't be in both.
  // An id of 0 means that no card was played, and an effect's choice hasn't put one there.
  if (id && phase != Kphase::Effect) model.hand.push_back(std::exchange(id, 0));
  context->send(GameEvent::RETURN_DROPPED_CARD_TO_HAND);
  // This opens the play lock again if the server still awaits the player, and it starts the play
  // clock anew.
  announcePhase(*context);
  // `announcePhase` opens no prompt for an effect, and `sendMove` has closed the old one, so it is
  // opened again from the stored effect.
  if (phase == Kphase::Effect) context->send(UIEvent::OPEN_PROMPT, {.promptClass = promptFor(model.effect.power)});
  showStatus(*context, say("game.status.move_failed"));
}

void onMoved(Context* context, int32_t cstate, const SretvalResult& sretval) {
  // Success needs no step here: the lock stays closed until a message from the server brings the
  // next state.
  if (fSuccess(sretval.kserror)) return;
  Output::warn(context, "The move was refused: ", getCode(sretval.kserror));
  takeBackMove(context, cstate);
}

template <class Request>
void sendMove(Context& context, Request&& sreq) {
  GameModel& model = context.get<GameModel>();
  // The exchange tests the lock and takes it in one step, so a second tap before the answer sends
  // nothing.
  if (std::exchange(context.get<BrannockPlayLockManager>().fLocked, true)) return;
  sreq.send(&context, {&context, &onMoved, model.cstate}, {&context, &takeBackMove, model.cstate});
  context.send(GameEvent::PAUSE_PLAYCLOCK);
  context.send(GameEvent::GAME_STATE_UPDATED);
  showStatus(context, say("game.status.waiting", model.stOpponent()));
  context.send(UIEvent::CLOSE_PROMPT);
}

// Tells the server that the result has been shown, again and again until it has answered.
void reportShown(Context* context, int32_t cstate) {
  // This check ends the retries. Once the next state has arrived, a report about the old one has
  // no more use.
  if (context->get<GameModel>().cstate != cstate) return;
  auto onAnswer = [](Context* context, int32_t cstate, const SretvalResult& sretval) {
    if (!fSuccess(sretval.kserror)) after(context, kDtickRetry, {context, &reportShown, cstate});
  };
  // A refusal is followed by a pause of 2000 before the next try, while a missing answer leads
  // straight to one.
  SreqFinishedPlay().send(context, {context, onAnswer, cstate}, {context, &reportShown, cstate});
}

// Tells the player that the opponent hasn't pressed "GO!" yet, and may never do so.
void tellOfLateOpponent(Context* context) {
  if (context->get<GameModel>().cstate == 0) showStatus(*context, say("game.status.late"));
}

// Tells the player that the opponent is still looking at the result.
void tellOfSlowOpponent(Context* context, int32_t cstate) {
  const GameModel& model = context->get<GameModel>();
  if (model.cstate == cstate) showStatus(*context, say("game.status.waiting", model.stOpponent()));
}

}  // namespace gameCommands_cpp

// The lobby is reached through the notice's callback and not from here, so the player can read the
// reason first.
void giveUpMatch(Context& context, const FString& stWhy) {
  make<MessageboxNotice>(&context, KbrannockShellStyleDialog::Standard, say("game.no_match"), stWhy,
                         Messagebox::Told{&context, [](Context* context) { context->send(GameEvent::KICK_TO_LOBBY); }})
      ->showModal(Kmodal::Shell);
}

void SendJoinGameCommand(Context& context, const Record&) {
  // Lets the room ask the model what the player would lose by leaving, at the moment when it
  // matters.
  PlaceController::instance()->roomCurrent()->functionAtStake = {&context.get<GameModel>(), &GameModel::stAtStake};
  const BrannockCache& cache = context.cache();
  auto onAnswer = [](Context* context, const SretvalResult& sretval) {
    // Success means that the request was accepted, not that the match has begun. That shows in the
    // first state, which raises `cstate` from 0.
    if (fSuccess(sretval.kserror))
      return after(context, gameCommands_cpp::kDtickRetry, {context, &gameCommands_cpp::tellOfLateOpponent});
    giveUpMatch(*context, say(sretval.kserror == Kserror::TooFew ? "lobby.gameday.no_deck" : "game.no_match.refused"));
  };
  auto onNoAnswer = [](Context* context) {
    // The answer may be lost although the match has begun. A state that has arrived in the
    // meantime therefore outweighs the missing answer.
    if (context->get<GameModel>().cstate == 0) giveUpMatch(*context, say("game.no_match.refused"));
  };
  SreqJoinGame(cache.gameType, cache.offenseDeckId, cache.defenseDeckId)
      .send(&context, {&context, onAnswer}, {&context, onNoAnswer});
}

void KickToLobbyCommand(Context& context, const Record&) {
  context.cache().loadingFromGame = true;
  PlaceController::instance()->dontAskToLeave();  // the match is over, or its own prompt has asked the player
  PlaceController::switchPlace(KplaceCorvella::BrannockLobby);
}

void MessageReceivedCommand(Context& context, const Record& record) {
  context.get<MessageManager>().receive(record.messageBody);
}

void AddMessageLockCommand(Context& context, const Record&) {
  context.get<MessageManager>().addLock();
}

void RemoveMessageLockCommand(Context& context, const Record&) {
  context.get<MessageManager>().removeLock();
}

void SetPlayerActiveCommand(Context& context, const Record& record) {
  GameModel& model = context.get<GameModel>();
  FString stObjection = context.get<BrannockPlayLockManager>().objectionTo(record.id);
  // `takeOut` runs only if there is no objection, and it fails for a card that isn't in the hand.
  // The status line is then cleared, since the objection is empty.
  if (stObjection || !takeOut(model.hand, {record.id})) {
    context.send(GameEvent::RETURN_DROPPED_CARD_TO_HAND);
    return showStatus(context, stObjection);
  }
  // `objectionTo` lets cards through in two phases only, so a phase other than `Playbook` means a
  // power here.
  bool fPlayer = model.state.phase == Kphase::Playbook;
  (fPlayer ? model.mats[kMe].idPlayer : model.mats[kMe].idPower) = record.id;
  // Keeps the server's messages waiting for a moment, so that a quick reveal doesn't cut into the
  // showing of the card just set.
  context.get<MessageManager>().holdFor(MessageManager::kDtickSet);
  context.send(GameEvent::CARD_SET, record);
  context.send(GameEvent::PLAYER_ACTION,
               {.id = int32_t(fPlayer ? Kaction::Set : Kaction::Power), .flag = record.flag, .cards = {record.id}});
}

void SendPlayerActionCommand(Context& context, const Record& record) {
  gameCommands_cpp::sendMove(context, SreqAct(Kaction(record.id), record.cards, record.flag));
}

void SendSpecialTeamsActionCommand(Context& context, const Record& record) {
  gameCommands_cpp::sendMove(context, SreqSpecialTeams(Kcall(record.id)));
}

void ParseEffectActionRequestCommand(Context& context, const Record& record) {
  // The effect stays in the model because `takeBackMove` needs it if the answer to the prompt is
  // refused.
  const Effect& effect = context.get<GameModel>().effect = readEffect(record.messageBody);
  context.send(UIEvent::OPEN_PROMPT, {.promptClass = promptFor(effect.power)});
}

void SendEffectActionCommand(Context& context, const Record& record) {
  gameCommands_cpp::sendMove(context, SreqEffectAction(record.cards));
}

// An empty record has no cards, which tells the server that the player chooses none.
void SendNoEffectActionCommand(Context& context, const Record&) {
  SendEffectActionCommand(context, {});
}

// This has no callbacks and doesn't go through `sendMove`, so it neither takes the play lock nor
// tries again.
void SendCardMovementCommand(Context&, const Record& record) {
  SreqCardMovement(record.id).send();
}

void PlayResolutionBeganCommand(Context& context, const Record&) {
  GameModel& model = context.get<GameModel>();
  // The lock comes before the rest, so a push can't change the state or the mats while the play is
  // being shown.
  context.send(ServerEvent::ADD_MESSAGE_LOCK);
  showStatus(context, FString::Empty);
  // The mats take the cards recorded in the play, whatever was on them before, so the cards that
  // clash are the ones that counted.
  for (int seat : {kMe, kOpponent})
    model.mats[seat] = {model.play().sides[seat].idPlayer, model.play().sides[seat].idPower};
  context.send(GameEvent::SWAP_SET_CARD);
  context.send(GameEvent::CLASH);
}

void SendClientReady(Context& context, const Record&) {
  GameModel& model = context.get<GameModel>();
  model.mats = {};
  gameCommands_cpp::reportShown(&context, model.cstate);
  // Waits 700 before naming the opponent as the cause, so the message doesn't appear when the next
  // state comes quickly.
  after(&context, gameCommands_cpp::kDtickPatience, {&context, &gameCommands_cpp::tellOfSlowOpponent, model.cstate});
  // The lock is removed a moment later, when the listeners that clear the mat have been called.
  after(&context, 1, {&context, [](Context* context) { context->send(ServerEvent::REMOVE_MESSAGE_LOCK); }});
}

void ProcessFUEGamestateCommand(Context& context, const Record&) {
  const FUEModel& fue = context.get<FUEModel>();
  const MatchState& state = context.get<GameModel>().state;
  if (!fue.fActive) return;
  // On the player's first attack the part is "setting", and once that has begun, "downs". An
  // opponent's attack gives "defense", and a phase without a part leaves the pointer null, so
  // nothing is sent.
  const char* part = state.phase == Kphase::Action        ? "powers"
                     : state.phase != Kphase::Playbook    ? nullptr
                     : state.possession != kMe            ? "defense"
                     : fue.partsBegun.contains("setting") ? "downs"
                                                          : "setting";
  if (part) context.send(FUEEvent::START_FUE_PART, {.name = part});
}

}  // namespace brannock
