/*
 * Plays rounds of bingo in a simulated hall, for a lone guest, for two friends and for a learner
 * with a group of friends. A Round is one guest's part in one game; the free function `play`
 * watches the hall's called numbers and lets the rounds act after new ones. Time passes through
 * `casino.wait`, so waiting for a state means polling in small steps. A guest must enter a hall
 * before his Round is made, and must have his cards before `play` starts.
 */
#include <algorithm>
#include <bit>
#include <deque>
#include <map>

#include "app/place_navigation/model/DefPlace.h"
#include "games/bingo/hall/server/SreqBingo.h"
#include "standin/bingo/Hall.h"
#include "standin/levels/Levels.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace bingo_cpp {

using namespace ::bingo;
using namespace ::bingo::hall;
using standin::bingo::Hall;

constexpr double kMsStep = 500;
// The usual time between the calling of a number and a player's claim of a bingo.
constexpr double kMsToCall = 2500;

// Binds `hall` to the room the guest is in when it is made, so `enter` has to come first. Rounds
// are kept in a deque, because references to them must outlast the adding of others.
struct Round {
  Round(Guest& guest, double msToCall) : guest(guest), msToCall(msToCall) {}

  void waitFor(KgameState state);
  // Buys cards for the next round.
  void buy(int32_t ccard);
  // Buys cards for the running round. Returns false if it is too late.
  bool join(int32_t ccard);
  // Waits until a card that he could have has almost won, or only joins at the last moment. He pays for no more cards
  // than he has to. Returns false if he would rather not play this round.
  bool joinWithGoodCard(int32_t ccard);
  // Does what there is to do after each number.
  void act();

  Guest& guest;
  // Time between noticing a new number and acting on it.
  const double msToCall;
  // Without `fPowerups` he neither daubs nor uses power-ups, and only claims. `fCallsTwice` sends
  // each claim a second time.
  bool fPowerups = false, fCallsTwice = false;
  Hall& hall = guest.player.room()->state<Hall>();
  // His own copies, on which daubs, power-ups and places are noted from the server's answers.
  std::vector<Card> cards;

 private:
  bool fMeets(const Card& card, int32_t cmissing) const;
  void daub(Card& card);
  void usePowerup();
  void callBingos();

  // `cused` is both the number of power-ups used and the index of the next one in the queue.
  // `powerLevel` is what the last daub answered, or 0 after a use.
  int32_t cused = 0, powerLevel = 0;
};

// Tells whether some pattern lacks at most `cmissing` squares. It goes by the numbers called, not
// by what is daubed. If a pattern needs five squares and four of them are hit, the card meets 1
// but not 0.
bool Round::fMeets(const Card& card, int32_t cmissing) const {
  const KcardPats& patterns = KcardPats::fromNumber(hall.state.patternNumberCurrent);
  uint32_t called = 0;
  for (const Cardslot& slot : card.rgcardslot) {
    bool fHit = slot.fFreeSpace() || hall.fCalled(slot) || fDaubsItself(slot.kpowerup);
    // Such a square wins by itself once its number is called, whatever the pattern.
    if (slot.kpowerup == Kpowerups::WinningSquares && hall.fCalled(slot)) return true;
    called |= uint32_t(fHit) << slot.isquare();
  }
  return std::ranges::any_of(patterns.rgCardPat,
                             [&](CardPat pattern) { return std::popcount(pattern.bits() & ~called) <= cmissing; });
}

void Round::waitFor(KgameState state) {
  while (hall.state.kgamestate != state) guest.casino.wait(kMsStep);
}

void Round::buy(int32_t ccard) {
  waitFor(KgameState::WaitingToStart);
  cards = guest.ask(SreqBuyCards(ccard)).rgcard;
}

// The cards of the second answer replace the earlier ones, since those are what he plays with;
// none means that he came too late.
bool Round::join(int32_t ccard) {
  guest.ask(SreqBuyCards(ccard));
  cards = guest.ask(SreqJoinExistingGame()).cards.rgcard;
  return !cards.empty();
}

