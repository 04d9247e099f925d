#pragma once

#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace poker {
using namespace rooms;

class MavRoomPoker;
class PokerAssetManager;
class PokerGame;

// The room's view. It makes the game when it is added to the stage, and passes every avatar on to it.
class ViewRoomPoker : public ViewRoomSocial {
 public:
  ViewRoomPoker(Autocleaner* owner, MavRoomPoker* mav, const Callback<void()>& functionOnLoaded);
  ~ViewRoomPoker() override;

  Container* layerOfChatBubbles() override;

 private:
  void onDispose() override;
  void onAddedToStage();
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;

  const Ref<MavRoomPoker> m_mavPoker;
  const Ref<PokerAssetManager> m_assets;
  Ref<PokerGame> m_game;
};

}  // namespace poker
