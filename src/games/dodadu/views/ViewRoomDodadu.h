#pragma once

#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace display {
class Dialog;
}

namespace dodadu {

using namespace app;

struct DodaduAssetManager;
class MavRoomDodadu;
class ViewDodaduGame;

// The room's view: the lobby until the first game, then the table, and the results over it between games.
class ViewRoomDodadu : public rooms::ViewRoomSocial {
 public:
  ViewRoomDodadu(Autocleaner* owner, MavRoomDodadu* mav);

  // The layer for chat bubbles, which are only shown at the table.
  Container* layerOfChatBubbles() override;

 private:
  void initAvatar(MavPlayerSocial* mavPlayer, rooms::ViewAvatar* avatar) override;
  void onUiState();
  void onInsurance();
  void onRules();
  void onKey(int code);

  const Ref<MavRoomDodadu> m_mav;
  const Ref<DodaduAssetManager> m_assets;
  Ref<ViewDodaduGame> m_table;
  const Ref<Container> m_layerBetweenGames = make<Container>();
  Ref<DisplayObject> m_rules;
  Weak<Dialog> m_dialogInsurance;
};

}  // namespace dodadu
