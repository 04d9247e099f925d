#include <algorithm>
#include <bit>

#include "app/place_navigation/model/DefPlace.h"
#include "games/bingo/hall/server/SreqBingo.h"
#include "standin/bingo/Hall.h"
#include "standin/levels/Levels.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace bingo_cpp {

using namespace ::bingo;
using namespace ::bingo::hall;
using standin::bingo::Hall;

constexpr double kMsStep = 500;

// The time between the calling of a number and the player's claim of a bingo.
double msToCall(Way way) {
  return way == Way::Cheating ? 0 : way == Way::Offered ? 3500 : 2500;
}

void waitFor(Guest& guest, KgameState state) {
  while (guest.player.room()->state<Hall>().state.kgamestate != state) guest.casino.wait(kMsStep);
}

struct Round {
  Round(Guest& guest, Way way) : guest(guest), way(way), hall(guest.player.room()->state<Hall>()) {}

  // Buys cards. Returns false if the player would rather not play this round.
  bool begin(int32_t ccard);
  void buy(int32_t ccard) { cards = guest.ask(SreqBuyCards(ccard)).rgcard; }
  void play();
  void callBingos();

 private:
  bool fMeets(const Card& card, int32_t cmissing) const;
  void daub(Card& card);
  void usePowerup();

  Guest& guest;
  const Way way;
  Hall& hall;
  std::vector<Card> cards;
  std::vector<Kpowerups> queue;
  int32_t cused = 0, powerLevel = 0;
};

bool Round::fMeets(const Card& card, int32_t cmissing) const {
  const KcardPats& patterns = KcardPats::fromNumber(hall.state.patternNumberCurrent);
  uint32_t called = 0;
  for (const Cardslot& slot : card.rgcardslot) {
    bool fHit = slot.fFreeSpace() || hall.fCalled(slot) || fDaubsItself(slot.kpowerup);
    if (slot.kpowerup == Kpowerups::WinningSquares && hall.fCalled(slot)) return true;
    called |= uint32_t(fHit) << slot.isquare();
  }
  return std::ranges::any_of(patterns.rgCardPat,
                             [&](CardPat pattern) { return std::popcount(pattern.bits() & ~called) <= cmissing; });
}

bool Round::begin(int32_t ccard) {
  if (way != Way::Leaving) {
    waitFor(guest, KgameState::WaitingToStart);
    buy(ccard);
    waitFor(guest, KgameState::Playing);
  } else {
    // He waits until a card that he could have has almost won, or only joins at the last moment. He pays for no more
    // cards than he has to.
    waitFor(guest, KgameState::WaitingToStart);
    waitFor(guest, KgameState::Playing);
    for (auto good = cards.end(); good == cards.end(); guest.casino.wait(kMsStep)) {
      if (hall.state.kgamestate != KgameState::Playing || !hall.state.canJoinEarly()) return false;
      cards = guest.ask(SreqBuyCards(ccard)).rgcard;
      good = std::ranges::find_if(cards, [&](const Card& card) { return fMeets(card, 1); });
      if (good != cards.end()) guest.ask(SreqBuyCards(int32_t(good - cards.begin()) + 1));
    }
    cards = guest.ask(SreqJoinExistingGame()).cards.rgcard;
  }
  queue = hall.mp_userid_entrant[guest.player.userid].queue;
  return true;
}

void Round::daub(Card& card) {
  for (Cardslot& slot : card.rgcardslot) {
    if (slot.fDaubed || slot.fFreeSpace() || !hall.fCalled(slot)) continue;
    slot.fDaubed = true;
    powerLevel = guest.ask(SreqDaubCard(slot)).powerLevel;
  }
}

void Round::usePowerup() {
  if (powerLevel < 100 || cused >= std::ssize(queue)) return;
  auto used = guest.ask(SreqUsePowerup(queue[cused], cused));
  ++cused;
  powerLevel = 0;
  for (const Cardslot& slot : used.rgCardslot) {
    auto card = std::ranges::find(cards, slot.cardid, &Card::cardid);
    if (card != cards.end()) card->rgcardslot[slot.isquare()].kpowerup = slot.kpowerup;
  }
}

void Round::callBingos() {
  for (Card& card : cards) {
    if (card.fPrizeGiven() || !fMeets(card, 0)) continue;
    for (Cardslot& slot : card.rgcardslot) slot.fDaubed = true;
    card.place = guest.ask(SreqCallBingo(card)).place;
    if (way == Way::Cheating) guest.ask(SreqCallBingo(card));
  }
}

