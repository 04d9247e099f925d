#pragma once

#include "games/fivecarddraft/model/Wire.h"
#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace fivecarddraft {

class MavRoomFerrowickPoker;
class SpriteFerrowickPoker;

// The room's view. It contains the table, gives it the avatars, and handles the keys and the way out.
class ViewRoomFerrowickPoker : public ViewRoomSocial {
 public:
  ViewRoomFerrowickPoker(Autocleaner* owner, MavRoomFerrowickPoker* mav);
  ~ViewRoomFerrowickPoker() override;

 private:
  void onShown();
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;
  void destroyViewAvatar(ViewAvatar* avatar) override;
  FString stAtStake();

  const Ref<MavRoomFerrowickPoker> m_mav;
  Ref<SpriteFerrowickPoker> m_spriteMainView;
  int32_t m_cnpc = 0;
};

}  // namespace fivecarddraft
