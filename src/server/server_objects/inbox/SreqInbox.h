#pragma once

#include <optional>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// A page of a list of messages. The newest message has position 0.
struct PageOfMessages {
  int32_t userid = 0;
  std::optional<int32_t> dbvalueKboxmsg = {};  // none: messages of all categories
  int32_t iboxmsgFirst = 0, cboxmsgMax = 0;
  // Messages newer than this one are left out, so that positions don't change while new ones come.
  std::optional<Long> emailidNewest = {};
};

// The answer has kTagTotal, kTagUnread, kTagID (the newest id so far) and a child kTagEmail for each message.
template <MsgTag msgtag>
struct SreqPageOfMessages : SreqInfo<msgtag, Sretval> {
  explicit SreqPageOfMessages(const PageOfMessages& page) {
    Message& msg = this->msg;
    msg.addInteger(Tag::kTagUser, page.userid);
    if (page.dbvalueKboxmsg) msg.addInteger(Tag::kDBMessageClass, *page.dbvalueKboxmsg);
    msg.addInteger(Tag::kTagStart, page.iboxmsgFirst);
    msg.addInteger(Tag::kTagMax, page.cboxmsgMax);
    if (page.emailidNewest) msg.addLong(Tag::kTagID, *page.emailidNewest);
  }
};
using SreqInbox = SreqPageOfMessages<MsgTag::kTagMessageInbox>;
using SreqComments = SreqPageOfMessages<MsgTag::kTagMessageComments>;

}  // namespace server
