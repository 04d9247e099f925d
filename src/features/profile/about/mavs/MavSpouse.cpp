/*
 * Shows whom a player is married to and who has proposed to him, and carries out proposals,
 * answers and divorces. One list of `Marriage` entries feeds it all: `updateMarriage` derives the
 * models and flags from it after a load, a change of the list or an answer. Requests run between
 * `beginRequest` and `endRequest`, which refreshes the list and turns an error into text. A
 * proposal takes two steps: the signed-in player's own list is checked first, and only then is the
 * ring offered, whose purchase sends the proposal.
 */
#include "features/profile/about/mavs/MavSpouse.h"

#include <algorithm>
#include <vector>

#include "app/room_interface/Outcome.h"
#include "app/room_interface/Round.h"
#include "features/profile/shared/Answers.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "server/server_objects/marriage/CacheMarriage.h"
#include "server/server_objects/marriage/SreqMarriage.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

namespace mavSpouse_cpp {

// Translates the server's answer for the `Round` that takes the bet: success is a win, and any
// error is a refusal.
struct SretvalPropose : SretvalMarriage {
  Outcome outcome() const { return fSuccess(kserror) ? Outcome::won({}) : Outcome::refused(); }
};

// Borrows the message that `SreqMarriage` builds, but pairs it with an answer type that has an
// `outcome`.
struct SreqPropose : SreqInfo<MsgTag::kTagMessageMarriage, SretvalPropose> {
  explicit SreqPropose(const Player* player) {
    msg = SreqMarriage(Pcache::playerMe(), KactionMarriage::Propose, nullptr, Marriage::coinRing, player->userid()).msg;
  }
};

// Whether a player's list has such a proposal from or to the other.
bool fProposed(MvectorMarriage_RO* rgmarriage, const Kmarriage& kmarriage, int32_t useridOther) {
  for (Marriage* marriage : *rgmarriage) {
    if (marriage->kmarriage() == kmarriage && marriage->userid == useridOther) return true;
  }
  return false;
}

}  // namespace mavSpouse_cpp

MavMarriage::MavMarriage(MavSpouse* mavSpouse, Marriage* marriage)
    : Mav(mavSpouse), marriage(marriage), m_mavSpouse(mavSpouse) {}

// A view may still hold this model after it has been replaced, so a disposed one does nothing. The
// request belongs to `m_mavSpouse`, because this model may be gone by the time the answer comes.
void MavMarriage::command_divorce() {
  if (fDisposed() || m_mavSpouse->fTalkingToServer()) return;
  marriage->divorce(m_mavSpouse, m_mavSpouse->beginRequest());
}

MavProposal::MavProposal(MavSpouse* mavSpouse, Marriage* marriage)
    : Mav(mavSpouse), marriage(marriage), m_mavSpouse(mavSpouse) {}

void MavProposal::command_accept() {
  if (fDisposed() || m_mavSpouse->fTalkingToServer()) return;
  marriage->sendAcceptance(m_mavSpouse, m_mavSpouse->beginRequest());
}

void MavProposal::command_reject() {
  if (fDisposed() || m_mavSpouse->fTalkingToServer()) return;
  m_mavSpouse->beginRequest();
  marriage->rejectProposal(m_mavSpouse, {this, &MavProposal::onRejected});
}

// The callback brings no error code, so the entry itself is asked: if it isn't marked as rejected,
// the request counts as failed.
void MavProposal::onRejected() {
  m_mavSpouse->endRequest(marriage->kmarriage() == Kmarriage::ProposalRejected ? Kserror::Success
                                                                               : Kserror::BadConnection);
}

MavSpouse::MavSpouse(MavProfilePage* page) : Mav(page), page(page), m_round(make<Round>(this, "Marriage")) {
  // A proposal model that leaves the list is disposed, which turns its accept and reject commands
  // off.
  m_rgmavProposal->fDisposeElementsOnRemoval = true;
  // Proposals and the answers to them come with a notice, which causes this push.
  subscribeServerpush<ServerpushNewMail>({this, &MavSpouse::command_load});
  command_load();
}

void MavSpouse::command_load() {
  fLoadFailed_(false);
  CacheMarriage::instance()->requestMarriage(this, page->player(), true, {this, &MavSpouse::onList});
}

// The list is read again after every answer, since entries change without leaving the list.
void MavSpouse::onList(MvectorMarriage_RO* rgmarriage) {
  // After a failure the entries that were loaded earlier stay on show.
  if (!fListLoaded(rgmarriage)) return fLoadFailed_(true);
  // Subscribes only for the first list, as a second subscription would run `updateMarriage` twice
  // for one change.
  if (!m_rgmarriage) subscribeVector(m_rgmarriage = rgmarriage, {this, &MavSpouse::updateMarriage});
  updateMarriage();
  fReceivedMarriage_(true);
}

