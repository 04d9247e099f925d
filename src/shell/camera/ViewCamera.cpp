/*
 * Shows a frame over the room that can be dragged and resized, and passes its rectangle on when a
 * photo is taken. The first frame, a drag and a resize all go through setFrame, which stores the
 * rectangle and moves the shade, the touch area, the outline and the handles to match. Both touch
 * handlers share m_ptGrabbed, set when a touch begins and subtracted as it moves, so that the
 * frame doesn't jump to the pointer. The shutter button only fires the model's trigger, and
 * onTakePhoto answers it.
 */
#include "shell/camera/ViewCamera.h"

#include <algorithm>

#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Touch.h"
#include "shell/camera/MavCamera.h"

namespace shell {

namespace viewCamera_cpp {

// The aspect is width over height, so the least width of 640 goes with a height of 480.
constexpr double kAspect = 4. / 3, kWidthMin = 640;

// Bit 0 of the number means right and bit 1 means lower, so 2 is the lower left corner. Flipping
// both bits, as in icorner ^ 3, gives the opposite corner.
Point corner(const Rect& rect, int icorner) {
  return {icorner & 1 ? rect.right() : rect.x, icorner & 2 ? rect.bottom() : rect.y};
}

void place(glaze::Quad* quad, const Rect& rect) {
  quad->setPosition(rect.x, rect.y);
  quad->setSize(rect.width, rect.height);
}

}  // namespace viewCamera_cpp

ViewCamera::ViewCamera(Autocleaner* owner, MavCamera* mav, double width, double height, const Rect& rcRoom,
                       const Callback<void(const Rect&)>& functionTakePhoto)
    : ViewArea(owner, width, height), m_mav(mav), m_rcRoom(rcRoom), m_functionTakePhoto(functionTakePhoto) {
  // These quads start at 1 by 1 because setFrame, at the end of the constructor, gives them their
  // real sizes.
  for (Ref<glaze::Quad>& quad : m_rgquadShade) addChild(quad = mkQuad(1, 1, 0, 0.6));
  // Fully transparent, it is there to catch the touches that drag the frame. The handles are added
  // later and so lie above it.
  addChild(m_quadInside = mkQuad(1, 1, 0, 0));
  m_quadInside->setName("finder");
  m_quadInside->setUseHandCursor(true);
  m_quadInside->onTouch({this, &ViewCamera::onFrameTouched});
  addChild(m_outline = mkSlice("features/camera/ui/square_outline", Slice9(32, 32, 32, 32)));
  // The outline lies over the whole frame, so it must let touches through to the quad beneath.
  m_outline->setTouchable(false);
  // The order must match the numbering in corner(), since the index picks both the image and the
  // corner that its handle drags.
  const char* rgnameHandle[] = {"left_upper", "right_upper", "left_lower", "right_lower"};
  for (int icorner = 0; icorner < kCountCorners; ++icorner) {
    Ref<ImageX>& handle = m_rghandle[icorner] = mkImage(text("features/camera/ui/", rgnameHandle[icorner], "_handle"));
    handle->setName(rgnameHandle[icorner]);
    handle->alignPivot();
    handle->setUseHandCursor(true);
    handle->onTouch({this, &ViewCamera::onHandleTouched, icorner});
    addChild(handle);
  }

  const StyleDialog* style = KstyleDialog::Standard.ref();
  Ref<Label> hint = mkLabel(LS("qy.shell.camera.hint"), KstyleText::BodyMedium);
  auto buttonClose =
      mkButtonText(style->styleButtonCancel(), LS("qy.button.cancel"), -1, 160, {mav, &MavCamera::command_close});
  auto buttonShutter = mkButtonIconText(
      StyleButtonTx::clone(style->styleButtonConfirm()).margins(50, 20, 50, 20).duIconSpacing(24).finish(),
      "features/camera/ui/camera_icon", LS("qy.shell.camera.shutter"), 600, 160, {mav, &MavCamera::command_takePhoto});
  Ref<SpriteSlice> panel =
      mkSlice("shared/ui/dialogs/popup/background", Slice9(30, 30, 30, 30), std::max(hint->width(), 1060.) + 120, 330);
  Layr::centerX(rcRoom.center().x, panel, this);
  Layr::listH(Krefpt::Center, panel, {buttonShutter, 40, buttonClose}, this);
  Layr::centerX(panel, hint, this);
  // The panel needs its y before the vertical list, which starts 40 below its top. The close
  // button then copies the y that the list has given the shutter button.
  panel->setY(height - 360);
  Layr::listV(Krefpt::Top, panel->y() + 40, {hint, 24, buttonShutter});
  buttonClose->setY(buttonShutter->y());

  // The camera fills the screen, so no click can be outside. The helper is there to close it on Escape.
  make<HelperOutsideClick>(this, this, std::vector<DisplayObject*>{}, Callback<void()>{mav, &MavCamera::command_close});
  subscribeTrig(mav, mav->trig_takePhoto, {this, &ViewCamera::onTakePhoto});
  Point center{rcRoom.center().x, (rcRoom.y + panel->y()) / 2};
  // The first frame is 1680 by 1260, which is already 4:3. It is centred between the room's top
  // and the panel.
  setFrame({center.x - 840, center.y - 630, 1680, 1260});
}

void ViewCamera::onFrameTouched(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(m_quadInside);
  if (!touch) return;
  if (touch->phase == glaze::TouchPhase::Began) m_ptGrabbed = touch->location(this) - Point{m_rcFrame.x, m_rcFrame.y};
  if (touch->phase != glaze::TouchPhase::Moved) return;
  Point at = touch->location(this) - m_ptGrabbed;
  // Limits the upper left corner so that the far edges stay in the room too. In a room from 0 to
  // 2000, a frame 1680 wide can have an x from 0 to 320.
  setFrame({std::max(m_rcRoom.x, std::min(at.x, m_rcRoom.right() - m_rcFrame.width)),
            std::max(m_rcRoom.y, std::min(at.y, m_rcRoom.bottom() - m_rcFrame.height)), m_rcFrame.width,
            m_rcFrame.height});
}

// Resizes the frame by a corner. The opposite corner stays where it is.
void ViewCamera::onHandleTouched(int icorner, glaze::TouchEvent& event) {
  using namespace viewCamera_cpp;
  const glaze::Touch* touch = event.getTouch(m_rghandle[icorner]);
  if (!touch) return;
  if (touch->phase == glaze::TouchPhase::Began) m_ptGrabbed = touch->location(this) - corner(m_rcFrame, icorner);
  if (touch->phase != glaze::TouchPhase::Moved) return;
  Point anchor = corner(m_rcFrame, icorner ^ 3);
  // Both vectors start at the fixed corner: one leads to where the pointer wants the dragged
  // corner, the other to the room's corner on that side. The signs below turn them into positive
  // lengths for whichever corner is dragged.
  Point wanted = touch->location(this) - m_ptGrabbed - anchor, most = corner(m_rcRoom, icorner) - anchor;
  double signX = icorner & 1 ? 1 : -1, signY = icorner & 2 ? 1 : -1;
  // The larger wish wins, with heights converted to widths. A pull to 800 across and 750 down
  // gives max(800, 1000, 640) = 1000, and so a height of 750.
  double width = std::max({wanted.x * signX, wanted.y * signY * kAspect, kWidthMin});
  // The room's limit is applied last and therefore beats the least width: where less than 640 is
  // left, the frame gets smaller but stays inside.
  width = std::min({width, most.x * signX, most.y * signY * kAspect});
  double height = width / kAspect;
  setFrame({icorner & 1 ? anchor.x : anchor.x - width, icorner & 2 ? anchor.y : anchor.y - height, width, height});
}

void ViewCamera::setFrame(const Rect& rc) {
  using namespace viewCamera_cpp;
  m_rcFrame = rc;
  // The upper and lower quads span the full width and the side ones just the frame's height. None
  // overlap, so the darkness is even.
  place(m_rgquadShade[0], {0, 0, width(), rc.y});
  place(m_rgquadShade[1], {0, rc.y, rc.x, rc.height});
  place(m_rgquadShade[2], {rc.right(), rc.y, width() - rc.right(), rc.height});
  place(m_rgquadShade[3], {0, rc.bottom(), width(), height() - rc.bottom()});
  place(m_quadInside, rc);
  m_outline->setPosition(rc.x - 14, rc.y - 14);
  m_outline->setWidth(rc.width + 28);
  m_outline->setHeight(rc.height + 28);
  for (int icorner = 0; icorner < kCountCorners; ++icorner) {
    m_rghandle[icorner]->setPosition(corner(rc, icorner).x, corner(rc, icorner).y);
  }
}

void ViewCamera::onTakePhoto() {
  m_mav->command_close();
  m_functionTakePhoto(m_rcFrame);
}

}  // namespace shell
