// The panel for whoever writes a club's layout file: it shows the floor, the doors and the seats, and reads the file
// again.

#include "app/room_interface/mavs/MavRoom.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dialogs/StyleDialog.h"
#include "display/display3d/Camera3D.h"
#include "display/particles/ParticleHelper.h"
#include "display/text_rendering/Label.h"
#include "rooms/clubs/ViewRoomClubBase.h"
#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

void ViewRoomClubBase::addDeveloperPanel() {
  using Switch = bool ViewRoomClubBase::*;
  // Ties a checkbox to one of the view's flags. Flipping it rebuilds the room, because the flags
  // are read only while the floor, doors and seats are being made. During a rebuild the flag still
  // flips, but no second one starts.
  auto mkSwitch = [this](std::string_view st, Switch field) {
    auto flip = [](ViewRoomClubBase* view, Switch field) { view->*field = !(view->*field), view->refresh(); };
    return mkCheckbox(KstyleCheckbox::Standard->clone().dxSpacing(0).finish(), FS(st), this->*field,
                      {this, flip, field});
  };
  auto panel = make<Container>(), row = make<Container>();
  Layr::listH(
      Krefpt::Left, 0,
      {mkSwitch("Floor", &ViewRoomClubBase::m_fDebugFloor), 20, mkSwitch("Door", &ViewRoomClubBase::m_fDebugDoor), 20,
       mkSwitch("Seats", &ViewRoomClubBase::m_fDebugSeats)},
      row);
  Ref<ButtonText> button = mkButtonText(KstyleDialog::Standard->styleButtonClear(), FS("Refresh JSON"), -1, -1,
                                        {this, &ViewRoomClubBase::refresh});
  Layr::listV(Krefpt::Top, 0, {button, 20, row}, panel);
  Layr::centerX(row, button);
  panel->setScale(0.7);

  // The point names the middle of the panel's top edge, so the default puts its left edge at 10.
  // Adding pivotY() makes up for the room having been raised by the control bar.
  Point at = m_layout->pointDebugControls.value_or(Point{10 + panel->width() / 2, 10});
  panel->setPosition(at.x - panel->width() / 2, at.y + pivotY());
  addChild(panel);
}

// Labels the seat's region and draws a bar where the camera sees its position, so that a mismatch
// between the two shows. The index comes from addSeats already counted up, so labels begin at 1.
void ViewRoomClubBase::markSeat(const ClubLayout::Seat& seat, int32_t index) {
  auto add = [this](DisplayObject* dob, double x, double y) {
    dob->setPosition(x, y);
    // The marks lie over the seat's region and must not take its touches.
    dob->setTouchable(false);
    m_spriteClubLayer->addChild(dob);
  };
  Rect region = m_def.offsets.layoutToDesign(seat.region);
  add(mkLabelString(text("Seat ", index), StyleText::build().size(40).color(0x00FFFF).finish()).get(), region.x + 10,
      region.y + 10);

  // The bar ends at the seat's point and shrinks with distance: a ratio of 0.5 makes it 50 wide
  // and 5 high before the conversion.
  Point screen = Camera3D::getCam()->getScreenCoords(seat.position);
  double ratio = Camera3D::getCam()->getDistanceRatio(seat.position.b);
  Rect bar = m_def.offsets.layoutToDesign({screen.x - 50 * ratio, screen.y - 10 * ratio, 100 * ratio, 10 * ratio});
  add(mkQuad(bar.width, bar.height, 0xFFFFFF, 0.5).get(), bar.x, bar.y);
  Ref<LabelString> label = mkLabelString(text(seat.degAngle, "˚"), StyleText::build().size(40).finish());
  add(label, bar.center().x - label->width() / 2, bar.y - label->height());
}

// Reads the layout again. Avatars leave the room meanwhile, and come back with the next layering.
void ViewRoomClubBase::refresh() {
  // A second call does nothing until addFloor has set the flag again.
  if (!std::exchange(m_fReady, false)) return;
  for (ViewAvatar* avatar : rgviewAvatar()) static_cast<ViewAvatarInRoom*>(avatar)->leaveParent();
  // addSeats subscribes anew, so a subscription left here would report each change twice.
  for (SeatInRoom* seat : m_rgseatinroom) unsubscribeBroadcast(seat->mav);
  m_particles->dispose();
  m_spriteClubLayer->removeChildren(true);
  m_dobFloorGrid = nullptr;
  m_rgspritemask.clear();
  // Doors and seats are found by their index in the layout, so both lists must be empty before
  // they are filled again.
  m_rgquaddoor.clear();
  m_rgseatinroom.clear();
  loadLayout();
}

}  // namespace rooms
