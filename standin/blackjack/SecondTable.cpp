// The second table. All seats bet and insure at the same time, and the whole table is pushed after every change.

#include <algorithm>

#include "app/place_navigation/model/DefGame.h"
#include "games/blackjack/model/HelperAnimationTiming.h"
#include "standin/blackjack/BlackjackTable.h"

namespace standin::twentyone {
namespace secondTable_cpp {

namespace second = blackjack::second;
using second::Kgamestatus, second::Messaging;
using Status = second::Kplayerstatus;
using Timing = second::HelperAnimationTiming;

// seconds() picks one of these for both the server's own timers and the timeouts that are told to
// clients, so a change here reaches both.
constexpr int32_t kSecondsNormal = 20, kSecondsTurbo = 12, kSecondsSolo = 600;
// Pauses: between two steps, until a card has landed and been turned, and for clients that haven't said that they are
// done.
constexpr double kMsStep = 400, kMsCard = 1200, kMsStragglers = 3000;

void writeCards(MessageBody body, Cards cards) {
  for (int32_t id : cards) body.createChild(Messaging::kCustomTagCard).addInteger(Tag::kDBValue, id);
}

class SecondTable : public BlackjackTable {
 public:
  static constexpr int32_t kCseat = second::kCseat;
  // The function for a request that is about one of the player's seats. Returns false to refuse it.
  using Request = bool (SecondTable::*)(int32_t iseat, const Message& request);

  explicit SecondTable(Room& room) : BlackjackTable(room, kCseat) {}

  // At the table for several players, somebody who already has a seat gets the same one back, and
  // the state is pushed again. At a solo table each join takes a further free seat, which is how
  // one player comes to hold several. With no seat left the call is refused.
  void join(Call& call) {
    std::optional<int32_t> iseat = !m_fSolo && seatOf(&call.player) >= 0 ? seatOf(&call.player) : freeSeat();
    if (!iseat) return call.refuse(Kserror::NotPossible);
    call.ok().addInteger(Messaging::kCustomTagSeat, *iseat);
    // Has to come before the push in the next line, because pushState() sends only to the players
    // in this set and the new one needs the state as well.
    m_setplayerListening.insert(&call.player);
    m_rgplayer[*iseat] ? pushState() : sit(call.player, *iseat);
    // A solo table doesn't start here. Its betting begins when onRejoin() finds the table waiting
    // for players.
    if (m_kgamestatus == Kgamestatus::WaitingForPlayers && !m_fSolo) beginHand();
  }

  // The seat number comes from the client, so its range and its owner are checked here, before the
  // request's function runs. Those functions can therefore index with iseat directly. A false from
  // them becomes NotPossible.
  void answer(Call& call, Request request) {
    int32_t iseat = call.request.getInteger(Messaging::kCustomTagSeat);
    bool fOwn = iseat >= 0 && iseat < kCseat && m_rgplayer[iseat] == &call.player;
    call.result(fOwn && (this->*request)(iseat, call.request) ? Kserror::Success : Kserror::NotPossible);
  }

  bool onRejoin(int32_t iseat, const Message&) {
    Seat& seat = m_rgseat[iseat];
    seat.fNewcomer = false;
    // Only a seat that stood up changes its status. If the table was idle, betting opens with a
    // new limit. If betting is already on, takeBets() includes the seat and restarts the clock
    // within the old limit. In any other phase the seat stays ReadyToPlay until the next hand asks
    // for bets.
    bool fComes = seat.status == Status::StandingUp;
    if (fComes) seat.status = Status::ReadyToPlay;
    if (m_kgamestatus == Kgamestatus::WaitingForPlayers) {
      askForBets();
    } else {
      fComes&& m_kgamestatus == Kgamestatus::RequestInitialBets ? takeBets() : pushState();
    }
    return true;
  }

  // Refused while the seat has a part in an unsettled hand. Otherwise the seat is reset but still
  // belongs to the player, who can come back with onRejoin(). goOn() is needed because the table
  // may have been waiting for just this seat.
  bool onStandUp(int32_t iseat, const Message&) {
    if (m_deal.box(iseat).fPlays() && !m_fSettled) return false;
    m_rgseat[iseat] = {};
    goOn();
    return true;
  }

