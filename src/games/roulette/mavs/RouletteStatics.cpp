/*
 * Keeps the chips of everybody at the table and brings the player's own moves in line with the
 * server. A move changes his bets and his balance at once and is noted in the bet's `delta`. The
 * nested class collects these deltas, sends them, and hands the server's list to `adopt` when no
 * request is open; `adopt` then corrects bets, undo list and balance together. `closeBets` settles
 * on the bets in the game state, and answers that come later are ignored until betting is enabled
 * again.
 */
#include "games/roulette/mavs/RouletteStatics.h"

#include <algorithm>

#include "games/roulette/server/SreqRoulette.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace roulette {

// Counts the open requests, because the player's bets may only be replaced by an answer that
// covers all changes sent so far.
class RouletteStatics::PlayerBetBufferer : public Mav {
 public:
  explicit PlayerBetBufferer(RouletteStatics* statics) : Mav(statics), m_statics(statics) {}

  void start() {
    // A running timer is left alone, so a quick series of chips goes out together and isn't put
    // off by each new one.
    if (!m_timer.fPending()) m_timer.start(kDtickPeriod, {this, &PlayerBetBufferer::sendNow});
  }

  void sendNow() {
    m_timer.cancel();
    if (Bets changes = m_statics->takeMyUnsentBets(); !changes.empty()) send(changes);
  }

 private:
  static constexpr int32_t kDtickPeriod = 250, kDtickRetry = 1000;

  void send(const Bets& changes) {
    ++m_cunanswered;
    SreqBets(changes).send(this, {this, &PlayerBetBufferer::onAnswer}, {this, &PlayerBetBufferer::onNoAnswer});
  }

  void onAnswer(const SretvalBets& sretval) {
    if (!fSuccess(sretval.kserror)) return onNoAnswer();
    // The count goes down before `m_fClosed` is looked at, so it stays right when an answer comes
    // after closing. With two requests open, the first answer is passed over, as it may lack the
    // second one's changes.
    if (--m_cunanswered > 0 || m_statics->m_fClosed) return;
    m_statics->adopt(Bets::fromMessage(sretval.msgbody, m_statics->myUserID));
  }

  // Sends a request without changes: its answer says which bets the server has.
  void onNoAnswer() {
    if (--m_cunanswered > 0 || m_statics->m_fClosed) return;
    m_timerRetry.start(kDtickRetry, {this, &PlayerBetBufferer::send, Bets()});
  }

  RouletteStatics* const m_statics;  // the owner
  Timer m_timer{this}, m_timerRetry{this};
  int32_t m_cunanswered = 0;
};

RouletteStatics::RouletteStatics(Autocleaner* owner, MavRoomRoulette* mavRoom)
    : Mav(owner), myUserID(Pcache::useridMe()), m_mavRoom(mavRoom) {
  m_bufferer = make<PlayerBetBufferer>(this);
  myChipValue_(mavRoom->coinBet);
  addPlayer(myUserID);
}

// Gives the player the lowest free chip type: with 1 and 3 taken he gets 2. If all are taken he
// gets none, but `updateBetsFromState` calls this again and can give him one that has become free.
void RouletteStatics::addPlayer(int32_t userID) {
  m_dictBets.try_emplace(userID);
  for (int32_t type = 1; type <= kChipTypes && !m_dictChips.contains(userID); ++type) {
    if (std::ranges::none_of(m_dictChips, [&](auto& held) { return held.second == type; })) m_dictChips[userID] = type;
  }
}

int32_t RouletteStatics::getChipType(int32_t userID) const {
  auto found = m_dictChips.find(userID);
  return found == m_dictChips.end() ? -1 : found->second;
}

// The player's chips

void RouletteStatics::moveChips(const Pocket* pocket, int32_t dchip) {
  RouletteBet* bet = mine().on(pocket);
  if (!bet) bet = &mine().emplace_back(RouletteBet{pocket, myUserID, 0, myChipValue()});
  bet->numChips += dchip;
  // A bet that falls to 0 chips stays in the list, since its negative `delta` must still be sent.
  bet->delta += dchip;
  m_rgActions.insert(m_rgActions.end(), std::max(dchip, 0), pocket);
  m_bufferer->start();
}

void RouletteStatics::addChip(const Pocket* pocket) {
  m_mavRoom->adjustCoinBalance("Roulette Place Chip", -myChipValue());
  moveChips(pocket, 1);
  fire(trig_betsChanged);
}

void RouletteStatics::undoAction() {
  const Pocket* pocket = m_rgActions.back();
  m_rgActions.pop_back();
  m_mavRoom->adjustCoinBalance("Roulette Undo", mine().on(pocket)->chipValue);
  moveChips(pocket, -1);
  m_bufferer->sendNow();
  fire(trig_betsChanged);
}

