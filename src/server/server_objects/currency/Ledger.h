#pragma once

#include <vector>

#include "base/Event.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/currency/Money.h"

namespace server {

// Keeps the player's balance right, whatever has changed it. The player's record holds the server's balance, and here
// it is compared with what the player has been shown: once no request is running and no push is on its way, the coins
// that the server has booked and the client hasn't are added. So it doesn't matter in which way, or how often, the
// client has heard of them.
//
// Each request that may have booked something (`fMayBook`) is registered here automatically. If its answer doesn't
// come, or can't be read, the player's record, charms and items are loaded again. The screen that sent the request only
// tells the player that its result isn't known, or waits for `whenKnown`. A screen that will show later what the server
// has booked already must register that here, by `owe`.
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
  // How many of the coins that have arrived the player hasn't been shown yet.
  static double untold(double coinsArrived);
  // Loads the player's record again once nothing is under way. To be called when the balance may be wrong, such as when
  // the server refuses something for lack of money.
  void askAtRest();
  // The player's record can be compared with what he has been shown only if nothing has happened since it was asked
  // for: on a slow connection it may be older than the result of a bet. So who asks for it passes the number of the
  // present calm, which is 0 while something is under way. If the record doesn't come, 0 is passed, too.
  static int32_t calm();
  static void onRecord(int32_t calmWhenAsked);
  // To be called when a push has told the server's balance.
  static void onPush();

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
  void awaitRest();
  void onRest();
  void bookDifference();
  void doubt();
  void tellWhenKnown(const Known& known);
  void askForAll();
  void onAllKnown(std::vector<Known> rgknown);
  void onSilenceChanged();

  Money m_owed;
  int32_t m_cwait = 0, m_ccalm = 0;
  bool m_fDoubt = false, m_fAnswerMayCome = false;
  std::vector<Known> m_rgknown;
  Timer m_timerRest{this}, m_timerAsk{this};
};

}  // namespace server
