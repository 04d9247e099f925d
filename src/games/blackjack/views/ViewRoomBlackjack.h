#pragma once

#include "games/blackjack/model/Rules.h"
#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace blackjack::classic {

class BlackjackAssets;
class BlackjackCore;
class MavRoomBlackjack;
class UIMain;

// The view of the classic table's room. It loads the theme's pictures, builds the table, and begins the game once that
// is shown.
class ViewRoomBlackjack : public ViewRoomSocial {
 public:
  // `functionOnLoaded` is called when the room can be shown.
  ViewRoomBlackjack(Autocleaner* owner, MavRoomBlackjack* mav, const Callback<void()>& functionOnLoaded);

  Container* layerOfChatBubbles() override;

 private:
  void onDispose() override;
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;
  void destroyViewAvatar(ViewAvatar* avatar) override;

  void onAssetsLoaded();
  void onTexturesLoaded();

  const Ref<MavRoomBlackjack> m_mav;
  const Callback<void()> m_functionOnLoaded;
  const Ref<BlackjackAssets> m_assets;
  const Ref<BlackjackCore> m_core;
  Ref<UIMain> m_blackjackUI;
};

}  // namespace blackjack::classic
