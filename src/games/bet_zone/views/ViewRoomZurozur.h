#pragma once

#include "games/bet_zone/mavs/MavRoomZurozur.h"
#include "rooms/clubs/ViewRoomClubBase.h"

namespace bet_zone {

// The lounge, with a button for each category and one for the tickets. It can be shown once the pictures and the
// room's two answers are there.
class ViewRoomZurozur : public ViewRoomClubBase {
 public:
  ViewRoomZurozur(Autocleaner* owner, MavRoomZurozur* mav, const Loaded& functionOnLoaded);

 private:
  void onReady() override;
  void onManifest();
  void onInitialized();
  void addButton(const Ref<StyleButton>& style, const FString& st, Point at, const Clicked& functionClick);
  void onShown();

  const Ref<MavRoomZurozur> m_mav;
  const KeptCallback<void()> m_functionOnLoaded;
  bool m_fLoading = false, m_fShown = false;
};

}  // namespace bet_zone
