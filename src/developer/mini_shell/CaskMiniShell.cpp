#include "developer/mini_shell/CaskMiniShell.h"

#include "app/place_navigation/model/KgameCorvella.h"
#include "display/coin_animation/Coinbeam.h"
#include "platform/glaze/Shapes.h"
#include "server/audio/Jukebox.h"
#include "server/chat/Chatman.h"
#include "shell/mavs/MavRoommgr.h"
#include "shell/views/ViewRoommgr.h"

namespace developer {

MavMiniShell::MavMiniShell(Autocleaner* owner) : Mav(owner) {
  Chatman::initInstance(this);
  Jukebox::initInstance(this);
  const DefGame* defGame = KgameCorvella::VideoPoker::Pig;
  m_mavRoommgr = make<MavRoommgr>(this, KplaceCorvella::VideoPoker, defGame, defGame->buildGameconfigDefault().get());
}

ViewMiniShell::ViewMiniShell(Autocleaner* owner, MavMiniShell* mav, double width, double height) : SpriteView(owner) {
  addChild(mkQuad(width, height, 0x202020));
  double widthRoom = height * 4 / 3;
  auto viewRoommgr = make<ViewRoommgr>(this, mav->mavRoommgr(), widthRoom, height);
  viewRoommgr->setX((width - widthRoom) / 2);
  addChild(viewRoommgr);

  Ref<glaze::Quad> quadCoins = mkQuad(10, 10, 0, 0);
  quadCoins->setX(width - 10);
  addChild(quadCoins);
  Coinbeam::dobCoinDestDefault = quadCoins.get();
  Coinbeam::dobcParentDefault = this;
}

}  // namespace developer
