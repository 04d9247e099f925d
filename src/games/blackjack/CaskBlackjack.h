#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/blackjack/model/Rules.h"

// The entry classes of the classic table and of the second one.
namespace blackjack {

class CaskBlackjack : public ComponentPlace {
 public:
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override;
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

class CaskBlackjack2 : public ComponentPlace {
 public:
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override;
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

}  // namespace blackjack
