#pragma once

#include <string>

#include "app/room_interface/Outcome.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace app {

class Round;

// What has left the balance, while the server hasn't said what became of it. Only the first word on it counts; one
// that is let go without any counts as lost.
class Stake : public virtual Object {
 public:
  Stake(Round* round, Money money, int32_t dtickTween);
  void decide(const Outcome& outcome);

 private:
  void onDispose() override { decide(Outcome::unknown()); }

  Ref<Round> m_round;  // none once it is decided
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
// One serves bet after bet, also several at a time, and any number of rounds may be open. It settles when its screen
// ends, and still books the answers that come after that. A refused stake returns at once. After a lost answer the
// server is asked for its balances, and the difference is booked by itself: the screen only has to go on.
class Round : public CancellableForAutoclean {
 public:
  // The name stands in the log of the balance.
  Round(Autocleaner* screen, std::string stGame);

  // Takes the stake, which may be nothing, and sends the request. Its answer tells by `outcome()` what it has brought;
  // one whose outcome is unknown counts as none. The two functions are called once that is noted, if the screen lives.
  // The counter slides for so long.
  template <MsgTag msgtag, Ksocket ksocket, class W>
  void bet(Money stake, SreqFor<msgtag, ksocket, W>&& sreq,
           const std::type_identity_t<Callback<void(const W&)>>& functionAnswer,
           const Callback<void()>& functionNoAnswer, int32_t dtickTween = 0) {
    Ref<Stake> taken = take(stake, dtickTween);
    sreq.send(nullptr, {this, &Round::onAnswer<W>, taken, functionAnswer, functionNoAnswer},
              {this, &Round::onNoAnswer, taken, functionNoAnswer});
  }
  // For a stake of which the server tells in another way.
  [[nodiscard]] Ref<Stake> take(Money stake, int32_t dtickTween = 0);
  // What the server has booked unasked, as a push tells it; negative for what it has taken.
  void owe(Money money);

  Money owed() const { return m_owed; }
  bool fWaiting() const { return m_cstake > 0; }

  // Gives the player a part of what is owed, or takes it. The counter slides for so long.
  void credit(Money money, int32_t dtickTween = 0);
  // Gives him all that is owed, and lets his charms pay. Stakes that still wait are settled as soon as they can be.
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
  bool m_fOpen = false;  // something has happened since it was settled
};

}  // namespace app