  bool onBet(int32_t iseat, const Message& request) { return bet(iseat, request.getLong(Tag::kDBCoins).toInt64()); }
  bool onInsurance(int32_t iseat, const Message& request) { return insure(iseat, request.getBoolean(Tag::kDBAction)); }

  // act() works on m_iseatActive and not on a seat that it is given, so the test for TimeToAct is
  // what ties the request to the active seat. It also refuses the actions that actionsOf() lists
  // in advance. Comparing the hand's number stops a late click on one split hand from counting for
  // the next.
  bool onAction(int32_t iseat, const Message& request) {
    auto action = Action(request.getInteger(Tag::kDBAction));
    return m_rgseat[iseat].status == Status::TimeToAct &&
           request.getInteger(Messaging::kCustomTagHand) == m_deal.box(iseat).ihand &&
           std::ranges::count(actionsOf(iseat), action) && act(action);
  }

  bool onFinishedHand(int32_t iseat, const Message&) {
    m_rgseat[iseat].fWatching = false;
    goOn();
    return true;
  }

 private:
  // An empty seat has these defaults. Code that follows m_rgplayer for a seat with another status
  // relies on that, so a seat without a player must be reset, as onLeft() does.
  struct Seat {
    Status status = Status::StandingUp;
    bool fNewcomer = false;  // has just come: while there is time to bet, the table waits for him
    bool fWatching = false;  // his client is still showing the end of the hand
  };

  int32_t seconds() const {
    if (m_fSolo) return kSecondsSolo;
    bool fTurbo = m_betsize != m_defGame->betsizeLowest();
    return fTurbo ? kSecondsTurbo : kSecondsNormal;
  }

  bool fAny(Status status) const { return std::ranges::count(m_rgseat, status, &Seat::status) > 0; }

  void changeAll(Status from, Status to) {
    for (Seat& seat : m_rgseat) seat.status = seat.status == from ? to : seat.status;
  }

  // Seats

  void sit(Player& player, int32_t iseat) override {
    m_rgplayer[iseat] = &player;
    // Residents are ready at once, whereas a real player stands until his client sends the request
    // for onRejoin(). Until then fNewcomer holds the betting open for him, if he came at the start
    // of a hand.
    m_rgseat[iseat] = {.status = player.fSimulated ? Status::ReadyToPlay : Status::StandingUp,
                       .fNewcomer = !player.fSimulated && !m_fSolo && second::fHandStart(m_kgamestatus)};
    pushState();
  }

  void onLeft(const Player&) override {
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (!m_rgplayer[iseat]) m_rgseat[iseat] = {};
    }
    // m_turn.player() is tested first because m_iseatActive can be negative when it is nobody's
    // turn. If the active player has left, his turn ends here and the hand moves on without
    // waiting for his time to run out.
    if (m_turn.player() && !m_rgplayer[m_iseatActive]) endTurn(kMsStep);
    goOn();
  }

  // Pushes a change, and ends the phase early if it isn't waiting for anybody any more.
  void goOn() {
    if (m_kgamestatus == Kgamestatus::RequestInitialBets && !fAny(Status::WaitingToBet) &&
        std::ranges::none_of(m_rgseat, &Seat::fNewcomer)) {
      hasten(kMsStep, &SecondTable::closeBets);
    }
    if (m_kgamestatus == Kgamestatus::RequestInsuranceBets && !fAny(Status::TimeToDecideAboutInsurance)) {
      hasten(kMsStep, &SecondTable::peek);
    }
    if (m_fEndShown && std::ranges::none_of(m_rgseat, &Seat::fWatching)) hasten(kMsStep, &SecondTable::beginHand);
    pushState();
  }

  // Lets residents who are in this status decide, each after a moment's thought.
  void letResidents(Status status, void (*decide)(Room& room, Player* resident)) {
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (m_rgseat[iseat].status != status || !m_rgplayer[iseat]->fSimulated) continue;
      m_room.after(600 + m_room.world.pick(900), decide, m_rgplayer[iseat]);
    }
  }

  // Bets

  void beginHand() {
    m_fEndShown = false;
    prepareHand();
    changeAll(Status::Finished, Status::ReadyToPlay);
    askForBets();
  }

  void askForBets() {
    // Set once for each round of betting and left alone by takeBets(), which can run several times
    // in a round. With 20 seconds the limit is 40 seconds from now.
    m_secondsBetsMost = platform::clock().seconds() + 2 * seconds();
    takeBets();
  }

