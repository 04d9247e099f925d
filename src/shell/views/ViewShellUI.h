#pragma once

#include "app/model_view/ViewArea.h"
#include "shell/ground/Frame.h"

namespace app {
class Kcomponent;
class Mav;
}  // namespace app

namespace shell {

class Layers;
class MavShell;
class ViewButtonMenuMain;
class ViewButtonMenuProfile;
class ViewInfoBar;
class ViewQuestsFinished;
class ViewSocial;

// The frame around the room: its walls, the menu buttons, the social sidebar and the info bar. It also shows whatever
// the shell's model has open: components' dialogs on the fullscreen stack, and pop-ups, each bound by a `bindDialog`.
class ViewShellUI : public ViewArea {
 public:
  // Builds the frame. This isn't done in the constructor, since `layers` must be made after this view.
  // `functionTakePhoto` takes a photo of a part of the shell.
  virtual void init(Layers* layers, const Callback<void(const Rect&)>& functionTakePhoto);

  // The button to which photos fly.
  Rect rcButtonProfileMenu() const { return frame.rcButtonProfile(); }

 protected:
  ViewShellUI(Autocleaner* owner, MavShell* mav, const Frame& frame);

  virtual void addBackground();
  virtual Ref<ViewInfoBar> buildInfoBar();

  const Frame frame;
  Layers* layers = nullptr;
  Ref<ViewSocial> viewSocial;
  Ref<ViewInfoBar> viewInfoBar;
  Ref<ViewButtonMenuMain> viewButtonMenuMain;
  Ref<ViewButtonMenuProfile> viewButtonMenuProfile;
  Ref<ViewQuestsFinished> viewQuestsFinished;
  const Ref<Container> dobcBanners = make<Container>(), dobcBehindSocial = make<Container>();

 private:
  Ref<DisplayObject> mkShadow(double length, Point at, double radRotation);
  void onWideChat();
  void onGuest();
  void onMainMenuVisible();
  void onProfileMenuVisible();
  void onCamera(const Callback<void(const Rect&)>& functionTakePhoto);
  void onMavIncentiveBanners();
  void onIncentiveBanners(SpriteXAbstract* view);

  const Ref<MavShell> m_mav;
  Ref<DisplayObject> m_viewCamera, m_viewIncentiveBanners;
  Ref<Cancellable> m_buildIncentiveBanners;
};

}  // namespace shell
