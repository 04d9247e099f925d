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

// Player 1001, signed in to a stand-in of his own, in the casino and with his record known: all that caches and models
// need, without a screen. Unexpected errors in the log fail the test.
//
//   testing::SignedIn in({"SellItems 1 error:8"});       faults, then settings
//   item->sell(in.owner, sold);
//   in.settle();
class SignedIn {
 public:
  explicit SignedIn(const std::vector<std::string>& rgfault = {}, const std::vector<std::string>& rgsetting = {});
  ~SignedIn();

  // Frames pass until every request is answered, the pushes behind the answers are read, and what waited for the next
  // frame has run.
  void settle();
  void pass(double milliseconds);
  // As a new run of the client against the same servers.
  void restart();

  server::PlayerMe* me() const { return server::Pcache::playerMe(); }
  // As the servers know him.
  standin::Player& player() const { return servers.world.player(1001); }
  // Client and servers count the same coins and gems.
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