  // Takes bets. A player who has just come has the full time, but the others never wait for longer than twice that.
  void takeBets() {
    m_kgamestatus = Kgamestatus::RequestInitialBets;
    changeAll(Status::ReadyToPlay, Status::WaitingToBet);
    // When a rejoining player restarts the betting, a resident who is still thinking gets a second
    // callback. bet() refuses the later one, as the seat is no longer WaitingToBet.
    letResidents(Status::WaitingToBet, [](Room& room, Player* resident) {
      SecondTable& table = room.state<SecondTable>();
      if (int32_t iseat = table.seatOf(resident); iseat >= 0) table.bet(iseat, table.betOfResident(*resident));
    });
    // Example with 20 seconds: a player who comes after 15 gets the full 20, since 25 remain until
    // the limit; one who comes after 30 gets 10. goOn() follows so that it can bring the closing
    // forward if nobody has to bet.
    next(std::min<double>(seconds(), m_secondsBetsMost - platform::clock().seconds()) * 1000, &SecondTable::closeBets);
    goOn();
  }

  bool bet(int32_t iseat, int64_t coins) {
    // The status is tested before takeBet() is called, so a second bet for the same seat is turned
    // down without reaching it.
    if (m_rgseat[iseat].status != Status::WaitingToBet || !takeBet(iseat, coins)) return false;
    m_rgseat[iseat].status = Status::HasMadeInitialBet;
    goOn();
    return true;
  }

  // Ends the betting. Players who haven't bet stand up.
  void closeBets() {
    // These changes come first because the decisions below depend on them. A seat can still be
    // ReadyToPlay here if a resident sat down after the betting began, as sit() doesn't ask for a
    // bet; if nobody else bet, he is asked in a new round.
    changeAll(Status::WaitingToBet, Status::StandingUp);
    for (Seat& seat : m_rgseat) seat.fNewcomer = false;
    if (m_deal.fAnyBet()) return dealCards();
    if (fAny(Status::ReadyToPlay)) return askForBets();
    m_kgamestatus = Kgamestatus::WaitingForPlayers;
    pushState();
  }

