#include "testing/SignedIn.h"

#include <algorithm>

#include "core/helpers/HelperEnterFrame.h"
#include "server/gameserver/server_requests/SreqSystem.h"
#include "testing/WaitUntil.h"

namespace testing {

using namespace server;

SignedIn::SignedIn(const std::vector<std::string>& rgfault, const std::vector<std::string>& rgsetting)
    : servers(rgfault) {
  // Settings are applied before start(), so that signing in already meets them.
  for (const std::string& stSetting : rgsetting) servers.world.set(stSetting);
  Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
  HelperDeveloper::overrideServers(text("web=", servers.standin->portWeb(), " game=", servers.standin->portGame()));
  WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  URLs::initLoginCredentials(1001, "s1001");
  URLs::updateGameServer("localhost", servers.standin->portGame());
  HelperEnterFrame::init();
  Systeminfo::init();
  Systeminfo::instance()->setDateFromServer(servers.world.date());
  start();
}

SignedIn::~SignedIn() {
  stop();
}

void SignedIn::start() {
  owner = make<Owner>();
  m_gameserver = make<GameServer>();
  int cstep = 0;
  Calls done([&] { ++cstep; });
  // The count must match exactly. Each check runs a frame, and waitUntil checks once more after
  // success, so a further frame follows.
  auto until = [&](int cstepDone) { EXPECT_TRUE(waitUntil([&] { return frames.next(1), cstep == cstepDone; })); };
  Hotelfloor::init(done);
  m_gameserver->connectInfo(done);
  // Pcache and the Town connection start only when Hotelfloor and the Info connection have both
  // called done.
  until(2);
  Pcache::init(done);
  m_gameserver->connectTown({.urlPlace = "casino"}, done);
  until(4);
}

void SignedIn::stop() {
  owner->dispose();
  m_gameserver->dispose();
  Caches::reset();
  m_gameserver = nullptr;
  frames.next(1);
}

void SignedIn::restart() {
  stop();
  waitUntil([&] { return frames.next(1), !servers.standin->fHasClients(); });
  start();
}

// Each round sends one more request. Its answer comes after everything that the servers had already sent.
void SignedIn::settle() {
  for (int round = 0; round < 4; ++round) {
    frames.next(1);
    SreqGetSystemInfo().send();
    EXPECT_TRUE(waitUntil([&] { return frames.next(1), !m_gameserver->fPendingIncomingServerReply(); }));
  }
}

void SignedIn::pass(double milliseconds) {
  // Long times are cut into steps: 250 ms become 100, 100 and 50, and finished background work is
  // handed over after each.
  for (; milliseconds > 0; milliseconds -= 100) {
    frames.pass(std::min(milliseconds, 100.));
    platform::handOverFinished(0);
  }
}

void SignedIn::expectBalancesAgree() const {
  EXPECT_EQ(me()->coinBalance(), player().coins());
  EXPECT_EQ(me()->coinBalanceServer(), player().coins());
  EXPECT_EQ(me()->gemBalance(), player().gems());
}

}  // namespace testing
