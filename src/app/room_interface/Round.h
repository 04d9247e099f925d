#pragma once

#include <string>

#include "app/room_interface/Outcome.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace app {

class Round;

// Money that has left the balance while the server hasn't said what became of it. Only the first decision counts; a
// stake that is released without any counts as lost.
class Stake : public virtual Object {
 public:
  Stake(Round* round, Money money, int32_t dtickTween);
  void decide(const Outcome& outcome);

 private:
  void onDispose() override { decide(Outcome::unknown()); }

  Ref<Round> m_round;  // null once the stake is decided
  const Money m_money;
  const int32_t m_csettled;
};

// The one way in which a screen books stakes, prices and wins. The server books with its answer, the client once the
// player has seen the result; what lies between is owed, and is kept here:
//
//   const Ref<Round> m_round = make<Round>(this, "Dice");
//
//   m_round->bet({.coins = bet}, SreqThrow(bet), {this, &MavDice::onThrown}, {this, &MavDice::onNoAnswer});
//   Outcome SretvalThrow::outcome() const { return fSuccess(kserror) ? Outcome::won({coins}) : Outcome::refused(); }
//   m_round->settle(1000);  // when the dice lie
//
// One `Round` serves bet after bet, also several at a time, and any number of rounds may be open. It settles when its
// screen ends, and still books the answers that come after that. A refused stake returns at once. After a lost answer
// the server is asked for its balances, and the difference is booked by itself: the screen only has to go on.
class Round : public CancellableForAutoclean {
 public:
  // `stGame` is the name under which the log of the balance lists its changes.
  Round(Autocleaner* screen, std::string stGame);

  // Takes the stake, which may be nothing, and sends the request. Its answer tells by `outcome()` what the bet has
  // brought; an unknown outcome counts as no answer. One of the two functions is called once that is booked, if the
  // screen lives. The balance's counter slides for `dtickTween`.
  template <MsgTag msgtag, Ksocket ksocket, class W>
  void bet(Money stake, SreqFor<msgtag, ksocket, W>&& sreq,
           const std::type_identity_t<Callback<void(const W&)>>& functionAnswer,
           const Callback<void()>& functionNoAnswer, int32_t dtickTween = 0) {
    Ref<Stake> taken = take(stake, dtickTween);
    sreq.send(nullptr, {this, &Round::onAnswer<W>, taken, functionAnswer, functionNoAnswer},
              {this, &Round::onNoAnswer, taken, functionNoAnswer});
  }
  // Takes a stake whose outcome the server tells in another way than by an answer.
  [[nodiscard]] Ref<Stake> take(Money stake, int32_t dtickTween = 0);
  // Notes what a push says that the server has booked: money for the player, or negative what it has taken.
  void owe(Money money);

  Money owed() const { return m_owed; }
  bool fWaiting() const { return m_cstake > 0; }

  // Moves a part of what is owed to the balance, or takes it from there if it is negative. The counter slides for
  // `dtickTween`.
  void credit(Money money, int32_t dtickTween = 0);
  // Moves all that is owed to the balance, and lets the player's charms pay. Stakes that still wait are settled as soon
  // as they can be.
  void settle(int32_t dtickTween = 0);

 protected:
  void onDispose() override;

 private:
  friend class Stake;

  template <class W>
  void onAnswer(const Ref<Stake>& stake, const Callback<void(const W&)>& functionAnswer,
                const Callback<void()>& functionNoAnswer, const W& sretval) {
    Outcome outcome = sretval.outcome();
    if (outcome.kind == Outcome::Unknown) return onNoAnswer(stake, functionNoAnswer);
    stake->decide(outcome);
    if (!fDisposed()) functionAnswer(sretval);
  }
  void onNoAnswer(const Ref<Stake>& stake, const Callback<void()>& functionNoAnswer);
  void adjustBalances(Money money, int32_t dtickTween);

  const std::string m_stGame;
  Money m_owed;
  int32_t m_cstake = 0, m_csettled = 0;
  bool m_fOpen = false;  // whether anything has happened since it was settled
};

}  // namespace app
