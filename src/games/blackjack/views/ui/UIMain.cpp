/*
 * Builds the table's screen and plays the core's states back on it. A newState event starts
 * playStates, which takes states as long as m_wait is None; executeNextPokerState shows one and
 * sets m_wait if cards or results need time. The seats' and the dealer's complete events and the
 * results timer then lead to endState, which clears m_wait and resumes the loop. Seats are
 * numbered from 1 by the server, while the screen counts positions from 0, the player's own;
 * m_shiftedSeatArray translates between the two.
 */
#include "games/blackjack/views/ui/UIMain.h"

#include <algorithm>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "avatar/animation/AnimationManager.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/cards/SpriteCard.h"
#include "gamekit/tables/NamePlate.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/views/AvatarReactions.h"
#include "games/blackjack/views/game/DealerInterface.h"
#include "games/blackjack/views/game/HelpDialog.h"
#include "games/blackjack/views/game/PlayerInterface.h"
#include "games/blackjack/views/ui/Prompts.h"
#include "games/blackjack/views/ui/UIDealerPuppeteer.h"
#include "games/blackjack/views/ui/UIPlayerInterfacePuppeteer.h"
#include "platform/glaze/BlendMode.h"
#include "platform/window/Input.h"

namespace blackjack::classic {

namespace uiMain_cpp {

// Has to contain each name that reactionTo and UIPlayerInterfacePuppeteer::react can return, since
// teachReactions loads only these.
constexpr const char* kReactions[] = {"bad_small",  "bad_med",   "bad_large", "good_small", "good_med",
                                      "good_large", "cheer_001", "cheer_003", "wave_001"};
constexpr double kDyDealerHula = 75;
constexpr int32_t kDtickAfterResults = 100;

// The animation by which another player's avatar reacts to his result.
const char* reactionTo(const BlackjackResultItem& result) {
  // Doubling only matters for a win: a doubled loss still gives "bad_med", and a take of 0 gives
  // "bad_small".
  bool fDoubled =
      std::ranges::any_of(result.handResults, [](const HandResult& hand) { return hand.doubleDownBet > 0; });
  if (result.playerTake > 0) return fDoubled ? "good_large" : "good_med";
  return result.playerTake < 0 ? "bad_med" : "bad_small";
}

}  // namespace uiMain_cpp

using Layout = BlackjackLayout;

UIMain::UIMain(Autocleaner* owner, BlackjackCore* core, MavRoomBlackjack* mav, const BlackjackAssets& assets)
    : SpriteView(owner), m_core(core), m_spotlight(make<Spotlight>(this)) {
  SpriteCard::loadAll(*this);
  for (const char* stStamp : {"win", "lose", "push", "blackjack", "bust", "double"}) {
    mkTexture(BlackjackAssets::txShared(text("icons/", stStamp)));
  }

  Ref<ImageX> background = mkImage(assets.txTheme("room/background"));
  background->setBlendMode(&glaze::BlendMode::none);
  addChild(background);
  // Children added later lie on top, so the avatars stand between the background and the table.
  addChild(m_spritePlayers);
  Ref<ImageX> table = mkImage(BlackjackAssets::txShared("room/table"));
  // The table covers part of the avatars, and lets clicks through to them.
  table->setTouchable(false);
  Layout::TABLE.build(table);
  addChild(table);
  addSeats(mav, assets);
  addChild(m_help = make<HelpDialog>(this));
  auto layerPrompts = make<Container>();
  addChild(layerPrompts);
  make<UITimeoutPuppeteer>(core, layerPrompts);
  m_outOfCoinsPuppeteer = make<UIOutOfChipsPuppeteer>(core, layerPrompts);

  core->placed.add({this, &UIMain::onPlayerEntered});
  core->spotlightActivated.add({this, &UIMain::onSpotlight});
  core->toggledHelp.add({m_help.get(), &HelpDialog::toggle});
  core->newState.add({this, &UIMain::playStates});
  core->stoppedAllTimers.add({this, &UIMain::freeze});
  // Comes after addSeats and the out-of-coins prompt, because onCoins uses both.
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_coinBalance, {this, &UIMain::onCoins}, true);
  core->sounds->playMusic(SoundBlackjack::ksoundMusic);
  core->sounds->loop(SoundBlackjack::ksoundAmbience);
}

