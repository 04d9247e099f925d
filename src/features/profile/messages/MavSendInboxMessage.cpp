/*
 * Holds a letter while it is written and sends it. command_send leads to onAnswer, or straight to
 * fail if no answer comes, and both end the talking state. Success fires a trigger for the owner,
 * while a failure sets an error text and keeps the letter, so that command_send can be called
 * again.
 */
#include "features/profile/messages/MavSendInboxMessage.h"

#include "core/debugging/Output.h"
#include "features/profile/messages/Boxmsg.h"
#include "features/profile/shared/Answers.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"

namespace profile {

SreqSendInboxMessage::SreqSendInboxMessage(int32_t useridTo, std::string_view stSubject, std::string_view stBody,
                                           const Kboxmsg* kboxmsg, const Boxmsg* boxmsgRepliedTo) {
  msg.addInteger(Tag::kTagFriend, useridTo);
  msg.addString(Tag::kDBSubject, stSubject);
  msg.addString(Tag::kDBMessage, stBody);
  msg.addInteger(Tag::kDBMessageClass, kboxmsg->dbvalue());
  // The id is sent only with a reply; for a new letter the field is left out.
  if (boxmsgRepliedTo) msg.addLong(Tag::kDBEmailID, boxmsgRepliedTo->emailid);
}

MavSendInboxMessage::MavSendInboxMessage(Autocleaner* owner, int32_t useridTo, std::string nameTo,
                                         std::string stSubject, Boxmsg* boxmsgRepliedTo)
    : Mav(owner),
      useridTo(useridTo),
      nameTo(std::move(nameTo)),
      m_stSubject(firstCodeUnits(stSubject, ccharSubjectMax)),
      m_boxmsgRepliedTo(boxmsgRepliedTo) {}

void MavSendInboxMessage::command_send() {
  // Callers must wait until fTalkingToServer is false, or the same letter could go out twice.
  Assert::check(!fTalkingToServer(), "We are already sending this message, should wait for reply before trying again.");
  fTalkingToServer_(true);
  SreqSendInboxMessage(useridTo, stSubject(), stBody(), Kboxmsg::General, m_boxmsgRepliedTo)
      .send(this, {this, &MavSendInboxMessage::onAnswer},
            {this, &MavSendInboxMessage::fail, stWhyNot(Kserror::BadConnection)});
}

void MavSendInboxMessage::onAnswer(const Sretval& sretval) {
  switch (Kserror kserror = sretval.msgbody.getKserror()) {
    case Kserror::Success:
      // The state is reset before the trigger fires, so listeners find the request finished.
      fTalkingToServer_(false);
      // The original message is told only once the server has accepted the reply.
      if (m_boxmsgRepliedTo) m_boxmsgRepliedTo->notifyReplied();
      return fire(trig_inboxMessageSent);
    case Kserror::BadWords:
      return fail(LS("qy.profile.inbox.send.bad_words"));
    case Kserror::Blocked:
      return fail(LS("qy.profile.inbox.send.blocked"));
    case Kserror::TooFew:
      return fail(LS("qy.profile.inbox.send.blank"));
    default:
      return fail(LS("qy.profile.inbox.send.unexpected", getCode(kserror)));
  }
}

// Leaves subject and body alone. The talking state ends before the error is set, so whoever reacts
// to the error can already send again.
void MavSendInboxMessage::fail(const FString& st) {
  fTalkingToServer_(false);
  stSendError_(st);
}

void MavSendInboxMessage::command_cancel() {
  fire(trig_cancel);
}

void MavSendInboxMessage::command_closeSendError() {
  stSendError_({});
}

void MavSendInboxMessage::command_setTestSubjectAndBody() {
  stSubject("Test inbox message");
  stBody("Hello there!");
}

}  // namespace profile
