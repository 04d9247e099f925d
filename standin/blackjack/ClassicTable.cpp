// The classic table. Bets, insurance and play each go from seat to seat, and everything is sent in batches of XML
// messages.

#include <algorithm>

#include "games/blackjack/model/BlackjackMessaging.h"
#include "standin/blackjack/BlackjackTable.h"
#include "standin/players/Profile.h"

namespace standin::twentyone {
namespace classicTable_cpp {

namespace classic = blackjack::classic;
namespace pace = classic::pace;
using M = classic::BlackjackMessaging;
using platform::Xml;

// The time limits of a turn. The client acts for the player when half of it has passed. A solo player has more time,
// above all while he has a stake on the table.
constexpr int32_t kSecondsShared = 32, kSecondsSoloBet = 602, kSecondsSolo = 3600;
// How long the server waits: for the client to stand when its time is up, between two offers that nobody takes, and
// between two seats.
constexpr double kMsGrace = 2000, kMsIdle = 3000, kMsStep = 300;

// The name is only a view, so a field must be used up at once, as the braced lists here are; they
// can mix numbers and text because TextPart takes both.
struct Field {
  std::string_view stName;
  TextPart value;
};

// An Xml is a handle: adding to this copy changes the caller's document, so callers may ignore the
// returned parent or go on building with it.
Xml addFields(Xml parent, std::initializer_list<Field> fields) {
  for (const Field& field : fields) parent.add(field.stName).setText(field.value);
  return parent;
}

// The hands hold ids from the shoe. Only here do they become the codes that the client reads.
Xml addCards(Xml parent, Cards cards) {
  for (int32_t id : cards) parent.add("card").setText(Shoe::cardOf(id).code());
  return parent;
}

// Describes hands. Before the deal, a bet has no hand yet.
void addHands(Xml parent, std::span<const Hand> hands) {
  for (const Hand& hand : hands) {
    if (hand.ccard == 0) continue;
    // Doubling raises the hand's bet in place, so half of it is what was added: 100 doubled is
    // held as 200, and a doubleBet of 100 is sent.
    int64_t doubleBet = hand.fDoubled ? hand.bet / 2 : 0;
    addCards(
        addFields(parent.add("hand"), {{"handID", hand.id}, {"handValue", hand.value()}, {"doubleBet", doubleBet}}),
        hand.cards());
  }
}

struct Batch {
  // Returns the new message element, so that the caller can hang seats, cards or hands below it.
  Xml add(std::string_view type, std::initializer_list<Field> fields = {}) {
    return addFields(root.add("message").set("type", type), fields);
  }

  Xml root{"messages"};
};

// Sends the text as it is, without checking that it is XML. pushNonsense depends on that.
void pushText(Player& player, std::string_view stBatch) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageCustomGame1);
  msg.addString(Tag::kTagCustomGame1, stBatch);
  player.push(msg, Ksocket::Town);
}

void push(Player& player, const Batch& batch) {
  pushText(player, batch.root.write());
}

void push(Player& player, std::string_view type, std::initializer_list<Field> fields = {}) {
  Batch batch;
  batch.add(type, fields);
  push(player, batch);
}

// Runs a hand as a chain of delayed steps. beginRound resets the turn, and advance looks for a
// seat that has something to decide. offerTurn opens its turn, decide carries out the answer, and
// endTurn leads back to advance. When no seat is left, advance goes on to the deal, the peek or
// the end of the hand, and endHand starts the next one. The state between the steps is m_round,
// m_iseat and m_fDeciding; the cards and bets are in m_deal.
class ClassicTable : public BlackjackTable {
 public:
  static constexpr int32_t kCseat = classic::kCseat;

  explicit ClassicTable(Room& room) : BlackjackTable(room, kCseat) {}

