/*
 * Looks for a status before reading it, so that an answer without one counts as accepted.
 */
#include "server/server_objects/readChildren.h"

#include "server/gameserver/messages/Tag.h"

namespace server {

bool fRefused(const MessageBody& msgbody) {
  return msgbody.fHasField(Tag::kTagStatus) && !fSuccess(msgbody.getKserror());
}

}  // namespace server
