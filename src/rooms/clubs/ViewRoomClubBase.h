#pragma once

#include <optional>

#include "rooms/model/ClubLayout.h"
#include "rooms/model/Vellum9Offsets.h"
#include "rooms/pathfinder/RoomGrid.h"
#include "rooms/social_rooms/views/ViewRoomWithFloor.h"

namespace glaze {
struct Touch;
}

namespace display {
class ParticleHelper;
}

namespace app {
class DefPlace;
}  // namespace app

namespace rooms {

// Which club a view shows.
struct DefClub {
  const Kclub* kclub;
  // The folder of its textures: masks, animations and particles are named inside it.
  std::string txnameSource;
  Vellum9Offsets offsets = {};
  bool fSocialControls = true;
  std::string stManifest = txnameSource + "/manifest", txnameBackground = txnameSource + "/frames/background";
};

// The base of clubs: a painted room in which avatars walk, sit and turn, with a layout file:
//
//   ViewRoomSpa::ViewRoomSpa(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded)
//       : ViewRoomClubBase(owner, mav, {Kclub::Spa, "clubs/spa"}, functionOnLoaded) {}
//
// It loads its textures and its layout, and then calls `functionOnLoaded`. A frame later it is ready, with its floor,
// and the avatars come in. The player's avatar walks to where he clicks, on the floor or a seat. The others move as the
// server says.
class ViewRoomClubBase : public ViewRoomWithFloor {
 public:
  ViewRoomClubBase(Autocleaner* owner, MavRoomSocial* mav, DefClub defClub, const Loaded& functionOnLoaded);

  const Vellum9Offsets& vellum9Offsets() const { return m_def.offsets; }
  // The three functions return null for what the layout doesn't have.
  const RoomGrid* roomgrid() const override { return m_roomgrid ? &*m_roomgrid : nullptr; }
  DisplayObject* getDoorQuadByName(std::string_view stName) const;
  SeatInRoom* getSeatByName(std::string_view stName) const;

 protected:
  // Holds the avatars that stand behind an object of the room's picture, and cuts that object's shape out of them.
  struct SpriteMask : Container {
    int32_t bActivateMask = 0;  // avatars that stand further back than this are masked
    int32_t cHeight = 0;        // avatars that stand higher than this aren't masked; 0 means no limit
  };

  void onDispose() override;

  // Called when the floor is there. A developer's refresh empties the club layer, and calls it again.
  virtual void onReady() {}
  // The name of the door by which people come in.
  virtual std::string_view stEntryDoor() const { return ClubLayout::stEntryDoorName; }
  // Whether somebody who comes in may be placed there, which is at that point of the view: no seat in front hides him
  // or his name.
  virtual bool fEntryAt(const Position& position, const Point& at) const;

  Ref<ViewAvatar> createViewAvatar(MavPlayerSocial* mavPlayer) override;
  virtual Ref<ViewAvatarInRoom> mkAvatar(MavPlayerSocial* mavPlayer);
  // Places the avatar once both it and the room are ready.
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;
  virtual void onAvatarPlaced(ViewAvatarInRoom*) {}
  Position positionEntry() const override;
  // The layer that an avatar is drawn in, depending on where it stands.
  virtual Container* layerOf(ViewAvatarInRoom* avatar) const;

  virtual void onTouchFloor(glaze::TouchEvent& event);
  virtual void onTouchRoom(glaze::TouchEvent& event);
  // Walks an avatar to a place or a seat. If it is the player's own, the server is told.
  void walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat = nullptr) override;

  // Walks the player's avatar to a point of the view. Returns false if nobody can go there.
  bool walkMeTo(Point point);
  // Makes a touch of the door take the player to another place.
  void leadDoorTo(std::string_view stName, const DefPlace* defPlace);

  // Null, with a warning, for somebody who isn't shown.
  ViewAvatarInRoom* getAvatar(int32_t userid) const override;
  SeatInRoom* getSeatByMav(const MavSeat* mavSeat) const override;

  Container* spriteClubLayer() const { return m_spriteClubLayer; }
  // The masks, the farthest first. Each lies inside the next.
  const std::vector<Ref<SpriteMask>>& rgspritemask() const { return m_rgspritemask; }

 private:
  void onManifests();
  void loadLayout();
  void onLayout(const platform::Json& json);
  void onTextures();

  void addScenery();
  void onParticle(const ClubLayout::Particle& particle);
  // The depth of the floor that is seen at that height of the room's picture.
  double depthOfFloorAt(double y) const;
  Container* layerAt(const Position& position) const;
  void addMasks();
  void addDoors();
  void addSeats();
  void addFloor(int32_t cAddFloor);
  // Adds what takes the touches of a door or seat. Like an avatar, it lies behind whoever stands nearer.
  Ref<DisplayObject> addRegion(const Rect& region, uint32_t color, bool fShown);
  void addControlBar();

  void onTouchLobbyDoor(glaze::TouchEvent& event);
  void onTouchSeat(SeatInRoom* seat, glaze::TouchEvent& event);

  void updateLayering();

  // For developers (ClubDeveloperPanel.cpp).
  void addDeveloperPanel();
  void markSeat(const ClubLayout::Seat& seat, int32_t index);
  void refresh();

  const DefClub m_def;
  Loaded m_functionOnLoaded;
  const Ref<Container> m_spriteClubLayer = make<Container>();
  Ref<Cancellable> m_loadLayout;
  bool m_fManifestsLoaded = false, m_fApplied = false, m_fReady = false;
  bool m_fDebugFloor = false, m_fDebugDoor = false, m_fDebugSeats = false;

  std::optional<ClubLayout> m_layout;
  std::optional<RoomGrid> m_roomgrid;
  Ref<DisplayObject> m_dobFloorGrid;
  Ref<ParticleHelper> m_particles;
  std::vector<Ref<SpriteMask>> m_rgspritemask;
  std::vector<Ref<DisplayObject>> m_rgquaddoor;  // in the order of the layout's doors
  std::vector<Ref<SeatInRoom>> m_rgseatinroom;
};

}  // namespace rooms