  // Handles a message. Messages that come out of turn, or break the rules, are ignored.
  void hear(Player& player, const Xml& message) {
    std::string_view type = message.attribute("type");
    // Between turns m_fDeciding is false, so a decision that comes late or twice is dropped, even
    // if its sender had the last turn.
    bool fInTurn = m_fDeciding && m_rgplayer[m_iseat] == &player;
    if (type == M::TABLE) tellTable(player);
    // Messages count seats from 1 and the arrays count from 0: seat 3 is index 2.
    if (type == "buyin") buyIn(player, M::integer(message["seat"]) - 1);
    if (type == M::PLAYER_ACTION && fInTurn) decide(M::parsePlayerActionMessage(message));
    if (type == "timeout" && fInTurn) decideByDefault();
    if (type == "rebuyin" && player.coins() < coinMin()) {
      push(player, M::ERROR, {{"messageToPlayer", "You do not have enough coins to rebuy"}});
    }
  }

 private:
  // Seats

  void tellTable(Player& player) {
    // Listening doesn't need a seat. From now on the player gets what pushAll and beginRound send,
    // even if he only watches.
    m_setplayerListening.insert(&player);
    Batch batch;
    batch.add(M::TABLE,
              {{"tableID", 0}, {"smallBlind", coinMin()}, {"defaultBuyin", coinMin()}, {"minBuyin", coinMin()}});
    Xml seats = batch.add(M::SEATS_AVAILABLE);
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (!m_rgplayer[iseat]) seats.add("seat").setText(iseat + 1);
    }
    addRound(batch);
    addTable(batch);
    if (m_fDeciding) addTurn(batch, m_iseat);
    push(player, batch);
    if (m_fDeciding && m_rgplayer[m_iseat] == &player) pushChoicesInTurn();  // his last decision got lost
  }

  void buyIn(Player& player, int32_t iseat) {
    if (seatOf(&player) >= 0) return;
    // The order matters: the range is checked before the seat is looked up, and the setting is
    // asked for only if the seat could really be taken.
    if (iseat < 0 || iseat >= kCseat || m_rgplayer[iseat] || m_room.world.takeSetting("next", "seat_taken")) {
      return push(player, M::ERROR, {{"messageToPlayer", "seat not available"}});
    }
    // He has to be listening before he sits down, or he would miss the status that sit sends to
    // everybody.
    m_setplayerListening.insert(&player);
    sit(player, iseat);
    // Once a hand has begun, m_round never goes back to kRoundNone, because each hand starts the
    // next one. A later buy-in must not start a second chain.
    if (m_round == kRoundNone) beginHand();
  }

  void sit(Player& player, int32_t iseat) override {
    m_rgplayer[iseat] = &player;
    // m_round is still kRoundBets while the cards are being dealt, so the dealer's empty hand is
    // what shows that bets are open. fCanPay reads the seat, which therefore has to be filled
    // first.
    bool fInTime = m_round == classic::kRoundBets && m_deal.dealer().cards().empty() && fCanPay(iseat, coinMin());
    m_rgstatus[iseat] = fInTime ? classic::kStatusPlaying : classic::kStatusWaiting;
    Batch batch;
    addStatus(batch, iseat);
    pushAll(batch);
    if (fInTime) pushChoices(player, iseat);
  }

  // Sends the choices in advance, outside a turn. pushChoicesInTurn sends them as VALID_TURNS
  // instead, together with the time limit.
  void pushChoices(Player& player, int32_t iseat) {
    Batch batch;
    addChoices(batch.add(M::AUTO_TURN_INFO, {{"playerID", player.userid}}), iseat);
    push(player, batch);
  }

  void onLeft(const Player& player) override {
    Batch batch;
    batch.add(M::PLAYER_LEFT, {{"userID", player.userid}});
    pushAll(batch);
    // If the seat that has the turn is now empty, nobody is left to answer, so the turn is ended
    // here and play goes on.
    if (m_fDeciding && !m_rgplayer[m_iseat]) endTurn(kMsStep);
  }

  // The order of play

  void beginHand() {
    prepareHand();
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      // This also lets in those who were waiting or sitting out. An empty seat counts as broke,
      // which nobody sees: addTable skips it, and sit sets a new status.
      m_rgstatus[iseat] = fCanPay(iseat, coinMin()) ? classic::kStatusPlaying : classic::kStatusBroke;
    }
    beginRound(classic::kRoundBets);
  }

  void beginRound(int32_t round) {
    m_round = round;
    // The insurance round looks for its first seat at m_iseat + 1, so -1 makes it start with seat
    // 0.
    m_iseat = -1;
    // Each listener gets a batch of his own, because the choices in advance depend on his seat and
    // his coins.
    for (Player* player : m_setplayerListening) {
      Batch batch;
      addRound(batch);
      addTable(batch);
      addTurn(batch, -1);
      int32_t iseat = seatOf(player);
      if (iseat >= 0) addChoices(batch.add(M::AUTO_TURN_INFO, {{"playerID", player->userid}}), iseat);
      if (iseat >= 0 && m_rgstatus[iseat] == classic::kStatusBroke) batch.add(M::OUT_OF_COINS);
      push(*player, batch);
    }
    next(kMsStep, &ClassicTable::advance);
  }

  // Simulated players can pay any price, whatever coins they have. An empty seat can pay nothing,
  // not even zero.
  bool fCanPay(int32_t iseat, int64_t coins) const {
    return m_rgplayer[iseat] && (m_rgplayer[iseat]->fSimulated || m_rgplayer[iseat]->coins() >= coins);
  }

  // True if a seat has something to decide in this round.
  bool fAsked(int32_t iseat) const {
    const Box& box = m_deal.box(iseat);
    // A box without hands counts as done, since ihand and chand are both 0. Seats that haven't bet
    // are thus passed over.
    if (m_round == classic::kRoundPlay) return !box.fDone();
    if (m_round == classic::kRoundInsurance) return box.fPlays() && fCanPay(iseat, m_deal.priceOfInsurance(iseat));
    // A bet fills the box and a missed turn changes the status. Either way the seat isn't asked
    // again, which lets advance search from seat 0 each time and still come to an end.
    return m_rgstatus[iseat] == classic::kStatusPlaying && !box.fPlays() && fCanPay(iseat, coinMin());
  }

  // Goes on to the next seat. While bets are taken, players who have just sat down are asked too, even to the left of
  // those who have bet.
  void advance() {
    // Declining insurance leaves no trace in the box. A search from seat 0 would ask the same seat
    // again and again, so this round only moves forward.
    int32_t iseat = m_round == classic::kRoundInsurance ? m_iseat + 1 : 0;
    while (iseat < kCseat && !fAsked(iseat)) ++iseat;
    if (iseat < kCseat) return offerTurn(iseat);

    Batch batch;
    addTurn(batch, -1);
    pushAll(batch);
    if (m_round == classic::kRoundPlay) return endHand();
    if (m_round == classic::kRoundInsurance) return peek();
    // Without a bet there is nothing to deal. The table waits a little and opens the bets anew.
    m_deal.fAnyBet() ? dealCards() : next(kMsIdle, &ClassicTable::beginHand);
  }

  void dealCards() override {
    m_round = classic::kRoundBets;
    // Two cards for the dealer and two for each seat that has bet: with three bets that is 8, and
    // the pause is long enough for the client to show them all.
    int32_t ccard = 2;
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (!m_deal.box(iseat).fPlays()) continue;
      m_rgstatus[iseat] = classic::kStatusPlaying;
      ccard += 2;
    }
    if (m_room.world.takeSetting("next", "bad_batch")) pushNonsense();
    stackAndDeal();
    Batch batch;
    addTable(batch);
    pushAll(batch);
    next(pace::ofDeal(ccard), &ClassicTable::afterDeal);
  }

  // Insurance has to be decided before peek, which would give away whether the dealer has a
  // blackjack.
  void afterDeal() { m_deal.fOffersInsurance() ? beginRound(classic::kRoundInsurance) : peek(); }

  // If the dealer has a blackjack, nobody gets to play a hand, and the bets are settled at once.
  void peek() { m_deal.fDealerBlackjack() ? endHand() : beginRound(classic::kRoundPlay); }

  void endHand() {
    Batch batch;
    // Settling comes first, since the cards, the results and the pause below are all read from the
    // dealer's hand as it is afterwards.
    settle();
    addCards(batch.add(M::COMMUNITY_CARDS), m_deal.dealer().cards());
    addHands(batch.add(M::SHOWDOWN, {{"playerID", classic::kDealerId}}), {&m_deal.dealer(), 1});
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (m_deal.box(iseat).fPlays()) addResult(batch, iseat);
    }
    // The hand is settled and the next one follows on time in any case. The setting only holds
    // back the batch.
    if (!m_room.world.takeSetting("next", "lost_result")) pushAll(batch);
    int32_t cplayer = kCseat - int32_t(std::ranges::count(m_rgplayer, nullptr));
    // The dealer's first card has been visible since the deal, so only the others take time. With
    // 4 cards and 3 players, the wait covers 3 cards, 2 gaps between results, and the time that
    // the last result stays.
    int32_t msShowdown = pace::ofDeal(int32_t(m_deal.dealer().ccard) - 1, pace::kBetweenDealerCards);
    next(msShowdown + (cplayer - 1) * pace::kBetweenResults + pace::kResultStays, &ClassicTable::beginHand);
  }

  // A turn

  int32_t seconds() const {
    if (!m_fSolo) return kSecondsShared;
    return m_round == classic::kRoundBets ? kSecondsSoloBet : kSecondsSolo;
  }

  // Offers a seat its turn. The choices are sent in a second batch, since only the first one makes the client forget
  // the questions of the last turn.
  void offerTurn(int32_t iseat) {
    // Both fields have to be set before anything is sent, because pushChoicesInTurn reads m_iseat.
    // This is also called for the seat that already has the turn, when its decision was refused,
    // so that it gets its choices again.
    m_iseat = iseat;
    m_fDeciding = true;
    Batch turn;
    addTurn(turn, iseat);
    pushAll(turn);
    pushChoicesInTurn();
    // The callbacks capture nothing and get the table from the room's state. One is for the time
    // limit, the other for a resident who plays by himself.
    m_turn.begin(m_room, *m_rgplayer[iseat],
                 {seconds() * 1000., [](Room& room, Player& player) { room.state<ClassicTable>().onTimeUp(player); },
                  [](Room& room, Player& resident) { room.state<ClassicTable>().decideForResident(resident); }});
  }

  void pushChoicesInTurn() {
    Batch choices;
    addChoices(choices.add(M::VALID_TURNS, {{"timeout", seconds()}}), m_iseat);
    push(*m_rgplayer[m_iseat], choices);
  }

  // The turn stays open during the grace period, so an answer from the client still counts.
  void onTimeUp(Player& player) {
    push(player, M::TURN_TIMEOUT);
    next(kMsGrace, &ClassicTable::decideByDefault);
  }

  // Standing serves two rounds: it ends the hand in play, and decide takes it as a refusal of
  // insurance. Who places no bet sits out until beginHand sets the statuses again.
  void decideByDefault() {
    if (m_round != classic::kRoundBets) return decide({.playerStand = 1});
    m_rgstatus[m_iseat] = classic::kStatusSittingOut;
    Batch batch;
    addStatus(batch, m_iseat);
    addTurn(batch, -1);
    pushAll(batch);
    endTurn(kMsStep);
  }

  void decideForResident(Player& resident) {
    if (m_round == classic::kRoundBets) return decide({.playerBet = int32_t(betOfResident(resident))});
    if (m_round == classic::kRoundInsurance) return decide({.playerInsurance = -1});
    Action action = actionOfResident(m_iseat);
    // A flag of 1 is enough as the bet, since play takes the price of doubling from the hand.
    decide({.playerBet = action == Action::DoubleDown,
            .playerStand = action == Action::Stand,
            .playerHit = action == Action::Hit,
            .playerSplit = action == Action::SplitYes});
  }

  void decide(const classic::BlackjackStatus& asked) {
    if (m_round == classic::kRoundPlay) return play(asked);
    if (m_round == classic::kRoundBets) {
      // A bet of zero or less changes nothing. The turn stays open and its time runs on.
      if (asked.playerBet <= 0) return;
      takeBet(m_iseat, asked.playerBet) ? announce({"bet", asked.playerBet}, 0) : offerTurn(m_iseat);
    } else if (asked.playerInsurance > 0 && takeInsurance(m_iseat)) {
      announce({"insurance", m_deal.priceOfInsurance(m_iseat)}, 0);
    } else if (asked.playerInsurance || asked.playerStand) {
      // A seat that asked for insurance but couldn't get it ends up here too, and counts as having
      // declined. It isn't offered the turn again.
      announce({"insurance", -1}, 0);
    }
  }

  // Carries out a decision. Doubling costs as much as the hand's bet, whatever the client says.
  void play(const classic::BlackjackStatus& asked) {
    // If several fields are set, the first in this order wins: a message with both playerStand and
    // playerHit stands.
    Action action = asked.playerStand   ? Action::Stand
                    : asked.playerHit   ? Action::Hit
                    : asked.playerSplit ? Action::SplitYes
                    : asked.playerBet   ? Action::DoubleDown
                                        : Action::None;
    if (action == Action::None) return;
    // The price and the hand's id must be read before the move. Doubling a bet of 100 costs 100,
    // but afterwards the hand's bet is 200; and since that hand is finished, current() may already
    // be the next one.
    int64_t price = m_deal.priceOf(m_iseat, action);
    int32_t idHand = m_deal.box(m_iseat).current().id;
    if (!takeAction(m_iseat, action)) return offerTurn(m_iseat);
    if (action == Action::Stand) announce({"stand", 1}, 0);
    if (action == Action::Hit) announce({"hit", 1}, 1, idHand);
    if (action == Action::DoubleDown) announce({"bet", price}, 1, idHand);
    // A split deals two cards, one to each half, so the pause is longer than after a hit.
    if (action == Action::SplitYes) announce({"split", 1}, 2, idHand);
  }

  // Tells what a player has done. If his hand gets cards, it keeps the turn meanwhile, so that it is spread out on the
  // screen.
  void announce(const Field& done, int32_t ccardDealt, int32_t idHand = -1) {
    Batch batch;
    batch.add(M::PLAYER_ACTION, {done}).set("senderID", m_rgplayer[m_iseat]->userid);
    addStatus(batch, m_iseat);
    // The id is passed on, as the box may have moved to another hand by now, while the new card
    // belongs to this one.
    if (ccardDealt) addTurn(batch, m_iseat, idHand);
    pushAll(batch);
    // If the seat still has a hand to play, advance finds it again after the pause and offers it
    // the next turn.
    endTurn(pace::ofDeal(ccardDealt) + kMsStep);
  }

  void endTurn(double msPause) {
    // Closing the turn before the pause keeps out messages that come during it. m_iseat is kept,
    // because the insurance round goes on from there.
    m_fDeciding = false;
    m_turn.end(m_room);
    next(msPause, &ClassicTable::advance);
  }

  // Messages

  void pushAll(const Batch& batch) {
    for (Player* player : m_setplayerListening) push(*player, batch);
  }

  void addRound(Batch& batch) const { batch.add(M::ROUND, {{"dealer", 0}, {"currentRound", m_round}}); }

  void addTurn(Batch& batch, int32_t iseat) const {
    // Only in play does a turn belong to one hand. While bets are taken, the seat's box may be
    // empty, and current() would then read in front of its first hand.
    bool fHand = iseat >= 0 && m_round == classic::kRoundPlay;
    addTurn(batch, iseat, fHand ? m_deal.box(iseat).current().id : -1);
  }

  void addTurn(Batch& batch, int32_t iseat, int32_t idHand) const {
    // The pot includes doubled bets and insurance, but not the hands that were set aside.
    int64_t pot = 0;
    for (int32_t index = 0; index < kCseat; ++index) pot += m_deal.box(index).coinsStaked();
    // With a timeout of two seconds, the client shows no countdown.
    batch.add(M::TURN, {{"inTurnSeat", iseat < 0 ? -1 : iseat + 1},
                        {"inTurnHand", idHand},
                        {"pot", pot},
                        {"timeout", iseat < 0 ? 2 : seconds()}});
  }

  // Describes everybody's status, and the visible cards of the dealer.
  void addTable(Batch& batch) const {
    for (int32_t iseat = 0; iseat < kCseat; ++iseat) {
      if (m_rgplayer[iseat]) addStatus(batch, iseat);
    }
    Cards cards = m_deal.dealer().cards();
    // Until the hand is settled, only the dealer's first card is sent, so that his hole card never
    // reaches a client early. The test for empty is needed because first(1) requires a card.
    addCards(batch.add(M::COMMUNITY_CARDS), m_fSettled || cards.empty() ? cards : cards.first(1));
  }

  void addStatus(Batch& batch, int32_t iseat) const;
  void addChoices(Xml message, int32_t iseat) const;
  void addResult(Batch& batch, int32_t iseat) const;
  void pushNonsense();

  static constexpr int32_t kRoundNone = -1;

  // Also stays at kRoundBets while the cards are dealt, until afterDeal.
  int32_t m_round = kRoundNone;
  int32_t m_iseat = -1;  // the seat that has the turn, or had it last
  // True from offerTurn to endTurn. While it is true, m_iseat is a valid seat.
  bool m_fDeciding = false;
  int32_t m_rgstatus[kCseat] = {};
};

