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

// The clock of a walk. It stands still during a frame. While frames are measured it runs, so that code which limits its
// work by time does so.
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
// In a walk of several players, each has a session without a stand-in, and the stand-in has one without a client.
class Session {
 public:
  Session();
  ~Session();
  // Starts the stand-in. With an empty folder it stores nothing.
  void startStandIn(const std::string& stFolder);

  // The connection to the process that controls the clock of several sessions; null for a single one.
  const Line* line = nullptr;
  // Reports that this session has done its part, or what it needs. Then it runs frames together with the others until
  // it gets its next instruction, which it returns. At the end that is "finish", as it is when the client has ended by
  // itself.
  std::string waitForTurn(const std::string& stAnswer);

  static constexpr double kmsFrame = 50;

  // The client's command line. The client starts when a step first needs it.
  std::vector<std::string> rgstArgument;
  int32_t userid = 1001;
  bool fSignIn = false;  // as if the player had signed in on this machine before
  bool fOffers = false;  // unless it is set, the player has already seen today's cash back and offer of a membership
  bool fStarted() const { return bool(m_client); }
  bool fEnded() const;
  client::Client& client();
  glaze::Engine* engine();
  platform::ScriptedInput& input();
  Screen screen() { return Screen(engine()); }

  standin::StandIn* standin() { return m_standin; }
  // The balance that the stand-in has for the player: "coins=500 gems=3". Empty while nobody is signed in.
  std::string stBalance();
  void addFault(const std::string& stFault);

  double msFrame() const { return meter ? 1000. / 60 : kmsFrame; }
  void frame() { frame(msFrame()); }
  // Runs a frame. Before the client has started, only the clock and the stand-in run.
  void frame(double ms);
  void pass(double ms);
  // Prepares the drawing of the screen, and looks for things that no screen may show.
  void look();
  // Waits until all pictures have loaded and nothing moves. The wait is limited, since some screens never stop moving.
  void rest();
  platform::Picture capture();
  // Compares the balances of client and stand-in, when everything has settled.
  void compareBalances();
  // Makes the checks at the end of a walk.
  void finish();

  // Measures frames while it is set. They are then drawn, at 60 per second.
  std::optional<Meter> meter;

  WalkClock clock;
  platform::ScriptedBrowser browser;
  const Ref<Findings> findings = make<Findings>();

 private:
  class Network;

  // Wait for answers and for other threads, and return whether anything has arrived.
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
  int m_crequestHeld = 0;  // requests that a fault holds back
};

}  // namespace walker