bool Round::joinWithGoodCard(int32_t ccard) {
  // Waiting for both states in turn makes him see a round from its start, even if one is running
  // now.
  waitFor(KgameState::WaitingToStart);
  waitFor(KgameState::Playing);
  for (; hall.state.kgamestate == KgameState::Playing && hall.state.canJoinEarly(); guest.casino.wait(kMsStep)) {
    cards = guest.ask(SreqBuyCards(ccard)).rgcard;
    auto good = std::ranges::find_if(cards, [&](const Card& card) { return fMeets(card, 1); });
    // The cards up to the good one are enough: if it is at index 2, he joins with 3. This relies
    // on a smaller purchase beginning with the same cards.
    if (good != cards.end()) return join(int32_t(good - cards.begin()) + 1);
  }
  return false;
}

void Round::daub(Card& card) {
  for (Cardslot& slot : card.rgcardslot) {
    // Skipping what is already daubed means one request for each square, however often this runs.
    if (slot.fDaubed || slot.fFreeSpace() || !hall.fCalled(slot)) continue;
    slot.fDaubed = true;
    powerLevel = guest.ask(SreqDaubCard(slot)).powerLevel;
  }
}

void Round::usePowerup() {
  const std::vector<Kpowerups>& queue = hall.mp_userid_entrant[guest.player.userid].queue;
  // Needs a full power level and a power-up left in his queue.
  if (powerLevel < 100 || cused >= std::ssize(queue)) return;
  auto used = guest.ask(SreqUsePowerup(queue[cused], cused));
  ++cused;
  powerLevel = 0;
  for (const Cardslot& slot : used.rgCardslot) {
    auto card = std::ranges::find(cards, slot.cardid, &Card::cardid);
    // `fMeets` reads the power-ups from his own cards, so without this copy a square that now
    // daubs itself would not count. Squares on cards that are not his are passed over.
    if (card != cards.end()) card->rgcardslot[slot.isquare()].kpowerup = slot.kpowerup;
  }
}

void Round::callBingos() {
  for (Card& card : cards) {
    if (card.fPrizeGiven() || !fMeets(card, 0)) continue;
    // Marks the whole card before the claim, so that a claim works even if he never daubs.
    for (Cardslot& slot : card.rgcardslot) slot.fDaubed = true;
    card.place = guest.ask(SreqCallBingo(card)).place;
    if (fCallsTwice) guest.ask(SreqCallBingo(card));
  }
}

// Claims come first because daubing and power-ups cost requests. The second round of claims
// catches cards that a power-up has just completed.
void Round::act() {
  callBingos();
  if (!fPowerups) return;
  for (Card& card : cards) daub(card);
  usePowerup();
  callBingos();
}

// Plays on to the round's end, or until so many numbers have been called. All are as quick as the first.
void play(std::deque<Round>& rounds, std::size_t cballMost = Bingval::kMost) {
  Round& first = rounds.front();
  const auto& called = first.hall.state.rgbingvalCalled;
  auto fOver = [&] { return first.hall.state.kgamestate != KgameState::Playing || called.size() >= cballMost; };
  for (std::size_t cball = 0; !fOver(); first.guest.casino.wait(kMsStep)) {
    // `exchange` stores the new count and yields the old one, so equal counts mean no new number.
    // Several numbers called during one wait lead to one act. As `cball` starts at 0, numbers
    // called before he joined count as new on the first pass.
    if (std::exchange(cball, called.size()) == called.size()) continue;
    first.guest.casino.wait(first.msToCall);
    for (Round& round : rounds) round.act();
  }
}