void Round::play() {
  for (std::size_t cball = 0; hall.state.kgamestate == KgameState::Playing; guest.casino.wait(kMsStep)) {
    if (std::exchange(cball, hall.state.rgbingvalCalled.size()) == hall.state.rgbingvalCalled.size()) continue;
    guest.casino.wait(msToCall(way));
    callBingos();
    if (way != Way::Thoughtful || hall.gameid != app::KgameCorvella::BingoZaverIruvid.gameid) continue;
    for (Card& card : cards) daub(card);
    usePowerup();
    callBingos();
  }
}

void enter(Guest& guest, const app::DefGame& game, int64_t price) {
  constexpr int32_t kLevelForAllStakes = 100;
  guest.player.state<standin::Level>().level = kLevelForAllStakes;
  for (const app::Betsize& betsize : game.rgbetsize) {
    if (betsize.coinMin == double(price)) guest.goTo(game, game.buildGameconfig(&betsize).get());
  }
}

template <const app::DefGame& game>
void play(Guest& guest, Way way, int64_t price) {
  if (way == Way::Foreseeing) return;
  enter(guest, game, price);
  Round round(guest, way);
  if (round.begin(way == Way::Offered ? 1 : 4)) round.play();
}

// The second calls his bingos a moment after the first.
template <const app::DefGame& game>
void playTogether(Guest& first, Guest& second, std::array<Total, 2>& totals) {
  Guest* const guests[] = {&first, &second};
  for (Guest* guest : guests) enter(*guest, game, 1000);
  waitFor(first, KgameState::WaitingToStart);
  std::vector<Round> rounds;
  double before[2], staked[2];
  for (int32_t i : {0, 1}) {
    before[i] = worthOf(guests[i]->player);
    rounds.emplace_back(*guests[i], Way::Thoughtful).buy(4);
  }
  waitFor(first, KgameState::Playing);
  for (int32_t i : {0, 1}) staked[i] = before[i] - worthOf(guests[i]->player);
  const Hall& hall = first.player.room()->state<Hall>();
  for (std::size_t cball = 0; hall.state.kgamestate == KgameState::Playing; first.casino.wait(kMsStep)) {
    if (std::exchange(cball, hall.state.rgbingvalCalled.size()) == hall.state.rgbingvalCalled.size()) continue;
    first.casino.wait(msToCall(Way::Thoughtful));
    for (Round& round : rounds) round.callBingos();
  }
  for (int32_t i : {0, 1}) totals[i].add(staked[i], staked[i] + worthOf(guests[i]->player) - before[i]);
}

// Plays with power-ups: buys a pack of one tier whenever its first kind has run out. Its price counts as staked.
template <int32_t itier>
void playWithPacks(Guest& guest, Way way, int64_t price) {
  constexpr double kCoinsPerGem = 20'000;
  if (way != Way::Thoughtful) return;
  enter(guest, app::KgameCorvella::BingoZaverIruvid, price);
  auto shop = guest.ask(SreqPowerupInventory());
  if (shop.powerupInventory.getNumPowerups(fromRarity(itier * kPerTier)) == 0) {
    const PowerupPack& pack = shop.powerupStore[itier];
    guest.ask(SreqBuyPowerups(pack));
    book(guest, pack.gems * kCoinsPerGem, pack.gems * kCoinsPerGem);
  }
  Round round(guest, way);
  if (round.begin(4)) round.play();
}

const standin::Feature feature{
    Returns{"Bingo hall", "classic", &play<app::KgameCorvella::BingoVuviviZorive>, 1000},
    Returns{"Bingo hall", "medieval", &play<app::KgameCorvella::BingoZaverIruvid>, 125'000},
    Returns{"Bingo hall", "medieval, peasant packs at 1,000", &playWithPacks<0>, 1000},
    Returns{"Bingo hall", "medieval, noble packs at 1,000", &playWithPacks<1>, 1000},
    Returns{"Bingo hall", "medieval, royal packs at 1,000", &playWithPacks<2>, 1000},
    Returns{"Bingo hall", "medieval, royal packs at 125,000", &playWithPacks<2>, 125'000},
    Friends{"bingo hall, classic", &playTogether<app::KgameCorvella::BingoVuviviZorive>},
    Friends{"bingo hall, medieval", &playTogether<app::KgameCorvella::BingoZaverIruvid>},
};

}  // namespace bingo_cpp
}  // namespace returns
