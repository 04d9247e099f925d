#pragma once

#include "display/dialogs/Dialog.h"
#include "rooms/clubs/CaskClub.h"

// An empty place and an empty dialog, to be copied for new ones. Each needs a row in KcomponentRows.inc, and a line in
// main/Components.cpp.
namespace rooms {

struct MavRoomSkeleton : MavRoom {
  using MavRoom::MavRoom;
};

class ViewRoomSkeleton : public ViewRoom {
 public:
  // `functionLoadComplete` is called once the view has loaded what it needs.
  ViewRoomSkeleton(Autocleaner* owner, MavRoomSkeleton* mav, const Callback<void()>& functionLoadComplete);

  const Ref<MavRoomSkeleton> mav;
};

struct MavSkeleton : Mav {
  using Mav::Mav;
};

struct ViewSkeleton : SpriteView {
  ViewSkeleton(Autocleaner* owner, MavSkeleton*) : SpriteView(owner) {}
};

struct DialogSkeleton : Dialog {
  DialogSkeleton(Autocleaner* owner, MavSkeleton* mav);
};

using CaskSkeleton = CaskClubFor<MavRoomSkeleton, ViewRoomSkeleton>;
using CaskSkeletonDialog = CaskFor<MavSkeleton, DialogSkeleton>;

}  // namespace rooms