// The seat must be taken; callers that go through all seats check that first.
void ClassicTable::addStatus(Batch& batch, int32_t iseat) const {
  Player& player = *m_rgplayer[iseat];
  const Box& box = m_deal.box(iseat);
  Xml status = batch.add(M::PLAYER_STATUS, {{"playerID", player.userid},
                                            {"playerName", player.state<Profile>().name},
                                            {"seat", iseat + 1},
                                            {"gameStatus", m_rgstatus[iseat]}});
  Xml currency =
      addFields(status.add("currency"),
                {{"bankroll", player.coins()}, {"totalBet", box.coinsStaked()}, {"insurance", box.insurance}});
  addHands(currency.add("hands"), box.hands());
}

// Describes what a seat may do in this round, now or in advance.
void ClassicTable::addChoices(Xml message, int32_t iseat) const {
  bool fBets = m_round == classic::kRoundBets && fAsked(iseat);
  bool fInsures = m_round == classic::kRoundInsurance && fAsked(iseat);
  bool fPlays = m_round == classic::kRoundPlay && fAsked(iseat);
  // fPlays has to come first: the price is that of the current hand, and a box that isn't in play
  // may have none.
  auto fCan = [&](Action action) {
    return fPlays && m_deal.fAllowed(iseat, action) && fCanPay(iseat, m_deal.priceOf(iseat, action));
  };
  int64_t insurance = fInsures ? m_deal.priceOfInsurance(iseat) : 0;
  // All the fields are sent each time, with false or 0 for what can't be done now. The highest bet
  // is limited by the player's coins: with a table limit of 500 and 300 coins it is 300. Insurance
  // has one price, so its minimum equals its maximum.
  addFields(message, {{"canAnte", fBets},
                      {"minBet", coinMin()},
                      {"maxBet", std::min(coinMax(), m_rgplayer[iseat]->coins())},
                      {"canBuyInsurance", fInsures},
                      {"minInsurance", insurance},
                      {"maxInsurance", insurance},
                      {"canHit", fPlays && m_deal.box(iseat).current().value() < blackjack::kTwentyOne},
                      {"canDouble", fCan(Action::DoubleDown)},
                      {"canSplit", fCan(Action::SplitYes)}});
}

