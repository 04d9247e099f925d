#pragma once

#include "app/room_interface/views/ViewRoom.h"
#include "games/daily_fantasy/mavs/MavRoomDailyFantasy.h"

namespace gamekit {
class SpriteTooltip;
}

namespace daily_fantasy {

class SpriteDialog;
class SpriteEventView;
class SpriteScreen;

// The room's view. It shows the open screen, and over it at most one dialog and one tooltip, on behalf of all screens.
class ViewRoomDailyFantasy : public ViewRoom {
 public:
  ViewRoomDailyFantasy(Autocleaner* owner, MavRoomDailyFantasy* mav);
  ~ViewRoomDailyFantasy() override;

  const Ref<MavRoomDailyFantasy> mav;

  // Shows an empty dialog, in place of any other. The caller fills it.
  SpriteDialog& newDialog();
  void showHelpDialog();

  void showTooltip(const FString& st, DisplayObject* dobTarget, bool fPreventAccidentalClick = true,
                   const Callback<void()>& functionOnClose = nullptr);
  // Shows a help text for a button that was clicked.
  void explainButton(const FString& stHelp, Triggering* button);
  void hideTooltip();
  // Shows a hint, unless the player has seen it, there is no target, or another tooltip is open.
  void showTutorialFor(const Tutorial& tutorial, DisplayObject* dobTarget);

 private:
  void onShown();
  void onInitialized();
  template <class View, class MavScreen>
  void follow(Ref<SpriteScreen>& screen, Mav* mavScreen);
  void onScreensChanged();
  void onNoticeGiven();
  void showWinningsDialog();
  void onCollect();
  void showNotEnoughCoinsDialog();
  void onTouched(glaze::TouchEvent& event);
  void onKey(int code);
  bool fShowingDialog() const;

  Ref<Container> m_screens;
  Ref<SpriteEventView> m_spriteEventView;
  Ref<SpriteScreen> m_spriteMyLineups, m_spriteMyEntries, m_spriteLineupEditorView;
  Ref<DisplayObject> m_loading;
  Ref<SpriteDialog> m_dialog;
  Ref<SpriteTooltip> m_tooltip;
  bool m_fTooltipBlocks = false;
  Callback<void()> m_functionTooltipClosed;
};

}  // namespace daily_fantasy
