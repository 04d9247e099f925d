#pragma once

#include <cmath>

#include "app/model_view/debugger/MavDebugRoundtrip.h"
#include "server/gameserver/connection/GameServer.h"
#include "services/loading/Qloader.h"

namespace app {

class MavRoundtripQloader : public MavRoundtrip {
 public:
  explicit MavRoundtripQloader(const Qloader* qloader);

  PROPERTY_RW(double, pctComplete, NAN)
  PROPERTY_RW(bool, fSuccess)
  PROPERTY(std::string, url)
};

// Records every file that is loaded while it lives, even when it is switched off.
class MavDebugRoundtripQloader : public MavDebugRoundtrip, public Qloadtrack {
 public:
  explicit MavDebugRoundtripQloader(Autocleaner* autocleanerParent);

 private:
  void onDispose() override;
  void addQloader(Qloader* qloader) override;
  void notifyQloaderProgress(Qloader* qloader, double fraction) override;
  void notifyQloaderComplete(Qloader* qloader, bool fSuccess) override;
  MavRoundtripQloader* mavOf(const Qloader* qloader) const;
};

class MavRoundtripSreq : public MavRoundtrip {
 public:
  explicit MavRoundtripSreq(const Sreq* sreq);

  PROPERTY(std::string, stMsgTag)
};

// Records the requests to the game server while it is switched on. Requests then go out one at a time.
class MavDebugRoundtripSreq : public MavDebugRoundtrip, public Sreqtrack {
 public:
  // Made once in a run, by the start-up, after the game server.
  explicit MavDebugRoundtripSreq(Autocleaner* autocleanerParent);
  static MavDebugRoundtripSreq* instance() { return s_instance; }

 private:
  void onDispose() override;
  void onSwitched();
  void addSreq(Sreq* sreq) override;
  void notifyReceived(Sreq* sreq) override;

  inline static Weak<MavDebugRoundtripSreq> s_instance;
};

}  // namespace app
