#pragma once

#include "server/gameserver/messages/MessageBody.h"

namespace server {

// Calls `read` for each child with that tag, and returns the results in order:
//
//   std::vector<Ref<Outfit>> rgoutfit = readChildren(msgbody, Tag::kDBOutfits, &Outfit::fromMessage);
template <class Read>
auto readChildren(const MessageBody& msgbody, Tag tag, Read read) {
  std::vector<decltype(read(msgbody))> rgvalue;
  for (const MessageBody& child : msgbody.getChildren(tag)) rgvalue.push_back(read(child));
  return rgvalue;
}

// Whether the server has refused. For answers that have a status only after an error.
bool fRefused(const MessageBody& msgbody);

}  // namespace server
