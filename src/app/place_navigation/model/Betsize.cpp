#include "app/place_navigation/model/Betsize.h"

#include <algorithm>
#include <limits>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

namespace betsize_cpp {

// The highest bet by level, from level 1 on. From the third level on, a share of the balance counts instead where that
// is more.
constexpr double kCoinMaxBetByLevel[] = {1500, 2000, 4000, 6000, 10'000, 21'000, 50'000, 105'000};
constexpr int32_t kLevelOfShare = 3;
constexpr double kShareOfBalance = 0.05;

// Roulette chips above the limit require a balance of which they are no more than this share.
constexpr double pctMaxBet = 0.02, coinBetLimit = 100'000;

}  // namespace betsize_cpp

Bettor Bettor::me() {
  return {Pcache::playerMe()->level(), Pcache::playerMe()->coinBalance()};
}

double Bettor::coinMaxBet() const {
  using namespace betsize_cpp;
  if (level < 1 || level > std::ssize(kCoinMaxBetByLevel)) return std::numeric_limits<double>::max();
  return std::max(kCoinMaxBetByLevel[level - 1], level >= kLevelOfShare ? coinBalance * kShareOfBalance : 0);
}

const Betsize* Betsize::getLowestBetsize(List rgbetsize) {
  return rgbetsize.empty() ? nullptr : &*std::ranges::min_element(rgbetsize, {}, &Betsize::coinBalanceRequired);
}

const Betsize* Betsize::getHighestForMe(List rgbetsize, const Bettor& bettor) {
  const Betsize* highest = nullptr;
  for (const Betsize& betsize : rgbetsize) {
    if (!betsize.fAvailableForPlayer(bettor)) continue;
    if (!highest || betsize.coinBalanceRequired > highest->coinBalanceRequired) highest = &betsize;
  }
  return highest;
}

const Betsize* Betsize::named(List rgbetsize, const MessageBody& details) {
  auto find = [&](Tag tag, auto fMatches) -> const Betsize* {
    auto found = details.fHasField(tag) ? std::ranges::find_if(rgbetsize, fMatches) : rgbetsize.end();
    return found == rgbetsize.end() ? nullptr : &*found;
  };
  const Betsize* betsize =
      find(Tag::kTagLevel, [&](const Betsize& b) { return b.fRange() && b.id == details.getInteger(Tag::kTagLevel); });
  // The details of a blackjack table may contain only its speed.
  if (!betsize) {
    betsize = find(Tag::kTagCustomGame2, [&](const Betsize& b) {
      return b.kind == Kind::Blackjack && b.id - 1 == details.getInteger(Tag::kTagCustomGame2);
    });
  }
  if (!betsize) {
    betsize = find(Tag::kTagMoney, [&](const Betsize& b) {
      return !b.fRange() && b.coinMin == details.getLong(Tag::kTagMoney).toNumber();
    });
  }
  return betsize;
}

const Betsize* Betsize::fromMsgbodyDetails(List rgbetsize, bool fAllowLowerSize, const MessageBody& details,
                                           const Bettor& bettor) {
  const Betsize* highest = getHighestForMe(rgbetsize, bettor);
  if (const Betsize* betsize = named(rgbetsize, details))
    return fAllowLowerSize && highest && !betsize->fAvailableForPlayer(bettor) ? highest : betsize;

  Output::warn("Betsize",
               "Could not find appropriate betsize, defaulting to the highest available one for this player.");
  if (highest) return highest;
  Output::error("Betsize", "Could not find appropriate betsize, defaulting to the first one.");
  return &rgbetsize.front();
}

FString Betsize::nameUI() const {
  std::string stMin = HelperNumber::abbreviate(coinMin);
  return fRange() ? LS("qy.betsize.range", stMin, HelperNumber::abbreviate(coinMax)) : FS(stMin);
}

bool Betsize::fWithinBalanceAndLevel(const Bettor& bettor) const {
  return bettor.coinBalance >= coinBalanceRequired && coinBalanceRequired < bettor.coinMaxBet();
}

bool Betsize::fAvailableForPlayer(const Bettor& bettor) const {
  using namespace betsize_cpp;
  return fWithinBalanceAndLevel(bettor) &&
         (kind != Kind::Roulette || coinMin <= std::max(coinBetLimit, bettor.coinBalance * pctMaxBet));
}

FString Betsize::stNotAvailableError(const Bettor& bettor) const {
  using namespace betsize_cpp;
  auto amount = [](double coin) { return HelperNumber::format(coin); };
  if (bettor.coinBalance < coinBalanceRequired) return LS("qy.betsize.error.balance", amount(coinBalanceRequired));
  if (bettor.coinMaxBet() < coinBalanceRequired) return LS("qy.betsize.error.level", amount(bettor.coinMaxBet()));
  if (!fWithinBalanceAndLevel(bettor) || fAvailableForPlayer(bettor)) return {};

  if (bettor.coinBalance < coinBetLimit / pctMaxBet)
    return LS("qy.betsize.error.limit", amount(coinBetLimit), amount(coinBetLimit / pctMaxBet));
  return LS("qy.betsize.error.share", amount(pctMaxBet * 100));
}

void Betsize::addToRoomrequest(MessageBody& details) const {
  if (!fRange()) return details.addLong(Tag::kTagMoney, Long::fromNumber(coinMin));
  details.addInteger(Tag::kTagLevel, id);
  if (kind != Kind::Blackjack) return;
  details.addInteger(Tag::kTagCustomGame2, int32_t(kspeed));
  details.addInteger(Tag::kTagCustomGame5, int32_t(kspeed));
}

}  // namespace app
