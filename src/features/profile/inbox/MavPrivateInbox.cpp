/*
 * Keeps the mail page's state: which list is current, which message is open and which reply is
 * being written. The lists and messages report back through callbacks, and the views follow the
 * three properties. Choosing another list closes the open message, and at most one reply exists at
 * a time.
 */
#include "features/profile/inbox/MavPrivateInbox.h"

#include "core/debugging/Output.h"
#include "features/profile/messages/Boxmsg.h"
#include "features/profile/shared/Answers.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace profile {

// The test minds case: "RE: Hi" is kept, but "Re: Hi" becomes "RE: Re: Hi".
std::string MavPrivateInbox::subjectOfReply(const std::string& stSubject) {
  return stSubject.starts_with("RE: ") ? stSubject : "RE: " + stSubject;
}

MavPrivateInbox::MavPrivateInbox(Autocleaner* owner) : MavProfilePage(owner) {
  FunctionsBoxmsg functions{{this, &MavPrivateInbox::onOpenBoxmsg},
                            {this, &MavPrivateInbox::onCloseBoxmsg},
                            {this, &MavPrivateInbox::onReplyBoxmsg}};
  Callback<void(MavInboxLazy*)> functionSetCurrent{this, &MavPrivateInbox::onSetCurrentInbox};
  for (const Kboxmsg* kboxmsg : {&Kboxmsg::All, &Kboxmsg::General, &Kboxmsg::Notification, &Kboxmsg::FriendRequest}) {
    auto mavInbox = make<MavInboxLazy>(this, Pcache::useridMe(), kboxmsg, functionSetCurrent, functions);
    subscribe(mavInbox, mavInbox->prop_fLoadFailed, {this, &MavPrivateInbox::setLoadFailed});
    m_rgmavInbox.push_back(mavInbox);
  }
  // All comes first in the loop above, so the front list is the one with every type. Its loading
  // decides when the page is initialized, and its errors on deletion are shown.
  MavInboxLazy* mavAll = m_rgmavInbox.front();
  mavAll->functionDeleteFailed = {this, &MavPrivateInbox::onDeleteFailed};
  mavAll->command_setCurrent();
  subscribe(mavAll, mavAll->prop_fInitialized, {this, &MavPrivateInbox::setInitialized});
}

void MavPrivateInbox::onSetCurrentInbox(MavInboxLazy* mavInbox) {
  // Closed before the switch, so that no message from the previous list stays open over the new
  // one.
  mavBoxmsgOpen_(nullptr);
  mavInboxCurrent_(mavInbox);
}

void MavPrivateInbox::onCloseBoxmsg(MavBoxmsg* mavBoxmsg) {
  // A message that is no longer the open one must not close its successor.
  if (mavBoxmsg == mavBoxmsgOpen()) mavBoxmsgOpen_(nullptr);
}

void MavPrivateInbox::onReplyBoxmsg(MavBoxmsg* mavBoxmsg) {
  Assert::check(!mavSendInboxMessage(), "Why are we replying to a message when a currently reply is in progress?");
  endReply();
  Boxmsg* boxmsg = mavBoxmsg->boxmsg;
  auto mav =
      make<MavSendInboxMessage>(this, boxmsg->useridFrom, boxmsg->name, subjectOfReply(boxmsg->stSubject), boxmsg);
  // Sending and cancelling end the reply in the same way, which clears the property and allows the
  // next reply.
  for (Trig trig : {mav->trig_inboxMessageSent, mav->trig_cancel}) {
    subscribeTrig(mav, trig, {this, &MavPrivateInbox::endReply});
  }
  mavSendInboxMessage_(mav);
}

void MavPrivateInbox::endReply() {
  replaceMav(prop_mavSendInboxMessage, m_mavSendInboxMessage, nullptr);
}

void MavPrivateInbox::onDeleteFailed(Kserror kserror) {
  showError(stWhyNot(kserror));
}

}  // namespace profile
