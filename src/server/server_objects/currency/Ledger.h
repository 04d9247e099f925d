#pragma once

#include <vector>

#include "base/Event.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/currency/Money.h"

namespace server {

// Makes good what a lost answer would have told, whoever has asked. Each request that may have booked something
// (`fMayBook`) is followed here by itself. If its answer doesn't come, or can't be read, the server is asked for the
// player's record, charms and things, and the coins that it has brought or cost are booked. The screen that sent it
// only says that it doesn't know, or waits for `whenKnown`.
//
// What it has brought is told by how much the untold coins have grown since a moment at which nothing was under way; it
// is asked at the next such moment. So whoever shows later what the server has booked already says here that it is
// owed.
class Ledger : public Cache<Ledger> {
 public:
  // None while nobody is signed in.
  static Ledger* current();

  // Something is under way that may be booked: a request, a game's stake.
  void beginWait();
  void endWait(bool fLost);
  // The server has booked so much that the player hasn't been shown; negative once he has.
  static void owe(Money money);
  static int32_t gemsOwed();
  // The server has refused for want of money what the client thought that the player had: he has spent it elsewhere.
  void onShortOfMoney();

  // For a request whose sender wants to see what became of it: in place of the function for no answer. It calls back
  // once record, charms and things are those that the server has.
  static Callback<void()> whenKnown(const Callback<void()>& functionKnown);

  // The server's count of the coins has followed its answers.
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
