/*
 * Connects the round-trip records to the file loader and the game server. Both trackers register
 * themselves as the listener there, make a record when a wait begins, and look it up by its object
 * when the answer comes. The file tracker is registered from construction to disposal, the request
 * tracker while its property is on.
 */
#include "app/model_view/debugger/Trackers.h"

#include "app/model_view/debugger/HelperViewDebugger.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/ProtocolTypes.h"
#include "services/loading/Secrets.h"

namespace app {

MavRoundtripQloader::MavRoundtripQloader(const Qloader* qloader) {
  url_(withoutSecrets(qloader->url()));
}

MavDebugRoundtripQloader::MavDebugRoundtripQloader(Autocleaner* autocleanerParent)
    : MavDebugRoundtrip(autocleanerParent) {
  Qloader::setQloadtrack(this);
}

void MavDebugRoundtripQloader::onDispose() {
  Qloader::setQloadtrack(nullptr);
  MavDebugRoundtrip::onDispose();
}

void MavDebugRoundtripQloader::addQloader(Qloader* qloader) {
  // The same loader may be added again once its wait has ended, because findOpen passes over
  // answered records.
  Assert::check(!findOpen(qloader), "Why is this Qloader being added twice?");
  addMav(qloader, make<MavRoundtripQloader>(qloader).get());
}

void MavDebugRoundtripQloader::notifyQloaderProgress(Qloader* qloader, double fraction) {
  MavRoundtripQloader* mav = mavOf(qloader);
  if (mav && !HelperViewDebugger::fShowingMav()) mav->pctComplete(fraction);
}

void MavDebugRoundtripQloader::notifyQloaderComplete(Qloader* qloader, bool fSuccess) {
  MavRoundtripQloader* mav = mavOf(qloader);
  if (!mav) return;
  // Set before notifyReceived, so that the result is already there when the record reports its
  // answer.
  mav->fSuccess(fSuccess);
  mav->notifyReceived();
}

MavRoundtripQloader* MavDebugRoundtripQloader::mavOf(const Qloader* qloader) const {
  MavRoundtrip* mav = findOpen(qloader);
  Assert::check(mav, "Cannot find Mav for qloader");
  // The cast holds because addQloader puts nothing but MavRoundtripQloader records into this
  // tracker.
  return static_cast<MavRoundtripQloader*>(mav);
}

MavRoundtripSreq::MavRoundtripSreq(const Sreq* sreq) {
  stMsgTag_(std::string(toDebugString(sreq->msgtag())));
}

MavDebugRoundtripSreq::MavDebugRoundtripSreq(Autocleaner* autocleanerParent) : MavDebugRoundtrip(autocleanerParent) {
  s_instance = this;
  // Registration with the game server follows the property, so the commands need only change its
  // value.
  subscribe(this, prop_fEnableRoundtripTracking, {this, &MavDebugRoundtripSreq::onSwitched});
}

void MavDebugRoundtripSreq::onDispose() {
  // Switching off leads to onSwitched, which takes this tracker off the game server before the
  // base class is disposed of.
  command_disableTracking();
  MavDebugRoundtrip::onDispose();
}

void MavDebugRoundtripSreq::onSwitched() {
  GameServer::instance().setSreqtrack(fEnableRoundtripTracking() ? this : nullptr);
}

void MavDebugRoundtripSreq::addSreq(Sreq* sreq) {
  addMav(sreq, make<MavRoundtripSreq>(sreq).get());
}

// A request that went out before the tracking began has no record.
void MavDebugRoundtripSreq::notifyReceived(Sreq* sreq) {
  if (MavRoundtrip* mav = findOpen(sreq)) mav->notifyReceived();
}

}  // namespace app
