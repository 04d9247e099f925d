/*
 * Turns the server's messages into the match model and into events for the views, and answers what
 * the player may do. `MessageManager` queues messages and reads them in order while no lock is
 * held; `read` then changes the model and sends the matching event. Whole states pass through
 * `onState`, and `announcePhase` opens the play lock if the server awaits the player. A result is
 * kept apart from the current state until the play has been shown.
 */
#include "games/brannock/game/GameModel.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "gamekit/sports/model/SportsCommon.h"
#include "games/brannock/model/Wire.h"
#include "games/brannock/shared/CardSprite.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace brannock {
namespace gameModel_cpp {

constexpr int32_t kDtickRevealPlayers = 1400, kDtickRevealOwnPower = 800, kDtickNews = 1500;
constexpr int32_t kHandMost = 12;

// `Effect` is among the phases without an event. Its prompt follows a message of its own, which
// brings the details of the effect.
EventName eventOf(Kphase phase) {
  switch (phase) {
    case Kphase::Mulligan:
      return GameEvent::MULLIGAN_CARDS;
    case Kphase::Playbook:
      return GameEvent::PLAYBOOK_PHASE;
    case Kphase::Action:
      return GameEvent::ACTION_PHASE;
    case Kphase::Conversion:
      return GameEvent::KICK_PAT;
    case Kphase::SpecialTeams:
      return GameEvent::FOURTH_DOWN;
    default:
      return {};
  }
}

// Replaces a guest's name in the state by the one that players see.
MatchState named(MatchState state) {
  const Player* me = Pcache::playerMe();
  std::string& stName = state.sides[kMe].stName;
  stName = Pcache::formatPlayerName(stName, 0, me->fGuest(), me->fChoseName());
  return state;
}

}  // namespace gameModel_cpp

int GameModel::seatWinningMatchUp() const {
  // An id of zero or less is no card that could be looked up, so there is no match-up until both
  // players are known.
  if (mats[kMe].idPlayer <= 0 || mats[kOpponent].idPlayer <= 0) return kNobody;
  const CardSet& set = context.cache().data;
  Kposition mine = set[mats[kMe].idPlayer].position, theirs = set[mats[kOpponent].idPlayer].position;
  return fBeats(mine, theirs) ? kMe : fBeats(theirs, mine) ? kOpponent : kNobody;
}

// The text is empty when leaving costs nothing: before the match, after it, or in a first-use
// game.
FString GameModel::stAtStake() const {
  bool fPlaying = state.phase != Kphase::Waiting && state.phase != Kphase::GameOver;
  return fPlaying && context.cache().gameType != Kgame::FirstUse ? say("game.exit") : FString();
}

FString GameModel::stDown() const {
  if (state.yardline == 100) return say("game.outcome.touchdown");
  if (state.fTwoPoints) return say("game.two_point_try");
  std::string stRank = text(state.down, gamekit::SportsCommon::stOrdinalSuffix(state.down));
  // From the 92 with 10 yards to go, the sum is 102 and the text speaks of the goal. From the 60
  // it is 70, and the text gives the distance.
  return state.yardline + state.yardsToGo >= 100 ? say("game.down.goal", stRank)
                                                 : say("game.down", stRank, state.yardsToGo);
}

bool BrannockPlayLockManager::fMayPlayCard() const {
  Kphase phase = context.get<GameModel>().state.phase;
  return !fLocked && (phase == Kphase::Playbook || phase == Kphase::Action);
}

// An empty string means that the card may be played. After the first two tests the phase can only
// be `Action`, where a power that costs 3 may be played with a momentum of 3 but not of 2.
FString BrannockPlayLockManager::objectionTo(int32_t id) const {
  const MatchState& state = context.get<GameModel>().state;
  const CardData& card = context.cache().data[id];
  if (!fMayPlayCard()) return say("game.status.not_now");
  if (state.phase == Kphase::Playbook) return card.fPlayer() ? FString() : say("game.status.player_first");
  if (card.fPlayer()) return say("game.status.power_only");
  return card.cost > state.sides[kMe].momentum ? say("game.status.needs_momentum", card.cost) : FString();
}

