#pragma once

#include <optional>

#include "core/data_structures/Long.h"
#include "server/server_objects/Cache.h"

namespace server {

class MessageBody;
class PlayerMe;
struct Sretval;

// Watches the two coin balances, the client's and the server's, which differ for a while during each game. If they
// differ for two minutes, this reports it to the server, with all changes since they were equal, and has the `Ledger`
// set them right. When they are equal again, that is reported, too.
class HelperCoinSyncDebugger : public Cache<HelperCoinSyncDebugger> {
 public:
  // Only the start-up calls this, once the player and the server's time are known.
  static void init();
  // To be called just before the client's balance changes. Ignored before `init`.
  void notifyChange(std::string_view stDescription, double coinBalanceStart, double dcoin);

 private:
  struct Balances {
    Date date;
    double coinClient, coinServer;
    void addTo(MessageBody msgbody) const;
  };

  Balances balances() const;
  void checkCoinBalances();
  void onTimeout(const Balances& start);
  void onReported(const Sretval& sretval);
  void onDispose() override;
  void stopWaiting();

  Ref<PlayerMe> m_playerMe;
  Ref<Cancellable> m_cancellableSyncTimeout;  // until the first report is answered
  std::optional<Long> m_idOutOfSync;          // the id of the report that is still open
  std::string m_stDescription;
};

}  // namespace server
