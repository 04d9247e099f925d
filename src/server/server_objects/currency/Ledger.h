#pragma once

#include <vector>

#include "base/Event.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/currency/Money.h"

namespace server {

// Keeps the player's balance right when an answer is lost. Each request that may have booked something (`fMayBook`) is
// registered here automatically. If its answer doesn't come, or can't be read, the player's record, charms and items
// are loaded again, and the difference in coins is booked. The screen that sent the request only tells the player that
// its result isn't known, or waits for `whenKnown`.
//
// The difference is computed from the "untold" coins: those that the server has booked and the client has not. Their
// number is taken when no request is running, and again at the next such moment. So a screen that will show later what
// the server has booked already must register that here, by `owe`.
class Ledger : public Cache<Ledger> {
 public:
  // Null while nobody is signed in.
  static Ledger* current();

  // To be called when something begins that the server may book: a request, or a game's stake. Ends with `endWait`.
  void beginWait();
  void endWait(bool fLost);
  // Registers an amount that the server has booked, but which the player will see only later; then it is taken back
  // with a negative amount.
  static void owe(Money money);
  static int32_t gemsOwed();
  // To be called when the server has refused something for lack of money that the client thought was there: the player
  // must have spent it elsewhere.
  void onShortOfMoney();

  // For requests whose sender wants to know the result: pass this as `functionNoAnswer`. It calls back once record,
  // charms and items are those of the server.
  static Callback<void()> whenKnown(const Callback<void()>& functionKnown);

  // Whether the server's balance has had time to follow the latest answers.
  bool fFollowed() const { return !m_timerRest.fPending(); }
  Event<> followed;

 private:
  friend Ref<Ledger> base::make<Ledger>();
  Ledger();

  using Known = KeptCallback<void()>;
  bool fAtRest() const { return m_cwait <= 0 && fFollowed(); }
  double coinsUntold() const;
  void stir();
  void onRest();
  void onRefreshed(std::vector<Known> rgknown);
  void bookDifference();
  void doubt();
  void tellWhenKnown(const Known& known);
  void askForAll();
  void onSilenceChanged();

  Money m_owed;
  int32_t m_cwait = 0;
  double m_untoldAtRest = 0;
  bool m_fDoubt = false, m_fShort = false, m_fAnswerMayCome = false;
  std::vector<Known> m_rgknown;
  Timer m_timerRest{this}, m_timerAsk{this};
};

}  // namespace server
