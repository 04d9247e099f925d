#pragma once

#include "app/room_interface/ComponentPlace.h"

namespace slotmachine {
using namespace app;

class CaskSlotMachine : public ComponentPlace {
 public:
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override;
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

}  // namespace slotmachine
