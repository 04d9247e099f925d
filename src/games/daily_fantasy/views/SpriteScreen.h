#pragma once

#include "games/daily_fantasy/views/SpriteDialog.h"

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// What lies over a screen, on a dark backdrop, until it is closed.
class SpritePopup : public SpriteView {
 public:
  SpritePopup(Autocleaner* autocleanerParent, const Callback<void()>& functionClose);

  const Callback<void()> functionClose;
  // To be placed by the pop-up, and added last.
  const Ref<Button> buttonClose;
};

// The base of the screens that cover the list of contests.
class SpriteScreen : public SpriteView {
 public:
  explicit SpriteScreen(ViewRoomDailyFantasy* room);

  ViewRoomDailyFantasy* const room;
  // Closes the topmost pop-up, or else the screen.
  void onEscape();
  // An athlete's statistics, only to be looked at.
  void showAthlete(RosterData* athlete);

 protected:
  virtual void onCloseClicked() = 0;
  // In the middle of the room. Only the topmost close button shows.
  void showPopup(const Ref<SpritePopup>& popup, double alphaBackdrop = 0.7);
  void closePopup();
  // None to hide it.
  void showLoadingAnimation(const Ref<SpriteLoadingAnimation>& loading);

  Ref<Button> m_buttonClose;
  Ref<SpriteLoadingAnimation> m_loading;

 private:
  struct Layer {
    Ref<DisplayObject> backdrop;
    Ref<SpritePopup> popup;
  };
  void setCloseVisible(bool fVisible);

  std::vector<Layer> m_rglayer;
};

// The frame of the entries and the line-ups: a title with its buttons, and what is said while there is nothing to list.
class SpriteBasicView : public SpriteScreen {
 protected:
  // Title and close button stand on the edges of a list so wide.
  SpriteBasicView(ViewRoomDailyFantasy* room, const FString& stHeader, bool fCloseButton, double widthList);

  void addEmptyState(const FString& stHeader, const FString& stBody, uint32_t color);
  // Below the empty state while that shows, else on its band.
  void showLoading(bool fLoading, const FString& st);

  Ref<Label> m_labelHeader;
  Ref<Container> m_emptyState;

 private:
  uint32_t m_colorEmpty = kWhite;
  double m_yBelowEmpty = 0;
};

}  // namespace daily_fantasy
