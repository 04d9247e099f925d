/*
 * Keeps the hearts of a profile page in step with the server. A load asks for the signed-in
 * player's hearts first and then for those of the page's player; on his own page one request
 * serves both. Giving and returning a heart ask the server first and change the vector once it
 * agrees, while an unanswered request leads to a reload, since its effect is unknown. On the own
 * page, pushes update the existing vector in place.
 */
#include "features/profile/about/mavs/MavCrushes.h"

#include <algorithm>
#include <string>

#include "core/debugging/Output.h"
#include "features/profile/shared/Answers.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace profile {

MavCrush::MavCrush(MavCrushes* mavCrushes, Player* playerFrom, Player* playerTo)
    : Mav(mavCrushes), playerFrom(playerFrom), playerTo(playerTo), m_mavCrushes(mavCrushes) {}

void MavCrush::command_remove() {
  if (!fDisposed()) m_mavCrushes->notifyRemoveCrushOnMe(this);
}

MavSendCrush::MavSendCrush(MavCrushes* mavCrushes, const Callback<void()>& functionClose)
    : Mav(mavCrushes), m_mavCrushes(mavCrushes), m_functionClose(functionClose) {}

FString MavSendCrush::stQuestion() const {
  const std::string& nameTo = m_mavCrushes->playerProfileViewing()->name();
  const Player* playerHolder = m_mavCrushes->playerCrushSentFromMe();
  return playerHolder ? LS("qy.profile.hearts.move", nameTo, playerHolder->name())
                      : LS("qy.profile.hearts.give", nameTo);
}

void MavSendCrush::command_confirm() {
  HelperCrushes::changeCrush(this, Pcache::playerMe(), m_mavCrushes->playerProfileViewing(), true,
                             {this, &MavSendCrush::onAnswer});
}

void MavSendCrush::onAnswer(Kserror kserror) {
  fSuccess(kserror) ? m_mavCrushes->notifyCrushSent() : m_mavCrushes->page->showError(stWhyNot(kserror));
  // The request may have succeeded although its answer got lost.
  if (kserror == Kserror::BadConnection) m_mavCrushes->command_load();
  // Runs for success and failure alike. The question would otherwise stay in `mavSendCrush`, and
  // `command_sendCrush()` would refuse to ask another.
  m_functionClose();
}

void MavSendCrush::command_cancel() {
  m_functionClose();
}

MavCrushes::MavCrushes(MavProfilePage* page) : Mav(page), page(page) {
  if (page->fOwn()) subscribeServerpush<ServerpushNewMail>({this, &MavCrushes::onNewMail});
  command_load();
}

Player* MavCrushes::playerProfileViewing() const {
  return page->player();
}

void MavCrushes::command_load() {
  fLoadFailed_(false);
  HelperCrushes::getCrushes(this, Pcache::playerMe(), {this, &MavCrushes::onMine});
}

void MavCrushes::onMine(const HelperCrushes::Hearts& hearts) {
  m_heartsMine = hearts;
  // On the own page both players are the same, so the answer goes on without a second request. A
  // failed one goes on too, as `onHis()` is where the failure is reported.
  if (!hearts.fLoaded || page->fOwn()) return onHis(hearts);
  HelperCrushes::getCrushes(this, playerProfileViewing(), {this, &MavCrushes::onHis});
}

void MavCrushes::onHis(const HelperCrushes::Hearts& hearts) {
  // Hearts set by an earlier load stay as they are.
  if (!hearts.fLoaded) return fLoadFailed_(true);
  auto rgmav = make<MvectorOf<MavCrush>>(true);
  rgmav->fDisposeElementsOnRemoval = true;
  for (Player* player : hearts.rgplayerGiver) rgmav->push(make<MavCrush>(this, player, playerProfileViewing()));

  // Listeners are told after the three values are set, so that none sees a new holder beside the
  // old vector.
  pausePropertyDispatch();
  playerCrushSentFromMe_(m_heartsMine.playerHolder);
  mavCrushSent_(make<MavCrush>(this, playerProfileViewing(), hearts.playerHolder));
  rgmavCrushReceived_(rgmav);
  resumePropertyDispatch();
}