void enter(Guest& guest, const app::DefGame& game, int64_t price) {
  constexpr int32_t kLevelForAllStakes = 100;
  // Raises the level first, so that it does not keep him from the stake. If no bet size starts at
  // exactly `price`, he goes nowhere.
  guest.player.state<standin::Level>().level = kLevelForAllStakes;
  for (const app::Betsize& betsize : game.rgbetsize) {
    if (betsize.coinMin == double(price)) guest.goTo(game, game.buildGameconfig(&betsize).get());
  }
}

bool fMedieval(const app::DefGame& game) {
  return game.gameid == app::KgameCorvella::BingoZaverIruvid.gameid;
}

template <const app::DefGame& game>
void play(Guest& guest, Way way, int64_t price) {
  if (way == Way::Foreseeing) return;
  enter(guest, game, price);
  std::deque<Round> rounds;
  // Offered plays one card and claims after 3.5 seconds, Cheating claims at once and twice, and
  // the others take the usual time. Leaving does not play at all if no good card turns up.
  Round& round = rounds.emplace_back(guest, way == Way::Cheating ? 0 : way == Way::Offered ? 3500 : kMsToCall);
  round.fPowerups = way == Way::Thoughtful && fMedieval(game);
  round.fCallsTwice = way == Way::Cheating;
  if (way == Way::Leaving) {
    if (!round.joinWithGoodCard(4)) return;
  } else {
    round.buy(way == Way::Offered ? 1 : 4);
    round.waitFor(KgameState::Playing);
  }
  play(rounds);
}

// The second calls his bingos a moment after the first.
template <const app::DefGame& game>
void playTogether(Guest& first, Guest& second, std::array<Total, 2>& totals) {
  std::deque<Round> rounds;
  for (Guest* guest : {&first, &second}) {
    enter(*guest, game, 1000);
    rounds.emplace_back(*guest, kMsToCall);
  }
  double before[2], staked[2];
  for (std::size_t i : {0, 1}) {
    rounds[i].waitFor(KgameState::WaitingToStart);
    // Worth is taken just before buying and again once the game runs; the drop is the stake. With
    // 10,000 before, 9,000 while playing and 9,600 at the end, 1,000 was staked and 1,000 + 9,600
    // - 10,000 = 600 came back.
    before[i] = worthOf(rounds[i].guest.player);
    rounds[i].buy(4);
  }
  rounds[0].waitFor(KgameState::Playing);
  for (std::size_t i : {0, 1}) staked[i] = before[i] - worthOf(rounds[i].guest.player);
  play(rounds);
  for (std::size_t i : {0, 1}) totals[i].add(staked[i], staked[i] + worthOf(rounds[i].guest.player) - before[i]);
}

// Buys a pack of power-ups of one tier if its first kind has run out. Its price counts as staked.
void buyPack(Guest& guest, int32_t itier) {
  auto shop = guest.ask(SreqPowerupInventory());
  // A tier spans `kPerTier` kinds in a row, so this product is its first kind.
  if (shop.powerupInventory.getNumPowerups(fromRarity(itier * kPerTier)) > 0) return;
  const PowerupPack& pack = shop.powerupStore[itier];
  guest.ask(SreqBuyPowerups(pack));
  book(guest, pack.gems * kCoinsPerGem, pack.gems * kCoinsPerGem);
}

template <int32_t itier>
void playWithPacks(Guest& guest, Way way, int64_t price) {
  if (way != Way::Thoughtful) return;
  // The shop is asked before `play` enters the hall, so he has to enter here already.
  enter(guest, app::KgameCorvella::BingoZaverIruvid, price);
  buyPack(guest, itier);
  play<app::KgameCorvella::BingoZaverIruvid>(guest, way, price);
}

// Friends in one hall, who all play alike, but the first may leave a round before it is over.
struct Bingo {
  // `stake` counts bet sizes from 1. `packs` is 0 for none, otherwise the tier plus 1. `joins` 0
  // means buying before the start. `friends` does not count himself.
  int32_t medieval, stake, cards, friends, packs, joins, leaves;
  double seconds;

