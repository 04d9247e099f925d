#pragma once

#include <string>
#include <vector>

#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/messages/MavSendInboxMessage.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/gameserver/messages/Kserror.h"

namespace profile {

using namespace app;

// The signed-in player's mail: four lists, of which one is current, and the message that is open.
class MavPrivateInbox : public MavProfilePage {
 public:
  // Adds "RE: " to the subject, unless it is there already.
  static std::string subjectOfReply(const std::string& stSubject);

  explicit MavPrivateInbox(Autocleaner* owner);

  const std::vector<Ref<MavInboxLazy>>& rgmavInbox() const { return m_rgmavInbox; }
  PROPERTY(Ref<MavInboxLazy>, mavInboxCurrent)
  PROPERTY(Ref<MavBoxmsg>, mavBoxmsgOpen)
  PROPERTY(Ref<MavSendInboxMessage>, mavSendInboxMessage)

 private:
  void onSetCurrentInbox(MavInboxLazy* mavInbox);
  void onOpenBoxmsg(MavBoxmsg* mavBoxmsg) { mavBoxmsgOpen_(mavBoxmsg); }
  void onCloseBoxmsg(MavBoxmsg* mavBoxmsg);
  void onReplyBoxmsg(MavBoxmsg* mavBoxmsg);
  void endReply();
  void onDeleteFailed(Kserror kserror);

  std::vector<Ref<MavInboxLazy>> m_rgmavInbox;
};

}  // namespace profile
