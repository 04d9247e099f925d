/*
 * Builds a club's room from its layout file, then places the avatars and handles touches. The
 * manifests come first, then the layout, then scenery, masks, doors and seats; once the textures
 * are there, the caller is told and the floor follows a frame later. Only then is m_fReady set,
 * and until that moment avatars wait and layering rests. Points pass between layout, design and
 * screen coordinates through m_def.offsets, and the shared camera turns screen points into floor
 * positions, where b is the depth and c the height.
 */
#include "rooms/clubs/ViewRoomClubBase.h"

#include <algorithm>
#include <cmath>

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "display/display3d/Camera3D.h"
#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/formats/Json.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Touch.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "rooms/social_rooms/views/ViewAvatarInRoom.h"
#include "rooms/social_rooms/views/ViewSocialControls.h"
#include "services/loading/Qloadmgr.h"

namespace rooms {

ViewRoomClubBase::ViewRoomClubBase(Autocleaner* owner, MavRoomSocial* mav, DefClub defClub,
                                   const Loaded& functionOnLoaded)
    : ViewRoomWithFloor(owner, mav), m_def(std::move(defClub)), m_functionOnLoaded(functionOnLoaded) {
  addChild(m_spriteClubLayer);
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  ManifestTexture::load(this, m_def.stManifest, nullptr, {.fOptional = true});
  ManifestTexture::loadBatch(this, {m_def.stManifest, ViewSocialControls::stManifest},
                             {this, &ViewRoomClubBase::onManifests});
}

void ViewRoomClubBase::onDispose() {
  // A layout that arrived later would be applied to a disposed view.
  if (m_loadLayout) m_loadLayout->cancel();
  if (m_particles) m_particles->dispose();
  ViewRoomWithFloor::onDispose();
  // Unloads only what onManifests has reported as loaded.
  if (m_fManifestsLoaded) ManifestTexture::unload(m_def.stManifest);
}

// From the layout file to a room

void ViewRoomClubBase::onManifests() {
  m_fManifestsLoaded = true;
  if (ManifestTexture::fTxnameInLoadedManifest(m_def.txnameBackground)) return loadLayout();
  // Without its background the club can't be built. onTextures still runs, so that the caller
  // isn't left waiting.
  showClosed();
  onTextures();
}

void ViewRoomClubBase::loadLayout() {
  // The background must be the layer's first child, since addFloor puts the grid at index 1, right
  // above it.
  m_spriteClubLayer->addChild(mkImage(m_def.txnameBackground));
  m_loadLayout = Qloadmgr::addFile(m_def.kclub->urlLayout(), {this, &ViewRoomClubBase::onLayout});
}

void ViewRoomClubBase::onLayout(const platform::Json& json) {
  m_loadLayout = nullptr;
  m_layout.emplace(json);
  // The camera comes before everything else, because the depths of masks, doors and seats are
  // worked out through it.
  if (const auto& camera = m_layout->camera) setCamera(camera->position, camera->focalPoint, camera->focalLength);
  try {
    if (json.kind() != platform::Json::Kind::Object) throw Error("there is no document");
    if (const auto& floor = m_layout->floor)
      m_roomgrid.emplace(floor->gridsquare, floor->perimeter, floor->nowalk, floor->nostand);
    else
      Output::warn(this, "The layout of ", m_def.kclub->type(), " has no floor, so nobody is shown");
  } catch (const Error& error) {
    // A floor that can't be used doesn't end the build: the scenery is still added and the caller
    // still hears that the room is loaded.
    Output::warn(this, "Can't use the layout of ", m_def.kclub->type(), ": ", error.what());
    showClosed();
  }

  // The masks need the list that addScenery has cleared of missing pictures, and doors and seats
  // look for their layer among the finished masks.
  addScenery();
  addMasks();
  addDoors();
  addSeats();
  // These outlast a refresh, so they are added with the first layout only.
  if (!std::exchange(m_fApplied, true)) {
    if (m_def.fSocialControls) addControlBar();
    if (Debugging::fDevDebugMode) addDeveloperPanel();
    onEnterFrame({this, &ViewRoomClubBase::updateLayering});
    followTheOthers();
  }
  // The room waits for its textures: a mask that isn't loaded would hide everybody behind it.
  txman()->waitForAssetsToLoad({this, &ViewRoomClubBase::onTextures});
}

void ViewRoomClubBase::onTextures() {
  if (m_roomgrid) delayers()->nextFrame({this, &ViewRoomClubBase::addFloor, 0});
  // The callback is emptied as it is called, because each refresh comes through here again and the
  // caller must be told once.
  std::exchange(m_functionOnLoaded, nullptr)();
}

void ViewRoomClubBase::addScenery() {
  auto fListed = [this](const std::string& txname) {
    if (!ManifestTexture::fTxnameInLoadedManifest(txname)) Output::warn(this, "The room does without ", txname);
    return ManifestTexture::fTxnameInLoadedManifest(txname);
  };
  // Masks without a picture leave the layout here, so addMasks can use whatever remains.
  std::erase_if(m_layout->rgmask,
                [&](const auto& mask) { return !fListed(m_def.txnameSource + "/frames/" + mask.name); });

  for (const std::string& name : m_layout->rgstAnimation) {
    std::string txname = m_def.txnameSource + "/animations/" + name;
    if (!fListed(txname)) continue;
    Ref<SpriteArmature> effect = mkSpriteArmature(txname, "Effect", "anim");
    effect->setTouchable(false);
    m_spriteClubLayer->addChild(effect);
    effect->play(this, "anim");
  }

  m_particles = make<ParticleHelper>(this, txman());
  // Taken as a copy, since the name becomes a full path, and the callback gets this changed entry.
  for (ClubLayout::Particle particle : m_layout->rgparticle) {
    particle.name = m_def.txnameSource + "/particles/" + particle.name;
    if (fListed(particle.name))
      m_particles->loadParticle(particle.name, {this, &ViewRoomClubBase::onParticle, particle});
  }
}

void ViewRoomClubBase::onParticle(const ClubLayout::Particle& particle) {
  glaze::ParticleSystem* system = m_particles->startParticle(particle.name);
  if (!system) return;
  system->setPosition(particle.at.x, particle.at.y);
  system->setTouchable(false);
  m_spriteClubLayer->addChild(system);
}

// Gives the depth of the floor that is seen at height y of the picture. A greater depth is further
// from the viewer.
double ViewRoomClubBase::depthOfFloorAt(double y) const {
  return Camera3D::getCam()->screenToWorld(0, m_def.offsets.designToScreen({0, y}).y).b;
}

void ViewRoomClubBase::addMasks() {
  for (const ClubLayout::Mask& entry : m_layout->rgmask) {
    auto mask = make<SpriteMask>();
    mask->bActivateMask = HelperNumber::wrapToInt(depthOfFloorAt(entry.y));
    mask->cHeight = entry.height;
    mask->setMask(mkImage(m_def.txnameSource + "/frames/" + entry.name).get());
    m_rgspritemask.push_back(mask);
  }
  // Furthest first, and each mask becomes a child of the next nearer one. With depths 300, 200 and
  // 100, the mask at 300 lies in the one at 200, that in the one at 100, and that in the club
  // layer. So whoever stands behind several masks is cut by all of them.
  std::ranges::stable_sort(m_rgspritemask, std::greater(), [](SpriteMask* mask) { return mask->bActivateMask; });
  for (std::size_t i = 0; i < m_rgspritemask.size(); ++i)
    (i + 1 < m_rgspritemask.size() ? m_rgspritemask[i + 1].get() : m_spriteClubLayer.get())
        ->addChild(m_rgspritemask[i]);
}

Ref<DisplayObject> ViewRoomClubBase::addRegion(const Rect& region, uint32_t color, bool fShown) {
  Rect rect = m_def.offsets.layoutToDesign(region);
  // At alpha 0 the quad is unseen but still there to be touched.
  Ref<glaze::Quad> quad = mkQuad(rect.width, rect.height, color, fShown ? 0.3 : 0);
  quad->setPosition(rect.x, rect.y);
  quad->setUseHandCursor(true);
  // The bottom edge is taken as the place where the thing stands on the floor.
  layerAt({0, depthOfFloorAt(rect.bottom()), 0})->addChild(quad);
  return quad;
}

void ViewRoomClubBase::addDoors() {
  for (const ClubLayout::Door& door : m_layout->rgdoor) {
    // One quad for each door in the layout's order, which getDoorQuadByName relies on.
    Ref<DisplayObject> quad = m_rgquaddoor.emplace_back(addRegion(door.region, 0x00FF00, m_fDebugDoor));
    if (door.fToLobby) quad->onTouch({this, &ViewRoomClubBase::onTouchLobbyDoor});
  }
}

void ViewRoomClubBase::addSeats() {
  for (int32_t index = 0; const ClubLayout::Seat& entry : m_layout->rgseat) {
    // Seats are paired with the room's by index. If the room has eight and the layout ten, the
    // first eight are made and the rest are dropped with a warning.
    if (index == mav()->rgmavSeat()->length())
      return Output::warn(this, "The room has only ", index, " of the layout's seats");
    MavSeat* mavSeat = mav()->rgmavSeat()->getAt(index++);
    subscribe(mavSeat, mavSeat->prop_fAvailable, {this, &ViewRoomClubBase::onSeatAvailableChanged, mavSeat});
    SeatInRoom* seat =
        m_rgseatinroom.emplace_back(make<SeatInRoom>(mavSeat, entry.position, entry.degAngle, entry.name));
    // Such a seat stays in the list, so that the indexes still match, but gets nothing to touch.
    if (seat->fPositionless()) continue;
    Ref<DisplayObject> quad = addRegion(entry.region, 0x00FFFF, m_fDebugSeats);
    quad->onTouch({this, &ViewRoomClubBase::onTouchSeat, seat});
    if (m_fDebugSeats) markSeat(entry, index);
  }
}

// Makes room for the control bar. The picture moves up by half the bar's height, so that it loses as much at the top as
// at the bottom.
void ViewRoomClubBase::addControlBar() {
  constexpr double kRaised = ViewSocialControls::heightBar / 2;
  auto bar = make<ViewSocialControls>(this, mav()->mavSocialControls.get(), widthRoom);
  // With a bar 100 high, kRaised is 50: the bar's y is heightRoom - 50, and the pivot lifts it to
  // heightRoom - 100, so it ends at the bottom edge. The clip rectangle moves down by the same 50
  // to stay on the visible part.
  bar->setY(heightRoom - kRaised);
  addChild(bar);
  setPivotY(kRaised);
  setClipRect(Rect{0, kRaised, widthRoom, heightRoom});
}

// Makes up to four attempts, counted from 0 to 3, with a pause between them. After the last one
// the room becomes ready even without a grid, and positionEntry then falls back on a fixed place.
void ViewRoomClubBase::addFloor(int32_t cAddFloor) {
  if (!m_roomgrid) return;
  try {
    m_dobFloorGrid = m_roomgrid->getGridDisplayObject(m_def.offsets);
    m_dobFloorGrid->setAlpha(m_fDebugFloor ? 1 : 0);
    m_dobFloorGrid->onTouch({this, &ViewRoomClubBase::onTouchFloor});
    // Right above the background, so that doors, seats and avatars lie over the floor and get
    // their touches first.
    m_spriteClubLayer->addChildAt(m_dobFloorGrid, 1);
    onTouch({this, &ViewRoomClubBase::onTouchRoom});
  } catch (const Error& error) {
    Output::warn(this, error.what());
    if (cAddFloor < 3) return void(delayers()->call(1000, {this, &ViewRoomClubBase::addFloor, cAddFloor + 1}));
    Output::warn(this, "Giving up on the floor, it has no dimensions!");
  }
  m_fReady = true;
  onReady();
}

DisplayObject* ViewRoomClubBase::getDoorQuadByName(std::string_view stName) const {
  for (std::size_t i = 0; i < m_rgquaddoor.size(); ++i) {
    if (m_layout->rgdoor[i].name == stName) return m_rgquaddoor[i];
  }
  return nullptr;
}

SeatInRoom* ViewRoomClubBase::getSeatByName(std::string_view stName) const {
  auto found = std::ranges::find(
      m_rgseatinroom, stName, [](SeatInRoom * seat) -> auto& { return seat->stName; });
  return found == m_rgseatinroom.end() ? nullptr : found->get();
}

SeatInRoom* ViewRoomClubBase::getSeatByMav(const MavSeat* mavSeat) const {
  // Null for a seat of the room that the layout doesn't have.
  return mavSeat->index < std::ssize(m_rgseatinroom) ? m_rgseatinroom[mavSeat->index].get() : nullptr;
}

// Avatars

Ref<ViewAvatar> ViewRoomClubBase::createViewAvatar(MavPlayerSocial* mavPlayer) {
  Ref<ViewAvatarInRoom> avatar = mkAvatar(mavPlayer);
  initAvatar(mavPlayer, avatar);
  return avatar;
}

Ref<ViewAvatarInRoom> ViewRoomClubBase::mkAvatar(MavPlayerSocial* mavPlayer) {
  return make<ViewAvatarInRoom>(this, m_def.offsets, mavPlayer);
}

ViewAvatarInRoom* ViewRoomClubBase::getAvatar(int32_t userid) const {
  ViewAvatarInRoom* avatar = ViewRoomWithFloor::getAvatar(userid);
  if (!avatar) Output::warn(this, "getAvatar: avatar not found for userid ", userid);
  return avatar;
}

void ViewRoomClubBase::initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* view) {
  if (mavPlayer->fDisposed()) return;
  // Tries again each frame until both the room and the avatar are ready. The check above ends this
  // when the player has gone.
  if (!m_fReady || !view->fBuilt())
    return void(delayers()->nextFrame({this, &ViewRoomClubBase::initAvatar, mavPlayer, view}));

  auto* avatar = static_cast<ViewAvatarInRoom*>(view);
  std::optional<Position> position = positionReported(mavPlayer);
  // The position must be set before layerOf is asked, as the layer depends on it.
  avatar->position(position ? *position : findFreePlace());
  layerOf(avatar)->addChild(avatar);
  welcome(avatar);
  onAvatarPlaced(avatar);
}

