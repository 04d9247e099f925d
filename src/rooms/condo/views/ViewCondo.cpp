/*
 * Builds the scene as a stack of layers: ground, an area that takes touches of the floor, the
 * depth-sorted layer, then the foreground. The constructor fills the sorted layer with furniture
 * from the farthest to the nearest and blocks the footprints of solid pieces in m_roomgrid.
 * Avatars join later through addAvatar, and sortPlayer moves them within that layer each time they
 * report a move. A smaller `b` of a position means nearer to the viewer. The camera's x starts at
 * the middle of the scene, so xCenter is added or subtracted between the two.
 */
#include "rooms/condo/views/ViewCondo.h"

#include <map>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "display/checkboxes/Checkbox.h"
#include "display/display3d/Camera3D.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "platform/glaze/skeleton/SkeletonClock.h"
#include "rooms/condo/views/CondoArt.h"
#include "rooms/social_rooms/views/ViewAvatarInRoom.h"
#include "rooms/social_rooms/views/ViewAvatarNameplate.h"
#include "services/game_context/Plat.h"

namespace rooms {

// A piece of furniture with its art, and if it has seats, the rectangle that takes its touches.
struct ViewCondoObject : Container {
  explicit ViewCondoObject(CondoObject* object) : object(object) { setName(object->item.stFrame()); }

