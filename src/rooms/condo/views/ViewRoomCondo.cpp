/*
 * Takes a suite from its files to a playable room in a fixed chain: textures of the controls,
 * layout, owner, art, then scene and seats. Each callback starts the next stage, and giveUp ends
 * the chain with a closed room. Avatars may arrive before the scene exists, so initAvatar tries
 * again each frame until it can place them. Afterwards touches of the floor or the furniture end
 * in walkAvatarTo, and m_mp_slot_seat links the seats of the model to places in the scene.
 */
#include "rooms/condo/views/ViewRoomCondo.h"

#include <algorithm>
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "avatar/loading/AvatarItemAtlas.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/display3d/Camera3D.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Touch.h"
#include "rooms/condo/mavs/MavRoomCondo.h"
#include "rooms/condo/mavs/SubscriberCondoMessages.h"
#include "rooms/condo/views/CondoArt.h"
#include "rooms/condo/views/ViewCondo.h"
#include "rooms/condo/views/ViewPartyStatus.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "rooms/social_rooms/views/ViewAvatarInRoom.h"
#include "rooms/social_rooms/views/ViewSocialControls.h"
#include "server/server_objects/parties/Kparty.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/URLs.h"
#include "services/tweening/Tweener.h"

namespace rooms {

ViewRoomCondo::ViewRoomCondo(Autocleaner* owner, MavRoomCondo* mav, const Loaded& functionOnLoaded)
    : ViewRoomWithFloor(owner, mav), m_mav(mav), m_functionOnLoaded(functionOnLoaded) {
  // The scene is later placed at x = -125, so part of it lies outside the room and has to be cut
  // off.
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  ManifestTexture::loadBatch(this, {ViewSocialControls::stManifest}, {this, &ViewRoomCondo::onManifest});
}

void ViewRoomCondo::onDispose() {
  // Non-null only while the layout is loading, since onLayout clears it. The pending load would
  // otherwise call back into a disposed view.
  if (m_loadLayout) m_loadLayout->cancel();
  ViewRoomWithFloor::onDispose();
}

// From the files to a room

void ViewRoomCondo::onManifest() {
  auto bar = make<ViewSocialControls>(this, m_mav->mavSocialControls.get(), widthRoom);
  bar->setY(heightRoom - ViewSocialControls::heightBar);
  addChild(bar);
  addChild(m_layerBubbles);
  subscribe(m_mav, m_mav->prop_mavCharmParty, {this, &ViewRoomCondo::onCharmParty}, true);
  m_loadLayout =
      Qloadmgr::addFile(URLs::urlImage() + "i/zv/world/condo_gpu/room.xml", {this, &ViewRoomCondo::onLayout});
}

void ViewRoomCondo::onLayout(const platform::Xml& xml) {
  m_loadLayout = nullptr;
  try {
    m_layout.emplace(xml);
  } catch (const Error& error) {
    return giveUp(error.what());
  }
  Pcache::getPlayerFull(this, m_mav->room->useridOwner, {this, &ViewRoomCondo::onOwner}, true);
}

void ViewRoomCondo::onOwner(PlayerFull* playerOwner) {
  // An empty list of floors is refused here because the fallback below takes its first entry.
  if (!playerOwner || Hotelfloor::rghotelfloor().empty()) return giveUp("its owner or his floor is unknown");
  const Hotelfloor* hotelfloor = playerOwner->hotelfloorCurrent();
  m_art = make<CondoArt>(
      this, playerOwner->userid(), hotelfloor ? hotelfloor : Hotelfloor::rghotelfloor().front().get(),
      Kpartyset::fromDbvalue(playerOwner->dbvalueKpartyset()), Callback<void()>{this, &ViewRoomCondo::onArt});
}

void ViewRoomCondo::onArt() {
  constexpr double kXScene = -125;
  // Also covers the case in which the fallback theme failed after the owner's own.
  if (!m_art->fUsable()) return giveUp("its furniture has no pictures");
  // The camera must stand before the scene is built, because ViewCondo uses it to sort, place and
  // scale the furniture.
  setCamera(m_layout->positionCamera, m_layout->focalPoint, m_layout->focalLength);
  try {
    m_scene = make<ViewCondo>(this, *m_layout, *m_art, ViewCondo::TouchedSeats{this, &ViewRoomCondo::onTouchItem});
  } catch (const Error& error) {
    return giveUp(error.what());
  }
  m_scene->setScale(Vellum9Offsets::scaleVellum9ToGpu);
  m_scene->setPosition(kXScene, m_layout->rect.y);
  addChildAt(m_scene, 0);
  m_scene->dobFloor()->onTouch({this, &ViewRoomCondo::onTouchFloor});
  // Seats come from the objects the scene has just made, so this can't run earlier. The messages
  // follow in the same call, which is why onTouchItem can use m_messages without a check.
  addSeats();
  followTheOthers();
  m_messages =
      make<SubscriberCondoMessages>(this, m_mav.get(), SubscriberCondoMessages::Throw{this, &ViewRoomCondo::throwAll});
  txman()->waitForChildrenToLoad({this, &ViewRoomCondo::handOver});
}

void ViewRoomCondo::addSeats() {
  for (SittableCondoObject* object : m_scene->rgsittable()) {
    for (const CondoSeat& seat : object->seats()) {
      std::optional<Position> position = object->getPositionForSeat(seat);
      // Skips a seat without a position, and a slot that the model doesn't have: with a length of
      // 12, slots 0 to 11 are accepted and 12 is not.
      if (!position || seat.slot >= m_mav->rgmavSeat()->length()) continue;
      m_mp_slot_seat[seat.slot] =
          make<SeatInRoom>(m_mav->rgmavSeat()->getAt(seat.slot), *position, seat.getSeatAngle(object->getView()));
    }
  }
  // Covers all seats of the model, including those that found no place in the scene.
  for (MavSeat* mavSeat : *m_mav->rgmavSeat())
    subscribe(mavSeat, mavSeat->prop_fAvailable, {this, &ViewRoomCondo::onSeatAvailableChanged, mavSeat});
}

void ViewRoomCondo::giveUp(std::string_view stWhy) {
  Output::warn(this, "Can't show the suite: ", stWhy);
  // handOver is called here as well as after success, so loading comes to an end either way.
  // Without a scene roomgrid() returns null.
  showClosed();
  handOver();
}

void ViewRoomCondo::onCharmParty() {
  // The old panel goes first, because it is bound to the previous party. If there is no new party,
  // none replaces it.
  takeAway(m_viewPartyStatus);
  if (!m_mav->mavCharmParty()) return;
  addChild(m_viewPartyStatus = make<ViewPartyStatus>(this, m_mav->mavCharmParty().get()));
  m_viewPartyStatus->setPosition(80, 60);
}

// Avatars

Ref<ViewAvatar> ViewRoomCondo::createViewAvatar(MavPlayerSocial* mavPlayer) {
  int32_t cfigureMost = HelperAvatarAtlases::fActive() ? 25 : 8;
  // Counts the moving figures before the new avatar is made. With a limit of 8 and 8 figures
  // present, the ninth avatar is made as a static picture.
  auto cfigure = std::ranges::count_if(rgviewAvatar(), [](ViewAvatar* avatar) { return !avatar->fStaticImage(); });
  auto avatar = make<ViewAvatarInRoom>(this, std::nullopt, mavPlayer, cfigure >= cfigureMost);
  initAvatar(mavPlayer, avatar);
  return avatar;
}

void ViewRoomCondo::initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* view) {
  // Ends the frame-by-frame retries for an avatar that has left in the meantime.
  if (view->fDisposed()) return;
  if (!m_scene || !view->fBuilt())
    return void(delayers()->nextFrame({this, &ViewRoomCondo::initAvatar, mavPlayer, view}));
  auto* avatar = static_cast<ViewAvatarInRoom*>(view);
  std::optional<Position> position = positionReported(mavPlayer);
  // The position must be set before addAvatar, which sorts the avatar by its depth. Someone whose
  // position hasn't been reported gets a free place.
  avatar->position(position ? *position : findFreePlace());
  m_scene->addAvatar(avatar);
  welcome(avatar);
}

