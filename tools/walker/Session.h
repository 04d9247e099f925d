#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/clock/Clock.h"
#include "platform/network/OpenUrl.h"
#include "platform/sound/Sound.h"
#include "platform/window/ScriptedInput.h"
#include "tools/walker/Findings.h"
#include "tools/walker/Line.h"
#include "tools/walker/Meter.h"
#include "tools/walker/Screen.h"

namespace client {
class Client;
}
namespace standin {
class Player;
class StandIn;
}  // namespace standin

namespace walker {

// While frames are measured, time also passes within each, so that work which is shared out by the clock is.
class WalkClock : public platform::ManualClock {
 public:
  double seconds() const override;
  void beginFrame(double ms, bool fMeasured);

 private:
  std::optional<std::chrono::steady_clock::time_point> m_begun;
};

// One life of the client, beside a stand-in and on a clock of their own. Between two frames the clock stands still
// until every file has come and every answer is there, so a walk goes the same way on a machine of any speed.
//
// Where several play, each has a session without a stand-in, and the stand-in has one without a client.
class Session {
 public:
  Session();
  ~Session();
  // Without a folder it keeps nothing.
  void startStandIn(const std::string& stFolder);

  // To whoever moves the clock for several sessions.
  const Line* line = nullptr;
  // Says that this one has done its part, or what it asks for, and goes along with the others until it is told
  // something new: "finish" at the end, also when the client has ended by itself.
  std::string waitForTurn(const std::string& stAnswer);

  static constexpr double kmsFrame = 50;

  // The client starts with them when a step first needs it.
  std::vector<std::string> rgstArgument;
  int32_t userid = 1001;
  bool fSignIn = false;  // as if that player had signed in on this machine before
  bool fOffers = false;  // otherwise he has seen today's cash back and offer of a membership
  bool fStarted() const { return bool(m_client); }
  bool fEnded() const;
  client::Client& client();
  glaze::Engine* engine();
  platform::ScriptedInput& input();
  Screen screen() { return Screen(engine()); }

  standin::StandIn* standin() { return m_standin; }
  // What the stand-in has of the player: "coins=500 gems=3", or nothing while nobody is signed in.
  std::string stBalance();
  void addFault(const std::string& stFault);

  double msFrame() const { return meter ? 1000. / 60 : kmsFrame; }
  void frame() { frame(msFrame()); }
  // Before the client has started only the clock moves, and the stand-in.
  void frame(double ms);
  void pass(double ms);
  // Runs the draw hooks, and looks for what no screen may show.
  void look();
  // Until all pictures are there and nothing moves, but not for long: some screens never rest.
  void rest();
  platform::Picture capture();
  // Between client and stand-in, once all has settled.
  void compareBalances();
  // What must hold at the end.
  void finish();

  // While there is one, frames are drawn, sixty a second.
  std::optional<Meter> meter;

  WalkClock clock;
  platform::ScriptedBrowser browser;
  const Ref<Findings> findings = make<Findings>();

 private:
  class Network;

  // These two give whether anything came.
  bool settle();
  bool waitForOtherThreads();
  void makeFrame(double ms);
  std::string stBalanceOf(int32_t userid);
  std::string stUnsettled();

  platform::ManualSound m_sound;
  std::unique_ptr<Network> m_network;
  Ref<standin::StandIn> m_standin;
  Ref<client::Client> m_client;
  std::optional<platform::ScriptedInput> m_input;
  double m_secondsLooked = 0;
  bool m_fFaults = false;
  int m_crequestHeld = 0;  // by a fault
};

}  // namespace walker