void showStatus(Context& context, const FString& st) {
  context.send(GameEvent::GAME_STATUS_MESSAGE, {.st = st});
}

void announcePhase(Context& context) {
  const GameModel& model = context.get<GameModel>();
  const MatchState& state = model.state;
  bool fAwaited = state.sides[kMe].fAwaited;
  // The lock is set before the events go out, so listeners that ask whether a card may be played
  // get the answer for this phase.
  context.get<BrannockPlayLockManager>().fLocked = !fAwaited;
  context.send(GameEvent::GAME_STATE_UPDATED);
  // The end of the match is handled before the test for waiting, since otherwise a player who
  // isn't awaited would be told to wait for the opponent.
  if (state.phase == Kphase::GameOver) return context.send(GameEvent::GAME_OVER);
  if (!fAwaited) return showStatus(context, say("game.status.waiting", model.stOpponent()));
  showStatus(context, FString::Empty);
  if (state.secondsPlayClock > 0) context.send(GameEvent::START_PLAYCLOCK, {.count = state.secondsPlayClock});
  context.send(gameModel_cpp::eventOf(state.phase));
  context.send(FUEEvent::FUE_GAME_STATE_UPDATE);
}

void MessageManager::receive(const MessageBody& body) {
  m_rgbody.push_back(body);
  readWaiting();
}

void MessageManager::removeLock() {
  // `m_clock` is the number of locks held, not a time. It stops at 0, because a surplus removal
  // that took it to -1 would make the next lock have no effect.
  m_clock = std::max(m_clock - 1, 0);
  readWaiting();
}

void MessageManager::holdFor(int32_t dtick) {
  // A hold adds a lock of its own, so when two overlap, reading goes on after the later one ends.
  addLock();
  after(this, dtick, {this, &MessageManager::removeLock});
}

void MessageManager::readWaiting() {
  // Reading a message sends events, and these may add a message or remove a lock and so come back
  // here. The inner call returns at once and the outer loop goes on, which keeps the messages in
  // order.
  if (std::exchange(m_fReading, true)) return;
  // The locks are counted again before each message, since the one just read may have added a
  // hold.
  while (m_clock == 0 && !m_rgbody.empty() && !fDisposed()) {
    MessageBody body = std::move(m_rgbody.front());
    // The message leaves the queue before it is read, so one that fails isn't tried again.
    m_rgbody.pop_front();
    Guard::run(this, "Could not show a message: ", [&] { read(body); });
  }
  m_fReading = false;
}

void MessageManager::read(const MessageBody& body) {
  using namespace gameModel_cpp;
  using M = Messages;
  GameModel& model = context.get<GameModel>();
  switch (makeMsgTag(body.getTagValue())) {
    case M::kCustomMessageGameState:
    case M::kCustomMessagePATClash:
      return onState(named(readState(body)));
    case M::kCustomMessageDrawCards:
      model.hand = readCards(body);
      return context.send(GameEvent::DRAW_CARDS);
    case M::kCustomMessageOpponentDrawCards:
      model.chandOpponent = readUpTo(body, M::kCustomTagHandQty, kHandMost);
      return context.send(GameEvent::OPPONENT_DRAW_CARDS);
    case M::kCustomMessageOpponentSetCard:
      // The message says that a card was set but not which one, so the mat gets the face-down
      // value until the reveal.
      model.mats[kOpponent].idPlayer = CardSprite::kFaceDown;
      // The hold starts before the event, so the next message waits until the card has had time to
      // be shown.
      holdFor(kDtickSet);
      return context.send(GameEvent::OPPONENT_SET_CARD);
    case M::kCustomMessageRevealCards:
      return onReveal(body);
    case M::kCustomMessageEffectActionRequest:
      return context.send(GameEvent::EFFECT_ACTION_REQUEST, {.messageBody = body});
    case M::kCustomMessageDiscards:
      return context.send(
          body.getInteger(M::kCustomTagPlayer) == kMe ? GameEvent::DISCARD : GameEvent::DISCARD_OPPONENT_CARD,
          {.count = readUpTo(body, M::kCustomTagQuantity, kHandMost)});
    case M::kCustomMessageCardMovement:
      return context.send(UIEvent::OPP_CARD_MOVE, {.id = body.getInteger(M::kDBValue)});
    case M::kCustomMessageOpponentPAT:
      holdFor(kDtickNews);
      return showStatus(context, say(Kcall(body.getInteger(M::kDBAction)) == Kcall::Play ? "game.status.goes_for_two"
                                                                                         : "game.status.kicks",
                                     model.stOpponent()));
    default:
      return;
  }
}

