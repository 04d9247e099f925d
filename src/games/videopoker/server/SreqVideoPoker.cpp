/*
 * Decides whether an answer counts as refused, won or unknown. A refusal is tested first; after
 * that, the answer must be sound and repeat the action of its request before its coins count.
 */
#include "games/videopoker/server/SreqVideoPoker.h"

#include <algorithm>
#include <numeric>

#include "core/debugging/Output.h"

namespace videopoker {

Outcome SretvalVideoPoker::outcomeOf(double coinsWon, bool fSound) const {
  if (fRefused()) return Outcome::refused();
  int32_t action = msgbodyRequest.getInteger(Tag::kTagAction);
  if (fSound && msgbody.getInteger(Tag::kTagAction) == action) return Outcome::won({coinsWon});
  Output::error("VideoPoker", "The answer to action ", action, " can't be played");
  return Outcome::unknown();
}

SretvalStartBonusGame::SretvalStartBonusGame(const Sretval& sretval) : SretvalVideoPoker{sretval} {
  for (const MessageBody& treat : msgbody.getChildren()) rgcoinTreat.push_back(treat.getInteger(Tag::kTagMoney));
}

Outcome SretvalStartBonusGame::outcome() const {
  constexpr std::size_t kTreatsMost = 50;
  bool fSound = rgcoinTreat.size() <= kTreatsMost && std::ranges::all_of(rgcoinTreat, [](int32_t c) { return c >= 0; });
  // Starting from `0.` makes the sum a double, so that many large treats can't overflow an
  // integer.
  return outcomeOf(std::accumulate(rgcoinTreat.begin(), rgcoinTreat.end(), 0.), fSound);
}

}  // namespace videopoker
