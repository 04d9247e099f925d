#pragma once

#include "server/gameserver/messages/MessageBody.h"

namespace server {

// What `read` makes of each child with that tag, in order:
//
//   std::vector<Ref<Outfit>> rgoutfit = readChildren(msgbody, Tag::kDBOutfits, &Outfit::fromMessage);
template <class Read>
auto readChildren(const MessageBody& msgbody, Tag tag, Read read) {
  std::vector<decltype(read(msgbody))> rgvalue;
  for (const MessageBody& child : msgbody.getChildren(tag)) rgvalue.push_back(read(child));
  return rgvalue;
}

// For answers that carry a status only when something has gone wrong.
bool fRefused(const MessageBody& msgbody);

}  // namespace server
