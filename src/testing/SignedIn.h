#pragma once

#include <optional>

#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "testing/Calls.h"
#include "testing/EnglishTexts.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Servers.h"

namespace testing {

// Signs player 1001 in to a stand-in, in the casino and with his record loaded. That is all that caches and models
// need; there is no screen. Unexpected errors in the log fail the test.
//
//   testing::SignedIn in({"SellItems 1 error:8"});       faults, then settings
//   item->sell(in.owner, sold);
//   in.settle();
class SignedIn {
 public:
  explicit SignedIn(const std::vector<std::string>& rgfault = {}, const std::vector<std::string>& rgsetting = {});
  ~SignedIn();

  // Runs frames until every request is answered, the pushes that follow the answers are read, and everything that
  // waited for the next frame has run.
  void settle();
  void pass(double milliseconds);
  // Starts a new run of the client with the same servers.
  void restart();

  server::PlayerMe* me() const { return server::Pcache::playerMe(); }
  // The player as the servers know him.
  standin::Player& player() const { return servers.world.player(1001); }
  // Checks that client and servers have the same balances of coins and gems.
  void expectBalancesAgree() const;

  Log log;
  GameContext context;
  EnglishTexts texts;
  ErrorDialogs dialogs;
  Frames frames;
  Servers servers;
  base::Ref<Owner> owner;

 private:
  void start();
  void stop();

  base::Ref<server::GameServer> m_gameserver;
};

}  // namespace testing