void ViewRoomCondo::destroyViewAvatar(ViewAvatar* view) {
  // Holds the avatar until the end of the method, while the base class and the parent let go of
  // it.
  Ref<ViewAvatarInRoom> avatar = static_cast<ViewAvatarInRoom*>(view);
  bool fFigure = !avatar->fStaticImage();
  ViewRoomWithFloor::destroyViewAvatar(avatar);
  avatar->leaveParent();
  avatar->dispose();
  auto picture = std::ranges::find_if(rgviewAvatar(), [](ViewAvatar* each) { return each->fStaticImage(); });
  // A departing figure leaves room under the limit, so the first static picture is turned into a
  // figure. A departing picture frees nothing.
  if (fFigure && picture != rgviewAvatar().end()) (*picture)->init(false);
}

// A walk to a free spot is sent to the others. They learn of a walk to a seat by the change of the seat.
void ViewRoomCondo::walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat) {
  if (!avatar->fInRoom()) return;
  if (avatar->fMe() && !seat) SreqMoveRequest(position).send();
  avatar->walkOver(m_scene->roomgrid(), m_scene, position, seat);
}

Position ViewRoomCondo::positionEntry() const {
  return m_scene->positionEntry();
}

const RoomGrid* ViewRoomCondo::roomgrid() const {
  return m_scene ? &m_scene->roomgrid() : nullptr;
}

