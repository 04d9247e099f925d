/*
 * Reads the answers that need more than a field per tag: the pay table, and the spins with their
 * bonus coins and the scene's completion.
 */
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"

#include "core/debugging/Output.h"
#include "games/slotmachine/hidden_object/model/Texts.h"
#include "games/slotmachine/server/SreqSlotMachine.h"

namespace slotmachine::hidden {

SretvalGetSlotMachineDetails::SretvalGetSlotMachineDetails(const Sretval& sretval)
    : SretvalSHO{sretval}, payoutPaylineData(readPayoutPaylines(textAt(Tag::kTagData))) {}

SretvalSpin::SretvalSpin(const Sretval& sretval) : SretvalSHO{sretval} {
  // The fields below are read straight from the message, without the check that integerAt() and
  // textAt() make, so a refusal has to leave here.
  if (!fSuccess()) return;
  for (const MessageBody& spin : msgbody.getChildren(Tag::kTagSpin)) {
    spinResults.push_back(readSpinResult(spin, configMachine()));
  }
  // An answer without spins gets an empty one. It is added before the loop, so that it is fitted
  // to the machine as well.
  if (spinResults.empty()) spinResults.emplace_back();
  for (DataSpinResult& result : spinResults) {
    std::string stFaults = result.fitTo(configMachine());
    if (!stFaults.empty()) Output::warn("SretvalSpin", "A spin has", stFaults);
  }
  coinsBonus = msgbody.getLong(KmsgtagSHO::Spin_BonusCoins).toNumber();
  if (MessageBody done = msgbody.getChildByTag(KmsgtagSHO::Spin_Completion)) {
    completion = {.bookCompleted = done.getBoolean(KmsgtagSHO::Completion_BookCompleted),
                  .currentBook = done.getInteger(KmsgtagSHO::Completion_CurrentBook),
                  .coinsSpent = done.getLong(KmsgtagSHO::Completion_CoinsSpent).toNumber(),
                  .seconds = done.getInteger(KmsgtagSHO::Completion_Seconds),
                  .sessions = done.getInteger(KmsgtagSHO::Completion_Sessions)};
  }
}

// Adds the free spins and the bonus game to the paid spin. After a refusal this is 0.
double SretvalSpin::coinsWon() const {
  double coins = coinsBonus;
  for (const DataSpinResult& result : spinResults) coins += result.winnings().getCoinsAndJackpot();
  return coins;
}

}  // namespace slotmachine::hidden
