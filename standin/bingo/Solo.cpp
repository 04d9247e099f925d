#include <algorithm>
#include <numeric>

#include "games/bingo/solo/model/KmsgtagBingoSolo.h"
#include "standin/Feature.h"
#include "standin/bingo/SoloRound.h"
#include "standin/friends/Friends.h"
#include "standin/players/Residents.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Table.h"

namespace standin::bingo {
namespace solo_cpp {

using K = ::bingo::solo::KmsgtagBingoSolo;

constexpr std::string_view kPlace = "bingo_solo_gpu";
constexpr int32_t kGameid = 649, kRivals = 5;

// What the player's last round still owes him. The sum is stored as his open stake, and so isn't lost if the program
// ends.
struct Unclaimed {
  std::map<int32_t, int64_t> mp_id_coins;
};

void pay(Player& player, int32_t id) {
  int64_t coinsPaid = 0, coinsLeft = 0;
  std::erase_if(player.state<Unclaimed>().mp_id_coins, [&](const auto& card) {
    bool fPaid = id == K::kAllCards || id == card.first;
    (fPaid ? coinsPaid : coinsLeft) += card.second;
    return fPaid;
  });
  setOpenStake(player, kGameid, coinsLeft);
  if (coinsPaid) player.win(kGameid, coinsPaid);
}

// Plays a round that matches `set next=`, if that is set.
SoloRound roundFor(Player& player, Random& random, int32_t coinsBet) {
  World& world = player.world;
  bool fNone = world.takeSetting("next", "none"), fStreak = world.takeSetting("next", "streak");
  bool fBonus = world.takeSetting("next", "bonus");
  while (true) {
    SoloRound round(random, coinsBet);
    if ((fNone && round.cbingo) || (fStreak && round.streakLongest < 5)) continue;
    // For `bonus`, the first target has to be reached with the last of the starting balls.
    auto [cbingo, cball] = SoloRound::kTargets[0];
    if (!fBonus || (round.cbingo >= cbingo && std::reduce(&round.rgcbingo[0], &round.rgcbingo[cball - 1]) < cbingo)) {
      return round;
    }
  }
}

void writeCard(MessageBody body, const ::bingo::solo::Card& card) {
  body.addInteger(Tag::kDBID, card.id);
  body.addLong(Tag::kDBCanWin, Long::fromUint(card.coinsTotal));
  body.addInteger(Tag::kDBCount, int32_t(card.numCalledBeforeBingo));
  body.addLong(K::TagStreakBonus, Long::fromUint(card.coinsCombo));
  body.addInteger(K::TagStreakLength, card.lengthCombo);
  for (int32_t i = 0; i < CardPat::kSquares; ++i) {
    body.createChild(K::TagNumber)
        .addInteger(Tag::kDBValue, card.rgbingval[i % DIMENSION * DIMENSION + i / DIMENSION].v);
  }
}

void writeRival(MessageBody body, int32_t userid, const SoloRound& round) {
  body.addInteger(Tag::kDBUserId, userid);
  for (int32_t numBall = 1; int32_t cbingo : round.rgcbingo) {
    MessageBody result = body.createChild(K::TagCards);
    result.addInteger(Tag::kDBNumber, numBall++);
    result.addInteger(Tag::kDBTotal, cbingo);
  }
}

void buyCards(Call& call) {
  int32_t coinsBet = call.request.getInteger(Tag::kDBBet);
  if (call.request.getInteger(Tag::kDBCount) != ::bingo::solo::numBetCards ||
      !std::ranges::count(::bingo::solo::kBetSizes, coinsBet)) {
    return call.refuse(Kserror::InvalidBet);
  }
  pay(call.player, K::kAllCards);
  if (!call.player.bet(kGameid, coinsBet)) return call.refuse(Kserror::InsufficientMoney);

  Random random = call.world.random(call.player, kGameid);
  SoloRound round = roundFor(call.player, random, coinsBet);
  setOpenStake(call.player, kGameid, round.coinsWon);
  MessageBody cards = call.ok().createChild(K::TagCards), balls = call.answer.createChild(K::TagNumbers);
  MessageBody targets = call.answer.createChild(K::TagTargets), rivals = call.answer.createChild(K::TagOtherPlayers);
  for (const auto& card : round.cards) {
    call.player.state<Unclaimed>().mp_id_coins[card.id] = card.coinsTotal;
    writeCard(cards.createChild(K::TagCard), card);
  }
  for (Bingval ball : round.balls) balls.createChild(K::TagNumber).addInteger(Tag::kDBValue, ball.v);
  for (auto [cbingo, cball] : SoloRound::kTargets) {
    MessageBody target = targets.createChild(K::TagNextTarget);
    target.addInteger(Tag::kDBTotal, cbingo);
    target.addInteger(K::TagNumbers, cball);
  }
  std::vector<Player*> everybody = residents::all(call.world);
  random.shuffle(everybody);
  std::ranges::partition(everybody, [](Player* each) { return fSeenOnline(*each); });  // they play first
  for (int32_t i = 0; i < kRivals; ++i) {
    writeRival(rivals.createChild(Tag::kDBUsers), everybody[i]->userid, SoloRound(random, coinsBet));
  }
}

// Pays a card. The amount in the request is ignored.
void callBingo(Call& call) {
  pay(call.player, call.request.getInteger(Tag::kDBID));
}

void leave(Room&, Player& player) {
  pay(player, K::kAllCards);
}

const Feature feature{
    Place{.url = kPlace, .variant = &roomAlone, .leave = &leave},
    town(K::BuyCards, &buyCards).in(kPlace),
    town(K::CallBingo, &callBingo).in(kPlace).unanswered(),
    setting("next", "none|streak|bonus", "the next round of solo bingo has no bingo, a streak of five, or extra balls"),
};

}  // namespace solo_cpp
}  // namespace standin::bingo
