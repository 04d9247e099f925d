#pragma once

#include <vector>

#include "core/broadcasting/SubscriberBase.h"
#include "display/layout/Layr.h"

namespace glaze {
struct Touch;
}
namespace services {
class TweenerGroup;
}

namespace shell {

class QuadOverlay;

// Manages the z-order of the shell's root view, and implements the three layers of `Kmodal`. From the bottom: the room
// and its dialogs, the shell and its dialogs, the loading sign, the topmost fullscreen view and the dialogs that were
// opened over it, the camera.
//
// Objects that can't be seen are removed from the display list, and so is any child that somebody else has added to the
// root.
class Layers : public SubscriberBase {
 public:
  // `Fading` shows the backdrop only where the room is hidden, the others always. `Plain` has no loading sign, and
  // nothing fades out under a fullscreen view.
  enum class Manner { Fading, FadingOnBackdrop, Plain };

  // `dobBackdrop` is seen where the room is not: around fullscreen views and world maps.
  Layers(Autocleaner* owner, Container* dobcRoot, DisplayObject* dobRoom, DisplayObject* dobShell,
         DisplayObject* dobBackdrop = nullptr, Manner manner = Manner::Fading);

  double widthRoom() const { return m_dobRoom->width(); }
  double heightRoom() const { return m_dobRoom->height(); }

  void viewCamera(DisplayObject* view);
  // Sets the container of the notices on the shell. It is hidden while a dialog lies over the room, whose title it
  // would cover.
  void setNotes(DisplayObject* notes);
  void setRoomOverlay(bool fActive, double pctDarken, int32_t dtick = 175);

  // Centres a dialog on the screen, a little lower because of the close button that extends above it.
  void positionFullscreenDialog(DisplayObject* dialog) const;
  // Adds a view on top of the fullscreen stack, or moves it there. The caller has placed it.
  void addFullscreen(DisplayObject* view);
  void removeFullscreen(DisplayObject* view);
  // Shows the loading sign. It is shared by all callers, and stays until each of them has removed it.
  void addFullscreenLoadingIndicator();
  void removeFullscreenLoadingIndicator();

 protected:
  void onDispose() override;

 private:
  enum Layer { Room, RoomFullscreen, Shell, Fullscreen, ModalFullscreen, kCountLayers };
  using Objects = std::vector<Ref<DisplayObject>>;

  void add(Layer layer, DisplayObject* dob);
  void remove(Layer layer, DisplayObject* dob);
  bool fTouching(Layer layer, const glaze::Touch& touch) const;
  bool fHasContent(Layer layer) const { return !m_rgdob[layer].empty(); }

  void takeOut(DisplayObject* dob);
  Rect rcRoom() const;
  void setRoomAndShellTouchable(bool fTouchable);
  void onFadedOut();
  void updateModalOverlay();
  void updateLayering();

  Container* const m_dobcRoot;
  const Ref<DisplayObject> m_dobRoom, m_dobShell, m_dobBackdrop;
  const Manner m_manner;
  Objects m_rgdob[kCountLayers];  // in each layer, the oldest first
  Ref<DisplayObject> m_viewCamera, m_notes;

  Ref<QuadOverlay> m_quadOverlayRoom;
  Ref<QuadOverlay> m_quadOverlayModal;  // below the dialogs of `m_layerOverlayModal`
  Layer m_layerOverlayModal = kCountLayers;
  Ref<TweenerGroup> m_tweenerFullscreenFadeout;
  Ref<DisplayObject> m_spriteFullscreenLoading;
  int32_t m_cloading = 0;
};

}  // namespace shell