void UIMain::addSeats(MavRoomBlackjack* mav, const BlackjackAssets& assets) {
  // One queue is shared by the dealer and all seats, so that their cards are dealt in a common
  // order.
  auto queue = make<DealQueue>(this);
  auto dealerSide = make<DealerInterface>(this, assets, m_core->sounds);
  if (assets.fHula()) dealerSide->setY(uiMain_cpp::kDyDealerHula);
  addChild(dealerSide);
  m_dealerPuppeteer = make<UIDealerPuppeteer>(m_core, dealerSide, queue, assets.fHula());
  m_dealerPuppeteer->complete.add({this, &UIMain::onShowdownDealt});

  for (int32_t position = 1; position < kCseat; ++position) {
    auto mat = make<PlayerInterface>(this, position);
    addChild(mat);
    m_rgPlayerPuppeteer[position] = make<UIPlayerInstancePuppeteer>(m_core, mat, queue);
  }
  // The player's own mat is added last and so lies above the others. Its puppeteer is held twice:
  // in the array for what all seats do, and by its full type for keys, bars and limits.
  auto matMine = make<PlayerInterface>(this, 0);
  addChild(matMine);
  m_rgPlayerPuppeteer[0] = m_playerInterfacePuppeteer = make<UIPlayerInterfacePuppeteer>(m_core, mav, matMine, queue);
  for (UIPlayerInstancePuppeteer* seat : m_rgPlayerPuppeteer)
    seat->cardStack->complete.add({this, &UIMain::onCardsDealt});
  // The bubbles, the bars and the insurance popup are added after all the mats, so that no seat
  // can cover them.
  addChild(layerOfChatBubbles);
  addChild(m_playerInterfacePuppeteer->bars);
  addChild(m_dealerPuppeteer->insurancePopup);
}

void UIMain::onKey(int code) {
  // F1 comes before the check for an open dialog, since it also has to close it. While the dialog
  // is open the other keys do nothing.
  if (code == platform::key::F1) return m_help->toggle();
  if (m_help->fVisible()) return;
  // An open insurance popup takes only Y and N. Other keys still go to the player's seat.
  bool fAnswer = m_dealerPuppeteer->insurancePopup->fVisible() && (code == 'Y' || code == 'N');
  fAnswer ? m_dealerPuppeteer->buyInsurance(code == 'Y') : m_playerInterfacePuppeteer->onKey(code);
}

void UIMain::onCoins() {
  double coins = Pcache::playerMe()->coinBalance();
  m_playerInterfacePuppeteer->puppet->floatingPlayerName->setCoins(coins, 500);
  // The counterpart of the test in checkOutOfCoins: with a minimum of 100, a balance of 100 keeps
  // the prompt and 101 removes it.
  if (m_core->currentlyShowingOutOfCoinsUI && coins > m_playerInterfacePuppeteer->minBetAmount()) {
    m_outOfCoinsPuppeteer->hideOutOfChips();
  }
}

// Avatars

void UIMain::onPlayerEntered(ViewAvatar* avatar, int32_t position) {
  // The position is the turned one, so the player's own avatar belongs at 0.
  Point at = Layout::PLAYER[position].at() + Layout::PLAYER_AVATAR.at();
  avatar->setPosition(at.x, at.y);
  avatar->setScale(Layout::PLAYER[position].scale);
  avatar->setTouchGroup(true);
  m_spritePlayers->addChild(avatar);
  m_mp_userid_avatar[avatar->mav()->player()->userid()] = avatar;
  // The avatar may be built only later, so teachReactions is tied to the property and returns
  // early until then. The weak reference keeps the subscription from holding an avatar that has
  // left.
  subscribe(avatar, avatar->prop_fAvatarBuilt, {this, &UIMain::teachReactions, Weak<ViewAvatar>(avatar)}, true);
}

// Loads the avatar's reactions. Before its clothes have been loaded it can't move.
void UIMain::teachReactions(ViewAvatar* avatar) {
  if (!avatar->fAvatarBuilt() || !avatar->animationManager()) return;
  for (const char* stReaction : uiMain_cpp::kReactions) {
    avatar->animationManager()->addAnimation(urlReaction(*avatar, stReaction));
  }
  avatar->startAnimation("wave_001");
}

void UIMain::onSpotlight(int32_t userID) {
  // The check also keeps operator[] from adding an empty entry for a player without an avatar.
  if (m_mp_userid_avatar.contains(userID)) m_spotlight->highlight(m_mp_userid_avatar[userID]);
}

// Playing the states back

void UIMain::playStates() {
  while (m_wait == Wait::None && m_core->takeNextState()) executeNextPokerState(*m_core->currentState());
}

void UIMain::executeNextPokerState(BlackjackState& state) {
  // Runs before the seats are shown, because the player's controls depend on whether the
  // out-of-coins prompt is up.
  checkOutOfCoins(state);
  showSeats(state);
  if (!state.resultArray.empty()) {
    // Set before setShowdown, since onShowdownDealt ignores a complete that arrives in any other
    // wait.
    m_wait = Wait::Showdown;
    m_core->resetTimeout();
    for (UIPlayerInstancePuppeteer* seat : m_rgPlayerPuppeteer) seat->hideTimeout();
    return m_dealerPuppeteer->setShowdown(state.getShowdownByID(kDealerId));
  }
  m_dealerPuppeteer->setData(state.dealerHand.cardAC);
  // Only the seats' cards hold up the playback, not the dealer's. The turn's clock then starts in
  // onCardsDealt, so that dealing doesn't use up the player's time.
  if (fSeatsWaitForCards()) {
    m_wait = Wait::Cards;
  } else if (state.bStartTimeout) {
    m_core->beginTimeout(state.timeoutValue);
  }
}

