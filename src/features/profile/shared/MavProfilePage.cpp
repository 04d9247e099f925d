#include "features/profile/shared/MavProfilePage.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/player_interface/Kaccess.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace profile {

bool MavProfilePage::checkPrivateProfile(const PlayerFull* player, Krelation krelation) {
  const Kaccess* kaccess = player->kaccessProfile();
  if (Pcache::playerMe()->fCanAccessPrivateProfiles()) return false;
  if (player == Pcache::playerMe() || kaccess == Kaccess::Everybody) return false;
  if (kaccess == Kaccess::None) return true;
  if (kaccess == Kaccess::Friends) return krelation != Krelation::Friend;
  Output::error("MavProfilePage", "Unsupported kaccess: ", kaccess ? kaccess->toString() : "null");
  return false;
}

Ref<Cancellable> MavProfilePage::fetchPlayer(Autocleaner* owner, int32_t userid, const SetPlayer& functionCallback) {
  return Pcache::getPlayerFull(owner, userid, functionCallback, userid != Pcache::useridMe());
}

void MavProfilePage::initBase(PlayerFull* playerShown, Krelation krelation, const SetPlayer& functionSetPlayer,
                              const SetKrelation& functionSetKrelation) {
  Assert::check(!player(), "Can only set the player object one time, from null to the value that we want.");
  player_(playerShown);
  takeKrelation(krelation);
  m_functionSetPlayer = functionSetPlayer;
  m_functionSetKrelation = functionSetKrelation;
}

bool MavProfilePage::fOwn() const {
  return player()->userid() == Pcache::useridMe();
}

Avatarmgr* MavProfilePage::getAvatarmgr() const {
  return avatarmgr && !avatarmgr->fDisposed() ? avatarmgr.get() : nullptr;
}

void MavProfilePage::command_retry() {
  fire(trig_retry);
}

void MavProfilePage::command_clearError() {
  stError_({});
}

void MavProfilePage::gotoPlayer(PlayerFull* player) {
  player ? m_functionSetPlayer(player) : showError(LS("qy.profile.error.no_player"));
}

void MavProfilePage::setKrelation(Krelation krelation) {
  m_functionSetKrelation(krelation);
  takeKrelation(krelation);
}

void MavProfilePage::takeKrelation(Krelation krelation) {
  krelation_(krelation);
  fPrivate_(checkPrivateProfile(player(), krelation));
}

Ref<Cancellable> MavProfilePage::checkLeaveTab(Autocleaner* owner, const Leave& functionCallback) {
  return allowLeaving(owner, functionCallback, false);
}

Ref<Cancellable> MavProfilePage::allowLeaving(Autocleaner* owner, const Leave& functionCallback,
                                              bool fNeedToUpdateServerImages) {
  auto callback = make<CancellableCallback<bool, bool>>(owner, functionCallback);
  callback->doCallbackNextFrame(true, fNeedToUpdateServerImages);
  return callback;
}

}  // namespace profile
