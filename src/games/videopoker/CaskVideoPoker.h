/*
 * Joins the model and view of Video Poker into one place, and names the manifests it needs: the
 * cards', the shared one and the chosen game's own.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "gamekit/cards/SpriteCard.h"
#include "games/videopoker/mavs/MavRoomVideoPoker.h"
#include "games/videopoker/views/ViewRoomVideoPoker.h"

namespace videopoker {

struct CaskVideoPoker : CaskPlaceFor<MavRoomVideoPoker, ViewRoomVideoPoker> {
  std::vector<std::string> rgurlManifest(const MavRoomVideoPoker& mav) const override {
    return {gamekit::SpriteCard::kManifest, VideoPokerGame::txnameShared("manifest"), mav.game.txname("manifest")};
  }
};

}  // namespace videopoker
