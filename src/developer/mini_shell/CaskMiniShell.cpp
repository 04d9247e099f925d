#include "developer/mini_shell/CaskMiniShell.h"

#include "app/component_factory/Kcomponent.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "display/coin_animation/Coinbeam.h"
#include "platform/glaze/Shapes.h"
#include "shell/mavs/MavRoommgr.h"
#include "shell/views/ViewRoommgr.h"

namespace developer {

namespace caskMiniShell_cpp {

// Finds the first game of a place, preferably one that players know.
const DefGame* firstGameOf(const DefPlace* defPlace) {
  const DefGame* found = nullptr;
  for (const DefGame& defGame : DefGame::rows()) {
    if (defGame.defPlace == defPlace && (!found || !found->fKnown())) found = defGame;
  }
  return found;
}

}  // namespace caskMiniShell_cpp

const Kcomponent* MavMiniShell::hostOf(const Kcomponent* kcomponent) {
  if (kcomponent == Kcomponent::Blackjack2) KgameCorvella::Blackjack::fBlackjack2(true);
  if (kcomponent->name().starts_with("Profile")) return Kcomponent::ProfileShell;
  for (const DefPlace& defPlace : DefPlace::rows()) {
    if (defPlace.kcomponent != kcomponent) continue;
    s_defPlace = defPlace;
    return Kcomponent::MiniShell;
  }
  return kcomponent;
}

MavMiniShell::MavMiniShell(Autocleaner* owner) : Mav(owner) {
  const DefPlace* defPlace = s_defPlace ? s_defPlace : KplaceCorvella::VideoPoker;
  const DefGame* defGame = s_defPlace ? caskMiniShell_cpp::firstGameOf(s_defPlace) : KgameCorvella::VideoPoker::Pig;
  Ref<Gameconfig> gameconfig = defGame ? defGame->buildGameconfigDefault() : nullptr;
  m_mavRoommgr = make<MavRoommgr>(this, defPlace, defGame, gameconfig.get());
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
