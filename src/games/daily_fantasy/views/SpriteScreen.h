#pragma once

#include "games/daily_fantasy/views/SpriteDialog.h"

namespace daily_fantasy {

class ViewRoomDailyFantasy;

// The base of everything that is opened over a screen, on a dark backdrop.
class SpritePopup : public SpriteView {
 public:
  SpritePopup(Autocleaner* autocleanerParent, const Callback<void()>& functionClose);

  const Callback<void()> functionClose;
  // The close button. The pop-up places it, and adds it last.
  const Ref<Button> buttonClose;
};

// The base of the screens that cover the list of contests.
class SpriteScreen : public SpriteView {
 public:
  explicit SpriteScreen(ViewRoomDailyFantasy* room);

  ViewRoomDailyFantasy* const room;
  // Closes the topmost pop-up, or else the screen.
  void onEscape();
  // Shows an athlete's statistics, without a button to pick him.
  void showAthlete(RosterData* athlete);

 protected:
  virtual void onCloseClicked() = 0;
  // Shows a pop-up in the middle of the room. Only the topmost close button is visible.
  void showPopup(const Ref<SpritePopup>& popup, double alphaBackdrop = 0.7);
  void closePopup();
  // Shows that something is being loaded; with none it hides that.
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

// The frame that the lists of entries and of line-ups share: a title with its buttons, and a text for an empty list.
class SpriteBasicView : public SpriteScreen {
 protected:
  // Title and close button are placed at the edges of a list of width `widthList`.
  SpriteBasicView(ViewRoomDailyFantasy* room, const FString& stHeader, bool fCloseButton, double widthList);

  void addEmptyState(const FString& stHeader, const FString& stBody, uint32_t color);
  // Shows that the list is being loaded: below the text for an empty list if that is shown, otherwise in its place.
  void showLoading(bool fLoading, const FString& st);

  Ref<Label> m_labelHeader;
  Ref<Container> m_emptyState;

 private:
  uint32_t m_colorEmpty = kWhite;
  double m_yBelowEmpty = 0;
};

}  // namespace daily_fantasy