// Property changes are held back until all parts agree, so that an observer doesn't see a new
// marriage next to the old proposals. The marriage model is replaced only when the entry is a
// different one; a plain reload keeps it.
void MavSpouse::updateMarriage() {
  pausePropertyDispatch();
  Marriage* marriage = Marriage::findMarried(m_rgmarriage);
  if (marriage != (mavMarriage() ? mavMarriage()->marriage.get() : nullptr)) {
    replaceMav(prop_mavMarriage, m_mavMarriage, marriage ? make<MavMarriage>(this, marriage) : nullptr);
  }
  // The list is the shown player's, so a proposal he has sent to the signed-in player is one "to
  // me".
  fProposalToMe_(mavSpouse_cpp::fProposed(m_rgmarriage, Kmarriage::ProposalSent, Pcache::useridMe()));
  updateProposals();
  if (marriage || m_rgmavProposal->length() == 0) command_hideProposals();
  resumePropertyDispatch();
}

// Keeps the model of each entry that is still waiting for an answer and makes models only for new
// ones. If A and B are waiting and A is rejected, B keeps its model and A's is dropped.
void MavSpouse::updateProposals() {
  std::vector<Ref<MavProposal>> rgmavOld = m_rgmavProposal->vectorClone(), rgmav;
  for (Marriage* marriage : *m_rgmarriage) {
    if (marriage->kmarriage() != Kmarriage::ProposalReceived) continue;
    auto old = std::ranges::find_if(rgmavOld, [&](MavProposal* mav) { return mav->marriage == marriage; });
    rgmav.push_back(old == rgmavOld.end() ? make<MavProposal>(this, marriage) : *old);
  }
  m_rgmavProposal->replaceAll(rgmav, true);
}

// Seen from the shown player's list, a proposal from the signed-in player is one that was
// received.
bool MavSpouse::fProposalFromMe() const {
  return mavSpouse_cpp::fProposed(m_rgmarriage, Kmarriage::ProposalReceived, Pcache::useridMe());
}

void MavSpouse::command_viewProposals() {
  page->fOwn() ? fShowProposals_(true) : page->gotoUser(Pcache::useridMe());
}

void MavSpouse::command_hideProposals() {
  fShowProposals_(false);
}

// Guests are turned down at once. For others the signed-in player's own list is fetched, since it
// tells whether he is married or has been asked by this player already. The flag stops a second
// press until `onMyList` has run.
void MavSpouse::command_sendProposal() {
  if (fVerifyingSendProposal()) return;
  if (page->player()->fGuest())
    return stSendProposalError_(LS("qy.profile.spouse.error.guest", page->player()->name()));
  fVerifyingSendProposal_(true);
  CacheMarriage::instance()->requestMarriage(this, Pcache::playerMe(), true, {this, &MavSpouse::onMyList});
}

void MavSpouse::onMyList(MvectorMarriage_RO* rgmarriage) {
  if (Marriage::findMarried(rgmarriage)) {
    stSendProposalError_(LS("qy.profile.spouse.error.married"));
  } else if (mavSpouse_cpp::fProposed(rgmarriage, Kmarriage::ProposalReceived, page->player()->userid())) {
    stSendProposalError_(LS("qy.profile.spouse.error.was_asked", page->player()->name()));
  }
  // The ring is offered only while there is no error text. One that hasn't been cleared since an
  // earlier try holds it back too.
  fShowRing_(!stSendProposalError());
  fVerifyingSendProposal_(false);
}

void MavSpouse::command_clearSendProposalError() {
  stSendProposalError_({});
}

void MavSpouse::command_buyRing() {
  if (!fShowRing()) return;
  // Hidden first, so that a second press finds no ring to buy and can't send the proposal twice.
  command_hideRing();
  // Too few coins end the matter before a bet is placed; `endRequest` is used here just to show
  // the reason.
  if (Pcache::playerMe()->coinBalance() < Marriage::coinRing) return endRequest(Kserror::InsufficientMoney);
  auto onAnswer = [](MavSpouse* mav, const mavSpouse_cpp::SretvalPropose& sretval) {
    mav->endRequest(sretval.kserror);
  };
  beginRequest();
  // The price and the proposal travel together. The last callback has no answer to read, so it is
  // bound to a fixed `BadConnection`.
  m_round->bet({.coins = Marriage::coinRing}, mavSpouse_cpp::SreqPropose(page->player()), {this, onAnswer},
               {this, &MavSpouse::endRequest, Kserror::BadConnection});
}

void MavSpouse::command_hideRing() {
  fShowRing_(false);
}

// Sets the flag that blocks divorce, acceptance and rejection. Each call needs an `endRequest` to
// follow, or those commands stay blocked.
Callback<void(Kserror)> MavSpouse::beginRequest() {
  fTalkingToServer_(true);
  return {this, &MavSpouse::endRequest};
}

void MavSpouse::endRequest(Kserror kserror) {
  fTalkingToServer_(false);
  // An entry can change its status without a change of the list, so no subscription would report
  // it. The models are brought up to date at once, and then the list is loaded again.
  updateMarriage();
  command_load();
  // These two errors have a text of their own for proposals; others get the general one. Success
  // leaves the error text as it is.
  if (kserror == Kserror::AlreadyTaken) return stSendProposalError_(LS("qy.profile.spouse.error.taken"));
  if (kserror == Kserror::AlreadyHas) return stSendProposalError_(LS("qy.profile.spouse.error.pending"));
  if (!fSuccess(kserror)) stSendProposalError_(stWhyNot(kserror));
}

}  // namespace profile