// A random place, mostly on the first steps from the door into the room. Some lie further in, where there is room for
// whoever comes to a crowded door.
Position ViewRoomClubBase::positionEntry() const {
  if (!m_dobFloorGrid) {
    Output::warn(this, "positionEntry called with null dobFloorGrid!");
    return {400, 800, 0};
  }
  // Stands in when the layout has no door to enter by.
  Point entry{1440, 1700};
  if (const ClubLayout::Door* door = m_layout->doorOfEntry(stEntryDoor())) {
    Rect rect = m_def.offsets.layoutToDesign(door->region);
    entry = {rect.center().x, rect.bottom() + door->yOffsetEntry};
  }
  constexpr int kTries = 20;
  Point way = m_dobFloorGrid->getBounds().center() - entry;
  // Squaring favours small shares: the result runs from 0.05 to 0.65, and a fraction of 0.5 gives
  // only 0.2. Both axes draw their own share, so the places spread out instead of forming a line.
  auto share = [] { return 0.05 + 0.6 * std::pow(randomFraction(), 2); };
  Position position;
  for (int i = 0; i < kTries; ++i) {
    Point screen = m_def.offsets.designToScreen(entry + Point{way.x * share(), way.y * share()});
    position = Camera3D::getCam()->screenToWorld(screen.x, screen.y);
    position = m_roomgrid->getClosestLegalPosition(position).value_or(position);
    // If no try passes, the last position is used, so a crowded entrance still lets players in.
    if (fEntryAt(position, m_def.offsets.screenToDesign(Camera3D::getCam()->getScreenCoords(position)))) break;
  }
  return position;
}