  static std::vector<Knob<Bingo>> knobs() {
    return {{"in the medieval hall", &Bingo::medieval, 0, 1},
            {"at stake", &Bingo::stake, 1, 4},
            {"with cards", &Bingo::cards, 1, 4},
            {"friends", &Bingo::friends, 0, 5},
            {"packs of tier", &Bingo::packs, 0, 3},
            {"joins after numbers", &Bingo::joins, 0, 20},
            {"leaves after", &Bingo::leaves, 5, Bingval::kMost},
            {"calls bingo after seconds", &Bingo::seconds, 0, 8}};
  }

  void play(Guest& guest, Total& total) const {
    constexpr int kRounds = 5;
    // Whoever has bought other packs has other power-ups left.
    static std::map<std::pair<int32_t, int32_t>, std::deque<Guest>> s_groups;
    // Groups live on between calls and may have grown larger than needed now, so `playRound` takes
    // just the first `friends` + 1 guests.
    std::deque<Guest>& group = s_groups[{stake, packs}];
    while (std::ssize(group) <= friends) group.emplace_back(guest.casino);
    guest.world.functionSend = [](int32_t, Ksocket, const std::string&) {};  // nobody reads the many pushes
    for (int i = 0; i < kRounds; ++i) measure(guest.casino, total, [&] { playRound(group); });
    for (Guest& each : group) each.leave();
  }

 private:
  void playRound(std::deque<Guest>& group) const {
    const app::DefGame& game = medieval ? app::KgameCorvella::BingoZaverIruvid : app::KgameCorvella::BingoVuviviZorive;
    std::deque<Round> rounds;
    for (int32_t i = 0; i <= friends; ++i) {
      enter(group[i], game, int64_t(game.rgbetsize[stake - 1].coinMin));
      rounds.emplace_back(group[i], 1000 * seconds).fPowerups = medieval && packs;
      if (medieval && packs) buyPack(group[i], packs - 1);
    }
    Round& first = rounds.front();
    first.waitFor(KgameState::WaitingToStart);
    if (!joins) std::ranges::for_each(rounds, [this](Round& round) { round.buy(cards); });
    first.waitFor(KgameState::Playing);
    while (std::ssize(first.hall.state.rgbingvalCalled) < joins) first.guest.casino.wait(kMsStep);
    if (joins) std::ranges::for_each(rounds, [this](Round& round) { round.join(cards); });

    bingo_cpp::play(rounds, leaves);
    // If the game ended before `leaves` numbers were called, there is nothing left to leave.
    if (first.hall.state.kgamestate != KgameState::Playing) return;
    first.guest.leave();
    // The next friend becomes the front, whose hall and pace now drive the others. `first` must
    // not be used after this, and without friends the deque is empty, hence the check.
    rounds.pop_front();
    if (friends) bingo_cpp::play(rounds);
  }
};

const standin::Feature feature{
    Returns{"Bingo hall", "classic", &play<app::KgameCorvella::BingoVuviviZorive>, 1000},
    Returns{"Bingo hall", "medieval", &play<app::KgameCorvella::BingoZaverIruvid>, 125'000},
    Returns{"Bingo hall", "medieval, peasant packs at 1,000", &playWithPacks<0>, 1000},
    Returns{"Bingo hall", "medieval, noble packs at 1,000", &playWithPacks<1>, 1000},
    Returns{"Bingo hall", "medieval, royal packs at 1,000", &playWithPacks<2>, 1000},
    Returns{"Bingo hall", "medieval, royal packs at 125,000", &playWithPacks<2>, 125'000},
    Friends{"bingo hall, classic", &playTogether<app::KgameCorvella::BingoVuviviZorive>},
    Friends{"bingo hall, medieval", &playTogether<app::KgameCorvella::BingoZaverIruvid>},
    Learner<Bingo>{"bingo halls"},
};

}  // namespace bingo_cpp
}  // namespace returns
