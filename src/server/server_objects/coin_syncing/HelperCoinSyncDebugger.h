#pragma once

#include <optional>

#include "core/data_structures/Long.h"
#include "server/server_objects/Cache.h"

namespace server {

class MessageBody;
class PlayerMe;
struct Sretval;

// The client's count of coins runs ahead of the server's, or behind it, while a game is shown. When the two stay apart
// for two minutes this tells the server, with every change that led there, and tells it again when they meet.
class HelperCoinSyncDebugger : public Cache<HelperCoinSyncDebugger> {
 public:
  // For the start-up, once the player and the server's time are known.
  static void init();
  // Just before the client's balance changes. Nothing comes of it before `init`.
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
  Ref<Cancellable> m_cancellableSyncTimeout;  // until the report is answered
  std::optional<Long> m_idOutOfSync;          // of the report that is open
  std::string m_stDescription;
};

}  // namespace server
