#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/bingo/hall/mavs/MavRoomBingo.h"
#include "games/bingo/hall/views/ViewRoomBingo.h"
#include "games/bingo/solo/mavs/MavRoomBingoSolo.h"
#include "games/bingo/solo/views/ViewRoomBingoSolo.h"

namespace bingo {

using namespace app;

struct CaskBingo : CaskPlaceFor<hall::MavRoomBingo, hall::ViewRoomBingo> {
  std::vector<std::string> rgurlManifest(const hall::MavRoomBingo& mav) const override {
    std::vector<std::string> rgurl = mav.hall->kbingoCurrent.rgfolderOfPictures();
    for (std::string& url : rgurl) url += "/manifest";
    return rgurl;
  }
};

struct CaskBingoSolo : CaskPlaceFor<solo::MavRoomBingoSolo, solo::ViewRoomBingoSolo> {
  CaskBingoSolo() : CaskPlaceFor({"games/bingosolo/manifest", "games/shared/manifest"}) {}
};

}  // namespace bingo
