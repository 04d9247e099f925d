#include "games/slotmachine/hidden_object/mavs/Round.h"

#include "core/helpers/Delayer.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine::hidden {

Round::Round(int32_t sceneId, int32_t betPerLine, const Callback<void()>& functionAnswered)
    : m_coinsBet(double(betPerLine) * SHOStatics::BET_NUMBER), m_functionAnswered(functionAnswered) {
  Pcache::playerMe()->adjustCoinBalance("Hidden Object Bet", -m_coinsBet);
  SreqSpin(sceneId, betPerLine)
      .send(nullptr, {this, &Round::onAnswer}, {this, &Round::onNoAnswer, Pcache::playerMe()->coinBalanceServer()});
}

void Round::onAnswer(const SretvalSpin& sretval) {
  m_answer = sretval;
  owe(sretval.fSuccess() ? sretval.coinsWon() : m_coinsBet);
}

// Only the server's own count tells what came of the bet, and that comes behind the answer.
void Round::onNoAnswer(double coinServerBefore) {
  Delayer::call(1000, {this, &Round::askServerBalance, coinServerBefore});
}

void Round::askServerBalance(double coinServerBefore) {
  if (PlayerMe* me = Pcache::playerMe()) owe(m_coinsBet + me->coinBalanceServer() - coinServerBefore);
}

void Round::owe(double coins) {
  m_coinsOwed = coins;
  m_fSettled ? settle() : m_functionAnswered();
}

void Round::settle(int32_t dtickTween) {
  m_fSettled = true;
  PlayerMe* me = Pcache::playerMe();
  if (m_coinsOwed && me) me->adjustCoinBalance("Hidden Object Winnings", std::exchange(m_coinsOwed, 0), dtickTween);
}

}  // namespace slotmachine::hidden
