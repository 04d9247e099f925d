/*
 * Connects the table with the room around it. The constructor makes the table and ties the keys
 * and the question on leaving to it, but the mav gets the table only from onShown, once the view
 * is on the stage. Avatars reach the table by user ID through initAvatar, and destroyViewAvatar
 * takes them back.
 */
#include "games/fivecarddraft/views/ViewRoomFerrowickPoker.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "display/texture_assets/ImageX.h"
#include "games/fivecarddraft/mavs/MavRoomFerrowickPoker.h"
#include "games/fivecarddraft/views/SpriteFerrowickPoker.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace fivecarddraft {

ViewRoomFerrowickPoker::ViewRoomFerrowickPoker(Autocleaner* owner, MavRoomFerrowickPoker* mav)
    : ViewRoomSocial(owner, mav), m_mav(mav) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  addChild(m_spriteMainView = make<SpriteFerrowickPoker>(this, mav, make<SoundManager>(this).get()));
  addButtonGameBack(this, {m_mav.get(), &MavRoomFerrowickPoker::command_back})->setY(0);  // on the top bar
  m_mav->room->functionAtStake = {this, &ViewRoomFerrowickPoker::stAtStake};
  onKeyPressed({m_spriteMainView.get(), &SpriteFerrowickPoker::onKey});
  onNotice(Notice::AddedToStage, {this, &ViewRoomFerrowickPoker::onShown});
}

// It is defined here because the header only forward-declares SpriteFerrowickPoker, and here the
// class is complete.
ViewRoomFerrowickPoker::~ViewRoomFerrowickPoker() = default;

void ViewRoomFerrowickPoker::onShown() {
  // Taking the handler off first means that a second time on the stage doesn't call tableReady
  // again.
  offNotice(Notice::AddedToStage, {this, &ViewRoomFerrowickPoker::onShown});
  m_mav->tableReady(m_spriteMainView.get());
}

// Shows the avatar. The house's own players appear as mascots.
void ViewRoomFerrowickPoker::initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) {
  constexpr const char* kMascots[] = {"shared/mascots/pellora_013", "shared/mascots/klondike_solitaire_001",
                                      "shared/mascots/zurozur_001"};
  Player* player = mavPlayer->player();
  if (!player->fNpc()) return m_spriteMainView->setAvatar(player->userid(), avatar);
  // The count only goes up, so the mascots take turns: the fourth such player gets 3 % 3 = 0, the
  // first picture again.
  m_spriteMainView->setAvatar(player->userid(), mkImage(kMascots[m_cnpc++ % std::size(kMascots)]).get(), true);
}

void ViewRoomFerrowickPoker::destroyViewAvatar(ViewAvatar* avatar) {
  // The table has to let go of the avatar before the base class destroys it.
  m_spriteMainView->setAvatar(avatar->mav()->player()->userid(), nullptr);
  ViewRoomSocial::destroyViewAvatar(avatar);
}

FString ViewRoomFerrowickPoker::stAtStake() {
  // After a kick there is nothing left to ask about, even if the game was for coins.
  bool fPlaying = m_mav->gamelogic->fPlayingForCoins() && !m_spriteMainView->fKicked();
  return fPlaying ? Common::getString("leave.question") : FString();
}

}  // namespace fivecarddraft
