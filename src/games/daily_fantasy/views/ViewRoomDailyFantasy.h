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

// Shows the screen that is open, and over it at most one dialog and one tooltip, for all screens.
class ViewRoomDailyFantasy : public ViewRoom {
 public:
  ViewRoomDailyFantasy(Autocleaner* owner, MavRoomDailyFantasy* mav);
  ~ViewRoomDailyFantasy() override;

  const Ref<MavRoomDailyFantasy> mav;

  // An empty one in place of that which is shown, for the caller to fill.
  SpriteDialog& newDialog();
  void showHelpDialog();

  void showTooltip(const FString& st, DisplayObject* dobTarget, bool fPreventAccidentalClick = true,
                   const Callback<void()>& functionOnClose = nullptr);
  // For a button's click.
  void explainButton(const FString& stHelp, Triggering* button);
  void hideTooltip();
  // Unless it has been seen, there is no target, or something else is being said.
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