  void dealCards() override {
    stackAndDeal();
    int32_t cplaying = 0;
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (!m_deal.box(iseat).fPlays()) continue;
      m_rgseat[iseat].status = Status::WaitingForTurnToAct;
      ++cplaying;
    }
    m_kgamestatus = Kgamestatus::CardsHaveBeenDealt;
    pushState();
    m_kgamestatus = Kgamestatus::DealerTurn;  // the former status would make clients deal again at each push
    // The pause grows with the number of seats in play, to give clients time to show the deal.
    // peek() follows in either case, directly or after the insurance phase.
    next(Timing::dmillisDeal(cplaying), m_deal.fOffersInsurance() ? &SecondTable::askForInsurance : &SecondTable::peek);
  }

  // Insurance

  void askForInsurance() {
    m_kgamestatus = Kgamestatus::RequestInsuranceBets;
    changeAll(Status::WaitingForTurnToAct, Status::TimeToDecideAboutInsurance);
    letResidents(Status::TimeToDecideAboutInsurance, [](Room& room, Player* resident) {
      SecondTable& table = room.state<SecondTable>();
      if (int32_t iseat = table.seatOf(resident); iseat >= 0) table.insure(iseat, false);
    });
    next(seconds() * 1000., &SecondTable::peek);
    goOn();
  }

  bool insure(int32_t iseat, bool fInsure) {
    Status& status = m_rgseat[iseat].status;
    // takeInsurance() is reached only by a seat that may still decide and wants insurance. If it
    // fails, the status stays as it was, so the player can still decline.
    if (status != Status::TimeToDecideAboutInsurance || (fInsure && !takeInsurance(iseat))) return false;
    status = Status::HasDecidedAboutInsurance;
    if (m_fSolo) next(seconds() * 1000., &SecondTable::peek);  // a solo player has the full time for each of his seats
    goOn();
    return true;
  }

  // Seats that didn't decide in time go on without insurance. If no insurance was offered, both
  // changes find nothing to do. With a blackjack for the dealer the hand ends before any seat has
  // acted.
  void peek() {
    changeAll(Status::TimeToDecideAboutInsurance, Status::WaitingForTurnToAct);
    changeAll(Status::HasDecidedAboutInsurance, Status::WaitingForTurnToAct);
    m_deal.fDealerBlackjack() ? endHand() : nextTurn();
  }

  // Play

  // The actions that a seat can take. With a pair, the player is first asked whether to split it.
  std::vector<Action> actionsOf(int32_t iseat) const {
    Status status = m_rgseat[iseat].status;
    // Other seats at the shared table see their possible actions while somebody else plays. This
    // is for display: onAction() accepts an action only at TimeToAct.
    bool fInAdvance = !m_fSolo && status == Status::WaitingForTurnToAct && m_kgamestatus == Kgamestatus::PlayerTurns;
    if (status != Status::TimeToAct && !fInAdvance) return {};
    if (m_deal.fAllowed(iseat, Action::SplitYes)) return {Action::SplitYes, Action::SplitNo};
    if (m_deal.fAllowed(iseat, Action::DoubleDown)) return {Action::Hit, Action::DoubleDown, Action::Stand};
    return {Action::Hit, Action::Stand};
  }

  // Runs again after each finished turn until m_deal has no more seat to act. The negative index
  // then stays in m_iseatActive and goes out with the pushes, so clients see that nobody is
  // active.
  void nextTurn() {
    m_iseatActive = m_deal.seatToAct();
    if (m_iseatActive < 0) return endHand();
    m_kgamestatus = Kgamestatus::PlayerTurns;
    m_rgseat[m_iseatActive].status = Status::TimeToAct;
    beginTurn(0);
    pushState();
  }

  // Called for each decision and not just once per seat, so the full time starts again after every
  // card. With msCards at 1200 the last two numbers become 1800 and 2700 instead of 600 and 1500,
  // which leaves time for the card to land.
  void beginTurn(double msCards) {
    auto stand = [](Room& room, Player&) { room.state<SecondTable>().act(Action::Stand); };
    auto play = [](Room& room, Player&) {
      SecondTable& table = room.state<SecondTable>();
      table.act(table.actionOfResident(table.m_iseatActive));
    };
    m_turn.begin(m_room, *m_rgplayer[m_iseatActive], {seconds() * 1000., stand, play, 600 + msCards, 1500 + msCards});
  }

  bool act(Action action) {
    if (!takeAction(m_iseatActive, action)) return false;
    // Stand and SplitNo bring no card, so nothing has to land. A turn that ends with Stand pauses
    // for 400 ms, one that ends with a drawn card for 1200.
    double msCards = action == Action::Stand || action == Action::SplitNo ? 0 : kMsCard;
    if (m_deal.box(m_iseatActive).fDone()) {
      m_rgseat[m_iseatActive].status = Status::HasActed;
      endTurn(std::max(msCards, kMsStep));
    } else {
      beginTurn(msCards);
    }
    pushState();
    return true;
  }

  // During the pause no seat has TimeToAct, so actions that arrive late are refused.
  void endTurn(double msPause) {
    m_turn.end(m_room);
    next(msPause, &SecondTable::nextTurn);
  }

  void endHand() {
    // Must come before the push, where m_fSettled decides whether all of the dealer's cards are
    // sent.
    settle();
    int32_t chand = 0;
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (!m_deal.box(iseat).fPlays()) continue;
      m_rgseat[iseat] = {.status = Status::Finished, .fWatching = !m_rgplayer[iseat]->fSimulated};
      chand += m_deal.box(iseat).chand;
    }
    m_kgamestatus = m_deal.fDealerBlackjack() ? Kgamestatus::HandOverDealerBlackjack : Kgamestatus::HandOverNormally;
    pushState();
    // The dealer's first card has been visible since the deal, so it doesn't count: a dealer with
    // four cards has three left to show. `chand` adds up the hands of all seats in play, split
    // ones included.
    next(Timing::dmillisHandEnd(int32_t(m_deal.dealer().ccard) - 1, chand), &SecondTable::onEndShown);
  }

  void onEndShown() {
    m_fEndShown = true;
    // Real players whose clients are still showing the end get up to 3000 ms more. When the last
    // of them reports, goOn() shortens the wait to one step.
    next(std::ranges::any_of(m_rgseat, &Seat::fWatching) ? kMsStragglers : kMsStep, &SecondTable::beginHand);
  }

  // The wire

  void pushState() {
    Message msg = Message::makeMessage(Messaging::kCustomMessageGameState);
    msg.addInteger(Messaging::kCustomTagStatus, int32_t(m_kgamestatus));
    msg.addInteger(Tag::kDBActive, m_iseatActive);
    MessageBody timeout = msg.createChild(Messaging::kCustomTagTimeout);
    timeout.addInteger(Messaging::kCustomTagSolo, seconds());
    timeout.addInteger(Messaging::kCustomTagGroup, seconds());
    Cards cards = m_deal.dealer().cards();
    // Until the hand is settled, only the first of the dealer's cards leaves the server, so no
    // client can read the hidden one. The test for empty is needed because first(1) requires a
    // card.
    writeCards(msg.createChild(Messaging::kCustomTagDealer), m_fSettled || cards.empty() ? cards : cards.first(1));
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) writeSeat(msg.createChild(Messaging::kCustomTagSeat), iseat);
    for (Player* player : m_setplayerListening) player->push(msg, Ksocket::Town);
  }

  void writeSeat(MessageBody body, int32_t iseat) const {
    body.addInteger(Tag::kDBPosition, iseat);
    body.addInteger(Tag::kDBUserId, m_rgplayer[iseat] ? m_rgplayer[iseat]->userid : 0);
    // An empty seat is sent with its position and user id 0 and nothing else.
    if (!m_rgplayer[iseat]) return;
    const Box& box = m_deal.box(iseat);
    body.addInteger(Messaging::kCustomTagStatus, int32_t(m_rgseat[iseat].status));
    body.addLong(Messaging::kCustomTagInsurance, Long::fromInt64(box.insurance));
    // ihand can run past the last hand once all are played. With two hands and ihand at 2, clients
    // get 1.
    body.addInteger(Tag::kDBActive, std::min(box.ihand, box.chand - 1));
    for (const Hand& hand : box.hands()) {
      if (hand.ccard == 0) continue;
      MessageBody child = body.createChild(Messaging::kCustomTagHand);
      child.addLong(Tag::kDBBet, Long::fromInt64(hand.bet));
      writeCards(child, hand.cards());
    }
    MessageBody possible = body.createChild(Messaging::kCustomTagPossibleActions);
    for (Action action : actionsOf(iseat)) {
      possible.createChild(Messaging::kCustomTagPossible).addInteger(Tag::kDBAction, int32_t(action));
    }
  }

  Kgamestatus m_kgamestatus = Kgamestatus::WaitingForPlayers;
  Seat m_rgseat[kCseat];
  int32_t m_iseatActive = -1;
  double m_secondsBetsMost = 0;  // by the platform's clock
  bool m_fEndShown = false;      // the time for showing the hand's end has passed
};

