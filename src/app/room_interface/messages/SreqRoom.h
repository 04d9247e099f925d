#pragma once

#include <vector>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace app {

// Who sits on which seat of the room.
struct SretvalGetSlots : Sretval {
  explicit SretvalGetSlots(const Sretval& sretval) : Sretval(sretval) {
    for (const MessageBody& seat : msgbody.getChildren(Tag::kTagSlot))
      rguserid.push_back(seat.getInteger(Tag::kTagUser));
  }
  std::vector<int32_t> rguserid;  // 0 for a free seat
};
struct SreqGetSlots : SreqTown<MsgTag::kTagMessageGetSlots, SretvalGetSlots> {};

// The answer to a request for a seat, or to leave it. The push about another player has the same format.
struct SlotChange {
  explicit SlotChange(const MessageBody& msgbody)
      : fSuccess(msgbody.getInteger(Tag::kDBStatus) == 0),
        fTake(msgbody.getBoolean(Tag::kTagTake)),
        userid(msgbody.getInteger(Tag::kTagUser)),
        index(msgbody.getInteger(Tag::kTagSlot)) {}
  bool fSuccess, fTake;
  int32_t userid, index;
};
struct SretvalSlotChange : Sretval {
  SlotChange change{msgbody};
};
struct ServerpushSlotChange : Serverpush<MsgTag::kTagMessageSlotChange> {
  SlotChange change{msgbody};
};
struct SreqSlotChange : SreqTown<MsgTag::kTagMessageSlotChange, SretvalSlotChange> {
  SreqSlotChange(int32_t index, bool fTake) {
    msg.addInteger(Tag::kTagSlot, index);
    msg.addBoolean(Tag::kTagTake, fTake);
  }
};

struct SreqPosition : SreqTown<MsgTag::kTagMessagePosition, Sretval> {
  SreqPosition(int32_t x, int32_t y, int32_t z) {
    msg.addShort(Tag::kTagX, x);
    msg.addShort(Tag::kTagY, y);
    msg.addShort(Tag::kTagZ, z);
  }
};

// Sent once in a run, when the first room is shown.
struct SreqClientFullyLoaded : SreqTown<MsgTag::kTagMessageClientFullyLoaded, Sretval> {};

}  // namespace app