// Has to run after settle, when the dealer's hand is final. totalWinnings is the net gain of the
// whole seat, insurance included, whereas handWinAmount is that of a single hand without it.
void ClassicTable::addResult(Batch& batch, int32_t iseat) const {
  const Box& box = m_deal.box(iseat);
  int32_t userid = m_rgplayer[iseat]->userid;
  addHands(batch.add(M::SHOWDOWN, {{"playerID", userid}}), box.hands());
  Xml result = batch.add(M::RESULT, {{"playerID", userid},
                                     {"totalWinnings", m_deal.coinsReturned(iseat) - box.coinsStaked()},
                                     {"insuranceBet", box.insurance},
                                     {"wonInsurance", box.insurance > 0 && m_deal.fDealerBlackjack()}});
  for (const Hand& hand : box.hands()) {
    Khandresult khandresult = m_deal.resultOf(box, hand);
    // What comes back includes the stake: for a bet of 100, a return of 200 is a win of 100, 100
    // is a push, and 0 is a loss of 100.
    int64_t coins = blackjack::coinsReturned(khandresult, hand.bet) - hand.bet;
    int64_t doubleBet = hand.fDoubled ? hand.bet / 2 : 0;
    addFields(result.add("hand"), {{"resultMessage", coins > 0   ? "win"
                                                     : coins < 0 ? "lose"
                                                                 : "push"},
                                   {"handWinAmount", coins},
                                   {"handValue", hand.value()},
                                   {"initialBet", hand.bet - doubleBet},
                                   {"doubleDownBet", doubleBet},
                                   {"didBust", khandresult == Khandresult::PlayerBust},
                                   {"wonBlackjack", khandresult == Khandresult::PlayerBlackjack}});
  }
}

