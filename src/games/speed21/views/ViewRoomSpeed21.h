#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace platform {
class Json;
}
namespace services {
class Qloader;
}

namespace speed21 {

using namespace app;

class MavRoomSpeed21;
struct Speed21Assets;

// The room's view: the theme's background and mascot, and in front of them a menu or the game.
class ViewRoomSpeed21 : public ViewRoom {
 public:
  ViewRoomSpeed21(Autocleaner* owner, MavRoomSpeed21* mav);

 private:
  void onDispose() override;
  void onLayout(const platform::Json& json);
  void onPhase();
  void onStarting();
  void onPlayed();
  void onKey(int code);
  void show(Ref<DisplayObject> screen);
  void act(const std::string& animation);

  const Ref<MavRoomSpeed21> m_mav;
  const Ref<Speed21Assets> m_assets;
  Ref<Qloader> m_loadLayout;
  Ref<ImageX> m_background;
  Ref<SpriteArmature> m_mascot;
  Ref<Cancellable> m_acting;
  const Ref<Container> m_layerScreen = make<Container>();
};

}  // namespace speed21