void RouletteStatics::withdraw(std::string_view stDescription) {
  m_mavRoom->adjustCoinBalance(stDescription, double(myBetTotal()));
  // Leaves what the server must be told: of 3 chips with 1 unsent, `delta` goes from 1 to -2. It
  // has to be sent before the bets are cleared, as the deltas go with them.
  for (RouletteBet& bet : mine()) bet.delta -= std::exchange(bet.numChips, 0);
  m_bufferer->sendNow();
  mine().clear();
  m_rgActions.clear();
}

int64_t RouletteStatics::costOfLastBet() const {
  int64_t cchip = 0;
  for (const RouletteBet& bet : m_rgLastBet) cchip += bet.numChips;
  return cchip * myChipValue();
}

void RouletteStatics::betLastBet() {
  withdraw("Roulette refund current bet");
  // The old chip counts are placed at the present chip value, as in `costOfLastBet`: 4 chips cost
  // 40 if the value is now 10, whatever they cost before.
  for (const RouletteBet& bet : m_rgLastBet) moveChips(bet.pocket, bet.numChips);
  m_mavRoom->adjustCoinBalance("Roulette bet last bet", -double(costOfLastBet()));
  fire(trig_betsChanged);
}

void RouletteStatics::updateChipValue(int32_t chipValue) {
  withdraw("Roulette refund bet");
  myChipValue_(chipValue);
  fire(trig_betsChanged);
}

Bets RouletteStatics::takeMyUnsentBets() {
  Bets changes;
  for (RouletteBet& bet : mine()) {
    if (bet.delta) changes.push_back({bet.pocket, myUserID, std::exchange(bet.delta, 0), bet.chipValue});
  }
  return changes;
}

// Takes over the bets that the server has accepted. Changes that haven't been sent yet are kept.
void RouletteStatics::adopt(const Bets& accepted) {
  Bets before = std::exchange(mine(), accepted);
  for (const RouletteBet& unsent : before) {
    if (!unsent.delta) continue;
    RouletteBet* bet = mine().on(unsent.pocket);
    if (!bet) bet = &mine().emplace_back(RouletteBet{unsent.pocket, myUserID, 0, unsent.chipValue});
    // If the player takes back 3 chips and the server has only 2, this becomes -2, so the count
    // can't fall below 0.
    bet->delta = std::max(unsent.delta, -bet->numChips);
    bet->numChips += bet->delta;
  }
  std::map<const Pocket*, int32_t> mp_pocket_cchip;
  std::vector<const Pocket*> actions;
  for (const Pocket* pocket : m_rgActions) {
    // Keeps the oldest entries of each pocket, up to the chips now on it. With entries A, A, B, A
    // and 2 chips on A, the last A goes.
    if (++mp_pocket_cchip[pocket] <= myBets().chipsOn(pocket)) actions.push_back(pocket);
  }
  m_rgActions = std::move(actions);
  int64_t coinsReturned = before.total() - myBetTotal();
  m_mavRoom->adjustCoinBalance("Roulette Refund", double(coinsReturned));
  fire(trig_betsChanged);
  if (coinsReturned > 0) fire(trig_refused);
}

// The rounds

void RouletteStatics::enableBetting(bool fEnable) {
  // Changes go out without waiting for the timer. Disabling leaves `m_fClosed` as it is, so
  // answers are still adopted until `closeBets`.
  m_bufferer->sendNow();
  if (fEnable) m_fClosed = false;
  fBetting_(fEnable);
}

void RouletteStatics::clearBets() {
  if (myBetTotal() > 0) m_rgLastBet = myBets();
  m_rgActions.clear();
  // The entries themselves stay, because `myBets` uses `at`, which throws if there is none.
  for (auto& [userID, bets] : m_dictBets) bets.clear();
  fire(trig_betsChanged);
}

void RouletteStatics::updateBetsFromState(const GameState& gameState) {
  auto fGone = [&](auto& entry) { return entry.first != myUserID && !gameState.mapRgBets.contains(entry.first); };
  std::erase_if(m_dictBets, fGone);
  std::erase_if(m_dictChips, fGone);
  for (const auto& [userID, bets] : gameState.mapRgBets) {
    addPlayer(userID);
    if (userID != myUserID) m_dictBets[userID] = bets;
  }
  fire(trig_betsChanged);
}

void RouletteStatics::closeBets(const GameState& gameState) {
  m_fClosed = true;
  // The result isn't needed. With each `delta` at 0, `adopt` doesn't put unsent chips back, and
  // refunds them as the difference of the totals: 5 chips of 10 against 3 in the state return 20.
  takeMyUnsentBets();
  fBetting_(false);
  updateBetsFromState(gameState);
  adopt(gameState.mapRgBets.contains(myUserID) ? gameState.mapRgBets.at(myUserID) : Bets());
}

}  // namespace roulette