// The server sends this push for a new notice, which comes with a heart, and also when a heart is taken back.
void MavCrushes::onNewMail() {
  HelperCrushes::getCrushes(this, playerProfileViewing(), {this, &MavCrushes::onMineNow});
}

// Changes the vector by the difference instead of replacing it, so a heart that stays keeps its
// `MavCrush`. With givers 1 and 2 shown, and 2 and 3 loaded, 1 is removed and 3 added.
void MavCrushes::onMineNow(const HelperCrushes::Hearts& hearts) {
  // There is no vector to update until a first load has succeeded, and a failed request leaves the
  // hearts as shown.
  if (!hearts.fLoaded || !rgmavCrushReceived()) return;
  // The loop walks a copy, because `remove()` changes the vector itself.
  for (MavCrush* mavCrush : rgmavCrushReceived()->vectorClone()) {
    if (!std::ranges::count(hearts.rgplayerGiver, mavCrush->playerFrom)) rgmavCrushReceived()->remove(mavCrush);
  }
  for (Player* player : hearts.rgplayerGiver) {
    if (!findFrom(player)) rgmavCrushReceived()->push(make<MavCrush>(this, player, playerProfileViewing()));
  }
  // An unchanged holder ends it here, so that `mavCrushSent` isn't replaced for nothing.
  if (hearts.playerHolder == mavCrushSent()->playerTo) return;
  playerCrushSentFromMe_(hearts.playerHolder);
  mavCrushSent_(make<MavCrush>(this, playerProfileViewing(), hearts.playerHolder));
}

MavCrush* MavCrushes::findFrom(const Player* player) const {
  for (MavCrush* mavCrush : *rgmavCrushReceived()) {
    if (mavCrush->playerFrom == player) return mavCrush;
  }
  return nullptr;
}

// Asks whether to give the heart. There can be one question at a time.
void MavCrushes::command_sendCrush() {
  if (mavSendCrush()) return Output::warn(this, "Can only send one crush at a time.");
  mavSendCrush_(make<MavSendCrush>(this, closing(prop_mavSendCrush, m_mavSendCrush)));
}

void MavCrushes::notifyCrushSent() {
  rgmavCrushReceived()->push(make<MavCrush>(this, Pcache::playerMe(), playerProfileViewing()));
  playerCrushSentFromMe_(playerProfileViewing());
}

void MavCrushes::command_removeMyCrush() {
  HelperCrushes::changeCrush(this, Pcache::playerMe(), playerProfileViewing(), false,
                             {this, &MavCrushes::onMyCrushRemoved});
}

void MavCrushes::onMyCrushRemoved(Kserror kserror) {
  if (kserror == Kserror::BadConnection) {
    stRemoveCrushResult_(stWhyNot(kserror));
    return command_load();
  }
  if (!fSuccess(kserror)) return stRemoveCrushResult_(LS("qy.profile.hearts.error.remove", getCode(kserror)));
  // A reload may already have dropped this heart from the vector. Then there is nothing to remove,
  // but the result is still reported.
  if (MavCrush* mavCrush = findFrom(Pcache::playerMe())) rgmavCrushReceived()->remove(mavCrush);
  playerCrushSentFromMe_(nullptr);
  stRemoveCrushResult_(LS("qy.profile.hearts.freed"));
}

void MavCrushes::notifyRemoveCrushOnMe(MavCrush* mavCrush) {
  HelperCrushes::changeCrush(this, mavCrush->playerFrom, mavCrush->playerTo, false,
                             {this, &MavCrushes::onCrushOnMeRemoved, mavCrush});
}

void MavCrushes::onCrushOnMeRemoved(MavCrush* mavCrush, Kserror kserror) {
  if (!fSuccess(kserror)) {
    page->showError(stWhyNot(kserror));
    if (kserror == Kserror::BadConnection) command_load();
    return;
  }
  rgmavCrushReceived()->remove(mavCrush);
  // Once the last heart is gone, the page returns to the subset, so hearts that arrive later don't
  // find it showing all.
  if (rgmavCrushReceived()->length() == 0) command_showSubset();
}

void MavCrushes::command_clearRemoveCrushResult() {
  stRemoveCrushResult_({});
}

void MavCrushes::command_showAll() {
  fShowAll_(true);
}

void MavCrushes::command_showSubset() {
  fShowAll_(false);
}

}  // namespace profile
