#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "app/room_interface/views/ViewRoom.h"
#include "server/gameserver/messages/Kserror.h"

namespace slotmachine::hidden {

using namespace app;

class SHOAssetManager;
class SpriteIngame;
class SpriteLoading;
class SpriteMenu;
struct SretvalGetSlotMachineDetails;
struct SretvalMenuParameters;
struct SretvalSceneParameters;

// The room's view. The hidden-object slot is a story in books. Each book is a row of scenes, whose objects are
// uncovered by spinning. This view leads the player from screen to screen:
//
//   loading → menu → (story → scene) five times → closing story → menu
//
// Each screen is made when it is due. Between two screens the loading screen covers the room, without its bar.
class ViewRoomSlotsHiddenObject : public ViewRoom {
 public:
  ViewRoomSlotsHiddenObject(Autocleaner* owner, MavRoom* mav);
  ~ViewRoomSlotsHiddenObject() override;

 private:
  using Details = SretvalGetSlotMachineDetails;

  void onDispose() override;
  void onAddedToStage();
  void onKey(int code);
  void onProgress(double share);
  void askForMenu();
  void onMenuRefused();
  void onMenuParameters(const SretvalMenuParameters& sretval);
  void showMenu();
  void onMenuLoaded();
  void removeMenu();
  void onRefused(Kserror kserror);
  void onBookSelected();
  void prepareScene();
  void onDetails(const Details& details);
  void onSceneParameters(const Details& details, const SretvalSceneParameters& scene);
  void onSceneReady(const Details& details, const SretvalSceneParameters& scene);
  void onStoryEnded(const Details& details, const SretvalSceneParameters& scene, const std::string& destination);
  void openIngame(const Details& details, const SretvalSceneParameters& scene);
  void onIngameStarted();
  void onIngameExit();
  void onSandboxCompleted();
  void onBookStoryEnded(int currentBook);
  void cover();

  const int m_betLevelSelected;
  const Ref<SpriteLoading> m_spriteLoading;
  const Ref<SHOAssetManager> m_assets;
  Ref<SpriteMenu> m_spriteMenu;
  Ref<SpriteIngame> m_spriteIngame;
  int m_lastSelectedBook = 0, m_lastSceneId = 0, m_totalBooks = 0, m_lastUnlockedBook = 0;
  bool m_allBooksUnlocked = false;
};

}  // namespace slotmachine::hidden