// Pushes a text that isn't XML, and then a seat, a card and a fifth hand that don't exist.
void ClassicTable::pushNonsense() {
  constexpr int32_t kStranger = 9999;
  Batch batch;
  batch.add(M::PLAYER_STATUS, {{"playerID", kStranger}, {"seat", 9}, {"gameStatus", classic::kStatusPlaying}});
  Xml cards = batch.add(M::YOUR_CARDS);
  // The loop runs to kChandMost inclusive, which is one hand more than a box can hold.
  for (int32_t idHand = 0; idHand <= blackjack::kChandMost; ++idHand) {
    addFields(cards.add("hand"), {{"handID", idHand}, {"card", 77}});
  }
  for (Player* player : m_setplayerListening) {
    // Goes out through pushText, because a Batch can only write complete XML.
    pushText(*player, "<messages><message type=");
    push(*player, batch);
    push(*player, M::PLAYER_LEFT, {{"userID", kStranger}});
  }
}

void hear(Call& call) {
  // The messages of a batch are handled in order, so each one meets the state that the one before
  // it has left.
  for (const Xml& message : M::messagesOf(call.request.getString(Tag::kTagCustomGame1))) {
    call.room().state<ClassicTable>().hear(call.player, message);
  }
}

// The rows of one of the classic table's four places.
struct ClassicPlace {
  std::string_view url;
  bool fSolo;

  // The handler is tied to this url, since it takes the room's state to be a ClassicTable.
  void add() const {
    BlackjackTable::place<ClassicTable>(url, fSolo).add();
    town(MsgTag::kTagMessageCustomGame1, &hear).in(url).unanswered().add();
  }
};

const Feature feature{
    ClassicPlace{"blackjack_game_gpu", false},
    ClassicPlace{"blackjack_solo_game_gpu", true},
    ClassicPlace{"blackjack_hula", false},
    ClassicPlace{"blackjack_solo_hula", true},
    setting("next", "seat_taken|bad_batch|lost_result",
            "the classic blackjack table refuses a seat; talks nonsense before it deals; keeps a hand's end to itself"),
};

}  // namespace classicTable_cpp
}  // namespace standin::twentyone