void join(Call& call) {
  call.room().state<SecondTable>().join(call);
}

// The member function is a template argument, so each request gets a plain function of its own
// that fits into a row of the table below.
template <SecondTable::Request request>
void answer(Call& call) {
  call.room().state<SecondTable>().answer(call, request);
}

// The rows of one of the second table's two places.
struct SecondPlace {
  std::string_view url;
  bool fSolo;

  // Both places share the same functions. They differ in fSolo alone, which the table consults for
  // seats, times and the start of betting.
  void add() const {
    BlackjackTable::place<SecondTable>(url, fSolo).add();
    for (const Answer& row : {town(Messaging::kCustomMessageJoinGame, &join),
                              town(Messaging::kCustomMessageInitialBet, &answer<&SecondTable::onBet>),
                              town(Messaging::kCustomMessageInsuranceBet, &answer<&SecondTable::onInsurance>),
                              town(Messaging::kCustomMessageAct, &answer<&SecondTable::onAction>),
                              town(Messaging::kCustomMessageStandUp, &answer<&SecondTable::onStandUp>),
                              town(Messaging::kCustomMessageReadyToRejoin, &answer<&SecondTable::onRejoin>),
                              town(Messaging::kCustomMessageFinishedHand, &answer<&SecondTable::onFinishedHand>)}) {
      row.in(url).add();
    }
  }
};

const Feature feature{SecondPlace{"blackjack2_multiplayer", false}, SecondPlace{"blackjack2_singleplayer", true}};

}  // namespace secondTable_cpp
}  // namespace standin::twentyone
