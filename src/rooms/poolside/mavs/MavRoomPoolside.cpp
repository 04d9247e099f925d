#include "rooms/poolside/mavs/MavRoomPoolside.h"

#include "server/audio/Kstation.h"

namespace rooms {

const Kdive Kdive::CannonBall{1, "dive_cannon_ball", 1600, 1280}, Kdive::Flip{2, "dive_flip", 1600, 1380},
    Kdive::Pencil{3, "dive_pencil", 1300, 1280};

const Kdive* Kdive::fromMove(const Position& position) {
  for (const Kdive& kdive : rows()) {
    if (kdive.positionMove() == position) return kdive;
  }
  return nullptr;
}

MavRoomPoolside::MavRoomPoolside(Autocleaner* owner, Room* room)
    : MavRoomSocialClub(owner, room, Kstation::ClassicRock) {}

void MavRoomPoolside::dive(const Kdive* kdive) {
  kdive_(kdive);
  fire(trig_dive);
}

void MavRoomPoolside::command_diveCannonBall() {
  dive(Kdive::CannonBall);
}

void MavRoomPoolside::command_diveFlip() {
  dive(Kdive::Flip);
}

void MavRoomPoolside::command_divePencil() {
  dive(Kdive::Pencil);
}

}  // namespace rooms