void MessageManager::onState(const MatchState& state) {
  GameModel& model = context.get<GameModel>();
  // Closes the lock first, so no move meant for the old state can be sent while the new one is
  // taken in.
  context.get<BrannockPlayLockManager>().fLocked = true;
  context.send(GameEvent::PAUSE_PLAYCLOCK);
  context.send(UIEvent::CLOSE_PROMPT);
  // Raising the number makes callbacks and timers of earlier states do nothing. The first state
  // finds 0 and starts the game.
  if (model.cstate++ == 0) context.send(GameEvent::START_GAME);
  if (state.phase == Kphase::Result) {
    // `state` still holds the situation before the play. `ClashLayer` lets this one replace it at
    // `RESOLVE_PLAY`.
    model.stateAfterPlay = state;
    return context.send(GameEvent::PLAY_COMPLETED);
  }
  model.state = state;
  announcePhase(context);
}

void MessageManager::onReveal(const MessageBody& body) {
  using namespace gameModel_cpp;
  using M = Messages;
  GameModel& model = context.get<GameModel>();
  CardIds cards = readCards(body);
  Kphase phase = readUpTo(body, M::kTagStatus, Kphase::GameOver);
  // In this phase the cards are ones that the opponent shows because of an effect. The mats stay
  // as they are, and the player is told how many cards there are.
  if (phase == Kphase::Effect) {
    holdFor(kDtickNews);
    return showStatus(context, say("game.status.shows", model.stOpponent(), cards.size(),
                                   nameOf(context.cache().data[model.mats[kOpponent].idPlayer].position)));
  }
  context.get<BrannockPlayLockManager>().fLocked = true;
  context.send(GameEvent::PAUSE_PLAYCLOCK);
  showStatus(context, FString::Empty);
  std::vector<MessageBody> momentums = body.getChildren(M::kCustomTagMomentums);
  // Both lists are brought to two entries, so the loop can index them by seat even if the message
  // is short. A missing card becomes id 1, and surplus ones are dropped.
  momentums.resize(2);
  cards.resize(2, 1);
  for (int seat : {kMe, kOpponent}) {
    model.state.sides[seat].momentum = readUpTo(momentums[seat], M::kCustomTagMomentum, Rules::kMomentumMost);
    if (phase == Kphase::Playbook) model.mats[seat].idPlayer = cards[seat];
    if (phase == Kphase::Action)
      model.mats[seat].idPower = readUpTo(body, seat == kMe ? M::kCustomTagCard : M::kCustomTagPowers, INT32_MAX);
  }
  bool fPlayers = phase == Kphase::Playbook;
  // The pause depends on what there is to see: 1400 for the players, `REVEAL_PAUSE` if the
  // opponent has played a power, and 800 if not.
  holdFor(fPlayers                        ? kDtickRevealPlayers
          : model.mats[kOpponent].idPower ? StaticSettings::REVEAL_PAUSE
                                          : kDtickRevealOwnPower);
  context.send(fPlayers ? GameEvent::REVEAL_SET_CARDS : GameEvent::REVEAL_ACTION_CARDS);
}

}  // namespace brannock
