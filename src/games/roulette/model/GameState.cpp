/*
 * Turns bets and game states into messages and back, and does the sums on them. A bad bet is left
 * out alone, while a state that can't be played gives a default result with `kUnreadable`. The
 * writers use the same tags as the readers, so both must change together.
 */
#include "games/roulette/model/GameState.h"

#include <algorithm>

#include "core/data_structures/Long.h"
#include "core/debugging/Output.h"

namespace roulette {
namespace gameState_cpp {

constexpr int32_t kChipsMost = 100'000;
// One hour, which fits into an int32_t.
constexpr double kDtickMost = 3'600'000;

}  // namespace gameState_cpp

Bets Bets::fromMessage(const MessageBody& msgbody, int32_t userID, bool fChanges) {
  using gameState_cpp::kChipsMost;
  Bets bets;
  for (const MessageBody& body : msgbody.getChildren(Messages::kBet)) {
    std::string ids = body.getByteArray(Messages::kServerIDs);
    // Each byte of the array is one number of the bet location. The pocket is null if no bet
    // matches.
    RouletteBet bet{Pocket::getPocketFromBetLocation({body.getInteger(Tag::kTagType), {ids.begin(), ids.end()}}),
                    userID, body.getInteger(Messages::kChips), body.getInteger(Tag::kTagMoney)};
    bool fCount = bet.numChips >= (fChanges ? -kChipsMost : 0) && bet.numChips <= kChipsMost;
    // The first bet on a pocket counts and a second is dropped, which keeps `Bets` at one for each
    // pocket.
    if (bet.pocket && !bets.on(bet.pocket) && fCount && bet.chipValue > 0) {
      bets.push_back(bet);
    } else {
      Output::warn("Roulette", "Left out a bet of type ", body.getInteger(Tag::kTagType));
    }
  }
  return bets;
}

// The user id isn't written; `fromMessage` gets it from its caller.
void Bets::addToMessage(MessageBody& msgbody) const {
  for (const RouletteBet& bet : *this) {
    const std::vector<int32_t>& ids = bet.pocket->betLocation.rgServerID;
    MessageBody body = msgbody.createChild(Messages::kBet);
    body.addInteger(Tag::kTagType, bet.pocket->type());
    body.addByteArray(Messages::kServerIDs, std::string(ids.begin(), ids.end()));
    body.addInteger(Messages::kChips, bet.numChips);
    body.addInteger(Tag::kTagMoney, bet.chipValue);
  }
}

// The pointer holds only until a bet is added or removed, since the vector may then move its
// elements.
RouletteBet* Bets::on(const Pocket* pocket) {
  auto found = std::ranges::find(*this, pocket, &RouletteBet::pocket);
  return found == end() ? nullptr : &*found;
}

int32_t Bets::chipsOn(const Pocket* pocket) const {
  auto found = std::ranges::find(*this, pocket, &RouletteBet::pocket);
  return found == end() ? 0 : found->numChips;
}

int64_t Bets::total() const {
  int64_t sum = 0;
  for (const RouletteBet& bet : *this) sum += bet.stake();
  return sum;
}

GameState GameState::fromMessage(const MessageBody& msgbody) {
  GameState read{msgbody.getInteger(Messages::kState), msgbody.getBoolean(Messages::kCountingDown),
                 msgbody.getLong(Messages::kNextSpin), msgbody.getLong(Tag::kTagTime)};
  for (const MessageBody& body : msgbody.getChildren(Messages::kNumber)) {
    read.numbers.push_back(body.getInteger(Tag::kTagValue));
  }
  // From the spin on, a number from 0 to 37 has to come first; while betting there may be none.
  bool fNumber = !read.numbers.empty() && read.numbers[0] >= 0 && read.numbers[0] < kNumbers;
  if (read.state < kBetting || read.state > kPayout || (read.state != kBetting && !fNumber)) {
    Output::warn("Roulette", "The state ", read.state, " can't be played");
    return {};
  }
  for (const MessageBody& body : msgbody.getChildren(Messages::kPlayer)) {
    int32_t userID = body.getInteger(Tag::kTagUser);
    // A second entry for the same user replaces the first.
    read.mapRgBets[userID] = Bets::fromMessage(body, userID);
  }
  if (read.state != kPayout) return read;
  read.payout.winningNumber = read.numbers[0];
  // Without this child the payout keeps its zeros, which read as a regular spin that paid nothing.
  if (MessageBody body = msgbody.getChildByTag(Messages::kPayout)) {
    read.payout.myPayout = {body.getInteger(Tag::kTagResult), body.getLong(Messages::kTake).toInt64(),
                            body.getLong(Tag::kTagMoney).toInt64()};
  }
  return read;
}

void GameState::addToMessage(MessageBody& msgbody) const {
  msgbody.addInteger(Messages::kState, state);
  msgbody.addBoolean(Messages::kCountingDown, fCountingDown);
  msgbody.addLong(Messages::kNextSpin, nextSpin);
  msgbody.addLong(Tag::kTagTime, serverTime);
  for (int32_t number : numbers) msgbody.createChild(Messages::kNumber).addInteger(Tag::kTagValue, number);
  for (const auto& [userID, bets] : mapRgBets) {
    MessageBody body = msgbody.createChild(Messages::kPlayer);
    body.addInteger(Tag::kTagUser, userID);
    bets.addToMessage(body);
  }
  // `winningNumber` isn't written, as the reader takes it from the first of `numbers`.
  if (state != kPayout) return;
  MessageBody body = msgbody.createChild(Messages::kPayout);
  body.addInteger(Tag::kTagResult, payout.myPayout.result);
  body.addLong(Messages::kTake, Long::fromInt64(payout.myPayout.take));
  body.addLong(Tag::kTagMoney, Long::fromInt64(payout.myPayout.betAmount));
}

int32_t GameState::dtickLeft() const {
  // Measured at `serverTime`, so it doesn't shrink while time passes: 15000 less 12000 gives 3000,
  // and a spin that is past gives 0. The limits come before the conversion, because a double out
  // of range has no defined int32_t value.
  return int32_t(std::clamp(nextSpin.toNumber() - serverTime.toNumber(), 0., gameState_cpp::kDtickMost));
}

}  // namespace roulette