  // fHidden and sortPlayer recognise furniture by casting to this type, and read its depth here.
  const Ref<CondoObject> object;
};

ViewCondo::ViewCondo(Autocleaner* owner, const CondoLayout& layout, const CondoArt& art,
                     const TouchedSeats& functionTouchedSeats)
    : SpriteView(owner), m_floorPlane(layout.floorPlane), m_roomgrid(layout.gridsize, layout.perimeter) {
  // Child 0 holds both backgrounds and the rugs. The sign that marks the end of a walk is added above it.
  for (const Ref<DisplayObject>& dob : {art.mkBackground(), art.mkAnimatedBackground()}) {
    if (dob) m_ground->addChild(dob);
  }
  m_ground->setTouchable(false);
  addChild(m_ground);

  Rect floor = m_floorPlane.bounds();
  // Lies below the sorted layer, so a seat's touch area gets a touch before the floor does.
  // Furniture art takes no touches and lets them through to the floor.
  addChild(m_dobFloor = mkQuad(floor.width, floor.height, 0, 0));
  m_dobFloor->setPosition(floor.x, floor.y);

  addChild(m_spriteSortedLayer);
  addFurniture(art, functionTouchedSeats);

  if (Ref<DisplayObject> foreground = art.mkForeground()) {
    // Puts the lower edge 10 below the layout's height: with a height of 700 and a picture 200
    // high, y is 510 and the edge is at 710.
    foreground->setY(layout.rect.height + 10 - foreground->height());
    foreground->setTouchable(false);
    addChild(foreground);
  }
  if (Debugging::fDevDebugMode) addDeveloperOverlay();
}

void ViewCondo::onDispose() {
  // The clock is shared and outlives this view, so the animations of the furniture are taken off
  // it before the view is torn down.
  glaze::SkeletonClock::instance().clear(this);
  SpriteView::onDispose();
}

// Furniture

// Furniture is added in the server's order, so that all clients bind the same slots.
void ViewCondo::addFurniture(const CondoArt& art, const TouchedSeats& functionTouchedSeats) {
  std::vector<Ref<CondoObject>> rgobject;
  // Art is looked up by object, since stackAndSort changes the order of rgobject.
  std::map<CondoObject*, Ref<DisplayObject>> mp_object_art;
  std::set<int32_t> slotsBound;
  for (const FurnitureItem& item : art.rgitem()) {
    Ref<DisplayObject> dobArt = art.mkFurniture(item);
    // An item without art is dropped before its object is made, so it binds no slots and blocks no
    // floor.
    if (!dobArt) continue;
    try {
      if (item.sittable()) m_rgsittable.push_back(make<SittableCondoObject>(item, slotsBound));
      rgobject.push_back(item.sittable() ? Ref<CondoObject>(m_rgsittable.back()) : make<CondoObject>(item));
      mp_object_art[rgobject.back()] = dobArt;
    } catch (const Error& error) {
      Output::warn(this, "The suite does without ", item.path, ": ", error.what());
    }
  }
  stackAndSort(rgobject, *Camera3D::getCam());
  // The order of adding becomes the drawing order, so this must follow the sorting.
  for (CondoObject* object : rgobject) addRoomObject(object, mp_object_art[object], functionTouchedSeats);
}

void ViewCondo::addRoomObject(CondoObject* object, DisplayObject* dobArt, const TouchedSeats& functionTouchedSeats) {
  const Camera3D& camera = *Camera3D::getCam();
  auto view = make<ViewCondoObject>(object);
  // Rugs lie on the ground, beneath all avatars. A flat piece with seats stays in the sorted
  // layer, because m_ground takes no touches.
  bool fRug = object->getDepth() == CondoObject::kDepthFlat && !object->item.sittable();
  (fRug ? m_ground : m_spriteSortedLayer)->addChild(view);
  // The size is read before setScale, so rcArt receives the unscaled art. The scale combines
  // distance and the object's own factor: 0.8 at that depth times 1.5 gives 1.2.
  Rect rcArt = object->rcArt(camera, {dobArt->width(), dobArt->height()}, !object->item.isAnimated());
  dobArt->setPosition(rcArt.x, rcArt.y);
  dobArt->setScale(camera.getDistanceRatio(object->getPosition().b) * object->getScale());
  dobArt->setTouchable(false);
  view->addChild(dobArt);
  if (object->isCollidable()) m_roomgrid.setGridSquarePolyState(object->getFootprint(), RoomGrid::kNoWalk);

  auto* sittable = dynamic_cast<SittableCondoObject*>(object);
  if (!sittable) return;
  // The touch area follows the object's collision box and not its picture, and is added after the
  // art so that it lies on top.
  Rect rcTouch = object->rcCollision(camera);
  Ref<glaze::Quad> quad = mkQuad(rcTouch.width, rcTouch.height, 0, 0);
  quad->setPosition(rcTouch.x, rcTouch.y);
  quad->setUseHandCursor(true);
  auto onTouch = [](SittableCondoObject* sittable, const TouchedSeats& function, glaze::TouchEvent& event) {
    function(sittable, event);
  };
  quad->onTouch({sittable, onTouch, functionTouchedSeats});
  view->addChild(quad);
}

// Avatars

Point ViewCondo::screenOf(const glaze::Touch& touch) const {
  // A touch at x = xCenter + 30 becomes 30; y stays as it is.
  return touch.location(this) - Point{CondoLayout::xCenter, 0};
}

Position ViewCondo::positionEntry() const {
  constexpr double kSpreadX = 780, kSpreadY = 300;
  constexpr int kTries = 20;
  Point middle = m_floorPlane.bounds().center() - Point{CondoLayout::xCenter, 0};
  Position position = m_roomgrid.getGridPosition(middle.x, middle.y);
  for (int i = 0; i < kTries; ++i) {
    // For fractions from 0 to 1, x varies from -390 to +390 around the middle and y from -180 to
    // +120, so more of the range lies towards the back.
    Position near = m_roomgrid.getGridPosition(middle.x + (randomFraction() - 0.5) * kSpreadX,
                                               middle.y + (randomFraction() - 0.6) * kSpreadY);
    // If no legal position is found, the previous one is kept. After 20 hidden tries the last
    // position is returned although it is hidden.
    position = m_roomgrid.getClosestLegalPosition(near).value_or(position);
    if (!fHidden(position)) break;
  }
  return position;
}

bool ViewCondo::fHidden(const Position& position) const {
  // Measured from the point where the avatar stands: 55 to either side, 45 up and 25 down. For a
  // point at (400, 300) that is x 345 to 455 and y 255 to 325.
  constexpr Rect kLegsAndName{-55, -45, 110, 70};
  const Camera3D* camera = Camera3D::getCam();
  Point at = camera->getScreenCoords(position) + Point{CondoLayout::xCenter, 0};
  Rect seen = kLegsAndName.moved(at.x, at.y);
  for (int i = 0; i < m_spriteSortedLayer->cchild(); ++i) {
    auto* piece = dynamic_cast<ViewCondoObject*>(m_spriteSortedLayer->childAt(i));
    // Avatars fail the cast and are passed over, so only furniture can make a place unsuitable.
    bool fNearer = piece && piece->object->getPosition().b < position.b;
    if (fNearer && !piece->getBounds(m_spriteSortedLayer).intersection(seen).fEmpty()) return true;
  }
  return false;
}

void ViewCondo::addAvatar(ViewAvatarInRoom* avatar) {
  m_spriteSortedLayer->addChild(avatar);
  // sortPlayer looks up the avatar's index, so the avatar must already be in the layer.
  sortPlayer(avatar);
  auto onMoved = [](ViewCondo* view, Triggering* moved) { view->sortPlayer(static_cast<ViewAvatarInRoom*>(moved)); };
  subscribeTrig(avatar, avatar->trig_moved, {this, onMoved});
}

// Places an avatar just below the first thing that is nearer to the viewer and can hide it. If that is another avatar,
// whose nameplate lies below it, this one goes below both.
void ViewCondo::sortPlayer(ViewAvatarInRoom* avatar) {
  Container& layer = *m_spriteSortedLayer;
  auto fHides = [b = avatar->position().b](DisplayObject* dob) {
    if (auto* piece = dynamic_cast<ViewCondoObject*>(dob))
      return piece->object->isCollidable() && piece->object->getPosition().b < b;
    auto* other = dynamic_cast<ViewAvatarInRoom*>(dob);
    return other && other->position().b < b;
  };
  // Both indexes count the avatar itself. In [avatar, far table, near chair] the chair stops the
  // search at 2. Taking the avatar out shifts the rest down by one, so the target becomes 1 and
  // the result is [table, avatar, chair]. If nothing hides the avatar, it ends on top.
  int index = 0, indexNow = layer.indexOf(avatar);
  while (index < layer.cchild() && !fHides(layer.childAt(index))) ++index;
  if (index > 0 && dynamic_cast<ViewAvatarNameplate*>(layer.childAt(index - 1))) --index;
  if (indexNow < index) --index;
  if (indexNow != index) layer.addChildAt(avatar, index);
}

// For developers

void ViewCondo::addDeveloperOverlay() {
  Ref<StyleText> style = StyleText::build().size(12).finish();
  Rglayp labels{mkLabelString(text("Platform: ", Plat::fDesktop() ? "Desktop" : "Mobile"), style),
                mkLabelString(text("Texture format: ", Plat::stTextureFormat()), style)};
  Layr::listV(Krefpt::Top, 70, labels, this);
  Layr::alignX(Krefpt::Left, 50, labels);

  Ref<DisplayObject> grid = m_roomgrid.getGridDisplayObject({.fScale = false}, false);
  grid->setVisible(false);
  grid->setTouchable(false);
  // Index 1 is just above the ground and below the floor's touch area, furniture and avatars. The
  // grid starts hidden, and each use of the checkbox flips it.
  addChildAt(grid, 1);
  auto flip = [](DisplayObject* grid) { grid->setVisible(!grid->fVisible()); };
  Ref<Checkbox> checkbox =
      mkCheckbox(KstyleCheckbox::Standard->clone().dxSpacing(0).finish(), FS("Show Grid"), false, {grid.get(), flip});
  checkbox->setScale(0.2);
  checkbox->setPosition(60, 46);
  addChild(checkbox);
}

}  // namespace rooms
