#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace profile {

using namespace app;

class Boxmsg;
class Kboxmsg;

// Sends a letter, or with the category `Comments` a comment, which the answer returns in a child kTagEmail.
struct SreqSendInboxMessage : SreqInfo<MsgTag::kTagMessageSendInboxMessage, Sretval> {
  SreqSendInboxMessage(int32_t useridTo, std::string_view stSubject, std::string_view stBody, const Kboxmsg* kboxmsg,
                       const Boxmsg* boxmsgRepliedTo = nullptr);
};

// A letter that is being written. Its owner disposes it on either trigger.
class MavSendInboxMessage : public Mav {
 public:
  static constexpr int32_t ccharSubjectMax = 200, ccharBodyMax = 2000;

  MavSendInboxMessage(Autocleaner* owner, int32_t useridTo, std::string nameTo, std::string stSubject = {},
                      Boxmsg* boxmsgRepliedTo = nullptr);

  const int32_t useridTo;
  const std::string nameTo;
  PROPERTY_RW(std::string, stSubject)
  PROPERTY_RW(std::string, stBody)
  PROPERTY(bool, fTalkingToServer)
  PROPERTY(FString, stSendError)
  const Trig trig_inboxMessageSent = trigNext(), trig_cancel = trigNext();

  COMMAND(command_send)
  COMMAND(command_cancel)
  COMMAND(command_closeSendError)
  COMMAND(command_setTestSubjectAndBody)

 private:
  void onAnswer(const Sretval& sretval);
  void fail(const FString& st);

  const Ref<Boxmsg> m_boxmsgRepliedTo;
};

}  // namespace profile