// Refuses a place where a seat nearer to the viewer would overlap the avatar's legs or name. For
// an avatar seen at 500, 900 that area runs from 330 to 670 across and from 840 to 980 down.
bool ViewRoomClubBase::fEntryAt(const Position& position, const Point& at) const {
  constexpr Rect kLegsAndName{-170, -60, 340, 140};
  return std::ranges::none_of(m_layout->rgseat, [&](const ClubLayout::Seat& seat) {
    Rect seen = m_def.offsets.layoutToDesign(seat.region).intersection(kLegsAndName.moved(at.x, at.y));
    return seat.position.b < position.b && !seen.fEmpty();
  });
}

Container* ViewRoomClubBase::layerOf(ViewAvatarInRoom* avatar) const {
  return layerAt(avatar->position());
}

// The first match is the furthest mask that the position is behind. With masks at 300, 200 and
// 100, a depth of 250 gives the one at 200. A mask with a height lets through whoever is above it;
// a height of 0 means no limit.
Container* ViewRoomClubBase::layerAt(const Position& position) const {
  for (SpriteMask* mask : m_rgspritemask) {
    if (position.b > mask->bActivateMask && (mask->cHeight == 0 || position.c <= mask->cHeight)) return mask;
  }
  return m_spriteClubLayer;
}