// Seats

SeatInRoom* ViewRoomCondo::getSeatByMav(const MavSeat* mavSeat) const {
  // Slots that addSeats skipped are not in the map, so callers must expect null.
  if (auto found = m_mp_slot_seat.find(mavSeat->index); found != m_mp_slot_seat.end()) return found->second;
  Output::warn(this, "takeSeat could not find a seat for slot ", mavSeat->index, " for userid ", mavSeat->userid());
  return nullptr;
}

// Makes the player get up when his seat was released for him.
void ViewRoomCondo::onSeatAvailableChanged(MavSeat* mavSeat) {
  ViewAvatarInRoom* me = avatarInRoomMe();
  // The special case needs the player's own avatar to be still linked to the very seat that became
  // available. Everything else goes to the base class.
  if (!mavSeat->fAvailable() || !me || !me->seatinroom() || me->seatinroom()->mav != mavSeat)
    return ViewRoomWithFloor::onSeatAvailableChanged(mavSeat);
  // The Ref keeps the seat alive after the avatar drops its link, since stepAside still needs it.
  Ref<SeatInRoom> seat = me->seatinroom();
  me->seatinroom(nullptr);
  stepAside(seat);
}

// What the player does

void ViewRoomCondo::onTouchFloor(glaze::TouchEvent& event) {
  // Runs for each phase of the touch, so the avatar turns while the finger or mouse is still down.
  // The walk starts only when the touch ends.
  rotateToTouch(event, m_scene->dobFloor(), true);
  const glaze::Touch* touch = event.getTouch(m_scene->dobFloor(), glaze::TouchPhase::Ended);
  if (!touch || !avatarInRoomMe()) return;
  Point screen = m_scene->screenOf(*touch);
  // The grid is asked in screen coordinates, and only an accepted point is converted to a position
  // in the room.
  if (m_scene->roomgrid().canMoveToPoint(screen))
    walkAvatarTo(avatarInRoomMe(), Camera3D::getCam()->screenToWorld(screen.x, screen.y));
}

void ViewRoomCondo::onTouchItem(SittableCondoObject* object, glaze::TouchEvent& event) {
  const glaze::Touch* touch = getTap(event, event.currentTarget());
  if (!touch || !avatarInRoomMe()) return;
  std::set<int32_t> slotsOccupied;
  for (const auto& [slot, seat] : m_mp_slot_seat) {
    // A slot counts as occupied when someone has it or when m_messages has it disabled.
    if (!seat->mav->fAvailable() || !m_messages->isEnabled(slot)) slotsOccupied.insert(slot);
  }
  // Seats lie at the front edge of the furniture, so a touch of the backrest means the seat in front of it.
  Camera3D* camera = Camera3D::getCam();
  // A screen point alone has no depth, so the depth of the touched object is used. The focal point
  // is subtracted first, which makes the point relative to it.
  Position position =
      camera->get3DPosition(m_scene->screenOf(*touch) - camera->getFocalPoint(), object->getPosition().b);
  auto found = m_mp_slot_seat.find(object->getClosestSeat(position, slotsOccupied));
  // The result may be a slot with no place in the scene, or one that is occupied. Both cases end
  // here without a walk.
  if (found == m_mp_slot_seat.end()) return;
  if (slotsOccupied.contains(found->first)) return Output::info(this, "onTouchItem did not find an available seat");
  walkAvatarTo(avatarInRoomMe(), found->second->position, found->second);
}

// Gifts

// The address may come from another client, and is not to be trusted.
void ViewRoomCondo::throwAll(int32_t useridFrom, const std::string& url) {
  constexpr int32_t kDtickFade = 2000;
  // "i/zv/gifts/rose.png" passes, while "i/zv/../rose.png" is dropped because of the two dots. The
  // percent sign is refused too, since "%2E%2E" is another spelling of those dots.
  if (!url.starts_with("i/zv/") || url.find("..") != url.npos || url.find_first_of("%?#\\") != url.npos) return;
  std::vector<int32_t> rguseridTo;
  for (ViewAvatar* avatar : rgviewAvatar()) rguseridTo.push_back(avatar->mav()->player()->userid());
  // The list starts with everyone who has an avatar here, and the sender is taken out so that no
  // gift flies back to him.
  std::erase(rguseridTo, useridFrom);
  auto fade = [](SpriteRow* gifts) {
    gifts->mkTweener(gifts, kDtickFade)
        ->tweenTo("alpha", 0)
        ->setComplete({gifts, [](SpriteRow* gifts) { gifts->dispose(); }})
        ->start();
  };
  // The fade waits until the flight is over. The row of gifts is disposed of when it has become
  // transparent.
  delayers()->call(dtickFlight, {letFly(url, useridFrom, rguseridTo).get(), fade});
}

}  // namespace rooms
