/*
 * Takes a bet from the balance, sends the spin and later credits what is due. The answer and the
 * call to settle may come in either order: owe records the amount, settle records the permission,
 * and whichever comes second pays. If the answer is lost, the amount is worked out from
 * coinsUntold after a delay.
 */
#include "games/slotmachine/hidden_object/mavs/Round.h"

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine::hidden {

Round::Round(Autocleaner* screen, int32_t sceneId, int32_t betPerLine, const Callback<void()>& functionAnswered)
    : m_coinsBet(double(betPerLine) * SHOStatics::BET_NUMBER), m_functionAnswered(functionAnswered) {
  Pcache::playerMe()->adjustCoinBalance("Hidden Object Bet", -m_coinsBet);
  // coinsUntold() is read now, when the spin is sent, and travels with the failure callback as the
  // value to compare with later.
  watchAnswer(
      screen,
      SreqSpin(sceneId, betPerLine).send(nullptr, {this, &Round::onAnswer}, {this, &Round::onNoAnswer, coinsUntold()}));
}

void Round::onAnswer(const SretvalSpin& sretval) {
  m_answer = sretval;
  // A refused spin owes the bet itself, so the player gets it back.
  owe(sretval.fSuccess() ? sretval.coinsWon() : m_coinsBet);
}

void Round::onNoAnswer(double untoldBefore) {
  Delayer::call(kDtickBalanceFollows, {this, &Round::askServerBalance, untoldBefore});
}

void Round::askServerBalance(double untoldBefore) {
  if (Pcache::playerMe()) owe(m_coinsBet + coinsUntold() - untoldBefore);
}

void Round::owe(double coins) {
  m_coinsOwed = coins;
  m_fSettled ? settle() : m_functionAnswered();
}

void Round::settle(int32_t dtickTween) {
  m_fSettled = true;
  PlayerMe* me = Pcache::playerMe();
  if (!m_coinsOwed || !me) return;
  // Emptying m_coinsOwed keeps a second call from paying again. A win of 0 skips the credit, yet
  // the charms still pay.
  if (double coins = *std::exchange(m_coinsOwed, {}))
    me->adjustCoinBalance("Hidden Object Winnings", coins, dtickTween);
  Linkshell::instance().doCharmPayouts();
}

}  // namespace slotmachine::hidden