void ViewRoomClubBase::updateLayering() {
  if (!m_fReady) return;
  std::vector<ViewAvatarInRoom*> rgavatar;
  bool fDue = false;
  for (ViewAvatar* view : rgviewAvatar()) {
    auto* avatar = static_cast<ViewAvatarInRoom*>(view);
    if (!avatar->fPlaced()) continue;
    rgavatar.push_back(avatar);
    // A changed parent counts as well, which brings avatars back after a refresh has taken them
    // out.
    fDue |= avatar->fUpdateLayering() || avatar->parent() != layerOf(avatar);
  }
  if (!fDue) return;
  // If one avatar is due, all are added again from the top of the picture to the bottom, so that
  // nearer ones end up in front.
  std::ranges::stable_sort(rgavatar, {}, &ViewAvatarInRoom::y);
  for (ViewAvatarInRoom* avatar : rgavatar) layerOf(avatar)->addChild(avatar);
}

void ViewRoomClubBase::walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat) {
  if (!avatar->fInRoom() || !m_roomgrid) return;
  // Only the player's own walk goes to the server; other avatars are merely moved on this screen.
  if (avatar->fMe()) SreqMoveRequest(position).send();
  avatar->walkOver(*m_roomgrid, m_spriteClubLayer, position, seat);
}

