#include "standin/blackjack/BlackjackTable.h"

#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "standin/chat/Chat.h"
#include "standin/tables/OpenStakes.h"

namespace standin::twentyone {

namespace blackjackTable_cpp {

// The bets of residents, as multiples of the table's lowest.
constexpr int64_t kBetsOfResidents[] = {1, 1, 2, 2, 5, 5, 10};

// What residents may say. The first row is for a blackjack, and the others are in the order of `Khandresult`.
constexpr const char* kRemarks[][3] = {
    {"Blackjack!", "Now that's a hand.", "Twenty-one, thank you!"},
    {"I'll take that.", "This table is warming up.", "Keep them coming, dealer!"},
    {"A push. Fine by me.", "Back where I started.", "We'll call it even."},
    {"Oh, come on!", "The house had it all along.", "Didn't stand a chance."},
    {"So close.", "Next one is mine.", "This dealer is too good."},
    {"One card too many.", "I should have stood.", "Bust again!"},
};

// The details of the game for which the room was opened, as its first guest has sent them.
MessageBody detailsOf(const Room& room) {
  return room.players().at(0)->requestRoom().getChildByTag(Tag::kTagDetails);
}

const Feature feature{
    setting("hand", "TEXT", "a person's next cards at blackjack, as in 8,8,3,Kh"),
    setting("dealer", "TEXT", "the blackjack dealer's next cards, the open one first"),
    setting("next", "midhand|resident_comes|resident_leaves",
            "a blackjack table is entered while a hand is played; its company changes before the next hand"),
};

}  // namespace blackjackTable_cpp

BlackjackTable::BlackjackTable(Room& room, int32_t cseat)
    : m_room(room),
      m_defGame(app::DefGame::fromGameid(blackjackTable_cpp::detailsOf(room).getInteger(Tag::kDBGameID))),
      m_betsize(app::Betsize::named(m_defGame->rgbetsize, blackjackTable_cpp::detailsOf(room))),
      m_fSolo(!app::KgameCorvella::Blackjack::fMultiplayer(m_defGame)),
      m_rgplayer(cseat),
      m_deal(room.world.random(*room.players().at(0), m_defGame->gameid)) {}

int32_t BlackjackTable::seatOf(const Player* player) const {
  auto found = std::ranges::find(m_rgplayer, player);
  return found == m_rgplayer.end() ? -1 : int32_t(found - m_rgplayer.begin());
}

std::optional<int32_t> BlackjackTable::freeSeat() const {
  int32_t iseat = seatOf(nullptr);
  return iseat < 0 ? std::nullopt : std::optional(iseat);
}

int64_t BlackjackTable::coinMin() const {
  return int64_t(m_betsize->coinMin);
}

int64_t BlackjackTable::coinMax() const {
  return int64_t(m_betsize->coinMax);
}

// Who comes and goes

std::vector<Player*> BlackjackTable::residents() const {
  std::vector<Player*> players = m_room.players();
  std::erase_if(players, [](Player* player) { return !player->fSimulated; });
  return players;
}

// Called when a player enters. A person asks for a seat himself; if none is free, a resident gives up theirs. At a solo
// table nobody else plays.
void BlackjackTable::enter(Player& player) {
  if (std::ssize(m_room.players()) > cseat()) residents().back()->leave();
  if (player.room() != &m_room) return;
  if (m_fSolo) return player.fSimulated ? player.leave() : void();
  if (player.fSimulated) {
    std::optional<int32_t> iseat = freeSeat();
    return iseat ? sit(player, *iseat) : player.leave();
  }
  gatherCompany(m_room, player, 2 + m_room.world.pick(2));
  if (!m_deal.fAnyBet() && !residents().empty() && m_room.world.takeSetting("next", "midhand")) beginMidHand();
}

void BlackjackTable::beginMidHand() {
  for (Player* resident : residents()) takeBet(seatOf(resident), betOfResident(*resident));
  dealCards();
}

// Called when a player leaves. Before the cards are dealt, he gets his bet back. After that his hands stand, and are
// paid when the round ends: paying them now would tell the other players something about the dealer's cards.
void BlackjackTable::leave(Player& player) {
  m_setplayerListening.erase(&player);
  bool fMidHand = m_deal.fDealt() && !m_fSettled, fSeated = false;
  int64_t coins = 0;
  for (int32_t iseat; (iseat = seatOf(&player)) >= 0; fSeated = true) {
    if (!m_deal.fDealt()) coins += m_deal.box(iseat).coinsStaked();
    if (fMidHand && m_deal.box(iseat).fPlays()) {
      m_deal.setAside(iseat);
      m_rgplayerLeft.push_back(&player);
    }
    m_deal.fold(iseat);
    m_rgplayer[iseat] = nullptr;
  }
  fMidHand ? leaveStake(m_room, player, m_defGame->gameid) : closeStakeOfAbsent(player, m_defGame->gameid, coins);
  if (fMidHand && !m_room.fHasPerson()) {
    m_deal.playDealer();
    payLeavers();
  }
  if (fSeated) onLeft(player);
  dismissCompany(m_room, player);
}

void BlackjackTable::payLeavers() {
  for (std::size_t i = 0; i < m_rgplayerLeft.size(); ++i)
    settleLeftStake(m_room, *m_rgplayerLeft[i], m_defGame->gameid, m_deal.coinsReturned(m_deal.aside()[i]));
  m_rgplayerLeft.clear();
}

// Lets residents come and go. One seat always stays free for a person.
void BlackjackTable::changeCompany() {
  World& world = m_room.world;
  auto fByChance = [&] { return world.fLively() && world.pick(7) == 0; };
  std::vector<Player*> company = residents();
  if (!company.empty() && (world.takeSetting("next", "resident_leaves") || (company.size() > 2 && fByChance()))) {
    company[world.pick(company.size())]->leave();
  } else if (world.takeSetting("next", "resident_comes") ||
             (company.size() < 3 && std::ssize(m_room.players()) < cseat() - 1 && fByChance())) {
    addCompany(m_room);
  }
}

// A hand

void BlackjackTable::prepareHand() {
  if (!m_fSolo) changeCompany();
  m_deal.begin();
  m_fSettled = false;
}

bool BlackjackTable::takeBet(int32_t iseat, int64_t coins) {
  Player& player = *m_rgplayer[iseat];
  if (coins < coinMin() || coins > coinMax() || !layStake(player, m_defGame->gameid, coins)) return false;
  m_deal.bet(iseat, coins, !player.fSimulated);
  return true;
}

bool BlackjackTable::takeInsurance(int32_t iseat) {
  if (!openStake(*m_rgplayer[iseat], m_defGame->gameid, m_deal.priceOfInsurance(iseat))) return false;
  m_deal.insure(iseat);
  return true;
}

bool BlackjackTable::takeAction(int32_t iseat, Action action) {
  if (!m_deal.fAllowed(iseat, action)) return false;
  int64_t price = m_deal.priceOf(iseat, action);
  if (price > 0 && !openStake(*m_rgplayer[iseat], m_defGame->gameid, price)) return false;
  m_deal.act(iseat, action);
  return true;
}

// Deals. Cards that were chosen by a setting are kept for a hand that a person plays.
void BlackjackTable::stackAndDeal() {
  bool fPersonPlays = false;
  for (int32_t iseat = 0; iseat < cseat(); ++iseat) {
    if (!m_deal.box(iseat).fPlays()) continue;
    fPersonPlays |= !m_rgplayer[iseat]->fSimulated;
    playStake(*m_rgplayer[iseat], m_defGame->gameid, m_deal.box(iseat).coinsStaked());
  }
  World& world = m_room.world;
  Setting hand = world.setting("hand"), dealer = world.setting("dealer");
  if (fPersonPlays && hand && world.takeSetting("hand", hand.st)) m_deal.stackHands(hand.st);
  if (fPersonPlays && dealer && world.takeSetting("dealer", dealer.st)) m_deal.stackDealer(dealer.st);
  m_deal.dealCards();
}

void BlackjackTable::settle() {
  m_deal.playDealer();
  m_fSettled = true;
  for (int32_t iseat = 0; iseat < cseat(); ++iseat) {
    if (m_deal.box(iseat).fPlays()) pay(iseat);
  }
  payLeavers();
}

// Pays a seat. A push isn't booked as a win.
void BlackjackTable::pay(int32_t iseat) {
  Player& player = *m_rgplayer[iseat];
  const Box& box = m_deal.box(iseat);
  int64_t coinsPushed = 0;
  for (const Hand& hand : box.hands()) coinsPushed += m_deal.resultOf(box, hand) == Khandresult::Push ? hand.bet : 0;
  closeStake(player, m_defGame->gameid);
  if (coinsPushed) player.earn(coinsPushed);
  if (int64_t coinsWon = m_deal.coinsReturned(iseat) - coinsPushed) player.win(m_defGame->gameid, coinsWon);
  if (player.fSimulated && m_room.world.fLively() && m_room.world.pick(5) == 0) remark(iseat);
}

// Residents

// Lets a resident comment on the result. Called when everybody has seen the dealer's cards.
void BlackjackTable::remark(int32_t iseat) {
  const Box& box = m_deal.box(iseat);
  int32_t iresult = int32_t(m_deal.resultOf(box, box.rghand[0])) - 1;
  auto speak = [](Room& room, Player* resident, const char* st) {
    if (resident->room() == &room) say(*resident, st);
  };
  double ms = 1200. * double(m_deal.dealer().ccard) + 800 * iseat;
  m_room.after(ms, speak, m_rgplayer[iseat], blackjackTable_cpp::kRemarks[iresult][m_room.world.pick(3)]);
}

int64_t BlackjackTable::betOfResident(Player& resident) {
  using blackjackTable_cpp::kBetsOfResidents;
  int64_t coins = coinMin() * kBetsOfResidents[m_room.world.pick(std::size(kBetsOfResidents))];
  topUp(resident, coins);
  return coins;
}

Action BlackjackTable::actionOfResident(int32_t iseat) {
  Action action = m_deal.advise(iseat);
  topUp(*m_rgplayer[iseat], m_deal.priceOf(iseat, action));
  return action;
}

}  // namespace standin::twentyone
