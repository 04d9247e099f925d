#include "games/bingo/solo/model/BingoSoloStatics.h"

#include <algorithm>
#include <map>

#include "core/debugging/Output.h"
#include "games/bingo/solo/model/KmsgtagBingoSolo.h"

namespace bingo::solo {
namespace bingoSoloStatics_cpp {

using K = KmsgtagBingoSolo;

// The entries of all containers with this tag, of which there may be several.
std::vector<MessageBody> entriesOf(const MessageBody& msgbody, Tag tagContainer, Tag tagEntry) {
  std::vector<MessageBody> entries;
  for (const MessageBody& container : msgbody.getChildren(tagContainer)) {
    for (const MessageBody& entry : container.getChildren(tagEntry)) entries.push_back(entry);
  }
  return entries;
}

}  // namespace bingoSoloStatics_cpp

Card Card::mkFromMessage(const MessageBody& msgbody) {
  Card card{.id = msgbody.getInteger(Tag::kDBID),
            .coinsTotal = msgbody.getLong(Tag::kDBCanWin).toUint(),
            .numCalledBeforeBingo = uint32_t(msgbody.getInteger(Tag::kDBCount)),
            .coinsCombo = msgbody.getLong(KmsgtagBingoSolo::TagStreakBonus).toUint(),
            .lengthCombo = msgbody.getInteger(KmsgtagBingoSolo::TagStreakLength)};
  for (int32_t ichild = 0; ichild < CardPat::kSquares; ++ichild) {
    int32_t iRow = ichild % DIMENSION, iCol = ichild / DIMENSION;
    if (ichild >= msgbody.getNumberChildren()) {
      Output::error("Card", "Card::parseMessage Child is null at [", iRow, ",", iCol, "].");
      continue;
    }
    Bingval bingval = Bingval::mk(msgbody.getChild(ichild).getInteger(Tag::kDBValue));
    card.rgbingval[iRow * DIMENSION + iCol] = bingval;
    card.daubs.daubCoord(iRow, iCol, bingval.fFree());
  }
  return card;
}

std::optional<int32_t> Card::attemptDaubWithBingval(Bingval bingval) {
  for (int32_t isquare = 0; isquare < CardPat::kSquares; ++isquare) {
    int32_t iRow = isquare / DIMENSION, iCol = isquare % DIMENSION;
    if (rgbingval[isquare] != bingval || daubs.fDaub(iRow, iCol)) continue;
    daubs.daubCoord(iRow, iCol);
    return isquare;
  }
  return std::nullopt;
}

bool Card::updateMinDaubsNeeded() {
  int32_t least = CardPatController::getMinimumDaubsNeededForBingo(daubs);
  if (least == 1) oneLeftContributors = CardPatController::getOneLeftContributors(daubs);
  return std::exchange(minDaubsNeededForBingo, least) != least;
}

OtherPlayer OtherPlayer::fromMessage(const MessageBody& msgbody) {
  std::map<int32_t, int32_t> mp_numBall_numBingos;
  for (const MessageBody& result : msgbody.getChildren(KmsgtagBingoSolo::TagCards)) {
    int32_t numBall = result.getInteger(Tag::kDBNumber);
    if (numBall < 1 || numBall > Bingval::kMost) continue;
    mp_numBall_numBingos.emplace(numBall, std::clamp(result.getInteger(Tag::kDBTotal), 0, numBetCards));
  }
  OtherPlayer player{msgbody.getInteger(Tag::kDBUserId)};
  for (int32_t total = 0; auto [numBall, numBingos] : mp_numBall_numBingos) {
    player.rgnumBingosTotal.resize(numBall, total);
    player.rgnumBingosTotal.back() = total += numBingos;
  }
  return player;
}

int32_t OtherPlayer::getNumBingosTotalFromNumBall(int32_t numBall) const {
  numBall = std::min(numBall, int32_t(rgnumBingosTotal.size()));
  return numBall < 1 ? 0 : rgnumBingosTotal[numBall - 1];
}

double OtherPlayer::getPercentComplete(int32_t numBalls) const {
  return rgnumBingosTotal.empty() ? 0 : std::min(1., numBalls / double(rgnumBingosTotal.size()));
}

BingoSoloStatics BingoSoloStatics::parseBuyCards(const MessageBody& msgbody, int32_t useridMe) {
  using namespace bingoSoloStatics_cpp;
  BingoSoloStatics round{.useridMe = useridMe};
  for (const MessageBody& card : entriesOf(msgbody, K::TagCards, K::TagCard)) {
    round.rgcardsolo.push_back(Card::mkFromMessage(card));
  }
  for (const MessageBody& ball : entriesOf(msgbody, K::TagNumbers, K::TagNumber)) {
    Bingval bingval = Bingval::mk(ball.getInteger(Tag::kDBValue));
    if (bingval.fBall()) round.rgbingvalCalled.push_back(bingval);
  }
  for (const MessageBody& entry : entriesOf(msgbody, K::TagTargets, K::TagNextTarget)) {
    BonusTarget target{entry.getInteger(Tag::kDBTotal), std::min(entry.getInteger(K::TagNumbers), Bingval::kMost)};
    if (target.requiredBingos > 0 && target.awardedBalls > 0) round.rgtarget.push_back(target);
  }
  for (const MessageBody& entry : entriesOf(msgbody, K::TagOtherPlayers, Tag::kDBUsers)) {
    OtherPlayer player = OtherPlayer::fromMessage(entry);
    if (player.userid != useridMe) round.rgOtherplayerLeaderboard.push_back(std::move(player));
  }
  round.rgOtherplayerLeaderboard.push_back({useridMe});
  return round;
}

int32_t BingoSoloStatics::getNumStartingBalls() const {
  constexpr int32_t kWithoutTargets = 25;
  return rgtarget.empty() ? kWithoutTargets : rgtarget.front().awardedBalls;
}

int32_t BingoSoloStatics::getNumTotalBallsCurrent() const {
  int32_t total = getNumStartingBalls();
  for (std::size_t i = 0; i + 1 < rgtarget.size(); ++i) {
    if (numBingosClaimed >= rgtarget[i].requiredBingos) total = rgtarget[i + 1].awardedBalls;
  }
  return total;
}

int32_t BingoSoloStatics::getNumBonusBalls() const {
  for (std::size_t i = 0; i + 1 < rgtarget.size(); ++i) {
    if (numBingosClaimed == rgtarget[i].requiredBingos) return rgtarget[i + 1].awardedBalls - rgtarget[i].awardedBalls;
  }
  return 0;
}

double BingoSoloStatics::getBonusMeterPercent() const {
  int32_t before = 0;
  for (const BonusTarget& target : rgtarget) {
    if (numBingosClaimed <= target.requiredBingos) {
      return double(numBingosClaimed - before) / (target.requiredBingos - before);
    }
    before = target.requiredBingos;
  }
  return 0;
}

int32_t BingoSoloStatics::getNumBingosToNextBonus() const {
  for (std::size_t i = 0; i + 1 < rgtarget.size(); ++i) {
    if (numBingosClaimed < rgtarget[i].requiredBingos) return rgtarget[i].requiredBingos - numBingosClaimed;
  }
  return 0;
}

void BingoSoloStatics::updateLeaderboard(int32_t numBallsCalled) {
  for (OtherPlayer& player : rgOtherplayerLeaderboard) {
    bool fMe = player.userid == useridMe;
    player.numBingosClaimed = fMe ? numBingosClaimed : player.getNumBingosTotalFromNumBall(numBallsCalled);
    player.percentComplete = fMe ? std::min(1., double(numBallsCalled) / getNumTotalBallsCurrent())
                                 : player.getPercentComplete(numBallsCalled);
  }
  std::ranges::stable_sort(rgOtherplayerLeaderboard, std::greater(), &OtherPlayer::numBingosClaimed);
}

int32_t BingoSoloStatics::getNumBingos() const {
  return int32_t(std::ranges::count_if(rgcardsolo, [](const Card& card) { return card.coinsTotal > 0; }));
}

double BingoSoloStatics::getCoinTotal() const {
  double coins = 0;
  for (const Card& card : rgcardsolo) coins += card.coinsTotal;
  return coins;
}

double BingoSoloStatics::getCoinCombos() const {
  double coins = 0;
  for (const Card& card : rgcardsolo) coins += card.coinsCombo;
  return coins;
}

}  // namespace bingo::solo
