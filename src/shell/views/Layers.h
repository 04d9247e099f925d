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

// Decides what lies above what in the shell's root, and is what stands behind the three layers of `Kmodal`. From the
// bottom: the room and its dialogs, the shell and its dialogs, the loading sign, the topmost fullscreen view and the
// dialogs that were opened over it, the camera.
//
// What can't be seen is taken out of the display list, and so is any child that somebody else gave the root.
class Layers : public SubscriberBase {
 public:
  // The backdrop always lies but in the first manner. In the last there is no loading sign, and nothing fades under a
  // fullscreen view.
  enum class Manner { Fading, FadingOnBackdrop, Plain };

  // The backdrop is seen where the room is not: around fullscreen views and world maps.
  Layers(Autocleaner* owner, Container* dobcRoot, DisplayObject* dobRoom, DisplayObject* dobShell,
         DisplayObject* dobBackdrop = nullptr, Manner manner = Manner::Fading);

  double widthRoom() const { return m_dobRoom->width(); }
  double heightRoom() const { return m_dobRoom->height(); }

  void viewCamera(DisplayObject* view);
  // Small notes on the shell: they wait while a dialog lies over the room, whose title they would hide.
  void setNotes(DisplayObject* notes);
  void setRoomOverlay(bool fActive, double pctDarken, int32_t dtick = 175);

  // In the middle, a little lower for the close button that reaches over its top.
  void positionFullscreenDialog(DisplayObject* dialog) const;
  // The caller places the view. One that is on the stack already comes to the top.
  void addFullscreen(DisplayObject* view);
  void removeFullscreen(DisplayObject* view);
  // One sign for all callers: it stays until each of them has removed it.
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
  Objects m_rgdob[kCountLayers];  // the oldest first
  Ref<DisplayObject> m_viewCamera, m_notes;

  Ref<QuadOverlay> m_quadOverlayRoom;
  Ref<QuadOverlay> m_quadOverlayModal;  // under the dialogs of `m_layerOverlayModal`
  Layer m_layerOverlayModal = kCountLayers;
  Ref<TweenerGroup> m_tweenerFullscreenFadeout;
  Ref<DisplayObject> m_spriteFullscreenLoading;
  int32_t m_cloading = 0;
};

}  // namespace shell
