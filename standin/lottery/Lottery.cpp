/*
 * Runs a lottery that is drawn again and again by the world's clock. The id of a lottery is also
 * the time of its drawing in milliseconds, so comparing an id with the clock tells whether it is
 * still to come. The world keeps the open lottery and the numbers drawn, and each player keeps
 * their own tickets. A player buys tickets while the sale is open, checks them once the drawing
 * time has come, and then claims the winnings, which removes the tickets. The prize table here
 * also serves other code through lotteryPrizes and prizeOf.
 */
#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/place_navigation/model/KgameCorvella.h"
#include "core/helpers/HelperString.h"
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/lottery/Prizes.h"

namespace standin {
namespace lottery_cpp {

using namespace ::lottery;
using K = KlotteryMessaging;

constexpr std::string_view kPlace = "lottery";
// There is a drawing every ten minutes, and the sale stops ten seconds before it.
constexpr double kMsPeriod = 600'000, kMsClosed = 10'000;
// Counts all of a player's tickets for one lottery, not those of a single purchase.
constexpr std::size_t kTicketsMost = 1000;

// The prizes. A ticket brings back nine tenths of its price on average, if a Gem is worth 20,000 coins.
constexpr LottoRule kPrizes[] = {{{50'000'000, 500}, 4, 1}, {{5'000'000, 0}, 4, 0}, {{0, 100}, 3, 1},
                                 {{500'000, 0}, 3, 0},      {{0, 10}, 2, 1},        {{60'000, 0}, 2, 0},
                                 {{60'000, 0}, 1, 1},       {{0, 2}, 0, 1}};

// The lotteries. The id of each is the time of its drawing. Its numbers are drawn when somebody first asks for them.
struct Lotteries {
  // Zero means that no lottery has been opened yet.
  int64_t idOpen = 0;
  std::map<int64_t, Numbers> mp_id_numbers;
  STORED_AS("lottery lotteries", idOpen, mp_id_numbers)
};

struct Entries {
  // The player's tickets for each lottery, until their winnings are claimed.
  std::map<int64_t, std::vector<Numbers>> mp_id_tickets;
  // The lottery claimed last, or zero before the first claim. It tells winnings already claimed
  // from tickets that never existed.
  int64_t idClaimed = 0;
  STORED_AS("lottery entries", mp_id_tickets, idClaimed)
};

// Finds the lottery that is drawn next and stores it, since the reference leads into the world's
// state. Other functions rely on this to move the lottery on; no timer does it.
int64_t idOpen(World& world) {
  int64_t& id = world.state<Lotteries>().idOpen;
  double now = world.date().milliseconds;
  if (id == 0 || fFromWrongClock(world, {double(id)})) id = int64_t(now);
  // Moves on by whole periods to the first drawing after now, skipping those nobody asked about.
  // With an id of 1,000,000 and a time of 2,300,000, 1,300,000 ms have passed; that is two full
  // periods, so three are added and the id becomes 2,800,000. An id equal to now moves on by one
  // period.
  if (double(id) <= now) id += int64_t((std::floor((now - double(id)) / kMsPeriod) + 1) * kMsPeriod);
  return id;
}

bool fOnSale(World& world, int64_t id) {
  // The comparison is strict: with exactly 10,000 ms left the sale is already over.
  return id == idOpen(world) && double(id) - world.date().milliseconds > kMsClosed;
}

Numbers drawNumbers(World& world) {
  Numbers numbers;
  // Numbers chosen by the setting take the place of a random drawing and must pass the same test
  // as a ticket.
  if (Setting chosen = world.setting("drawing"); chosen && world.takeSetting("drawing", chosen.st)) {
    for (std::string_view st : HelperString::split(chosen.st, ',')) numbers.push_back(std::stoi(std::string(st)));
    if (!fValid(numbers)) throw Error("No drawing has the numbers ", chosen.st);
    return numbers;
  }
  Random random = world.random();
  // Shuffling all the normal numbers and keeping the first few makes sure that none is drawn
  // twice. The last number is drawn apart from them and may equal one of them.
  numbers.resize(kNormalMost);
  std::iota(numbers.begin(), numbers.end(), 1);
  random.shuffle(numbers);
  numbers.resize(kNormals);
  numbers.push_back(1 + random.nextIntRange(kUltraMost));
  return numbers;
}

// Draws at the first request and keeps the result, so that all players and later calls see the
// same numbers. The right side of the assignment is evaluated first, so a drawing that throws
// leaves no empty entry behind.
const Numbers& numbersOf(World& world, int64_t id) {
  auto& drawn = world.state<Lotteries>().mp_id_numbers;
  return drawn.contains(id) ? drawn[id] : drawn[id] = drawNumbers(world);
}

void addPrize(MessageBody body, const Prize& prize) {
  body.addLong(Tag::kDBCoins, Long::fromUint(prize.coins));
  body.addInteger(Tag::kDBGems, int32_t(prize.gems));
}

Prize winningsOf(const std::vector<Numbers>& tickets, const Numbers& drawn) {
  int64_t coins = 0, gems = 0;
  for (const Numbers& ticket : tickets) {
    if (const LottoRule* prize = prizeOf(ticket, drawn)) coins += prize->coins, gems += prize->gems;
  }
  // The sum is kept in 64 bits because many copies of one ticket can win: 86 jackpots make
  // 4,300,000,000 coins, more than 32 bits hold, and are cut to the largest value that fits.
  return {uint32_t(std::min<int64_t>(coins, UINT32_MAX)), uint32_t(gems)};
}

int64_t idAsked(const Call& call) {
  return call.request.getLong(K::kCustomTagLotteryID).toInt64();
}

// Returns a copy, so buyTickets can add to it and still refuse without a trace. The test with
// contains matters: the index operator alone would create an empty list, which checkForWinners
// would take for a lottery entered.
std::vector<Numbers> ticketsAsked(Call& call) {
  auto& entered = call.player.state<Entries>().mp_id_tickets;
  return entered.contains(idAsked(call)) ? entered[idAsked(call)] : std::vector<Numbers>();
}

void writeTickets(Call& call, const std::vector<Numbers>& tickets, std::size_t ifirst) {
  call.ok();
  for (std::size_t i = ifirst; i < tickets.size(); ++i) {
    MessageBody body = call.answer.createChild(K::kCustomTagTicket);
    // A ticket's id is its position counted from 1, so tickets bought after three others start at
    // 4.
    body.addLong(K::kCustomTagTicketID, Long::fromInt64(int64_t(i) + 1));
    body.addLong(K::kCustomTagNumbers, pack(tickets[i]));
  }
}

void getActiveLottery(Call& call) {
  Long id = Long::fromInt64(idOpen(call.world));
  MessageBody& answer = call.ok();
  for (Tag tag : {K::kCustomTagLotteryID, Tag::kDBLast, Tag::kDBEnd}) answer.addLong(tag, id);
  answer.addDate(Tag::kDBTime, call.world.date());
  answer.addBoolean(Tag::kDBActive, fOnSale(call.world, id.toInt64()));
  // Relies on the jackpot being the first rule of the table.
  addPrize(answer, kPrizes[0]);
  for (const LottoRule& rule : kPrizes) {
    MessageBody body = answer.createChild(K::kCustomTagPayout);
    body.addInteger(K::kCustomTagNormal, rule.cNonPowerballs);
    body.addInteger(K::kCustomTagPower, rule.cPowerballs);
    addPrize(body, rule);
  }
}

void checkForWinners(Call& call) {
  const Entries& entries = call.player.state<Entries>();
  if (entries.mp_id_tickets.empty()) return call.refuse(entries.idClaimed ? Kserror::AlreadyHas : Kserror::NotPossible);
  // The map is ordered by id, so this is the earliest lottery whose winnings are unclaimed.
  // Nothing is claimed here, and the same question may be asked again.
  const auto& [id, tickets] = *entries.mp_id_tickets.begin();
  // Has to come before numbersOf, which would otherwise draw the numbers ahead of time.
  if (double(id) > call.world.date().milliseconds) return call.refuse(Kserror::WrongTime);
  const Numbers& drawn = numbersOf(call.world, id);
  MessageBody& answer = call.ok();
  for (Tag tag : {K::kCustomTagLotteryID, Tag::kDBEnd}) answer.addLong(tag, Long::fromInt64(id));
  answer.addLong(Tag::kDBLast, pack(drawn));
  addPrize(answer, winningsOf(tickets, drawn));
  for (int32_t number : drawn) answer.createChild(K::kCustomTagNumbers).addInteger(Tag::kDBValue, number);
  MessageBody solo = answer.createChild(K::kCustomTagSolo);
  for (const Numbers& ticket : tickets) {
    const LottoRule* prize = prizeOf(ticket, drawn);
    if (!prize) continue;
    MessageBody body = solo.createChild(K::kCustomTagTicket);
    body.addLong(K::kCustomTagNumbers, pack(ticket));
    addPrize(body, *prize);
  }
}

void getSummary(Call& call) {
  call.ok().addInteger(K::kCustomTagCount, int32_t(ticketsAsked(call).size()));
  // Paid means only that the drawing time has passed; whether the player has collected is the next
  // value.
  call.answer.addBoolean(K::kCustomTagPaid, idAsked(call) < idOpen(call.world));
  call.answer.addBoolean(K::kCustomTagClaimed, idAsked(call) <= call.player.state<Entries>().idClaimed);
}

void getTickets(Call& call) {
  writeTickets(call, ticketsAsked(call), 0);
}

void buyTickets(Call& call) {
  if (!fOnSale(call.world, idAsked(call))) return call.refuse(Kserror::TooLate);
  std::vector<Numbers> tickets = ticketsAsked(call);
  std::size_t cbefore = tickets.size();
  for (const MessageBody& body : call.request.getChildren(K::kCustomTagTicket)) {
    tickets.push_back(unpack(body.getLong(K::kCustomTagNumbers)));
  }
  // One bad ticket refuses the whole purchase, as do no new tickets or a total above the limit
  // with the earlier ones included.
  if (tickets.size() == cbefore || tickets.size() > kTicketsMost || !std::ranges::all_of(tickets, &fValid)) {
    return call.refuse(Kserror::NotPossible);
  }
  // Only the new tickets are paid for. Payment comes after every other check and before the
  // tickets are stored.
  if (!call.player.pay(0, kGemsPerTicket * int32_t(tickets.size() - cbefore)))
    return call.refuse(Kserror::InsufficientMoney);
  call.player.state<Entries>().mp_id_tickets[idAsked(call)] = tickets;
  writeTickets(call, tickets, cbefore);
}

void claimWinnings(Call& call) {
  Entries& entries = call.player.state<Entries>();
  int64_t id = idAsked(call);
  if (!entries.mp_id_tickets.contains(id))
    return call.refuse(id <= entries.idClaimed ? Kserror::AlreadyHas : Kserror::NotPossible);
  if (double(id) > call.world.date().milliseconds) return call.refuse(Kserror::NotPossible);
  Prize won = winningsOf(entries.mp_id_tickets[id], numbersOf(call.world, id));
  // The client must name exactly the winnings computed here; otherwise the claim is refused and
  // the tickets remain.
  if (call.request.getLong(Tag::kDBCoins) != Long::fromUint(won.coins) ||
      call.request.getInteger(Tag::kDBGems) != int32_t(won.gems)) {
    return call.refuse(Kserror::InvalidPrice);
  }
  // Without the tickets a repeated claim ends at the first check, where idClaimed makes the answer
  // "already has".
  entries.mp_id_tickets.erase(id);
  entries.idClaimed = id;
  call.player.win(app::KgameCorvella::LotteryUltraBall.gameid, won.coins);
  call.player.earn(0, int32_t(won.gems));
  call.ok();
}

void setSale(World& world, const Setting& seconds) {
  // With 30 seconds the drawing is 30,000 ms away and tickets are sold for the first 20 seconds.
  // With 10 or fewer there is no sale before that drawing.
  world.state<Lotteries>().idOpen = int64_t(world.date().milliseconds) + 1000 * seconds.number();
}

const Feature feature{
    town(K::kCustomGetActiveLottery, &getActiveLottery).in(kPlace),
    town(K::kCustomCheckForWinners, &checkForWinners).in(kPlace),
    town(K::kCustomGetSummary, &getSummary).in(kPlace),
    town(K::kCustomGetTickets, &getTickets).in(kPlace),
    town(K::kCustomBuyTickets, &buyTickets).in(kPlace),
    town(K::kCustomClaimWinnings, &claimWinnings).in(kPlace),
    setting("drawing", "TEXT", "the lottery's next numbers, as in 1,2,3,4,5"),
    setting("sale", "NUMBER", "a new lottery is drawn in so many seconds", &setSale),
};

}  // namespace lottery_cpp

std::span<const lottery::LottoRule> lotteryPrizes() {
  return lottery_cpp::kPrizes;
}

// Counts the normal numbers that were hit, compares the last numbers with each other, and looks
// for the rule with exactly this pair. Two hits and the right last number find the rule {2, 1};
// one hit without it finds none. The pointer leads into the table itself, so its place there gives
// the rank of the prize.
const lottery::LottoRule* prizeOf(const lottery::Numbers& ticket, const lottery::Numbers& drawn) {
  int32_t cnormal = 0;
  for (int32_t index = 0; index < lottery::kNormals; ++index) cnormal += lottery::fHit(ticket, index, drawn);
  for (const lottery::LottoRule& rule : lottery_cpp::kPrizes) {
    if (rule.cNonPowerballs == cnormal && rule.cPowerballs == (ticket.back() == drawn.back())) return &rule;
  }
  return nullptr;
}

}  // namespace standin
