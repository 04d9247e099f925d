#include "games/roulette/views/ViewRoomRoulette.h"

#include "display/texture_assets/Txman.h"
#include "games/roulette/views/RouletteAssets.h"
#include "games/roulette/views/RouletteMain.h"

namespace roulette {

ViewRoomRoulette::ViewRoomRoulette(Autocleaner* owner, MavRoomRoulette* mav) : ViewRoom(owner) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  txman()->useAtlas(RouletteAssets::txname("casino"));
  auto main = make<RouletteMain>(this, mav);
  addChild(main);
  addButtonGameBack(this, {mav, &MavRoomRoulette::command_back});
  onKeyPressed({main.get(), &RouletteMain::onKey});
  main->onNotice(Notice::AddedToStage, {main.get(), &RouletteMain::startGame});
}

}  // namespace roulette