// What the player does

void ViewRoomClubBase::onTouchFloor(glaze::TouchEvent& event) {
  if (const glaze::Touch* touch = event.getTouch(m_dobFloorGrid, glaze::TouchPhase::Ended))
    walkMeTo(touch->location(this));
}

// Takes a point in design coordinates. The grid is asked in screen coordinates, and the walk
// itself needs a floor position. False means that nobody was sent anywhere.
bool ViewRoomClubBase::walkMeTo(Point point) {
  Point screen = m_def.offsets.designToScreen(point);
  if (!avatarInRoomMe() || !avatarInRoomMe()->fInRoom() || !m_roomgrid || !m_roomgrid->canMoveToPoint(screen))
    return false;
  walkAvatarTo(avatarInRoomMe(), Camera3D::getCam()->screenToWorld(screen.x, screen.y));
  return true;
}

void ViewRoomClubBase::onTouchRoom(glaze::TouchEvent& event) {
  rotateToTouch(event, this);
}

void ViewRoomClubBase::onTouchSeat(SeatInRoom* seat, glaze::TouchEvent& event) {
  if (!event.getTouch(event.currentTarget(), glaze::TouchPhase::Began)) return;
  // Touching one's own seat or a taken one does nothing.
  if (avatarInRoomMe() && avatarInRoomMe()->seatinroom() != seat && seat->mav->fAvailable())
    walkAvatarTo(avatarInRoomMe(), seat->position, seat);
}

void ViewRoomClubBase::onTouchLobbyDoor(glaze::TouchEvent& event) {
  if (event.getTouch(event.currentTarget(), glaze::TouchPhase::Began))
    showLobbyQuestion(this, {&Linkshell::instance(), &Linkshell::command_gotoCasinoLobby});
}

// Works on the quads of the current layout, so it has to be called again after each refresh, as
// from onReady. A door the layout lacks is passed over.
void ViewRoomClubBase::leadDoorTo(std::string_view stName, const DefPlace* defPlace) {
  auto onTouch = [](DisplayObject* quad, const DefPlace* defPlace, glaze::TouchEvent& event) {
    if (event.getTouch(quad, glaze::TouchPhase::Began)) PlaceController::switchPlace(defPlace);
  };
  if (DisplayObject* quad = getDoorQuadByName(stName)) quad->onTouch({quad, onTouch, defPlace});
}

}  // namespace rooms