// Tells a player that he is out of coins, unless the server still counts him as playing.
void UIMain::checkOutOfCoins(const BlackjackState& state) {
  const Player* me = state.getPlayerByID(m_core->currentPlayerID());
  bool fBroke = state.outOfCoins || Pcache::playerMe()->coinBalance() <= m_playerInterfacePuppeteer->minBetAmount();
  // A player who has bet his last coins has a balance of 0 but is still in the hand, so he isn't
  // prompted.
  if (me && me->gameStatus != kStatusBroke) {
    m_outOfCoinsPuppeteer->hideOutOfChips();
  } else if (fBroke && !m_core->currentlyShowingOutOfCoinsUI) {
    m_outOfCoinsPuppeteer->showOutOfChips();
  }
}

// Shows the seats. The table is turned so that the player's own seat comes first. A player without a seat only sees the
// dealer.
void UIMain::showSeats(BlackjackState& state) {
  int32_t seatMine = m_core->playerSeat();
  if (seatMine < 1) return;
  m_shiftedSeatArray.clear();
  for (int32_t position = 0; position < kCseat; ++position) {
    // With five seats and the player in seat 3, for example, this gives 3, 4, 5, 1, 2.
    m_shiftedSeatArray.push_back((seatMine - 1 + position) % kCseat + 1);
  }
  m_core->updateAvatarLocations(m_shiftedSeatArray);
  for (int32_t position = 0; position < kCseat; ++position) {
    m_rgPlayerPuppeteer[position]->setData(&state, state.getPlayerBySeat(m_shiftedSeatArray[position]));
  }
}

bool UIMain::fSeatsWaitForCards() const {
  return std::ranges::any_of(m_rgPlayerPuppeteer,
                             [](UIPlayerInstancePuppeteer* seat) { return seat->cardStack->isWaitingForFlip(); });
}

void UIMain::onCardsDealt() {
  // Each seat reports for itself. Only the report after which no seat has a card left to turn goes
  // on.
  if (m_wait != Wait::Cards || fSeatsWaitForCards()) return;
  const BlackjackState& state = *m_core->currentState();
  if (state.bStartTimeout) m_core->beginTimeout(state.timeoutValue);
  endState();
}

void UIMain::onShowdownDealt() {
  if (m_wait != Wait::Showdown) return;
  m_wait = Wait::Results;
  m_dealerPuppeteer->playDealerAnimation(m_core->currentState()->dealerReaction(m_core->currentPlayerID()));
  m_spotlight->hide();
  showResultsAfter(0);
}

// Shows the results, seat by seat. Seats without a result take the same time.
void UIMain::showResultsAfter(int32_t seatBefore) {
  const BlackjackState& state = *m_core->currentState();
  // Finds the next taken seat. With players in seats 2 and 4 the calls go from 0 to 2, from 2 to
  // 4, and from 4 past the end, where the state is closed after a last pause.
  int32_t seat = seatBefore + 1;
  while (seat <= kCseat && !state.getPlayerBySeat(seat)) ++seat;
  if (seat > kCseat) return m_timerResults.start(uiMain_cpp::kDtickAfterResults, {this, &UIMain::endState});

  // Started before anything is shown, so that the early return below doesn't break the chain. A
  // viewer without a seat has no seat order and sees no results, but the playback still moves on.
  m_timerResults.start(pace::kBetweenResults, {this, &UIMain::showResultsAfter, seat});
  auto place = std::ranges::find(m_shiftedSeatArray, seat);
  if (place == m_shiftedSeatArray.end()) return;
  auto position = place - m_shiftedSeatArray.begin();
  for (const BlackjackResultItem& result : state.resultArray) {
    if (result.playerID != state.getPlayerBySeat(seat)->playerID) continue;
    m_rgPlayerPuppeteer[position]->setResult(result);
    // The player's own avatar, at position 0, is left out because
    // UIPlayerInterfacePuppeteer::react chooses its animation.
    if (position > 0) m_core->playAnimation(uiMain_cpp::reactionTo(result), result.playerID);
  }
}

void UIMain::endState() {
  // Has to come first: the loop in playStates runs only while nothing is awaited.
  m_wait = Wait::None;
  playStates();
}

void UIMain::freeze() {
  // Stops the playback. playStates needs None, and the handlers for cards and showdown each need
  // their own wait, so late events change nothing.
  m_wait = Wait::Frozen;
  m_timerResults.cancel();
}

}  // namespace blackjack::classic
